/*
 * Chooses the theme on first use, keeps a copy of it and dresses the palette to match. The stored
 * choice is read once; after that `SwapTheme` alone changes the theme, and it writes the choice
 * back for the next start.
 */
#include "presentation/themes/themes_handler.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "presentation/kit/palette.h"

// Points into the configured list, so both callers copy the theme. Of two themes with the same
// type the first is found.
static const UITheme* configuredTheme(Themes type)
{
    for (const auto& theme : App::Configuration()->Themes->themes)
        if (theme.themeType == type) return &theme;
    return nullptr;
}

const UITheme& ThemesHandler::CurrentTheme()
{
    if (!initialized) {
        // Set before the work, because `CurrentThemeName` below calls this method again and would
        // otherwise recurse without end.
        initialized = true;
        const auto chosen = parseEnum<Themes>(preferences().getText(pref_theme_key));
        const auto& themes = App::Configuration()->Themes->themes;
        // A stored name that can't be parsed or is no longer configured falls back to the first
        // theme. With no themes at all the default one stays, whose type is None.
        if (const UITheme* found = chosen ? configuredTheme(*chosen) : nullptr)
            theme = *found;
        else if (!themes.empty())
            theme = themes.front();
        wearPalette(toText(App::Game()), CurrentThemeName());
    }
    return theme;
}

std::string ThemesHandler::CurrentThemeName()
{
    const Themes type = CurrentTheme().themeType;
    return type == Themes::None ? std::string() : toText(type);
}

void ThemesHandler::SwapTheme(Themes wanted)
{
    const UITheme* found = configuredTheme(wanted);
    if (!found) {
        logError("ThemesHandler.SwapTheme(). Could not find theme: " + toText(wanted));
        return;
    }
    initialized = true;
    // Theme, stored choice and palette are all set before the reload, so that what it builds finds
    // the new ones. An unknown theme has returned above with nothing changed.
    theme = *found;
    preferences().setText(pref_theme_key, toText(wanted));
    wearPalette(toText(App::Game()), CurrentThemeName());
    App::getBehavior().metaGameBehavior().ReloadScene(true);
    NotificationCenter::DefaultCenter().PostNotification(this, Notification_OnThemeChanged);
}
