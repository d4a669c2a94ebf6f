#pragma once

#include "presentation/audio/audio_switches.h"
#include "social/reminders/notification_switches.h"

// The switches for notifications on the settings screens: as a button, and as a toggle that is on while they
// are off.

// A toggle button that turns local notifications on and off. It starts as the setting is.
class ButtonNotificationsToggle : public MyToggleButton {
public:
    void onFirstFrame() override;
    void OnStateChange() override;
};

// The mute switch of local notifications: while it is on they are disabled. Nothing in the game uses it.
class LVToggleNotificationsToggle : public LVMyToggle {
public:
    void onFirstFrame() override;

protected:
    void OnToggleChange(bool isOn) override;
};
