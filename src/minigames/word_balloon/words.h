#pragma once

#include "engine/base/values/decimal.h"

#include <string>
#include <utility>
#include <vector>

// A theme and the words to find of it.
struct WordBalloonWordData {
    std::string category;
    std::vector<std::string> requiredWords;
};

// The themes and their words. What was drawn is not drawn again while the program runs, and a theme only
// returns after fifty others.
class WordBalloonDataManager {
public:
    static constexpr const char* PREFKEY_USED_CATEGORY = "wordballoon_used_cat";
    using Groups = std::vector<std::vector<std::string>>;

    static void Load();
    static WordBalloonWordData GetWords(int amountToGet, bool storeHistory);

private:
    static inline std::vector<std::pair<std::string, Groups>> wordDictionary;
    static inline std::vector<std::string> previouslyUsedCategories;
};

// The word balloons' economy: the price of a hint, and how many words a level has.
struct WordBalloonEcon {
    static constexpr int USED_CATEGORIES_HISTORY_SIZE = 50;
    static int GetAmountOfWords(int gameLevel);

    // Nothing in the game uses this.
    static Decimal HintCost();
};
