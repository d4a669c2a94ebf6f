#pragma once

#include "engine/base/fields.h"
#include "player/economy/game_currency_theme.h"

#include <string>

// What the edition sells, and in which currency.
struct StoreConfig {
    GameCurrencyTheme CurrencyTheme;
    std::string subscription = "id_golden_ticket_subscription"; // its package

    static void fields(FieldList<StoreConfig>& field)
    {
        field("CurrencyTheme", &StoreConfig::CurrencyTheme);
        field("subscription", &StoreConfig::subscription);
    }
};
