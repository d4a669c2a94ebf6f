#pragma once

#include "core/mono_singleton.h"
#include "presentation/coins/held_coins.h"

// The mystery gift: a present of coins, once in a player's life, for reaching a certain level. Until then a
// short message reminds of it now and then.
class MysteryGiftManager : public MonoSingleton<MysteryGiftManager> {
public:
    void OnPlayerLevelUp(); // gives the coins, if the level that was just completed has earned them
    void OnSceneChange();   // shows them
    void OnMenuLoaded() { coins.reset(); }
    void OnGameSceneBegan(); // of the next level

private:
    bool giftIsNew = false;
    HeldCoins coins; // until the next screen stands, even if that is the lobby, where the gift still waits
};
