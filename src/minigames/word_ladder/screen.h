#pragma once

#include "core/mono_singleton.h"
#include "minigames/framework/play_pieces.h"

struct WordLadderLevel;

// A letter to tap: one of the word, or one of those that may take its place.
struct WordLadderLetter : LetterKey {
    std::string letter;
};

class WordLadderUIController : public MonoSingleton<WordLadderUIController> {
public:
    Ref<SceneObject> container, chosenWordRoot, keyboard, Arrow, task;
    Ref<Text> levelTitle;
    std::vector<Ref<Text>> foundWords; // the last words, from the top
    Ref<Image> checkMark, crossMark;
    TileLook FlyKeyBoardLetter;

    std::vector<WordLadderLetter> keyboardLetters, chosenLetters;

    int chosen() const { return chosenLetter; }
    void Initialize();
    void StartLevel(const WordLadderLevel& level);
    void LetterChosen(int index);
    void SubmitLetter(int key);
    void ValidWord(const WordLadderLevel& level);
    void LevelComplete(bool victory);
    void ToggleUI(bool state) { container->setActive(state); }

private:
    bool initialized = false;
    int chosenLetter = -1, itemClicked = -1; // the tile and the key tapped last; -1: none

    void SetupChosenLetters(const WordLadderLevel& level);
    void MoveArrow(float x);
    void showKeys(const std::vector<std::string>& letters);
    std::string CalculateWord(int key) const;
    void RestFoundWord();
    void UpdateFoundWords(const WordLadderLevel& level);
    void HideKeyboard();
};
