#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"

#include <optional>

// Five words turn on a wheel, and one of them doesn't belong to the others: arrows must hit the other four.
// This draws the levels, counts the hearts and reports to the host.
class TwistyGameManager : public MonoSingleton<TwistyGameManager> {
public:
    static constexpr const char* MINIGAME_NAME = "TwistyArrow";
    static constexpr const char* usedLevelsKey = "twisty_arrow_used_levels";
    static constexpr int MaxHearts = 3, ExpectedWordCount = 5;

    std::string
        word_level_list; // the text: a header, then a line for each level, the word that doesn't belong first
    bool inMinigameFramework = false;
    Event<bool> OnPlayingStateChanged;
    int currentLevel = -1; // a line of the text
    int Hearts = MaxHearts;
    int livesUsed = 0; // since the last restart
    int consecutiveFailures = 0;

    bool IsPlaying() const { return playing; }
    void setIsPlaying(bool now);
    const std::vector<std::string>& Levels();
    std::vector<std::string> LevelWords();
    std::vector<int>& usedLevels(); // the latest last
    float LevelRotation() const;    // seconds for a turn of the wheel at the start of a level
    float AdjustedRotation() const; // at present

    void StartNewLevel();
    int GetRandomLevel();
    void HandleLevelComplete();
    void HandleFailure();
    void HandleSoftFailure(); // the level goes on
    void StartNewLevelFreshLives();
    void RestartNewLevelFreshLives();
    void InvokedNewLevel() { StartNewLevel(); }
    static std::string CurrentLevelInfo(); // for developers
    void Instance_OnInjectTracking(Json& properties);

    void onFirstFrame() override;

private:
    bool playing = false;
    std::optional<std::vector<std::string>> levels;
    std::optional<std::vector<int>> used;

    void loseHeart();
    Routine DelayShowLevelFailed();
    void reportBrokenLevel();
    std::string describe();
};
