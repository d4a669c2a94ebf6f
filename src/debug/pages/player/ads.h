#pragma once

#include "debug/panel/option_page.h"

// The debug page that ends and begins the times without ads.
class DebugOptions_Ads : public DebugOptionsParent<DebugOptions_Ads> {
public:
    DebugOptions_Ads();
};
