#pragma once

#include "debug/panel/option_page.h"

// The way to all other pages, and the tools for levels. With it the panel opens in editions without a page of
// their own.
class DebugOptionsMain : public DebugOptionsParent<DebugOptionsMain> {
public:
    DebugOptionsMain();
};
