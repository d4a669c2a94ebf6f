#pragma once

#include "engine/base/fields.h"

#include <string>
#include <vector>

// A step of the daily bonus: from `threshold` days on these rewards wait.
struct DailyBonusTier {
    std::string threshold;
    std::vector<Json> rewards;

    static void fields(FieldList<DailyBonusTier>& field)
    {
        field("cb", &DailyBonusTier::threshold);
        field("cr", &DailyBonusTier::rewards);
    }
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

    static void fields(FieldList<DailyChallengeTier>& field)
    {
        field("stage", &DailyChallengeTier::stage);
        field("letters", &DailyChallengeTier::letters);
        field("wordLength", &DailyChallengeTier::wordLength);
        field("reqWords", &DailyChallengeTier::reqWords);
        field("reward", &DailyChallengeTier::reward);
        field("guessesAllowed", &DailyChallengeTier::guessesAllowed);
        field("givenLetters", &DailyChallengeTier::givenLetters);
        field("availableLetters", &DailyChallengeTier::availableLetters);
        field("maxWordLength", &DailyChallengeTier::maxWordLength);
        field("starThresholds", &DailyChallengeTier::starThresholds);
    }
};

// An animal that joins the zoo once the player has this many stars.
struct DailyChallengeZooTileTier {
    std::string animalName;
    int requiredStars = 0;

    static void fields(FieldList<DailyChallengeZooTileTier>& field)
    {
        field("animalName", &DailyChallengeZooTileTier::animalName);
        field("requiredStars", &DailyChallengeZooTileTier::requiredStars);
    }
};
