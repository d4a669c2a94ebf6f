#pragma once

#include "app/editions/game_behavior.h"

// A game with a lobby and a game scene of its own, apart from the word games' live events and their
// promotions.
class OwnScenesBehavior : public MetaGameBehavior {
public:
    bool AdsAllowedByScene() override { return getActiveSceneType() == SceneType::Game; }
    void OnClickHome() override { LoadScene(SceneType::Lobby); }
    bool supportsEvents() override { return false; }
    bool supportsGOTDPopup() override { return false; }
};
