#pragma once

#include "debug/panel/option_page.h"

// The debug page that moves the app's clock, and makes the game run slower or faster.
class DebugOptions_DateTime : public DebugOptionsParent<DebugOptions_DateTime> {
public:
    DebugOptions_DateTime();
    static void AddDays(int days);
    static void AddSeconds(int seconds);
    // The clock on the screen hears of a new date too, whether or not the page was ever opened.
    static void NotifyPropertyChanged(const std::string& propertyName);
};
