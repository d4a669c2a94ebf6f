#pragma once

#include "debug/panel/option_page.h"

// Ends and begins the times without ads.
class DebugOptions_Ads : public DebugOptionsParent<DebugOptions_Ads> {
public:
    DebugOptions_Ads();
};
