/*
 * Draws letters from two weighted tables. Init turns the weights into running totals, pick maps a
 * random number to a letter by them, and getRandomLetter decides between vowel and consonant with
 * counters shared by all callers.
 */
#include "games/pet_rescue/rules/letter_getter.h"

#include "engine/base/random.h"

namespace Oakumbry {

std::array<Letter, 5> LetterGetter::vowels{{{'e', 3333}, {'a', 2143}, {'o', 1970}, {'i', 1828}, {'u', 723}}};
std::array<Letter, 21> LetterGetter::consonant{
    {{'t', 1463}, {'n', 1090}, {'s', 1022}, {'h', 984}, {'r', 967}, {'d', 687}, {'l', 650},
     {'c', 449},  {'m', 388},  {'w', 381},  {'f', 359}, {'g', 325}, {'y', 318}, {'p', 311},
     {'b', 241},  {'v', 157},  {'k', 124},  {'j', 25},  {'x', 24},  {'q', 15},  {'z', 11}}};

static int addUp(std::span<Letter> table)
{
    int total = 0;
    // The vowels get 3333, 5476, 7446, 9274 and 9997. A draw of 3333 thus falls to 'a', as 'e'
    // covers 0 to 3332.
    for (Letter& each : table) each.numToBeat = total += each.probability;
    return total;
}

void LetterGetter::Init()
{
    if (init) return;
    init = true;
    vowelTopNum = addUp(vowels);
    consonantTopNum = addUp(consonant);
}

char LetterGetter::pick(std::span<const Letter> table, int r)
{
    for (const Letter& each : table)
        if (each.numToBeat > r) return each.letter;
    // Reached when r is at or above the total; the table must not be empty.
    return table.back().letter;
}

std::span<const Letter> LetterGetter::vowelTable()
{
    Init();
    return vowels;
}

std::span<const Letter> LetterGetter::consonantTable()
{
    Init();
    return consonant;
}

char LetterGetter::getVowel()
{
    Init();
    return pick(vowels, sharedRandom().range(0, vowelTopNum));
}

char LetterGetter::getConsonant()
{
    Init();
    return pick(consonant, sharedRandom().range(0, consonantTopNum));
}

char LetterGetter::getRandomLetter()
{
    lettersGeneratedSoFar++;
    const int r = sharedRandom().range(0, 100);
    // The count includes the letter now being drawn, so the first is a vowel (0 < 1), and with one
    // vowel so far the fifth is forced (4 < 5). At least a quarter stay vowels.
    const bool tooFewVowels = vowelsGeneratedRandomly * 4 < lettersGeneratedSoFar;
    if (!tooFewVowels && r > 38) return getConsonant();
    vowelsGeneratedRandomly++;
    return getVowel();
}

void LetterGetter::Reset() { vowelsGeneratedRandomly = lettersGeneratedSoFar = 0; }

} // namespace Oakumbry
