#pragma once

#include "engine/base/values/date_time.h"
#include "engine/base/values/text.h"
#include "presentation/localization/localization.h"

// The pieces of "Sunday at 3PM", in which events tell when they end.
inline std::string dayName(DateTime time)
{
    const std::string name = toText(time.weekday());
    return Localization::Localize(toLower(name), name);
}

inline std::string hourText(DateTime time)
{
    const int hour = time.hour() % 12;
    return toText(hour == 0 ? 12 : hour) + (time.hour() < 12 ? "AM" : "PM");
}
