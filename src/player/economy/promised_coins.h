#pragma once

#include "engine/base/values/decimal.h"

#include <string>

// Coins that were promised for something of which only others can tell: that the player has logged in, that a
// payment has gone through. Their answer may come days later, when the window that made the promise is long
// gone, or the program has been started again:
//
//     PromisedCoins::note("login", 500, "FB Connect Bonus"); // before the player is sent there
//     …
//     const Preferences::Together loginAndCoins(preferences());
//     PromisedCoins::pay("login");                           // at the answer
class PromisedCoins {
public:
    static void note(const std::string& what, const Decimal& coins,
                     const std::string& source); // on disk when it returns
    static Decimal pay(const std::string& what); // once; 0 where nothing was promised
    static void drop(const std::string& what);   // it came to nothing
    // The answer will take long. Meanwhile the same may be promised and dropped again.
    static void putOff(const std::string& what);
};
