/*
 * Keeps track of the coins held back and takes their sum off the balance that counters show, down
 * to zero at the least.
 */
#include "presentation/coins/held_coins.h"

#include "player/currency_controller.h"

#include <algorithm>
#include <vector>

// Weak, so that the list itself holds nothing back.
static std::vector<std::weak_ptr<const Decimal>> held;

HeldCoins holdBack(const Decimal& coins)
{
    auto kept = std::make_shared<const Decimal>(coins);
    held.push_back(kept);
    return kept;
}

Decimal allHeldCoins()
{
    // Has to come first, as the loop dereferences each lock unchecked.
    std::erase_if(held, [](const auto& each) { return each.expired(); });
    Decimal all;
    for (const auto& each : held) all += *each.lock();
    return all;
}

Decimal shownBalance() { return shownBalance(CurrencyController::GetBalance()); }

// Some of what is held back may be spent already.
Decimal shownBalance(const Decimal& actual) { return std::max(actual - allHeldCoins(), Decimal()); }
