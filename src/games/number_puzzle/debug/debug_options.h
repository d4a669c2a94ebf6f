#pragma once

#include "debug/panel/option_page.h"

class NumbrellePlayer;

// With this page the developers' panel opens in the number puzzle.
class DebugOptions_Numbrelle : public DebugOptionsParent<DebugOptions_Numbrelle> {
public:
    NumbrellePlayer* player; // none when the app's player is of another kind

    DebugOptions_Numbrelle();
};
