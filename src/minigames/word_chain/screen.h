#pragma once

#include "minigames/framework/spelling/spelling_screen.h"

struct WordChainLevel;

using WordChainLetterTile = SpellingLetterTile;

// The word chain's tutorial, in which letters can be taken back too.
class WordChainFTUX : public SpellingFTUX {
    bool lettersGoBack() const override { return true; }
};

// The screen of the word chain: the spelling screen with the two given words.
class WordChainUIController : public SpellingScreen {
public:
    Ref<Text> levelText, word1, word2;
    void InitializeLevel(const WordChainLevel& level);
};
