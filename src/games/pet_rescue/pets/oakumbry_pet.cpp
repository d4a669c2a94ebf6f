#include "games/pet_rescue/pets/oakumbry_pet.h"

#include "engine/base/random.h"
#include "engine/base/values/enum_names.h"
#include "engine/scene/time.h"
#include "presentation/kit/pieces.h"

#include <cmath>
#include <numbers>

namespace Oakumbry {

// ------------------------------------------------------------------------------------------------- movements

float durationOf(const std::string& animation)
{
    return animation == OakumbryPet::IDLE_ANIMATION_NAME     ? 2.6f
           : animation == OakumbryPet::SQUASH_ANIMATION_NAME ? 0.32f
           : animation == OakumbryPet::RUN_ANIMATION_NAME    ? 0.44f
                                                             : 0.5f;
}

PetPose poseAt(const std::string& animation, float time)
{
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    const float part = time / durationOf(animation);
    if (animation == OakumbryPet::IDLE_ANIMATION_NAME) {
        const float breath = std::sin(part * turn);
        return {{1 - breath * 0.012f, 1 + breath * 0.028f}, std::sin(part * turn * 0.5f) * 1.6f, 0};
    }
    if (animation == OakumbryPet::FALL_ANIMATION_NAME) return {{0.93f, 1.08f}, std::sin(part * turn) * 6, 0};
    if (animation == OakumbryPet::SQUASH_ANIMATION_NAME) {
        // Flat at once, then up and over its height, and back.
        const float swing = std::cos(part * turn * 0.9f) * (1 - part);
        return {{1 + swing * 0.2f, 1 - swing * 0.3f}, 0, 0};
    }
    const float hop = std::abs(std::sin(part * turn / 2)); // one hop for each round
    return {{1.04f - hop * 0.08f, 0.94f + hop * 0.1f}, std::sin(part * turn) * 7, hop * 0.2f};
}

// ------------------------------------------------------------------------------------------------------- pet

Picture* OakumbryPet::GetPortrait() const
{
    return portraitOf(type);
}

float OakumbryPet::LandingDelay() const
{
    return durationOf(SQUASH_ANIMATION_NAME) / timeScale;
}

void OakumbryPet::SwapSkeletonData(const std::string& startAnimation, float scale)
{
    playing = startAnimation;
    timeScale = scale;
    // A row of pets doesn't breathe in step.
    time = startAnimation == IDLE_ANIMATION_NAME ? sharedRandom().range(0.f, durationOf(playing)) : 0;
    loops = startAnimation != SQUASH_ANIMATION_NAME;
    turnedRight = facesRight;
}

void OakumbryPet::SetLooping(bool loop)
{
    loops = loop;
    time = 0;
}

void OakumbryPet::onFrame()
{
    if (!graphic) return;
    time += Time::delta() * timeScale;
    const float duration = durationOf(playing);
    const PetPose pose = poseAt(playing, loops ? std::fmod(time, duration * 2) : std::min(time, duration));
    Transform& place = graphic->transform();
    place.setScale({turnedRight ? pose.scale.x : -pose.scale.x, pose.scale.y, 1});
    place.setAngle(pose.angle);
    place.setAnchoredPosition({0, pose.lift * place.size().y});
}

// ----------------------------------------------------------------------------------------------------- kinds

Picture* portraitOf(OakumbryType kind)
{
    return Picture::find("game/Oakumbry/Pets/" + toText(kind));
}

Picture* PetTemplate::GetPortrait() const
{
    return portraitOf(type);
}

OakumbryPet& PetTemplate::copy(SceneObject& parent, float size) const
{
    SceneObject& object = addArea(parent, toText(type), {bottom, {}, {size, size}});
    OakumbryPet& pet = object.add<OakumbryPet>();
    Image& image = addArea(object, "Picture", {bottom, {}, {size, size}}).add<Image>();
    image.setPicture(GetPortrait());
    image.takesInput = false;
    image.keepAspect = true;
    pet.graphic = image;
    pet.type = type;
    pet.rarity = rarity;
    pet.disappear = disappear;
    pet.AnimateIdle();
    return pet;
}

// The dearer a pet is, the rarer.
static std::vector<PetTemplate> makePets()
{
    std::vector<PetTemplate> pets;
    for (int i = 0; i < static_cast<int>(OakumbryType::COUNT); i++) {
        const auto type = static_cast<OakumbryType>(i);
        const auto rarity = type < OakumbryType::Husky    ? OakumbryRarity::Common
                            : type < OakumbryType::Gecko  ? OakumbryRarity::Uncommon
                            : type < OakumbryType::RedFox ? OakumbryRarity::Rare
                                                          : OakumbryRarity::UltraRare;
        const bool swims = type == OakumbryType::Goldfish || type == OakumbryType::Koi; // a bowl doesn't jump
        pets.push_back({type, rarity, swims});
    }
    return pets;
}

const std::vector<PetTemplate>& allPets()
{
    static const std::vector<PetTemplate> pets = makePets();
    return pets;
}

} // namespace Oakumbry
