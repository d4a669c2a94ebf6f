#pragma once

#include <string>

// Notifications that the device shows while the app is closed.
class LocalNotificationsPlugin {
public:
    static bool Available() { return false; }
    static bool IsNotificationEnabled() { return false; }
    static bool AllOn() { return allOn; }
    static void EnableNotifications() { allOn = true; }
    static void DisableNotifications() { allOn = false; }

private:
    static inline bool allOn = true;
};

// Reminders: a word that gives a level away, free hints, the daily bonus.
class LVGenericNotificationsManager {
public:
    static inline bool knobsInitialised = false;
    static void SendLevelAnwserNotification(const std::string&, bool) {}
    static void CancelLevelAnswerNotification() {}
    static void SendEngagementNotifications(bool) {}
    static void CancelDailyChallengeNotification() {}
    static void CancelPostAdNotification() {}
    static void SendDailyBonusNotification() {}
};
