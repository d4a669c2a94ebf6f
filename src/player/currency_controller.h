#pragma once

#include "engine/base/event.h"
#include "engine/base/values/decimal.h"

#include <string>

// The player's coins. Give and take them here, so that every counter on the screen follows:
//     if (!CurrencyController::DebitBalance(price, "Hint")) offerCoins();
class CurrencyController {
public:
    static Event<>& onBalanceChanged();
    static Event<Decimal>& onBalanceIncreased();

    static Decimal GetBalance();
    static void CreditBalance(const Decimal& value, const std::string& source);
    static bool DebitBalance(const Decimal& value,
                             const std::string& source); // false when the coins are short
    static void HandleBalanceChanged();                  // after coins were changed past this class

    // Nothing in the game uses this.
    static void Debug_SetBalance(const Decimal& value);
};
