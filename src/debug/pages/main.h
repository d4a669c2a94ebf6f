#pragma once

#include "debug/panel/option_page.h"

// The main debug page: links to all others, and the cheats for levels. With it the panel opens in editions
// without a page of their own.
class DebugOptionsMain : public DebugOptionsParent<DebugOptionsMain> {
public:
    DebugOptionsMain();
};
