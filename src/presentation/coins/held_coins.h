#pragma once

#include "engine/base/values/decimal.h"

#include <memory>

// A reward is the player's from the moment it is earned, but its window may come much later. Until then it is
// held back: no counter of the player's coins shows it, for as long as somebody keeps what `holdBack`
// returns. That is who gives the coins, in the same frame, and then the window's counter, which lets them
// arrive:
//
//     gift = holdBack(200);
//     …
//     showWindow<GiftPopup>()->coinsAnim->reward = std::move(gift);
using HeldCoins = std::shared_ptr<const Decimal>;
HeldCoins holdBack(const Decimal& coins);

Decimal allHeldCoins();
Decimal shownBalance();                      // the player's coins, as counters show them
Decimal shownBalance(const Decimal& actual); // the same for an earlier or later balance
