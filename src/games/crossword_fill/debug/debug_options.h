#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the crossword fill-in game.
class DebugOptions_Halvorine : public DebugOptionsParent<DebugOptions_Halvorine> {
public:
    DebugOptions_Halvorine();
};
