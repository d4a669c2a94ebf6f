#pragma once

#include <string>
#include <vector>

// The word on one melon.
struct WhackWord {
    std::string word;
    bool incorrect = false; // the odd one, which is to be hit
    std::string ToString() const;
};

// A level of the whack minigame: its words and its time limit.
struct WhackLevel {
    static constexpr float timerPercentage = 0.99758524f;
    int levelIndex = 0;
    std::vector<WhackWord> whackWords;

    double TimeRemaining() const; // seconds; the higher the player's level, the fewer
    std::string ToString() const;

    // Nothing in the game uses this.
    void SaveRemainingTimer() {} // each level begins with all of its time
};

// Gives each level once before any comes again, over all visits.
class WhackDataParser {
public:
    static void Initialize();
    static WhackLevel GetWhackLevel();

private:
    inline static bool initialized = false;
    inline static std::vector<WhackLevel> levels;
};
