/*
 * Turns level data from JSON into typed values, and played levels back into JSON. DynamicTDBLevel
 * reads an entry with short keys; a LevelInfo is either copied from such a level or read from JSON
 * in the form its own toJson writes. Both ways pass through setGridSize, so the size ends up above
 * 0. The last method limits a count of mystery words.
 */
#include "games/word_search/rules/level_info.h"

#include "app/app.h"
#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "games/word_search/rules/tdb_data_parser.h"

#include <stdexcept>

namespace WordSearch {

using Chaptered::lenientInt;

// A missing or unreadable number throws, which also ends the construction of the level that asked
// for it.
static int needed(const Json& entry, const char* key)
{
    if (const auto number = lenientInt(entry[key].toText())) return *number;
    throw std::invalid_argument("A level has no number \"" + std::string(key) + "\": " + entry.write());
}

// RequiredWords is not read from the entry here, so it must be filled before a LevelInfo copies
// the level.
DynamicTDBLevel::DynamicTDBLevel(const Json& entry)
    : GridSize(needed(entry, "g")), Chapter(needed(entry, "c")), LevelIndex(needed(entry, "n")),
      LevelInChapter(needed(entry, "i"))
{
    const auto mystery = lenientInt(entry["e"].toText());
    // Unlike the four numbers above, an unreadable "e" does not throw. The saved data is removed
    // before the parser loads again, and this level takes neither mystery count nor category from
    // its entry.
    if (!mystery) {
        logWarning("unable to parse mystery word data, this is probably because this player is transitioning "
                   "from pre "
                   "mystery data. Reloading Data");
        preferences().remove(TDBDataParser::savedDataKey);
        TDBDataParser::Instance()->LoadData();
        return;
    }
    MysteryWords = *mystery;
    Category = entry["l"].toText();
}

std::string DynamicTDBLevel::text() const
{
    return formatText("[DynamicTDBLevel] GridSize:{0}, Chapter:{1}, LevelIndex:{2}, LevelInChapter:{3}, "
                      "RequiredWords:{4}, Category:{5}",
                      GridSize, Chapter, LevelIndex, LevelInChapter, ::toJson(RequiredWords).write(),
                      Category);
}

// ------------------------------------------------------------------------------------------- played levels

LevelInfo::LevelInfo(const DynamicTDBLevel& level)
    : name(toText(level.LevelIndex)), words(level.RequiredWords), levelIndex(level.LevelIndex),
      chapter(level.Chapter), levelInChapter(level.LevelInChapter), category(level.Category),
      mysteryWords(level.MysteryWords)
{
    setGridSize(level.GridSize);
}

// The keys must stay the same as in toJson, down to the capital letters of "GridSize".
LevelInfo LevelInfo::fromJson(const Json& json)
{
    LevelInfo level;
    level.name = json["name"].toText();
    for (const Json& word : json["words"].items()) level.words.push_back(word.toText());
    level.levelIndex = json["levelIndex"].toInt();
    level.chapter = json["chapter"].toInt();
    level.levelInChapter = json["levelInChapter"].toInt();
    level.category = json["category"].toText();
    level.mysteryWords = json["mysteryWords"].toInt();
    level.setGridSize(json["GridSize"].toInt());
    return level;
}

Json LevelInfo::toJson() const
{
    // The leading :: is needed to reach the free function, which the member of the same name hides
    // in here.
    return Json::object({{"name", name},
                         {"words", ::toJson(words)},
                         {"levelIndex", levelIndex},
                         {"chapter", chapter},
                         {"levelInChapter", levelInChapter},
                         {"category", category},
                         {"mysteryWords", mysteryWords},
                         {"GridSize", gridSize}});
}

void LevelInfo::setGridSize(int size)
{
    // Zero and negative sizes are logged and replaced, so a stored size of 0 comes back as 10.
    if (size <= 0) {
        logError("[LevelInfo]. Received invalid grid size, hardcoding to 10");
        size = 10;
    }
    gridSize = size;
}

std::string LevelInfo::text() const
{
    return formatText("[LevelInfo] {0} level {1} size {2} chapter {3}", name, levelIndex, gridSize, chapter);
}

int MysterLevelParsedData::getTotalMysteryWordIncrease() const
{
    // Answers the total, not just what is added: 3 hidden words and an increment of 2 make 5, but
    // with a maximum of 4 the answer is 4.
    return std::min(myInfo.hiddenWords + myIncrement, App::getGameEcon().tdbMaxMysteryWordQuantity);
}

} // namespace WordSearch
