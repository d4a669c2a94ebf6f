#pragma once

#include "core/storage/encodable_model.h"

#include <string>
#include <vector>

// A step of the daily bonus: with up to `threshold` coins a player draws from these rewards.
struct DailyBonusTier : Encodable<DailyBonusTier> {
    std::string threshold;
    std::vector<Json> rewards;

    static void fields(FieldList<DailyBonusTier>& field);
};

// What the level of a daily challenge is made of, and what it pays.
struct DailyChallengeTier : Encodable<DailyChallengeTier> {
    int stage = 0;
    int letters = 0;    // of the level's longest word
    int wordLength = 0; // the shortest word that counts
    int reqWords = 0;   // answers that a level should have
    int reward = 0;     // coins
    int guessesAllowed = 0;
    int givenLetters = 0;
    int availableLetters = 0;
    int maxWordLength = 0;           // the most answers, despite its name
    std::vector<int> starThresholds; // percentages of the answers, rising

    Decimal GetReward() const { return reward; }

    static void fields(FieldList<DailyChallengeTier>& field);
};

// An animal that joins the zoo once the player has this many stars.
struct DailyChallengeZooTileTier : Encodable<DailyChallengeZooTileTier> {
    std::string animalName;
    int requiredStars = 0;

    static void fields(FieldList<DailyChallengeZooTileTier>& field);
};
