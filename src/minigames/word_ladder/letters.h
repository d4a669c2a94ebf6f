#pragma once

#include "minigames/framework/play_pieces.h"

// A letter of the word. A tap chooses it as the one to change.
class WordLadderLetter : public Component {
public:
    LetterKey key;

    void Setup(const std::string& letter, int index);
    // `look` is that of a letter tile, such as "selected".
    void SetSpriteAndText(const std::string& look, int textSize);
    const std::string& Letter() const { return letter; }
    virtual void OnClick();

private:
    std::string letter;
    int index = 0; // its place in the word
};

// One of the letters that may take the chosen one's place.
class WordLadderKeyboardLetter : public WordLadderLetter {
public:
    void OnClick() override;
};

// Carries a letter from its key into the word.
class FlyKeyBoardLetter : public Component {
public:
    TileLook look;

    void setUp(const std::string& letter, Vec3 start, Vec3 stop, std::function<void()> callback);
};
