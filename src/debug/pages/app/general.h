#pragma once

#include "debug/panel/option_page.h"

#include <string>

// The debug page of the device: tracking, push notifications, memory, game speed, a slow network, and the
// word for the level generator.
class DebugOptions_General : public DebugOptionsParent<DebugOptions_General> {
public:
    DebugOptions_General();
};

// The debug page with overlays for the window queue, ads, tracking and the remote configuration.
class DebugOptions_UIs : public DebugOptionsParent<DebugOptions_UIs> {
public:
    DebugOptions_UIs();
};

// The debug page that shows the current theme and switches to another.
class DebugOptions_Theme : public DebugOptionsParent<DebugOptions_Theme> {
public:
    DebugOptions_Theme();
};

// The debug page that opens text overlays: the player's data, added coins, leagues, events, the window queue
// and what was last hit. Nothing in the game uses it.
class DebugOptions_DebugHUDs : public DebugOptionsParent<DebugOptions_DebugHUDs> {
public:
    DebugOptions_DebugHUDs();
};

// The debug page that switches the app's language, and keeps the choice as the player's preference. Nothing
// in the game uses it.
class DebugOptions_Languages : public DebugOptionsParent<DebugOptions_Languages> {
public:
    DebugOptions_Languages();
    static void LanguageClicked(const std::string& code);
};

// The debug page "Plugin Tracker". Its one button writes the git log into the app's log. Nothing in the game
// uses it.
class DebugOptions_PluginTracker : public DebugOptionsParent<DebugOptions_PluginTracker> {
public:
    DebugOptions_PluginTracker();
};
