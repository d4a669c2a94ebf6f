#pragma once

#include "debug/panel/option_page.h"

// The debug page that gives and takes coins, levels and apples, and resets the player.
class DebugOptions_Player : public DebugOptionsParent<DebugOptions_Player> {
public:
    DebugOptions_Player();
    static void SetPlayerLevel(int level); // at least the first
};
