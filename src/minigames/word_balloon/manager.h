#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "minigames/word_balloon/generator.h"

// Letters hang on balloons; the words of a theme are found in straight lines and popped.
class WordBalloonManager : public MonoSingleton<WordBalloonManager> {
public:
    static constexpr const char* MINIGAME_NAME = "WordBalloons";
    enum class GameState { Preparation, Active, GameOver };

    int CurrentPlayerLevel = 0;
    GameState MinigameState = GameState::Preparation;
    Event<> OnMinigameBegin, OnMinigameEnd, OnLevelComplete;
    WordBalloonLevelData CurrentLevelData;
    std::vector<std::string> RemainingWords;

    // With the data of a level it is played again from the start, else a new one is made.
    void InitializeGame(const WordBalloonLevelData* existingData = nullptr);
    void BeginGame();
    void InitializeAndBeginGame();
    void CompleteLevel() { OnLevelComplete(); }
    void EndGame();

    bool IsWordRequired(const std::string& submittedWord) const;
    bool HasWordBeenSubmitted(const std::string& submittedWord) const;
    void MarkWordAsFound(const std::string& submittedWord) { std::erase(RemainingWords, submittedWord); }
    bool decided() const { return MinigameState != GameState::Active || RemainingWords.empty(); }
    bool IsFTUX() const { return CurrentPlayerLevel < 1; }
    static WordBalloonLevelData GetFTUXLevelData();

    void InitMonoSingleton() override;
    void onFirstFrame() override { InitializeAndBeginGame(); }
};
