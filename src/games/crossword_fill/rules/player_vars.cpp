/*
 * Holds the numbers that set the size of made levels and changes them from chapter to chapter.
 * They start from GameEcon or from saved text, PowerUpPlayerVars makes them harder after a good
 * chapter, and shuffleChapter spreads them anew over the places. toText and read must agree on the
 * format, since the player's progress in difficulty is kept in it.
 */
#include "games/crossword_fill/rules/player_vars.h"

#include "core/util/plugin_extension.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "player/economy/game_econ.h"

#include <algorithm>

HVRPlayerVars HVRPlayerVars::from(const GameEcon& econ)
{
    HVRPlayerVars vars;
    vars.plv_desiredNumReqWords = econ.plvDesiredNumReqWordsBase;
    vars.plv_chapterNumReqWordsDeviation = econ.plvReqWordDeviations;
    vars.plv_chapterExtraWords = econ.plvExtraWordCounts;
    vars.plv_chapterNumWordLengths = econ.plvNumWordLengths;
    return vars;
}

float HVRPlayerVars::requiredWords(int place) const
{
    // With the defaults, place 1 gives 6.75 - 2 = 4.75 and place 20 gives 6.75 + 2.25 = 9. Place 0
    // or 21 throws.
    return plv_desiredNumReqWords + plv_chapterNumReqWordsDeviation.at(size_t(place - 1));
}

void HVRPlayerVars::PowerUpPlayerVars(const GameEcon& econ)
{
    plv_desiredNumReqWords =
        std::min(plv_desiredNumReqWords + econ.plvDesiredNumReqWordsIncrement, econ.plvDesiredNumReqWordsMax);
    // Pointers into the table, so that the one picked at random can be raised in place. Places at
    // the maximum aren't candidates, and once none is left this step does nothing.
    std::vector<int*> growing;
    for (int& count : plv_chapterExtraWords)
        if (count < econ.plvMaxExtraWords) growing.push_back(&count);
    if (!growing.empty()) ++*sharedRandom().pick(growing);
    // The last place keeps its lengths.
    int& most = *std::max_element(plv_chapterNumWordLengths.begin(), plv_chapterNumWordLengths.end() - 1);
    // Fewer different lengths are the harder setting here. The first of the largest entries
    // shrinks: of the default 5, 4, 4 the 5 becomes 4. None falls below 1.
    most = std::max(most - 1, 1);
}

void HVRPlayerVars::shuffleChapter()
{
    // The two lists are shuffled independently, so a place may get its extra words from one place
    // and its lengths from another. The copy into a vector is for Shuffle; the totals of each list
    // stay the same.
    for (auto* list : {&plv_chapterExtraWords, &plv_chapterNumWordLengths}) {
        std::vector<int> counts(list->begin(), list->end());
        PluginExtension::Shuffle(counts);
        std::copy(counts.begin(), counts.end(), list->begin());
    }
}

std::string HVRPlayerVars::toText() const
{
    // The desired number comes first, then a group for each place with extra words, deviation and
    // lengths, such as 6.75|1,-2,5|1,-1.25,4. The leading colons are needed because this method
    // hides the free function of the same name.
    std::string text = ::toText(plv_desiredNumReqWords);
    for (size_t i = 0; i < plv_chapterExtraWords.size(); i++)
        text += "|" + ::toText(plv_chapterExtraWords[i]) + "," +
                ::toText(plv_chapterNumReqWordsDeviation[i]) + "," + ::toText(plv_chapterNumWordLengths[i]);
    return text;
}

std::optional<HVRPlayerVars> HVRPlayerVars::read(const std::string& text)
{
    HVRPlayerVars vars;
    const auto groups = split(text, "|");
    const auto desired = parseFloat(groups[0]);
    // The desired number and 20 places make at least 21 groups; further ones are ignored.
    if (!desired || groups.size() <= vars.plv_chapterExtraWords.size()) return {};
    vars.plv_desiredNumReqWords = *desired;
    for (size_t i = 0; i < vars.plv_chapterExtraWords.size(); i++) {
        const auto values = split(groups[i + 1], ",");
        if (values.size() != 3) return {};
        const auto extra = parseInt(values[0]), lengths = parseInt(values[2]);
        const auto deviation = parseFloat(values[1]);
        // One unreadable value discards the whole text, so the caller never gets a mix of saved
        // values and defaults.
        if (!extra || !deviation || !lengths) return {};
        vars.plv_chapterExtraWords[i] = *extra;
        vars.plv_chapterNumReqWordsDeviation[i] = *deviation;
        vars.plv_chapterNumWordLengths[i] = *lengths;
    }
    return vars;
}
