/*
 * Keeps the difficulty of the endless levels as numbers for each place in a chapter, and raises it
 * step by step. The numbers start from the economy or from a saved text. PowerUpPlayerVars makes
 * them harder and lines the given letters up at the front, so PrepPlayerVarsForNewChapter, which
 * mixes the order, belongs after it. Looking up a level changes nothing.
 */
#include "games/word_guess/rules/player_vars.h"

#include "engine/base/json/json.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "player/economy/game_econ.h"

#include <algorithm>
#include <cmath>

// To the nearest whole number, halves to the even one.
static int nearest(float value) { return int(std::nearbyint(value)); }

void VRKPlayerVars::takeBase(const GameEcon& economy)
{
    plv_desiredWordLength = economy.plvDesiredWordLengthBase;
    plv_givenLetters = economy.plvGivenLettersBase;
    plv_chapterWordLengthDeviation = economy.plvWordLengthDeviations;
    plv_chapterLettersArray = economy.plvLettersArray;
    spreadGivenLetters();
}

// A value of 2.6 rounds to 3, so the first three places get 1 and the later ones 0. They stand at
// the front until the next shuffle.
void VRKPlayerVars::spreadGivenLetters()
{
    for (int i = 0; i < levelsPerChapter; i++)
        plv_chapterGivenLetters[size_t(i)] = i < nearest(plv_givenLetters);
}

// ------------------------------------------------------------------------------------------------- as text

std::string VRKPlayerVars::SerializePlayerVars() const
{
    std::string text = toText(plv_desiredWordLength) + "|" + toText(plv_givenLetters);
    // Bars part the fields and commas the three values of one level. DeserializePlayerVars counts
    // on this order, so both have to change together.
    for (size_t i = 0; i < levelsPerChapter; i++)
        text += "|" + toText(plv_chapterWordLengthDeviation[i]) + "," + toText(plv_chapterLettersArray[i]) +
                "," + toText(plv_chapterGivenLetters[i]);
    return text;
}

bool VRKPlayerVars::DeserializePlayerVars(const std::string& text)
{
    // Everything is read into a copy, so a bad value in the last field can't leave this object
    // with half of the new numbers.
    VRKPlayerVars read = *this;
    const auto fields = split(text, "|");
    // Two single numbers and one field for each level. The count is checked before any field is
    // touched by its index.
    bool whole = fields.size() == levelsPerChapter + 2;
    // Once one value fails, whole stays false, even if later ones can be read.
    const auto take = [&whole](auto& into, const auto& parsed) {
        whole = whole && parsed;
        if (parsed) into = *parsed;
    };
    if (whole) {
        take(read.plv_desiredWordLength, parseFloat(fields[0]));
        take(read.plv_givenLetters, parseFloat(fields[1]));
    }
    for (size_t i = 0; whole && i < levelsPerChapter; i++) {
        const auto parts = split(fields[i + 2], ",");
        whole = parts.size() == 3;
        if (!whole) break;
        take(read.plv_chapterWordLengthDeviation[i], parseFloat(parts[0]));
        take(read.plv_chapterLettersArray[i], parseInt(parts[1]));
        take(read.plv_chapterGivenLetters[i], parseInt(parts[2]));
    }
    if (whole)
        *this = read;
    else
        logError("The difficulty of the player's levels can't be read: " + text);
    return whole;
}

// ---------------------------------------------------------------------------------------------- the levels

int VRKPlayerVars::DynamicWordLengthForLevel(int level) const
{
    // A desired length of 5.2 with a deviation of 0.6 gives 5.8, and so a word of 6 letters.
    return nearest(plv_desiredWordLength + plv_chapterWordLengthDeviation[place(level)]);
}

// The deviations of the word length keep their places. The other two patterns are shuffled one by
// one, so which button count meets a given letter changes as well.
void VRKPlayerVars::PrepPlayerVarsForNewChapter()
{
    for (Pattern<int>* pattern : {&plv_chapterLettersArray, &plv_chapterGivenLetters}) {
        std::vector<int> shuffled(pattern->begin(), pattern->end());
        sharedRandom().shuffle(shuffled);
        std::copy(shuffled.begin(), shuffled.end(), pattern->begin());
    }
}

void VRKPlayerVars::PowerUpPlayerVars(const GameEcon& economy)
{
    plv_desiredWordLength =
        std::min(plv_desiredWordLength + economy.plvDesiredWordLengthIncrement, economy.plvWordLengthMax);
    plv_givenLetters =
        std::max(plv_givenLetters - economy.plvGivenLettersDecrement, economy.plvGivenLettersMin);
    spreadGivenLetters(); // shuffled for the new chapter
    const int drawn = sharedRandom().range(0, levelsPerChapter);
    // Going round from the place after the drawn one, this raises the first count below the
    // maximum and stops. With 5 places and 3 drawn it tries 4, 0, 1 and 2. If all of those are at
    // the maximum, the counts stay as they are.
    for (int step = 1; step < levelsPerChapter; step++) {
        int& letters = plv_chapterLettersArray[size_t((drawn + step) % levelsPerChapter)];
        if (letters >= economy.plvNumLettersMax) continue;
        letters = std::min(letters + economy.plvLettersArrayIncrement, economy.plvNumLettersMax);
        return;
    }
}

std::string VRKPlayerVars::Debug_GetPlayerVarsDump() const
{
    const auto list = [](const auto& pattern) {
        Json all = Json::array();
        for (const auto value : pattern) all.add(value);
        return all.write();
    };
    return formatText("Desired Word Length: <color=#D5CF01><b>{0}</b></color>\n", plv_desiredWordLength) +
           formatText("Given Letters: <color=#55CF88><b>{0}</b></color>\n", plv_givenLetters) +
           formatText("Word Length Deviations: <color=#11CFDD><b>{0}</b></color>\n",
                      list(plv_chapterWordLengthDeviation)) +
           formatText("Letters Array: <color=#F2644D><b>{0}</b></color>\n", list(plv_chapterLettersArray)) +
           formatText("Given Letters Array: <color=#11641D><b>{0}</b></color>\n",
                      list(plv_chapterGivenLetters));
}
