/*
 * Ties each member of the three tier types to two names: the field's own, and the one given to
 * EncodeToSource, which is often shorter. The names are plain text, so renaming a member changes
 * neither.
 */
#include "player/economy/tiers.h"

void DailyBonusTier::fields(FieldList<DailyBonusTier>& field)
{
    // The threshold is text, so it has to be parsed before it is compared with a number of coins.
    field("cb", &DailyBonusTier::threshold, EncodeToSource{"cb"});
    field("cr", &DailyBonusTier::rewards, EncodeToSource{"cr"});
}

void DailyChallengeTier::fields(FieldList<DailyChallengeTier>& field)
{
    field("stage", &DailyChallengeTier::stage, EncodeToSource{"stage"});
    field("letters", &DailyChallengeTier::letters, EncodeToSource{"l"});
    field("wordLength", &DailyChallengeTier::wordLength, EncodeToSource{"min"});
    field("reqWords", &DailyChallengeTier::reqWords, EncodeToSource{"req"});
    field("reward", &DailyChallengeTier::reward, EncodeToSource{"rew"});
    field("guessesAllowed", &DailyChallengeTier::guessesAllowed, EncodeToSource{"g"});
    field("givenLetters", &DailyChallengeTier::givenLetters, EncodeToSource{"gl"});
    field("availableLetters", &DailyChallengeTier::availableLetters, EncodeToSource{"al"});
    // In the source "min" and "max" are not the ends of one range: the first is a word length, the
    // second a number of answers.
    field("maxWordLength", &DailyChallengeTier::maxWordLength, EncodeToSource{"max"});
    field("starThresholds", &DailyChallengeTier::starThresholds, EncodeToSource{"s_thr"});
}

void DailyChallengeZooTileTier::fields(FieldList<DailyChallengeZooTileTier>& field)
{
    field("animalName", &DailyChallengeZooTileTier::animalName, EncodeToSource{"animal"});
    field("requiredStars", &DailyChallengeZooTileTier::requiredStars, EncodeToSource{"stars"});
}
