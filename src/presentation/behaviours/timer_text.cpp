/*
 * Counts whole seconds in a routine and writes them as text after each change. `Run` starts the
 * routine and `Stop` ends it. Setting or adding time changes the same value the routine counts on,
 * so it also works in mid-run.
 */
#include "presentation/behaviours/timer_text.h"

#include "core/util/text_extension.h"
#include "engine/base/values/format.h"

#include <algorithm>

void TimerText::onFirstFrame()
{
    UpdateText();
    if (runOnStart) Run();
}

void TimerText::Run()
{
    // A second routine on the same value would make the clock run at double speed.
    if (!object().activeInScene() || isRunning) return;
    isRunning = true;
    clock = startRoutine(count());
}

void TimerText::Stop()
{
    isRunning = false;
    stopRoutine(clock);
}

Routine TimerText::count()
{
    while (isRunning) {
        UpdateText();
        co_await seconds(1);
        if (countUp) {
            timeValue++;
        } else if (timeValue > 0) {
            timeValue--;
        } else {
            // Comes one second after 00:00 is first shown: counting down from 3 takes four
            // seconds.
            if (onCountDownComplete) onCountDownComplete();
            Stop();
        }
    }
}

void TimerText::SetTime(int value)
{
    timeValue = std::max(value, 0);
    UpdateText();
}

void TimerText::AddTime(int value)
{
    timeValue += value;
    UpdateText();
}

void TimerText::UpdateText()
{
    // 3725 gives 1, 2 and 5, shown as "01:02:05" with all three flags and as "02:05" without
    // `showHour`. Hours start again at 0 after 23.
    const int hours = timeValue / 3600 % 24, minutes = timeValue / 60 % 60, seconds = timeValue % 60;
    std::string text = formatText("{0:D2}:{1:D2}", minutes, seconds);
    if (showHour && showMinute)
        text = showSecond ? formatText("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds)
                          : formatText("{0:D2}:{1:D2}", hours, minutes);
    CExtension::SetText(object(), text);
}
