#pragma once

#include "engine/base/json.h"

// Passes the moments of play on to the live event that runs. Without a server no event does.
class LorvaneEventsController {
public:
    static LorvaneEventsController* Instance();

    void OnWindowStateChanged(bool) {}
    void OnGameSceneInit() {}
    void OnGameSceneBegan() {}
    void OnMenuLoaded() {}
    void OnLevelComplete(int) {}
    void AppendLevelCompleteData(Json&) {}
    static bool ActivelyPlayingEventGameMode() { return false; }
};
