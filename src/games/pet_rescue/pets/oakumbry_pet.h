#pragma once

#include "engine/motion/skeleton_graphic.h"
#include "games/pet_rescue/rules/pet_kinds.h"

#include <string>
#include <vector>

namespace Oakumbry {

// A pet wherever one is shown: on the board, in the shelter, in windows.
class OakumbryPet : public Component {
public:
    static constexpr const char *IDLE_ANIMATION_NAME = "Idle", *FALL_ANIMATION_NAME = "Fall",
                                *SQUASH_ANIMATION_NAME = "Squash", *RUN_ANIMATION_NAME = "Run";

    bool disappear = false; // it goes without a last jump
    OakumbryRarity rarity = OakumbryRarity::Common;
    OakumbryType type = OakumbryType::Golden;
    float runSpeed = 900, fallSpeed = 1400; // units a second
    Ref<SkeletonGraphic> skeletonGraphic;
    std::shared_ptr<const Skeleton> idleAsset, fallAsset, runAsset; // the second one also lands
    float idleTimeScale = 1, fallTimeScale = 1, runTimeScale = 1;
    Ref<Picture> portraitAsset;

    OakumbryType getType() const { return type; }
    float GetRunSpeed() const { return runSpeed; }
    float GetFallSpeed() const { return fallSpeed; }
    float LandingDelay() const; // seconds that it takes to land, read while it does

    void SwapSkeletonData(const std::shared_ptr<const Skeleton>& asset, const std::string& startAnimation,
                          float timeScale);
    void AnimateIdle();
    void AnimateFall() { SwapSkeletonData(fallAsset, FALL_ANIMATION_NAME, fallTimeScale); }
    void AnimateSquash() { SwapSkeletonData(fallAsset, SQUASH_ANIMATION_NAME, fallTimeScale); }
    void AnimateRun() { SwapSkeletonData(runAsset, RUN_ANIMATION_NAME, runTimeScale); }
    void Flip(bool faceRight) { skeletonGraphic->setMirrored(!faceRight); } // from the next animation on
    void SetLooping(bool loop);

    // Nothing in the game uses these.
    OakumbryRarity getRarity() const { return rarity; }
    Picture* GetPortrait() const { return portraitAsset.get(); }

private:
    std::string startingAnimation = IDLE_ANIMATION_NAME;
};

// A kind of pet, of which copies are made.
struct PetTemplate {
    OakumbryType type;
    OakumbryRarity rarity;
    bool disappear = false;

    Picture* GetPortrait() const;
    // Standing on the middle of its parent's lower edge.
    OakumbryPet& copy(SceneObject& parent, float size) const;
};
// One for each kind, in the order of their numbers.
const std::vector<PetTemplate>& allPets();
Picture* portraitOf(OakumbryType kind);

} // namespace Oakumbry
