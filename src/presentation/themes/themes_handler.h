#pragma once

#include "core/mono_singleton.h"
#include "presentation/themes/ui_theme.h"

#include <string>

// Knows in which theme the edition is dressed: the one that the player chose, else the first that is
// configured. `App::ThemesHandler()` gives it, or none in editions without themes.
class ThemesHandler : public MonoSingleton<ThemesHandler> {
public:
    static constexpr const char* pref_theme_key = "chosen_theme";
    static constexpr const char* Notification_OnThemeChanged = "Notification_OnThemeChanged";

    const UITheme& CurrentTheme();
    std::string CurrentThemeName(); // "Neon"; empty for a theme without a type
    // Stores the choice and loads the active scene anew in that theme.
    void SwapTheme(Themes wanted);

    void onFirstFrame() override { CurrentTheme(); }

private:
    bool initialized = false;
    UITheme theme;
};
