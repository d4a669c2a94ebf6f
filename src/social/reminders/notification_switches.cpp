/*
 * Ties two settings controls to the one notification switch: each takes its state from AllOn on
 * its first frame and passes changes on through switchNotifications.
 */
#include "social/reminders/notification_switches.h"

#include "social/reminders/notifications.h"

static void switchNotifications(bool on)
{
    on ? LocalNotificationsPlugin::EnableNotifications() : LocalNotificationsPlugin::DisableNotifications();
}

void ButtonNotificationsToggle::onFirstFrame()
{
    MyToggleButton::onFirstFrame();
    isOn = LocalNotificationsPlugin::AllOn();
    UpdateButtons();
}

void ButtonNotificationsToggle::OnStateChange() { switchNotifications(isOn); }

void LVToggleNotificationsToggle::onFirstFrame()
{
    LVMyToggle::onFirstFrame();
    // On means muted, so the value is turned round here and in OnToggleChange.
    start(!LocalNotificationsPlugin::AllOn());
}

void LVToggleNotificationsToggle::OnToggleChange(bool isOn)
{
    switchNotifications(!isOn);
    LVMyToggle::OnToggleChange(isOn);
}
