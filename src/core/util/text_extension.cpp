/*
 * Puts strings and times on text components, and writes time spans and ordinal numbers as text.
 * `GetOrdinalFormat` joins the grouped number with the ending that `AddOrdinal` picks.
 */
#include "core/util/text_extension.h"

#include "engine/base/values/format.h"
#include "engine/draw/text/text.h"
#include "engine/scene/scene_object.h"

#include <cstdlib>

void CExtension::SetText(SceneObject& object, const std::string& value)
{
    if (auto* text = object.get<Text>()) SetText(*text, value);
}

void CExtension::SetText(Text& text, const std::string& value) { text.setText(value); }

void CExtension::SetTimeText(Text& text, const std::string& prefix, int seconds)
{
    // 3725 seconds are 1:02:05 and show as 02:05.
    TimeSpan span = TimeSpan::seconds(seconds);
    text.setText(prefix + formatText("{0:D2}:{1:D2}", span.minutesPart(), span.secondsPart()));
}

std::string GenericStringExtentions::ToString(TimeSpan span, bool formatted)
{
    if (!formatted) return toText(span);
    if (span.totalHours() < 1) return formatText("{0:D2}:{1:D2}", span.minutesPart(), span.secondsPart());
    // Days are turned into hours, so a day and two hours read 26, not 02.
    return formatText("{0:D2}:{1:D2}:{2:D2}", span.daysPart() * 24 + span.hoursPart(), span.minutesPart(),
                      span.secondsPart());
}

std::string Ordinal::AddOrdinal(int number)
{
    const int last = std::abs(number % 100);
    // 11 to 13 break the rule of the last digit, also within larger numbers: 111 gets "th", but
    // 121 gets "st".
    if (last >= 11 && last <= 13) return "th";
    switch (last % 10) {
    case 1:
        return "st";
    case 2:
        return "nd";
    case 3:
        return "rd";
    default:
        return "th";
    }
}

std::string Ordinal::GetOrdinalFormat(int number) { return formatted(number, "#,##0") + AddOrdinal(number); }
