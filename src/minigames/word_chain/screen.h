#pragma once

#include "minigames/framework/spelling/spelling_screen.h"

struct WordChainLevel;

using WordChainLetterTile = SpellingLetterTile;

// Letters can be taken back in the tutorial too.
class WordChainFTUX : public SpellingFTUX {
    bool lettersGoBack() const override { return true; }
};

// The screen of the word chain: the spelling screen with the two given words.
class WordChainUIController : public SpellingScreen {
public:
    Ref<Text> levelText, word1, word2;
    void InitializeLevel(const WordChainLevel& level);
};
