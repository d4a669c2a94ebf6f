#pragma once

#include "games/crossword_fill/rules/hvr_level.h"
#include "levels/content/generator/crossword_generator.h"

#include <functional>

// Finds the words of a level of which only the counts are known, and lays them out. Many draws don't fit
// together, so the caller tries again until one does.
class HVRLevelMaker {
public:
    static constexpr int fewestWords = 3, largestGrid = 12;
    using WordsOfLength = std::function<const std::vector<std::string>&(int length)>;

    HVRLevelMaker(HVRLevel& level, CrosswordGenerator& generator, WordsOfLength wordsOfLength);

    bool tryOnce();    // true: the level has its words and their places
    void makeEasier(); // one word less

    // Words that have no slot of their own, of the same lengths as those that have.
    static void addExtraWords(HVRLevel& level, const WordsOfLength& wordsOfLength);

    // Nothing in the game uses this.
    const std::vector<int>& wordLengths() const { return lengths; }

private:
    HVRLevel& level;
    CrosswordGenerator& generator;
    WordsOfLength wordsOfLength;
    std::vector<int> lengths;
    size_t next = 0; // of the lengths, which take turns
};
