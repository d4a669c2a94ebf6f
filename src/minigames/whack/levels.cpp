/*
 * Reads the word lists and deals them out at random. A dealt level leaves the shared static list,
 * so none comes again until the list is empty and is read anew.
 */
#include "minigames/whack/levels.h"

#include "engine/base/json/json.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "minigames/framework/minigame_manager.h"

#include <cmath>

std::string WhackWord::ToString() const { return formatText("word {0}, incorrect {1}", word, incorrect); }

// Level 0 gives 5 seconds, level 100 about 3.93. It goes by the player's level, not by levelIndex.
double WhackLevel::TimeRemaining() const { return 5 * std::pow(double(timerPercentage), minigameLevel()); }

std::string WhackLevel::ToString() const
{
    Json words = Json::array();
    for (const WhackWord& word : whackWords)
        words.add(Json::object().set("word", word.word).set("incorrect", word.incorrect));
    return formatText("level {0}, words {1}", levelIndex, words.toText());
}

void WhackDataParser::Initialize()
{
    if (std::exchange(initialized, true)) return;
    const Json file = loadJson("minigames/whack/levels").value_or(Json());
    for (const Json& row : file.items()) {
        WhackLevel level{int(levels.size()), {}};
        const Json& words = row["words"];
        // The first word of a row is the odd one. An empty word is dropped without passing that
        // mark on.
        for (size_t i = 0; i < words.size(); i++)
            if (const std::string word = words[i].toText(); !word.empty())
                level.whackWords.push_back({word, i == 0});
        levels.push_back(level);
    }
}

WhackLevel WhackDataParser::GetWhackLevel()
{
    if (levels.empty()) {
        // Initialize would return at once otherwise.
        initialized = false;
        Initialize();
    }
    if (levels.empty()) return {};
    const auto drawn = levels.begin() + sharedRandom().range(0, int(levels.size()));
    // Copied before the erase, which invalidates drawn.
    const WhackLevel level = *drawn;
    levels.erase(drawn);
    return level;
}
