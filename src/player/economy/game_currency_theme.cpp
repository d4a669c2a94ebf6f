/*
 * Binds the two JSON names of the currency theme to its members.
 */
#include "player/economy/game_currency_theme.h"

void GameCurrencyTheme::fields(FieldList<GameCurrencyTheme>& field)
{
    field("mainCurrencyType", &GameCurrencyTheme::mainCurrencyType);
    field("mainCurrencyPrettyName", &GameCurrencyTheme::mainCurrencyPrettyName);
}
