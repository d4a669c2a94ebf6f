#pragma once

#include "debug/panel/option_page.h"

class NumbrellePlayer;

// The number puzzle's page of the debug panel, with which the panel opens.
class DebugOptions_Numbrelle : public DebugOptionsParent<DebugOptions_Numbrelle> {
public:
    NumbrellePlayer* player; // none when the app's player is of another kind

    DebugOptions_Numbrelle();
};
