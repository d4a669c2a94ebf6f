#pragma once

#include <array>
#include <span>

namespace Oakumbry {

// A letter with its weight in the random draw.
struct Letter {
    char letter;
    int probability;
    int numToBeat = 0; // the running total up to and including this one
};

// The random source of new letters: it draws them by how often English uses them, and never short of vowels.
// The counters run for the whole process.
class LetterGetter {
public:
    static void Init();
    static char getRandomLetter();
    static char getVowel();
    static char getConsonant();

    // The first letter whose running total is above `r`.
    static char pick(std::span<const Letter> table, int r);

    // Nothing in the game uses these.
    static void Reset();
    static std::span<const Letter> vowelTable();
    static std::span<const Letter> consonantTable();

private:
    static std::array<Letter, 5> vowels;
    static std::array<Letter, 21> consonant;
    static inline int vowelTopNum = 0, consonantTopNum = 0;
    static inline int vowelsGeneratedRandomly = 0, lettersGeneratedSoFar = 0;
    static inline bool init = false;
};

} // namespace Oakumbry
