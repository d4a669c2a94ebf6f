#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the pet rescue game.
class DebugOptions_Oakumbry : public DebugOptionsParent<DebugOptions_Oakumbry> {
public:
    DebugOptions_Oakumbry();
};
