#pragma once

#include "core/mono_singleton.h"

#include <string>

// Golden apples: the second currency, counted as the player's stars. Words that are found in a row without a
// wrong one between them pay more and more of them; extra words pay one each when the level is done.
class GoldenApplesManager : public MonoSingleton<GoldenApplesManager> {
public:
    // Of the level.
    static inline int streak = 0, largestStreak = 0; // valid words in a row
    static inline int earnedApples = 0;              // before the golden ticket multiplies them
    static inline int earnedApplesExtraWords = 0;

    static int applesFor(int streak);  // the latest word of a streak
    static int multiplied(int apples); // by the golden ticket
    static std::string praiseFor(int streak);
    static void AwardApple(int earnedAmount);

    void OnGameSceneBegan();
    void OnValidWordSubmitted();
    void OnValidWordHinted() { OnValidWordSubmitted(); }
    void OnInvalidWordSubmitted();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override;
};

// All that shows them in a level: the counter, the praise, the lights of a streak.
void addGoldenApples(SceneObject& canvas);
void addStreakLights(SceneObject& canvas); // beneath the board
