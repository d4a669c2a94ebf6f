#pragma once

#include "minigames/framework/play_pieces.h"
#include "minigames/word_jumble/jumbled_word.h"

#include <functional>

// Shows one word: its places, and its tiles below them.
class WordJumbleWordArea : public Component {
public:
    JumbledWord word;
    std::function<void()> onLettersChanged, onWordComplete, onWrongWord;

    void Init(const std::string& word, float size);
    void LetterTileClicked(int tile);
    void AnswerLetterClicked(int place);
    void Hint();
    bool IsCompleted() const { return word.IsCompleted; }
    void allowTile(int tile); // this one alone; -1: none
    SceneObject& tile(int index) const { return inputLetters[size_t(index)].tile(); }
    SceneObject& place(int index) const { return answerLetters[size_t(index)].tile(); }

private:
    std::vector<LetterKey> answerLetters, inputLetters; // both in the order of the word

    void show();
    void SubmitWord();
};
