#pragma once

#include "engine/base/event.h"
#include "engine/base/values/decimal.h"

#include <string>

// The player's coin balance as most features see them. Labels follow its events.
class CurrencyController {
public:
    static Event<>& onBalanceChanged();
    static Event<Decimal>& onBalanceIncreased();

    static Decimal GetBalance();
    static void CreditBalance(const Decimal& value, const std::string& source);
    static bool DebitBalance(const Decimal& value,
                             const std::string& source); // false when the coins are short
    static void HandleBalanceChanged();                  // after coins were changed past this class
    static void Debug_SetBalance(const Decimal& value);
};
