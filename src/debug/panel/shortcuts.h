#pragma once

// Shortcuts to the debug panel, for keys and menus. Nothing in the game uses them.
class DebugPanelShortcuts {
public:
    enum class PinnedCheats { None = 0, BestOfReelCheats = 1, AllReelCheats = 2 };
    static inline PinnedCheats pinnedCheats = PinnedCheats::None;

    static void AddDebug();       // where there is no installer
    static void ShowDebugPanel(); // or hides it
    static void ToggleAllReelCheats();
};
