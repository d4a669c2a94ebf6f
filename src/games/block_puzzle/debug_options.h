#pragma once

#include "debug/debug_panel.h"

namespace Duskembly {

// The block puzzle's page of the developers' panel.
class DebugOptions_Wrenfallow : public DebugOptionsMain {
public:
    static DebugOptions_Wrenfallow& Instance();

    void RestartLevel();
    void GoNextLevelQuick();
    bool EasyMode() const;
    void setEasyMode(bool on);
    std::string LifeTimer() const; // until the next life, "MAX" when none is due
    int Lives() const;
    void setLives(int lives);
};

} // namespace Duskembly
