/*
 * Builds the letters offered for a level and marks places of the word as given. The pool is drawn
 * on first use and then kept, so the word and the number of buttons must be set before
 * letterPool() is called. An empty pool counts as not drawn yet.
 */
#include "games/word_guess/rules/level_info.h"

#include "engine/base/json/json_values.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"

#include <algorithm>
#include <array>

namespace Vorrowick {

static const std::string& frequentLetters()
{
    // A stands in this string 220 times and Z twice, so an even draw gives A 110 times as often.
    static const std::string all = [] {
        constexpr std::array<int, 26> times{220, 40,  75, 114, 343, 60,  54,  164, 188, 4,  20, 108, 65,
                                            182, 202, 52, 2,   161, 171, 244, 74,  26,  63, 4,  53,  2};
        std::string letters;
        for (size_t i = 0; i < times.size(); i++) letters.append(size_t(times[i]), char('A' + i));
        return letters;
    }();
    return all;
}

const std::string& LevelInfo::letterPool()
{
    if (_letterPool.empty()) GenerateLetterPool();
    return _letterPool;
}

void LevelInfo::GenerateLetterPool()
{
    _letterPool.clear();
    for (const char letter : word)
        if (!contains(_letterPool, {&letter, 1})) _letterPool += letter;
    const std::string& letters = frequentLetters();
    while (int(_letterPool.size()) < std::min(numberOfLetterButtons, mostLetters)) {
        const char letter = letters[size_t(sharedRandom().range(0, int(letters.size())))];
        // A drawn Q is passed over until U is in the pool; one that the word itself needs is there
        // already.
        if (letter == 'Q' && !contains(_letterPool, "U")) continue;
        if (!contains(_letterPool, {&letter, 1})) _letterPool += letter;
    }
}

void LevelInfo::SetGivenLetter(int position, bool given)
{
    // A negative position turns into a huge one here, so the one test below refuses it too.
    const size_t at = size_t(position);
    if (at >= word.size()) return;
    givenLetters.resize(word.size(), ' ');
    givenLetters[at] = given ? word[at] : ' ';
}

std::string LevelInfo::ToString()
{
    return formatText("'{0}'  [{1}]  word:{2}  letterPool:{3} found:{4}", name, levelIndex, word,
                      letterPool(), ::toJson(foundWords).write());
}

} // namespace Vorrowick
