#pragma once

#include "engine/scene/component.h"

#include <functional>

// A clock in seconds that counts down, or up, and shows itself in the text beside it.
class TimerText : public Component {
public:
    bool countUp = false, runOnStart = false;
    int timeValue = 0;
    bool showHour = false, showMinute = false, showSecond = false;
    std::function<void()> onCountDownComplete;
    bool isRunning = false;

    void Run();
    void Stop();
    void SetTime(int value);
    void AddTime(int value);
    virtual void UpdateText();

    void onFirstFrame() override;
    void onDisable() override { isRunning = false; } // its routine ends too

private:
    RoutineHandle clock;
    Routine count();
};
