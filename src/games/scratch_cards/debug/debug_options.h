#pragma once

#include "debug/panel/option_page.h"

// The scratch cards' page of the debug panel, with which the panel opens.
class DebugOptions_Glintcard : public DebugOptionsParent<DebugOptions_Glintcard> {
public:
    DebugOptions_Glintcard();
};
