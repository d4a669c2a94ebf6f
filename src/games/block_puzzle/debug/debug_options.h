#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the block puzzle.
class DebugOptions_Wrenfallow : public DebugOptionsParent<DebugOptions_Wrenfallow> {
public:
    DebugOptions_Wrenfallow();
};
