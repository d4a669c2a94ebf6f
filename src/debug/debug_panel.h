#pragma once

#include "engine/base/log.h"
#include "engine/scene/component.h"

#include <string>

// The panel of developer devices. Its pages come with the features they steer.
class DebugPanelInstantiator : public Component {};

class DebugOptionsMain {
public:
    static DebugOptionsMain& Instance()
    {
        static DebugOptionsMain page;
        return page;
    }
    virtual ~DebugOptionsMain() = default;
};

class DebugOptions_DateTime {
public:
    static void NotifyPropertyChanged(const std::string&) {}
};

class DebugOptions_Player {
public:
    static void NotifyPropertyChanged(const std::string&) {}
};

class DebugMessageDisplay {
public:
    static void DisplayMessage(const std::string& text, float) { logLine(text); }
};
