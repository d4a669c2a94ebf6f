#pragma once

#include "debug/panel/option_page.h"

// The debug page with which the panel opens in the crossword edition.
class DebugOptions_Quendle : public DebugOptionsParent<DebugOptions_Quendle> {
public:
    DebugOptions_Quendle();
};
