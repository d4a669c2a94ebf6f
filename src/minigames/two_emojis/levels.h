#pragma once

#include "engine/base/json/json.h"

#include <string>
#include <vector>

// An emoji, by its name.
struct Emoji {
    std::string Name;
    std::string ToString() const;
};

// Two emoji, and the phrase that they stand for.
struct J2ELevel {
    int levelIndex = 0;
    std::vector<Emoji> emojis;
    std::string answer;     // in capitals
    std::string lettersSet; // its letters, shuffled

    J2ELevel(int index, const Json& emojiList, const std::string& phrase);
    std::string StrippedAnswer() const; // without blanks
    bool playable() const;              // it has two emoji, and letters that fit the largest tray
    std::string ToString() const;

    static int GetNumberOfLettersForIndex(int level); // the longest phrase at a level of the player
    static int GetNumberOfTilesForLetters(int count); // to choose from
    // Words on one or two lines, as long as the lines can be made alike.
    std::vector<std::string> lines() const;
};
