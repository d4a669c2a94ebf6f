#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "engine/base/values/date_time.h"

#include <optional>
#include <string>

enum class NotificationType {
    ALL = 0,
    GENERAL = 1,
    BONUS_CREDITS = 2,
    FREE_HINT_48 = 5,
    FREE_HINT_1 = 6,
    POST_AD = 7,
    INSTALL_RECAPTURE = 14,
    LEVEL_ANSWER = 15,
    DC_REMINDER_M = 16,
    DC_REMINDER_E = 17,
};
// Seconds.
enum class NotificationInterval { NO_INTERVAL = 0, DAILY = 86400, WEEKLY = 604800, MONTHLY = 2419200 };

// A notification that the device is to show.
struct LocalNotification {
    NotificationType type = NotificationType::GENERAL;
    DateTime when;                      // local time
    std::string title;                  // empty: the game's name
    std::optional<std::string> message; // none: the type's own
    Json extraData;                     // what the app gets when it is opened by it
    std::string image;                  // its address
    NotificationInterval interval = NotificationInterval::NO_INTERVAL;
    bool anyHour = false; // at night too; otherwise it waits for the morning
};

// Notifications that the device shows while the app is closed, and the player's switch for them.
class LocalNotificationsPlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.LocalNotificationsPlugin";

    static void Initialize(const std::string& gameName, bool available);
    static bool Available() { return enabled && initialized; }
    static bool IsNotificationEnabled() { return Available() && notification_status; }
    static bool AllOn() { return notification_status; }

    static void PostNotif(const LocalNotification& notification);
    static void PostNotifWithImage(LocalNotification notification, const std::string& imageUrl); // only once
    static void KillNotification(NotificationType type);

    static void EnableNotifications();
    static void DisableNotifications();
    static void ToggleNotification(bool on);

    static bool IsSingleInstanced(NotificationType type); // a new one takes the place of the one that waits
    static std::string LocalizeString(const std::string& message); // empty for a key without a text
    static bool AtNight(DateTime local);
    static DateTime OfficeHours(DateTime local);
    static void RequestNotificationAccess() {}

    // Nothing in the game uses these.
    static void
    PostRandomizedNotification(LocalNotification notification); // some time between 9 and 18 o'clock
    static void EnableNotification(NotificationType type);
    static void DisableNotification(NotificationType type);
    static std::optional<NotificationType> ConvertIdToNotification(const std::string& id); // "7" is POST_AD
    static bool PermissionRequested() { return true; }

private:
    static inline std::string GAME_NAME;
    static inline bool initialized = false, enabled = false, notification_status = true;
};

// Which notifications there are, and when: a word that gives a level away, free hints, the daily bonus,
// challenges that end. The server tunes them once in a run of the program. `now`: at once and whatever the
// settings, for developers.
class LVGenericNotificationsManager : public MonoSingleton<LVGenericNotificationsManager> {
public:
    static inline bool knobsInitialised = false;
    static std::string UrlDailyBonusImg(); // the picture of the daily bonus, on the content server

    static void SendEngagementNotifications(bool now = false);
    static void SendPostAdNotification(bool now = false);
    static void SendDailyBonusNotification(bool now = false);
    static void SendLevelAnwserNotification(const std::string& nextWord, bool now = false);
    static void SendDailyChallengeMorningReminder(int hour, bool now = false);
    static void SendDailyChallengeEveningReminder(int hour, bool now = false);

    static void CancelLevelAnswerNotification()
    {
        LocalNotificationsPlugin::KillNotification(NotificationType::LEVEL_ANSWER);
    }
    static void CancelDailyChallengeNotification()
    {
        LocalNotificationsPlugin::KillNotification(NotificationType::DC_REMINDER_M);
    }
    static void CancelDailyChallengeEveningNotification()
    {
        LocalNotificationsPlugin::KillNotification(NotificationType::DC_REMINDER_E);
    }
    static void CancelPostAdNotification()
    {
        LocalNotificationsPlugin::KillNotification(NotificationType::POST_AD);
    }

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override
    {
        on("OnServerSync", &LVGenericNotificationsManager::readSettings);
    }

private:
    void readSettings();
    static void CancelDisabledNotification(NotificationType type);
};

// Asks whether notifications may be shown.
class LVNotificationPromptManager : public MonoSingleton<LVNotificationPromptManager> {
public:
    static constexpr const char* notifPromptTracking = "nextNotifAtDate";
    static constexpr const char* timesPrompted = "notifPromptAppearances";

    static int numTimesSeen();
    static void SetPromptSeen();
    static void SetNotifVisibility(bool enabled)
    {
        if (enabled) LocalNotificationsPlugin::RequestNotificationAccess();
    }

    // Nothing in the game uses these.
    static bool promptEnabled();
    static DateTime notifyAtDate();                 // before which it isn't asked again
    static bool ShouldShowNotif() { return false; } // the platform needs no leave
};
