#pragma once

// Golden apples: the currency of the clubs, earned with every word.
class GoldenApplesManager {
public:
    static GoldenApplesManager* Instance() { return nullptr; }

    void AwardApple(int) {}
    void OnGameSceneBegan() {}

    static inline int streak = 0; // valid words in a row in this game scene
    static inline int largestStreak = 0;
    static inline int earnedApples = 0; // in this level
    static inline int earnedApplesExtraWords = 0;
};
