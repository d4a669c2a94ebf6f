#pragma once

#include <string>
#include <vector>

// A word whose letters lie about as tiles and are put back in order. What a hint placed stays.
class JumbledWord {
public:
    struct Place {
        int tile = -1; // none yet; tiles are counted in the order of the word
        bool confirmed = false;
    };
    std::string correctAnswer;
    std::vector<Place> places;
    std::vector<int> order; // the tiles as they lie
    bool IsCompleted = false;

    JumbledWord() = default;
    explicit JumbledWord(const std::string& word);

    bool used(int tile) const;
    bool checkCanSubmit() const; // all places are filled
    void put(int tile);          // into the first free place
    void ResetLetters(int startIndex);
    int firstWrongPlace() const; // -1: all that stands is right
    int nextTile() const;        // one that belongs into the first free place; -1: none
    bool SubmitWord();           // whether it is right
    void Hint();                 // puts one letter where it belongs, for good

private:
    int freeTile(char letter) const;
    std::string spelled() const;
};
