#pragma once

#include "debug/panel/option_page.h"

// The row builder's page of the debug panel, with which the panel opens.
class DebugOptions_Cobblerush : public DebugOptionsParent<DebugOptions_Cobblerush> {
public:
    DebugOptions_Cobblerush();
};
