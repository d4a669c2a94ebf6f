#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

using WordLadderWords = std::map<int, std::set<std::string>>; // by their length

// The way from one word to another, on which each step changes one letter and gives a word again. The last
// few words can't be used again.
struct WordLadderLevel {
    static constexpr int MIN_LETTER_UNICODE = 'A', MAX_LETTER_UNICODE = 'Z' + 1;
    static constexpr int MAX_WORD_LENGTH = 5;
    static constexpr size_t MAX_FOUND_WORDS = 5;

    std::string startingWord, requiredWord;
    std::string chosenWord = startingWord; // where the player stands
    std::deque<std::string> ladder;        // the words before it, the oldest first

    // The letters that may take the place of the one at `index`.
    std::vector<std::string> lettersAt(int index, const WordLadderWords& valid) const;
    std::string changed(int index, const std::string& letter) const;
    void climbTo(const std::string& word);
    // The shortest way to the required word; empty when there is none.
    std::vector<std::string> wayUp(const WordLadderWords& valid) const;
    std::string ToString() const;
};
