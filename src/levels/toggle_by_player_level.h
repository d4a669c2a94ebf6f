#pragma once

#include "engine/scene/component.h"

// A level gate: its target is active from the player level `unlockLevel` on, or with `enableAtLevel` off only
// below it. By default it checks once, on its first frame. With `ToggleInDailyChallenge` off, its own object
// is hidden during a daily challenge.
class ToggleEnabledByPlayerLevel : public Component {
public:
    Ref<SceneObject> target; // none: its own object
    int unlockLevel = 1;
    bool enableAtLevel = true;
    bool awake = false, start = true, enable = false; // when it looks
    bool ToggleInDailyChallenge = true;

    void SetLevelRequirement(int level);
    int getLevelReq() const { return unlockLevel; }
    void onCreate() override;
    void onFirstFrame() override;
    void onEnable() override;

private:
    void apply();
    void applyTarget();
    void applyChallenge();
};
