/*
 * Puts animated pets into a scene and keeps the list of kinds they are copied from. A template's
 * copy builds the scene object, hands the new pet its figure and assets, and sets it idling. From
 * then on the Animate methods go through SwapSkeletonData, which ends in SetLooping. The kinds are
 * built once, at the first call of allPets.
 */
#include "games/pet_rescue/pets/oakumbry_pet.h"

#include "engine/base/random.h"
#include "engine/base/values/enum_names.h"
#include "presentation/kit/pieces.h"

namespace Oakumbry {

float OakumbryPet::LandingDelay() const { return skeletonGraphic->duration(SQUASH_ANIMATION_NAME); }

void OakumbryPet::SwapSkeletonData(const std::shared_ptr<const Skeleton>& asset,
                                   const std::string& startAnimation, float timeScale)
{
    skeletonGraphic->timeScale = timeScale;
    if (skeletonGraphic->skeleton() != asset.get()) skeletonGraphic->setSkeleton(asset);
    // Set before SetLooping, which plays whatever this holds. A squash plays once, the other
    // animations loop.
    startingAnimation = startAnimation;
    SetLooping(startAnimation != SQUASH_ANIMATION_NAME);
}

// The first round begins anywhere, so that a row of pets doesn't breathe in step.
void OakumbryPet::AnimateIdle()
{
    SwapSkeletonData(idleAsset, IDLE_ANIMATION_NAME, idleTimeScale);
    const float start = sharedRandom().range(0.f, skeletonGraphic->duration(IDLE_ANIMATION_NAME));
    // This replaces the looping play that SwapSkeletonData has just begun; the looped one queued
    // behind it carries on after the first round.
    skeletonGraphic->play(IDLE_ANIMATION_NAME).start = start;
    skeletonGraphic->playNext(IDLE_ANIMATION_NAME, true);
}

void OakumbryPet::SetLooping(bool loop) { skeletonGraphic->play(startingAnimation, loop).mix = 0.08f; }

// --------------------------------------------------------------------------------------------------- kinds

Picture* portraitOf(OakumbryType kind) { return Picture::find("game/Oakumbry/Pets/" + toText(kind)); }

Picture* PetTemplate::GetPortrait() const { return portraitOf(type); }

OakumbryPet& PetTemplate::copy(SceneObject& parent, float size) const
{
    SceneObject& object = addArea(parent, toText(type), {bottom, {}, {size, size}});
    OakumbryPet& pet = object.add<OakumbryPet>();
    pet.skeletonGraphic = addFilling(object, "Figure").add<SkeletonGraphic>();
    pet.skeletonGraphic->takesInput = false;
    pet.idleAsset = pet.fallAsset = pet.runAsset =
        Skeleton::load("game/Oakumbry/Pets/Figures/" + toText(type) + "/figure");
    pet.portraitAsset = GetPortrait();
    pet.type = type;
    pet.rarity = rarity;
    pet.disappear = disappear;
    // Plays idleAsset on skeletonGraphic, so both must be in place by now.
    pet.AnimateIdle();
    return pet;
}

// The dearer a pet is, the rarer.
static std::vector<PetTemplate> makePets()
{
    std::vector<PetTemplate> pets;
    for (int i = 0; i < static_cast<int>(OakumbryType::COUNT); i++) {
        const auto type = static_cast<OakumbryType>(i);
        // The tiers rest on the order of the enum: each bound is the first kind of the next tier,
        // so Husky itself is Uncommon.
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
