#pragma once

#include "core/mono_singleton.h"
#include "minigames/word_bubbles/levels.h"

#include <deque>

// Bubbles carry pieces of words; tapped in order they spell them. This draws the levels and keeps the time.
class WordBubblesController : public MonoSingleton<WordBubblesController> {
public:
    std::vector<WordBubblesCategory> categoryWords;
    std::vector<WordBubblesLevelData> levelDatas;
    std::deque<std::string> playedLevel; // the categories that came lately, the oldest first
    int CurrentLevelIndex = 0;           // the row that comes next
    WordBubblesLevel CurrentLevel;
    bool initialized = false;
    bool toturalLevel = false; // the lesson, which comes until it is won
    bool IsGameOver = false, IsLevelFinish = false;
    float totalTime = 0, timer = 0; // seconds; the second one runs down
    int remainLives = 2;            // besides the one that is played
    int FirstLevelCurrentIndex = 0; // the piece at which the hand points in the lesson

    void Initialize();
    void StartLevel();
    bool SubmitWords(const std::string& candidate);
    void CheckTotural();
    void LevelComplete();
    void GameOver();

    void InitMonoSingleton() override { Initialize(); }
    void onFrame() override;

private:
    const WordBubblesCategory& drawCategory();
    void goOn(bool won);
};
