#pragma once

#include "engine/base/json/json.h"

#include <string>
#include <vector>

// A level of the memory game: how many pairs and lives it has.
struct WordMemoryLevel {
    int level = 0, lives = 0, pairs = 0;

    WordMemoryLevel() = default;
    explicit WordMemoryLevel(const Json& data);
};

// The words and levels of the memory game, in the order of their files.
struct WordMemoryParser {
    std::vector<std::pair<std::string, std::vector<std::string>>> wordDataSource; // category -> its words
    std::vector<WordMemoryLevel> levelDataSource;

    WordMemoryParser();
    WordMemoryLevel GetWordMemoryLevelData(int level) const; // behind the last one, the last
    std::vector<std::string>* wordsOf(const std::string& category);
};
