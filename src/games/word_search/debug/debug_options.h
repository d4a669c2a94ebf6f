#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the word search.
class DebugOptions_Tindlebrook : public DebugOptionsParent<DebugOptions_Tindlebrook> {
public:
    DebugOptions_Tindlebrook();
};
