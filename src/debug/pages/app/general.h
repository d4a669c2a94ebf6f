#pragma once

#include "debug/panel/option_page.h"

#include <string>

// The device: notifications, memory, a slow network.
class DebugOptions_General : public DebugOptionsParent<DebugOptions_General> {
public:
    DebugOptions_General();
};

// What windows, ads and the server's settings are up to.
class DebugOptions_UIs : public DebugOptionsParent<DebugOptions_UIs> {
public:
    DebugOptions_UIs();
};

class DebugOptions_Theme : public DebugOptionsParent<DebugOptions_Theme> {
public:
    DebugOptions_Theme();
};

class DebugOptions_DebugHUDs : public DebugOptionsParent<DebugOptions_DebugHUDs> {
public:
    DebugOptions_DebugHUDs();
};

class DebugOptions_Languages : public DebugOptionsParent<DebugOptions_Languages> {
public:
    DebugOptions_Languages();
    static void LanguageClicked(const std::string& code);
};

class DebugOptions_PluginTracker : public DebugOptionsParent<DebugOptions_PluginTracker> {
public:
    DebugOptions_PluginTracker();
};
