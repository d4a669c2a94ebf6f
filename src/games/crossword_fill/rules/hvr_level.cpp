/*
 * Turns levels into text and back, and checks that their words lie within the grid. Shipped levels
 * come from JSON with their words and places, made ones start as counts, and a level under way is
 * written by Serialize and restored by Deserialize. Places stay as text in the level; placeOf
 * reads them on demand, and fitsItsGrid uses it to reject text that is damaged.
 */
#include "games/crossword_fill/rules/hvr_level.h"

#include "engine/base/json/json_values.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"

// Empty text gives an empty list, so a level without words comes back from Deserialize without
// words and not with one empty word.
static std::vector<std::string> parts(const std::string& text, const char* at = "|")
{
    return text.empty() ? std::vector<std::string>() : split(text, at);
}

HVRLevel HVRLevel::LevelFromJSON(const Json& level)
{
    HVRLevel made;
    made.Chapter = level["c"].toInt();
    made.LevelIndex = level["n"].toInt();
    made.LevelInChapter = level["i"].toInt();
    made.FixedRequiredWords = parts(level["r"].toText());
    made.NumExtraWords = level["e"].toInt();
    made.FixedWordPositions = parts(level["m"].toText());
    // Height comes first: 9|11 is 9 rows by 11 columns. If there aren't exactly two parts, or a
    // part is no number, the default of 12 stays.
    if (const auto size = parts(level["g"].toText()); size.size() == 2) {
        made.GridHeight = parseInt(size[0]).value_or(made.GridHeight);
        made.GridWidth = parseInt(size[1]).value_or(made.GridWidth);
    }
    made.NumWordLengths = level["l"].toInt();
    // Counted from the words, so the number can't disagree with the list.
    made.NumRequiredWords = int(made.FixedRequiredWords.size());
    return made;
}

HVRLevel HVRLevel::DynamicLevel(int chapter, int level, int levelInChapter, int wordLengths, int required,
                                int extra)
{
    // The word lists stay empty and the grid keeps its default size until HVRLevelMaker fills them
    // in.
    HVRLevel made;
    made.Chapter = chapter;
    made.LevelIndex = level;
    made.LevelInChapter = levelInChapter;
    made.NumWordLengths = wordLengths;
    made.NumRequiredWords = required;
    made.NumExtraWords = extra;
    return made;
}

std::string HVRLevel::MashStringArray(const std::vector<std::string>& texts, const std::string& joiner)
{
    return join(texts, joiner);
}

std::string HVRLevel::Serialize() const
{
    // Three separators are nested: # between fields, | between the entries of a list, and commas
    // within a place. A word must not contain # or |. Deserialize finds the fields by their
    // position, so a change of order or number has to be made in both.
    return join({toText(Chapter), toText(LevelIndex), toText(LevelInChapter),
                 MashStringArray(FixedRequiredWords, "|"), MashStringArray(FixedWordPositions, "|"),
                 toText(GridHeight), toText(GridWidth), toText(NumWordLengths), toText(NumRequiredWords),
                 toText(NumExtraWords), MashStringArray(ExtraWords, "|")},
                "#");
}

std::optional<HVRLevel> HVRLevel::Deserialize(const std::string& text)
{
    const auto fields = parts(text, "#");
    if (fields.size() != 11) return {};
    HVRLevel level;
    // Pairs each number's position in the text with the member it fills. Positions 3, 4 and 10 are
    // missing because they hold lists, which are read below.
    const std::pair<size_t, int HVRLevel::*> numbers[] = {
        {0, &HVRLevel::Chapter},          {1, &HVRLevel::LevelIndex},   {2, &HVRLevel::LevelInChapter},
        {5, &HVRLevel::GridHeight},       {6, &HVRLevel::GridWidth},    {7, &HVRLevel::NumWordLengths},
        {8, &HVRLevel::NumRequiredWords}, {9, &HVRLevel::NumExtraWords}};
    for (const auto& [field, number] : numbers) {
        const auto read = parseInt(fields[field]);
        if (!read) return {};
        level.*number = *read;
    }
    level.FixedRequiredWords = parts(fields[3]);
    level.FixedWordPositions = parts(fields[4]);
    level.ExtraWords = parts(fields[10]);
    // A level that is still just counts passes too, as it has no words and no places.
    return level.fitsItsGrid() ? std::optional(level) : std::nullopt;
}

HVRLevel::Place HVRLevel::placeOf(size_t word) const
{
    const auto numbers = split(FixedWordPositions.at(word), ",");
    // 2,5,1 is row 2, column 5, downwards. Malformed text gives row -1, which fitsItsGrid refuses;
    // an index without an entry throws.
    if (numbers.size() != 3) return {-1, -1, false};
    return {parseInt(numbers[0]).value_or(-1), parseInt(numbers[1]).value_or(-1),
            parseInt(numbers[2]).value_or(0) != 0};
}

bool HVRLevel::fitsItsGrid() const
{
    // Comes first because placeOf would throw for a word that has no place.
    if (FixedWordPositions.size() != FixedRequiredWords.size()) return false;
    for (size_t i = 0; i < FixedRequiredWords.size(); i++) {
        const Place place = placeOf(i);
        const int length = int(FixedRequiredWords[i].size());
        // A word takes its length in its own direction and one cell in the other. In a grid 12
        // wide, 5 letters across fit from column 7 (7 + 5 = 12) but not from column 8. Whether
        // crossing words agree on their letters isn't tested.
        if (place.row < 0 || place.column < 0 || place.row + (place.down ? length : 1) > GridHeight ||
            place.column + (place.down ? 1 : length) > GridWidth)
            return false;
    }
    return true;
}

static std::string asJson(const std::vector<std::string>& texts) { return toJson(texts).write(); }

std::string HVRLevel::ToString() const
{
    return formatText(
        "[HVRLevel] Chapter:{0}, LevelIndex:{1}, LevelInChapter:{2}, FixedRequiredWords:{3}, "
        "FixedWordPositions:{4}, GridHeight:{5}, GridWidth:{6}, NumWordLengths:{7}, NumRequiredWords:{8}, "
        "NumExtraWords:{9}, ExtraWords:{10}",
        Chapter, LevelIndex, LevelInChapter, asJson(FixedRequiredWords), asJson(FixedWordPositions),
        GridHeight, GridWidth, NumWordLengths, NumRequiredWords, NumExtraWords, asJson(ExtraWords));
}
