#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"

// Cards of emoji are joined with the phrases that they spell. This draws the levels, and keeps the lives and
// the time.
class EmojiMatchController : public MonoSingleton<EmojiMatchController> {
public:
    static constexpr const char* NUM_PAIRS = "Pairs";
    static constexpr const char* PHRASE_KEY_PREFIX = "Phrase"; // before the number of a pair, from 1 on
    static constexpr const char* EMOJI_KEY_PREFIX = "Emoji";

    std::string pairData;                  // the text: a list of levels
    std::vector<Json> levelData, usedData; // to be drawn, and drawn lately with the oldest first
    int lives = 3;

    int CurrentLives() const { return lives; }
    static bool isLesson();         // the first level of all, without a countdown and without loss
    float getLevelDuration() const; // seconds; -1: no countdown
    Json getLevel();
    void ParseData();
    void OnRestartMinigame();
    bool ShouldReset(); // takes a life; true when one is left

    // --- for developers
    void PauseHack();
    void StopTimerHack();
    void ResumeTimerHack();

    void InitMonoSingleton() override;
};
