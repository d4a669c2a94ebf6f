#pragma once

#include <string>
#include <vector>

// A word that is spelled from left to right with keys, which hold its letters among others. A letter can be
// taken back together with all behind it. What a hint revealed stays.
class Spelling {
public:
    struct Key {
        char letter;
        bool submitted = false; // in use
    };
    struct Slot {
        char letter = 0; // none yet
        int keyboardIndex = 0;
        bool locked = false; // revealed by a hint
    };

    std::string word;
    std::vector<Key> keys;
    std::vector<Slot> slots;
    int answerProgress = 0;     // the slot that the next key fills
    std::vector<int> hintOrder; // the slots that no hint has revealed yet

    Spelling() = default;
    // No fewer keys than the word has letters.
    Spelling(const std::string& word, int keyboardLetterNum);

    std::string CurrentAnswer() const;
    bool complete() const { return CurrentAnswer().size() == word.size(); }
    void select(int key);
    void deselect(int slot);
    void reveal();       // takes everything back, then shows one letter
    int nextKey() const; // one that goes on with the word; -1 when it is complete

    // The higher the player's level, the more letters to choose from.
    static int GetKeyboardLetterNumByLevel(int level);
    static int GetKeyboardAreaCol(int keys);
    static std::string GetRandomizedLetters(std::string word, int keyboardLetterNum); // its own, then any

private:
    int freeKey(char letter) const;
};
