#pragma once

#include "core/storage/encodable_model.h"

#include <string>
#include <vector>

// A step of the daily bonus: with up to `threshold` coins a player draws from these rewards.
struct DailyBonusTier : Encodable<DailyBonusTier> {
    std::string threshold;
    std::vector<Json> rewards;

    static void fields(FieldList<DailyBonusTier>& field)
    {
        field("cb", &DailyBonusTier::threshold, EncodeToSource{"cb"});
        field("cr", &DailyBonusTier::rewards, EncodeToSource{"cr"});
    }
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

    static void fields(FieldList<DailyChallengeTier>& field)
    {
        field("stage", &DailyChallengeTier::stage, EncodeToSource{"stage"});
        field("letters", &DailyChallengeTier::letters, EncodeToSource{"l"});
        field("wordLength", &DailyChallengeTier::wordLength, EncodeToSource{"min"});
        field("reqWords", &DailyChallengeTier::reqWords, EncodeToSource{"req"});
        field("reward", &DailyChallengeTier::reward, EncodeToSource{"rew"});
        field("guessesAllowed", &DailyChallengeTier::guessesAllowed, EncodeToSource{"g"});
        field("givenLetters", &DailyChallengeTier::givenLetters, EncodeToSource{"gl"});
        field("availableLetters", &DailyChallengeTier::availableLetters, EncodeToSource{"al"});
        field("maxWordLength", &DailyChallengeTier::maxWordLength, EncodeToSource{"max"});
        field("starThresholds", &DailyChallengeTier::starThresholds, EncodeToSource{"s_thr"});
    }
};

// An animal that joins the zoo once the player has this many stars.
struct DailyChallengeZooTileTier : Encodable<DailyChallengeZooTileTier> {
    std::string animalName;
    int requiredStars = 0;

    static void fields(FieldList<DailyChallengeZooTileTier>& field)
    {
        field("animalName", &DailyChallengeZooTileTier::animalName, EncodeToSource{"animal"});
        field("requiredStars", &DailyChallengeZooTileTier::requiredStars, EncodeToSource{"stars"});
    }
};
