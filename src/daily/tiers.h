#pragma once

#include <string>
#include <vector>

// A step of the daily bonus: from `threshold` days on these rewards wait.
struct DailyBonusTier {
    std::string threshold;
    std::vector<std::string> rewards;
};

// One stage of a daily challenge.
struct DailyChallengeTier {
    int stage = 0;
    int letters = 0;
    int wordLength = 0;
    int reqWords = 0;
    int reward = 0;
    int guessesAllowed = 0;
    int givenLetters = 0;
    int availableLetters = 0;
    int maxWordLength = 0;
    std::vector<int> starThresholds;
};

// An animal that joins the zoo once the player has this many stars.
struct DailyChallengeZooTileTier {
    std::string animalName;
    int requiredStars = 0;
};
