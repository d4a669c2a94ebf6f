#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the word-guessing game.
class DebugOptions_Vorrowick : public DebugOptionsParent<DebugOptions_Vorrowick> {
public:
    DebugOptions_Vorrowick();
};
