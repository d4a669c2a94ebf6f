#pragma once

#include "debug/debug_panel.h"

// The row builder's page of the developers' panel.
class DebugOptions_Cobblerush : public DebugOptionsMain {
public:
    static DebugOptions_Cobblerush& Instance();

    void GrantWord();
    void GrantExtraWord();
    void CompleteLevel();
    void CompleteChapter();
    void RestartLevel();
};
