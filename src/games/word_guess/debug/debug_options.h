#pragma once

#include "debug/panel/option_page.h"

// The word-guessing game's page of the debug panel, with which the panel opens.
class DebugOptions_Vorrowick : public DebugOptionsParent<DebugOptions_Vorrowick> {
public:
    DebugOptions_Vorrowick();
};
