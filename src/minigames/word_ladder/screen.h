#pragma once

#include "core/mono_singleton.h"
#include "minigames/framework/spelling/letter_rack.h"
#include "minigames/word_ladder/letters.h"

struct WordLadderLevel;

// The screen of the word ladder: the word whose letter is changed, the keys that may replace it, and the last
// words that were made.
class WordLadderUIController : public MonoSingleton<WordLadderUIController> {
public:
    Ref<SceneObject> container, chosenWordRoot, Arrow, task;
    Ref<LetterRack> keyboard;
    Ref<Text> levelTitle;
    std::vector<Ref<Text>> foundWords; // the last words, from the top
    Ref<Image> checkMark, crossMark;
    Ref<FlyKeyBoardLetter> flyingLetter;

    std::vector<Ref<WordLadderKeyboardLetter>> keyboardLetters;
    std::vector<Ref<WordLadderLetter>> chosenLetters;

    int chosen() const { return chosenLetter; }
    void Initialize();
    void StartLevel(const WordLadderLevel& level);
    void LetterChosen(int index);
    void SubmitLetter(WordLadderKeyboardLetter& key);
    void ValidWord(const WordLadderLevel& level);
    void WordAlreadyUsed(const std::string&) {} // no key is offered that would make one
    void LevelComplete(bool victory);
    void ToggleUI(bool state) { container->setActive(state); }

    // Nothing in the game uses this.
    Routine FlydLadderKeyboardLetter(WordLadderKeyboardLetter& key); // lets a frame pass

private:
    bool initialized = false;
    int chosenLetter = -1; // the tile tapped last; -1: none
    Ref<WordLadderKeyboardLetter> itemClicked;

    void SetupChosenLetters(const WordLadderLevel& level);
    void RestChosenLetters();
    void MoveArrow(float x);
    void showKeys(const std::vector<std::string>& letters);
    std::string CalculateWord(const WordLadderKeyboardLetter& key) const;
    void RestFoundWord();
    void UpdateFoundWords(const WordLadderLevel& level);
    void HideKeyboard();
};
