#pragma once

#include "core/mono_singleton.h"
#include "minigames/snake_block/track.h"

class SnakeBlockController;
class SnakeBlockLevelStreamer;
class SnakeBlockUIController;

// A snake climbs between words: only the real ones let it pass unharmed. This is the run: its track, and what
// is told to the host.
class SnakeBlockManager : public MonoSingleton<SnakeBlockManager>, public SnakeTrack {
public:
    static constexpr const char* MINIGAME_NAME = "SnakeBlock";
    Ref<SnakeBlockController> mySnake;
    Ref<SnakeBlockUIController> uiCont;
    Ref<SnakeBlockLevelStreamer> streamer;
    Ref<SceneObject> avoidText; // the message of the tutorial
    bool hasFTUXCollided = false;

    bool IsPaused() const { return isPaused; }
    SnakeBlockUIController& GetUIController() const;
    float getSpeedForLevel() const; // seconds for each row

    void GenerateLevelData();
    void StartGame(bool reset); // `reset`: with as many segments as at first
    void HandleComplete();
    void HandleFailed();
    void OnPauseInput();
    void DisableAvoidText();

    // --- told by the host
    void OnRestartFromCheckpoint() { StartGame(true); }
    void OnContinue();
    void OnRankUpContinue() { StartGame(false); }
    void TogglePopupWindow(bool showing);
    void Instance_OnInjectTracking(Json& properties);

    void onFirstFrame() override;
    void onDestroy() override;

    // Nothing in the game uses these.
    bool inMinigameFramework() const { return framed; }
    void HACK_InstantWin() { HandleComplete(); }

private:
    bool framed = false, isPaused = true;
    size_t wordsPassed = 0; // on this track
    int level() const;      // of the host
};
