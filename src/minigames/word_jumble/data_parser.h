#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"

// A level of the word jumble: a theme and its words.
struct WordJumbleLevel {
    std::string category;
    std::vector<std::string> levelWords;
};

// Which words a level asks for. A theme doesn't come again for a while.
class WordJumbleDataParser : public MonoSingleton<WordJumbleDataParser> {
public:
    static constexpr const char* wordData = "minigames/WordJumble/word_data";
    static constexpr const char* perLevelDataFile = "minigames/WordJumble/levels";
    Json availableData, levelData; // theme -> its words by length; level -> the lengths of its words
    std::vector<std::string> availableKeys, usedKeys;
    int maxWithoutRepeat = 50;
    int lastLevel = 0; // of the file; those above it are shaped like it

    WordJumbleLevel getLevel(int levelNumber);
    void InitMonoSingleton() override;
};
