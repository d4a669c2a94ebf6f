#pragma once

#include "debug/panel/option_page.h"

// Base of the placeholder debug pages, which have only a back button.
template <class Page> class BarePage : public DebugOptionsParent<Page> {
protected:
    explicit BarePage(const char* title, int sort = -1) { this->addBackToMain(title, sort); }
};

// An empty debug page for achievements.
struct DebugOptions_Achievements : BarePage<DebugOptions_Achievements> {
    DebugOptions_Achievements() : BarePage("Achievements") {}
};
// An empty debug page for daily goals.
struct DebugOptions_DailyGoals : BarePage<DebugOptions_DailyGoals> {
    DebugOptions_DailyGoals() : BarePage("Daily Goals", -2) {}
};
// An empty debug page for ambassadors.
struct DebugOptions_Ambassador : BarePage<DebugOptions_Ambassador> {
    DebugOptions_Ambassador() : BarePage("Ambassador", -2) {}
};
// An empty debug page, "BYOC".
struct DebugOptions_BYOC : BarePage<DebugOptions_BYOC> {
    DebugOptions_BYOC() : BarePage("BYOC") {}
};
// An empty debug page for the lobby.
struct DebugOptions_Lobby : BarePage<DebugOptions_Lobby> {
    DebugOptions_Lobby() : BarePage("Lobby") {}
};
// An empty debug page for steering random numbers.
struct DebugOptions_RNGGod : BarePage<DebugOptions_RNGGod> {
    DebugOptions_RNGGod() : BarePage("RNG God") {}
};
// An empty debug page for sampling.
struct DebugOptions_Sampling : BarePage<DebugOptions_Sampling> {
    DebugOptions_Sampling() : BarePage("Sampling") {}
};
// An empty debug page for reel cheats.
struct DebugOptions_ReelCheats : BarePage<DebugOptions_ReelCheats> {
    DebugOptions_ReelCheats() : BarePage("Reel Cheats") {}
};
// An empty debug page for tweaks of the interface.
struct DebugOptions_UITweaks : DebugOptionsParent<DebugOptions_UITweaks> {
    DebugOptions_UITweaks() { addBackToMain("UI Tweaks", -1, "← Back"); }
};
