#pragma once

#include "core/util/timers.h"
#include "engine/base/event.h"
#include "engine/base/values/date_time.h"

#include <string>

class SceneObject;

// The clock of everything that happens by days and hours: daily bonus, offers, events, lives. On a developer
// device it can be moved, and stays moved after a restart; everywhere else it is the device's clock. Server
// times and statistics don't go by it.
class DateTimeCheat : public FrameSkipper {
public:
    static inline Event<> offsetChanged;

    static DateTime Now(); // local time
    static DateTime UtcNow();
    static DateTime Today();
    static int Seconds(); // by how much it is moved; 0 where it can't be

    static void AddSecondsStatic(int seconds, bool postNotification);
    static void AddDaysStatic(int days, bool postNotification);
    static void ResetDateStatic();

    // What the debug tools show. These don't ask which device it is, nor read what is stored.
    static int AdjustedSeconds() { return _mSeconds; }
    static std::string GetSimulatedDate();
    static DateTime GetSimulatedDateTime();
    static void LoadSeconds();

    void onFirstFrame() override;

    // Nothing in the game uses these.
    void AddSeconds(int seconds, bool postNotification);
    void AddDays(int days, bool postNotification);
    void ResetDate(SceneObject* sender);
    static DateTime GetSimulatedUTCDateTime();
    void UpdateLabels() {}
    void ShowCheatIndicator(bool) {}

private:
    static inline bool initialized = false;
    static inline int _mSeconds = 0;

    static void move(long long seconds, Component* sender, bool postNotification);
    static void reset(Component* sender);
};
