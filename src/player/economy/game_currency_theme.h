#pragma once

#include "engine/base/json/fields.h"

#include <string>

// What the store's main currency is called.
struct GameCurrencyTheme {
    enum class StoreCurrencySprites { Credits = 0, Coins = 1, Chips = 2, Cash = 3, GoldChips = 4 };

    StoreCurrencySprites mainCurrencyType = StoreCurrencySprites::Coins;
    std::string mainCurrencyPrettyName;

    // The key of its name in the string tables.
    std::string MainCurrencyPrettyName() const
    {
        return mainCurrencyPrettyName.empty() ? toText(mainCurrencyType) : mainCurrencyPrettyName;
    }

    static void fields(FieldList<GameCurrencyTheme>& field);
};
