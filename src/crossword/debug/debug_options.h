#pragma once

#include "debug/panel/option_page.h"

// With this page the developers' panel opens in the crossword.
class DebugOptions_Quendle : public DebugOptionsParent<DebugOptions_Quendle> {
public:
    DebugOptions_Quendle();
};
