#pragma once

#include "debug/debug_panel.h"

// The fill-in game's page of the developers' panel.
class DebugOptions_Halvorine : public DebugOptionsMain {
public:
    static DebugOptions_Halvorine& Instance();

    void GiveHint();
    void GiveWord();
    void CompleteLevel();
    void CompleteChapter();
    void RestartLevel();
    void ToggleRandomBackground();
    void GenerateChapter();
};
