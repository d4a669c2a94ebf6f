#pragma once

#include "app/editions/game_behavior.h"

// A game that plays in a single scene: the screen that shows tells where the player is.
class SingleSceneBehavior : public MetaGameBehavior {
public:
    bool AdsAllowedByScene() override { return getActiveSceneType() == SceneType::Game; }
    bool UsesSingleScene() override { return true; }
    SceneType getActiveSceneType() override;
    bool PlayChangedLevel() override { return false; } // for games whose boards belong to no numbered level
};
