#pragma once

#include "core/mono_singleton.h"
#include "minigames/word_ladder/ladder.h"

// Runs the word ladder: draws the levels and judges the steps.
class WordLadderController : public MonoSingleton<WordLadderController> {
public:
    std::vector<WordLadderLevel> levels; // each comes once before any comes again
    WordLadderWords validWords;
    WordLadderLevel currentLevel;
    bool IsGameOver = false;
    bool takesTaps() const { return !IsGameOver && !won; }

    void Initialize();
    void LoadLevelDefinitions();
    void LoadWordsLists();
    void StartLevel();
    // Where no letter fits, the level is lost.
    std::vector<std::string> GenerateLettersForTappedLetter(int index);
    void SubmitWord(const std::string& word);
    void ShowWordAlreadyUsed(const std::string& word);
    void LevelComplete();
    void GameOver();

    void InitMonoSingleton() override { Initialize(); }

private:
    bool initialized = false, won = false;
    Routine LevelCompleteDelay(float delay, bool win);
};
