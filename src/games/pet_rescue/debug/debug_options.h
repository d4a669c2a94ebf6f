#pragma once

#include "debug/panel/option_page.h"

// The pet rescue game's page of the debug panel, with which the panel opens.
class DebugOptions_Oakumbry : public DebugOptionsParent<DebugOptions_Oakumbry> {
public:
    DebugOptions_Oakumbry();
};
