#pragma once

#include "tests/played/played_game.h"

#include <map>

// Holds every coin that a player gains against the rewards that the game has logged. It fails the test when
// coins come with neither a reward nor a purchase, when a reward is larger than its kind can be, and when one
// is paid twice.
class CoinLedger {
public:
    explicit CoinLedger(PlayedGame& game); // what was paid until now doesn't count

    // After each command: by how much the balance has risen, and how far the player has come by now.
    void enter(int gained, bool touched, const std::string& progress);

private:
    struct Payment {
        std::string progress;
        int touches;
    };

    PlayedGame& game;
    std::string purchases, reached; // as they were last seen
    int touches = 0;
    std::map<std::string, Payment> lastPaid; // by source

    void enterReward(const std::string& source, int amount, const Payment& now);
};
