#pragma once

#include "debug/panel/option_page.h"

// Gives and takes coins, levels and apples, and starts the player anew.
class DebugOptions_Player : public DebugOptionsParent<DebugOptions_Player> {
public:
    DebugOptions_Player();
    static void SetPlayerLevel(int level); // at least the first
};
