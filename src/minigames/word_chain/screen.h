#pragma once

#include "minigames/framework/spelling/spelling_screen.h"

struct WordChainLevel;

class WordChainUIController : public SpellingScreen {
public:
    Ref<Text> levelText, word1, word2;
    void InitializeLevel(const WordChainLevel& level);
};
