#pragma once

#include "presentation/audio/audio_switches.h"
#include "social/reminders/notification_switches.h"

// The switches for notifications on the settings screens: as a button, and as a toggle that is on while they
// are off.

class ButtonNotificationsToggle : public MyToggleButton {
public:
    void onFirstFrame() override;
    void OnStateChange() override;
};

class LVToggleNotificationsToggle : public LVMyToggle {
public:
    void onFirstFrame() override;

protected:
    void OnToggleChange(bool isOn) override;
};
