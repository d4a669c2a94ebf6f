#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the row builder.
class DebugOptions_Cobblerush : public DebugOptionsParent<DebugOptions_Cobblerush> {
public:
    DebugOptions_Cobblerush();
};
