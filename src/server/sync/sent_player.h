#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"

class Player;

// The player as a request to the game server has described it. The reply may take seconds, and says nothing
// of what happened meanwhile: coins that were earned, spent or bought, a prize that was collected. This puts
// those into the server's copy before the player takes it.
class SentPlayer {
public:
    // `carried`: the request holds the record. The one that asks for a user doesn't.
    SentPlayer(Player& player, bool carried);

    // The "user" of the reply, brought up to date.
    Json reconcile(Json user, Player& player) const;

    // Purchases are remembered, also over a restart, until a request carries them to the server.
    static void notePurchase(const Decimal& coins, float price);
    static bool hasUnsentPurchases();

private:
    struct Purchases {
        Decimal coins;
        long long cents = 0;

        static Purchases unsent();
        void keepAsUnsent() const;
    };

    Json record;
    bool carried;
    Purchases newPurchases; // of which no earlier request has told

    bool isEcho(const Json& user) const;
    void dropOutdated(Json& user, const Json& present) const;
    void addOwnCoins(Json& copy, const Player& player) const;
};
