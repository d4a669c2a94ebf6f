#pragma once

#include "engine/draw/image.h"
#include "games/pet_rescue/rules/pet_kinds.h"

#include <string>
#include <vector>

namespace Oakumbry {

// How a pet stands at a moment of one of its movements: it swells, leans and leaves the ground.
struct PetPose {
    Vec2 scale{1, 1};
    float angle = 0, lift = 0;
};
// `time` in seconds since the movement began.
PetPose poseAt(const std::string& animation, float time);
float durationOf(const std::string& animation);

// A pet wherever one is shown: on the board, in the shelter, in windows.
class OakumbryPet : public Component {
public:
    static constexpr const char *IDLE_ANIMATION_NAME = "Idle", *FALL_ANIMATION_NAME = "Fall",
                                *SQUASH_ANIMATION_NAME = "Squash", *RUN_ANIMATION_NAME = "Run";

    bool disappear = false; // it goes without a last jump
    OakumbryRarity rarity = OakumbryRarity::Common;
    OakumbryType type = OakumbryType::Golden;
    float runSpeed = 900, fallSpeed = 1400; // units a second
    Ref<Image> graphic;
    float idleTimeScale = 1, fallTimeScale = 1, runTimeScale = 1;

    OakumbryRarity getRarity() const { return rarity; }
    OakumbryType getType() const { return type; }
    float GetRunSpeed() const { return runSpeed; }
    float GetFallSpeed() const { return fallSpeed; }
    Picture* GetPortrait() const;
    float LandingDelay() const; // seconds that it takes to land, read while it does

    void SwapSkeletonData(const std::string& startAnimation, float timeScale);
    void AnimateIdle() { SwapSkeletonData(IDLE_ANIMATION_NAME, idleTimeScale); }
    void AnimateFall() { SwapSkeletonData(FALL_ANIMATION_NAME, fallTimeScale); }
    void AnimateSquash() { SwapSkeletonData(SQUASH_ANIMATION_NAME, fallTimeScale); }
    void AnimateRun() { SwapSkeletonData(RUN_ANIMATION_NAME, runTimeScale); }
    void Flip(bool faceRight) { facesRight = faceRight; } // from the next animation on
    void SetLooping(bool loop);
    const std::string& animation() const { return playing; }

    void onFrame() override;

private:
    std::string playing = IDLE_ANIMATION_NAME;
    float timeScale = 1, time = 0;
    bool loops = true, facesRight = true, turnedRight = true;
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
