#pragma once

#include "minigames/framework/spelling/spelling_game.h"

class WordChainUIController;

// A level of the word chain: two words, and the answer that links them.
struct WordChainLevel {
    std::string word1, answer, word2;
    int keyboardLetterNum = 0;

    WordChainLevel() = default;
    explicit WordChainLevel(const Json& row); // the three words
};

// Between two words the one is missing that goes with both: FOOT, ball, ROOM.
class WordChainManager : public SpellingGame<WordChainManager, WordChainLevel> {
public:
    Ref<WordChainUIController> wordChainUIController;

    void InitializeLevel(WordChainLevel level) override;

    void onFirstFrame() override;

    // Nothing in the game uses this.
    void QuitGame();
};
