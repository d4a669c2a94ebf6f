/*
 * The page's buttons shift the simulated clock or set the speed of the game, two things that don't
 * affect each other. Whatever changes a shown value then announces the name of its row, so that
 * the page reads it again. A new date also goes to the clock on the screen. The actions are
 * static, so other code can move the date without this page.
 */
#include "debug/pages/app/date_time.h"

#include "core/date_time_cheat.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/scene/time.h"
#include "presentation/windows/dressing/window_helpers.h"

DebugOptions_DateTime::DebugOptions_DateTime()
{
    static Object listener; // the page lives as long as the program
    // The listener is there to own the subscription. Through it the row also follows changes made
    // elsewhere, and the reset below, which sends no notice from this page.
    DateTimeCheat::offsetChanged.add(listener, [] { NotifyPropertyChanged("SimulatedDate"); });
    addBack("Date / Time");
    // These make actions and don't move the clock yet: days(-14) returns a function that goes back
    // two weeks when pressed. The count is captured by copy, since the function outlives this
    // constructor.
    auto days = [](int count) { return [count] { AddDays(count); }; };
    auto seconds = [](int count) { return [count] { AddSeconds(count); }; };
    add("Date Day", {{"SimulatedDate", "Simulated", -1, Shows{[] {
                          return formatted(DateTimeCheat::GetSimulatedDateTime(), "MM/dd/yyyy HH:mm:ss");
                      }}},
                     {"Add21", "+21", 0, days(21)},
                     {"Add14", "+14", 0, days(14)},
                     {"Add1", "+1", 0, days(1)},
                     {"Sub21", "-21", 0, days(-21)},
                     {"Sub14", "-14", 0, days(-14)},
                     {"Sub1", "-1", 0, days(-1)},
                     {"ResetDate", "Reset Date", 99, DateTimeCheat::ResetDateStatic}});
    add("Date Hour",
        {{"AddSeconds1h", "+1 hour", 0, seconds(3600)}, {"SubSeconds1h", "-1 hour", 0, seconds(-3600)}});
    add("Date Min",
        {{"AddSeconds10m", "+10 min", 0, seconds(600)}, {"SubSeconds10m", "-10 min", 0, seconds(-600)}});
    add("Date Sec",
        {{"AddSeconds15", "+15 sec", 0, seconds(15)}, {"SubSeconds15", "-15 sec", 0, seconds(-15)}});

    // The scale is set before the notice, because the row reads Time::scale() again when it hears
    // of it. A factor of 0.25 stretches one second of game time to four real ones; 2 halves it.
    auto scale = [](float factor) {
        return [factor] {
            Time::setScale(factor);
            NotifyPropertyChanged("CurrentTimeScale");
        };
    };
    add("TimeScale", {{"CurrentTimeScale", "Current", 0, Shows{[] { return toText(Time::scale()); }}},
                      {"TimeScale025", ".25", 0, scale(0.25f)},
                      {"TimeScale05", ".5", 0, scale(0.5f)},
                      {"TimeScale075", ".75", 0, scale(0.75f)},
                      {"TimeScale1", "1", 0, scale(1)},
                      {"TimeScale15", "1.5", 0, scale(1.5f)},
                      {"TimeScale2", "2", 0, scale(2)}});
}

void DebugOptions_DateTime::AddDays(int days)
{
    DateTimeCheat::AddDaysStatic(days, true);
    NotifyPropertyChanged("SimulatedDate");
}

void DebugOptions_DateTime::AddSeconds(int seconds)
{
    DateTimeCheat::AddSecondsStatic(seconds, true);
    NotifyPropertyChanged("SimulatedDate");
}

// Hides the base's method of the same name and calls it first. The clock on the screen is
// refreshed for the date alone, so a new time scale doesn't touch it.
void DebugOptions_DateTime::NotifyPropertyChanged(const std::string& propertyName)
{
    DebugOptionsParent::NotifyPropertyChanged(propertyName);
    if (propertyName == "SimulatedDate") FBGDateTimeDisplay::UpdateDateTimeDisplay();
}
