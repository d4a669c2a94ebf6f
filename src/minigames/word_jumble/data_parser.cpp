/*
 * Loads the themes and the level shapes once, then makes up levels from them by chance;
 * InitMonoSingleton has to run before getLevel.
 */
#include "minigames/word_jumble/data_parser.h"

#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "minigames/framework/draw_without_repeats.h"

#include <algorithm>

void WordJumbleDataParser::InitMonoSingleton()
{
    availableData = loadJson(wordData).value_or(Json());
    levelData = loadJson(perLevelDataFile).value_or(Json());
    for (const auto& [category, words] : availableData.members()) availableKeys.push_back(category);
    for (const auto& [level, shape] : levelData.members())
        lastLevel = std::max(lastLevel, parseInt(level).value_or(0));
}

WordJumbleLevel WordJumbleDataParser::getLevel(int levelNumber)
{
    if (availableKeys.empty()) return {};
    WordJumbleLevel level{drawWithoutRepeats(availableKeys, usedKeys, static_cast<size_t>(maxWithoutRepeat)),
                          {}};
    const Json& words = availableData[level.category];
    // With 40 as the last level of the file, level 100 takes the lengths of 40.
    levelNumber = std::min(levelNumber, lastLevel);
    // A WordLength of "3-4" gives two words, drawn from the theme's dash-separated lists under "3"
    // and "4".
    for (const auto& length :
         split(levelData[toText(levelNumber)]["WordLength"].toText(), "-", EmptyParts::Drop))
        level.levelWords.push_back(sharedRandom().pick(split(words[length].toText(), "-")));
    return level;
}
