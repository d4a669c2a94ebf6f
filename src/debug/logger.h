#pragma once

#include "engine/base/log.h"
#include "engine/base/values/text.h"

#include <exception>

// A log that can be switched off as a whole, with flags for parts of the app that tell more when they are
// asked to.
class Logger {
public:
    static inline bool Leagues = false, GameEvents = false, Machines = false, Profile = false, Store = false,
                       EncodableModel = false;
    static inline bool Enabled = true;

    static void Setup(bool enabled) { Enabled = enabled; }
    static void Init() {} // it needs no preparing
    template <class T> static void Log(const T& value)
    {
        if (Enabled) logLine(toText(value));
    }
    template <class T> static void Warn(const T& value)
    {
        if (Enabled) logWarning(toText(value));
    }
    static void Exception(const std::exception& error)
    {
        if (Enabled) logError(error.what());
    }
};
