#pragma once

#include "minigames/framework/play_pieces.h"
#include "minigames/word_jumble/jumbled_word.h"

#include <functional>

// One of the letters that lie about.
struct WordJumbleLetterTile : LetterKey {
    void HideLetter();
    void ReshowLetter();
};

// A place in the word.
struct WordJumbleAnswerLetter : LetterKey {
    bool IsLetterSet() const { return tile().active(); }
    void SetLetter(const WordJumbleLetterTile& from, bool confirm); // it flies here
    void ResetLetter();
};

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
    std::vector<WordJumbleAnswerLetter> answerLetters;
    std::vector<WordJumbleLetterTile> inputLetters; // in the order of the word

    void show();
    void SubmitWord();
};
