#pragma once

#include "engine/scene/component.h"

// Shows an object from a player level on, or hides it from there. By default it looks once, on its first
// frame.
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
