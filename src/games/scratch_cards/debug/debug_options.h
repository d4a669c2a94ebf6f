#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens among the scratch cards.
class DebugOptions_Glintcard : public DebugOptionsParent<DebugOptions_Glintcard> {
public:
    DebugOptions_Glintcard();
};
