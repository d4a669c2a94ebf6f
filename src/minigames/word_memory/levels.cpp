/*
 * Loads the words by category and the list of levels from two JSON resources when the parser is
 * constructed. A resource that can't be loaded leaves its list empty. Afterwards levels are looked
 * up by number and words by category name.
 */
#include "minigames/word_memory/levels.h"

#include "engine/base/resources.h"

#include <algorithm>

WordMemoryLevel::WordMemoryLevel(const Json& data)
    : level(data["Level"].toInt()), lives(data["Lives"].toInt()), pairs(data["Pairs"].toInt())
{}

WordMemoryParser::WordMemoryParser()
{
    const Json categories = loadJson("minigames/WordMemory/word_categories").value_or(Json::object());
    for (const auto& [name, words] : categories.members()) {
        // This reference is good only until the next emplace_back, which may move the entries.
        std::vector<std::string>& own = wordDataSource.emplace_back(name, std::vector<std::string>()).second;
        for (const Json& word : words.items()) own.push_back(word.toText());
    }
    const Json levels = loadJson("minigames/WordMemory/WordMemory_levels").value_or(Json::array());
    for (const Json& level : levels.items()) levelDataSource.emplace_back(level);
}

WordMemoryLevel WordMemoryParser::GetWordMemoryLevelData(int level) const
{
    // With no levels the upper bound below would be -1, which std::clamp doesn't allow.
    if (levelDataSource.empty()) return {};
    // Of 20 levels, number 25 gives the last one and -1 the first.
    return levelDataSource[size_t(std::clamp(level, 0, int(levelDataSource.size()) - 1))];
}

std::vector<std::string>* WordMemoryParser::wordsOf(const std::string& category)
{
    for (auto& [name, words] : wordDataSource)
        if (name == category) return &words;
    // The pointer leads into the parser's own list, so a caller that shuffles the words reorders
    // them here.
    return nullptr;
}
