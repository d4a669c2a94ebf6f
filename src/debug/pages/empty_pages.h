#pragma once

#include "debug/panel/option_page.h"

// Pages for tools to come: they only lead back.
template <class Page> class BarePage : public DebugOptionsParent<Page> {
protected:
    explicit BarePage(const char* title, int sort = -1) { this->addBackToMain(title, sort); }
};

struct DebugOptions_Achievements : BarePage<DebugOptions_Achievements> {
    DebugOptions_Achievements() : BarePage("Achievements") {}
};
struct DebugOptions_DailyGoals : BarePage<DebugOptions_DailyGoals> {
    DebugOptions_DailyGoals() : BarePage("Daily Goals", -2) {}
};
struct DebugOptions_Ambassador : BarePage<DebugOptions_Ambassador> {
    DebugOptions_Ambassador() : BarePage("Ambassador", -2) {}
};
struct DebugOptions_BYOC : BarePage<DebugOptions_BYOC> {
    DebugOptions_BYOC() : BarePage("BYOC") {}
};
struct DebugOptions_Lobby : BarePage<DebugOptions_Lobby> {
    DebugOptions_Lobby() : BarePage("Lobby") {}
};
struct DebugOptions_RNGGod : BarePage<DebugOptions_RNGGod> {
    DebugOptions_RNGGod() : BarePage("RNG God") {}
};
struct DebugOptions_Sampling : BarePage<DebugOptions_Sampling> {
    DebugOptions_Sampling() : BarePage("Sampling") {}
};
struct DebugOptions_ReelCheats : BarePage<DebugOptions_ReelCheats> {
    DebugOptions_ReelCheats() : BarePage("Reel Cheats") {}
};
struct DebugOptions_UITweaks : DebugOptionsParent<DebugOptions_UITweaks> {
    DebugOptions_UITweaks() { addBackToMain("UI Tweaks", -1, "← Back"); }
};
