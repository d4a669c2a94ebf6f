#pragma once

// For keys and menus that lead to the developers' panel.
class DebugPanelShortcuts {
public:
    enum class PinnedCheats { None = 0, BestOfReelCheats = 1, AllReelCheats = 2 };
    static inline PinnedCheats pinnedCheats = PinnedCheats::None;

    static void AddDebug();       // where there is no installer
    static void ShowDebugPanel(); // or hides it
    static void ToggleAllReelCheats();
};
