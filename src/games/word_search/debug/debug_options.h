#pragma once

#include "debug/panel/option_page.h"

// The word search's page of the debug panel, with which the panel opens.
class DebugOptions_Tindlebrook : public DebugOptionsParent<DebugOptions_Tindlebrook> {
public:
    DebugOptions_Tindlebrook();
};
