#pragma once

#include "minigames/word_jumble/jumbled_word.h"
#include "presentation/kit/pieces.h"

#include <functional>

class Button;

// Shows one word: its places, and its tiles below them.
class WordJumbleWordArea : public Component {
public:
    JumbledWord word;
    std::function<void()> onLetterSubmitted, onWordComplete, onWrongWord;

    void Init(const std::string& word, float size);
    void LetterTileClicked(int tile);
    void AnswerLetterClicked(int place);
    void Hint();
    bool IsCompleted() const { return word.IsCompleted; }
    void allowTile(int tile); // this one alone; -1: none
    SceneObject& tile(int index) const { return letterTiles[size_t(index)].look.face->object(); }
    SceneObject& place(int index) const { return answerLetters[size_t(index)].look.face->object(); }

private:
    struct Letter {
        TileLook look;
        Ref<Button> button;
    };
    std::vector<Letter> answerLetters, letterTiles; // both in the order of the word

    Letter addLetter(const std::string& letter, Vec2 place, float size);
    void show();
    void SubmitWord();
};
