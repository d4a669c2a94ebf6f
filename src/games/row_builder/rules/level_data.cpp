/*
 * Builds a level from one JSON entry and gives the first two levels rows with fixed letters. The
 * constructor fills words before it derives those rows, because they are made from words[0] and
 * words[1]. The list in fields uses the member names, not the short keys of the entry.
 */
#include "games/row_builder/rules/level_data.h"

#include "engine/base/values/text.h"

namespace Cobblerush {

LevelData::LevelData(const Json& entry)
    : level(entry["n"].toInt()), chapter(entry["c"].toInt()), levelInChapter(entry["i"].toInt()),
      words(split(entry["r"].toText(), std::string(1, WORDS_SPLIT)))
{
    // A part that is not a number becomes 0, so each count keeps its place beside its word.
    for (const std::string& part : split(entry["l"].toText(), std::string(1, GIVEN_SPLIT)))
        givens.push_back(parseInt(part).value_or(0));
    GetFixedWordDataForTutorialLevel(level);
}

void LevelData::GetFixedWordDataForTutorialLevel(int tutorial)
{
    fixedWordData.clear();
    if (tutorial > 2 || words.size() < 2) return;
    const auto add = [this](const std::string& word, char first, bool firstGiven, char second,
                            bool secondGiven) {
        WordRowData& row = fixedWordData.emplace_back(word);
        row.AddLetterToPosition(first, 0, firstGiven);
        row.AddLetterToPosition(second, 1, secondGiven);
    };
    if (tutorial < 2) {
        // Swapping the O and the B makes the rows begin with BE and TO.
        add(words[0], 'O', false, 'E', true);
        add(words[1], 'T', true, 'B', false);
    } else {
        add(words[0], 'U', false, 'E', true);
        add(words[1], 'S', false, 'W', false);
    }
}

void LevelData::fields(FieldList<LevelData>& field)
{
    field("level", &LevelData::level);
    field("chapter", &LevelData::chapter);
    field("levelInChapter", &LevelData::levelInChapter);
    field("category", &LevelData::category);
    field("words", &LevelData::words);
    field("givens", &LevelData::givens);
    field("fixedWordData", &LevelData::fixedWordData);
}

} // namespace Cobblerush
