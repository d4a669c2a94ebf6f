/*
 * Builds the game's reminders and hands them to LocalNotificationsPlugin as a type, a time, a text
 * and the data that the app gets on opening. The static `settings` object holds defaults until
 * readSettings replaces them with the server's section, and the Send methods read it at the moment
 * of each call. A reminder already posted therefore keeps its old time and text, though a switch
 * that the server turns off also cancels it. The times given here are wishes: PostNotif may still
 * move them out of the night.
 */
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "server/api/network_addresses.h"
#include "server/sync/knobs_model.h"
#include "social/reminders/notifications.h"

using Type = NotificationType;
using Bridge = LocalNotificationsPlugin;

// What the server may tune.
struct ReminderSettings {
    // Both free hints stay off until the server turns them on; the other reminders run on their
    // defaults even if no settings arrive.
    bool hint48Enabled = false, hint1Enabled = false;
    bool dailyBonusEnable = true, postAdEnabled = true, levelAnswerEnabled = true;
    bool dcMorningReminderEnabled = true, dcEveningReminderEnabled = true;
    int hint1Hours = 1, hint2Hours = 48, levelAnswerHours = 1;
    // On the content server.
    std::string urlEngagementImg = "notifications/welcome_hint.png",
                urlEngagementBase = "notifications/levels/",
                urlDailyBonusImg = "notifications/daily_reward.png",
                urlPostAdImg = "notifications/post_ad.png";
};
static ReminderSettings settings;

std::string LVGenericNotificationsManager::UrlDailyBonusImg() { return settings.urlDailyBonusImg; }

static std::string picture(const std::string& address)
{
    // An address with a scheme is used as it stands, so the server can point to another host; a
    // relative one is put behind the content server's address.
    return contains(address, "://") ? address : networkAddresses().content + address;
}

void LVGenericNotificationsManager::InitMonoSingleton()
{
    // The flag is static and outlives the object, so a manager built after the settings were read
    // doesn't listen again.
    if (!knobsInitialised) NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync");
}

void LVGenericNotificationsManager::readSettings()
{
    const Json section = KnobsModel::GetDynamicKnob("generic_notifications")["marrowlight_notifications"];
    // A sync without this section leaves the flag unset and the observer in place, so the next
    // sync gets another try.
    if (knobsInitialised || !section.isObject()) return;
    const auto readSwitch = [&](const char* key, bool& on, Type type) {
        // Turning a switch off must also reach the device, where a reminder from an earlier run
        // may still wait. If the bridge isn't initialised yet, KillNotification keeps the request
        // for later.
        on = section[key].toBool();
        if (!on) CancelDisabledNotification(type);
    };
    readSwitch("free_hint_48_enable", settings.hint48Enabled, Type::FREE_HINT_48);
    readSwitch("free_hint_1_enable", settings.hint1Enabled, Type::FREE_HINT_1);
    readSwitch("daily_bonus_enable", settings.dailyBonusEnable, Type::BONUS_CREDITS);
    readSwitch("post_ad_enable", settings.postAdEnabled, Type::POST_AD);
    readSwitch("level_answer_enabled", settings.levelAnswerEnabled, Type::LEVEL_ANSWER);
    readSwitch("dc_morning_reminder_enable", settings.dcMorningReminderEnabled, Type::DC_REMINDER_M);
    readSwitch("dc_evening_reminder_enable", settings.dcEveningReminderEnabled, Type::DC_REMINDER_E);
    section["engagement_1"].read(settings.hint1Hours);
    section["engagement_2"].read(settings.hint2Hours);
    section["level_answer_hours"].read(settings.levelAnswerHours);
    section["engagement_image"].read(settings.urlEngagementImg);
    section["level_image_url"].read(settings.urlEngagementBase);
    section["daily_bonus_image"].read(settings.urlDailyBonusImg);
    section["post_ad_image"].read(settings.urlPostAdImg);
    // Set once everything is read. From here on the values stay fixed for the run, whatever later
    // syncs bring.
    knobsInitialised = true;
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnServerSync");
}

void LVGenericNotificationsManager::CancelDisabledNotification(Type type)
{
    logLine("LV Notifications-- cancel disabled: " + toText(type));
    Bridge::KillNotification(type);
}

// `scene` and `hint` are left out when they don't apply, rather than set to 0.
static Json opening(const std::string& type, bool intoGame, bool hint = false)
{
    Json data = Json::object();
    if (intoGame) data.set("scene", 1);
    if (hint) data.set("hint", 1);
    return data.set("notification_type", type);
}

// Hours may be fractions: 5 / 60. is five minutes from now.
static DateTime inHours(double hours, bool now) { return DateTimeCheat::Now().addHours(now ? 0 : hours); }

void LVGenericNotificationsManager::SendEngagementNotifications(bool now)
{
    static constexpr const char* PREFS_1_HOUR = "1_hour_engagement_notif";
    // Each call replaces the waiting reminder, because the type is single instanced, and so starts
    // its 48 hours anew. The picture depends on the level: at level 12 the default address ends in
    // notifications/levels/12.png.
    if (now || settings.hint48Enabled) {
        const int level = App::getBehavior().metaGameBehavior().PlayerLevel();
        Bridge::PostNotifWithImage(
            {.type = Type::FREE_HINT_48,
             .when = inHours(settings.hint2Hours, now),
             .message = Localization::Localize("note_free_hint",
                                               "Almost there! Here’s a FREE Hint to keep you going!"),
             .extraData = opening("free_hint_reengage", true, true)},
            picture(settings.urlEngagementBase) + toText(level) + ".png");
    }
    // The welcome hint is posted once, however often this method is called. HasKey looks only for
    // the key's presence, not its value.
    if (!now && (!settings.hint1Enabled || CPlayerPrefs::HasKey(PREFS_1_HOUR))) return;
    Bridge::PostNotifWithImage(
        {.type = Type::FREE_HINT_1,
         .when = inHours(settings.hint1Hours, now),
         .title = Localization::Localize("note_welcome_hint", "Free Welcome Hint to help you get started"),
         .message = Localization::Localize("note_good_luck", "Good luck!"),
         .extraData = opening("free_hint_first", true, true)},
        picture(settings.urlEngagementImg));
    // Saved at once, so that the mark survives if the app is closed right afterwards.
    CPlayerPrefs::SetBool(PREFS_1_HOUR, true);
    CPlayerPrefs::Save();
}

void LVGenericNotificationsManager::SendPostAdNotification(bool now)
{
    if (!now && !settings.postAdEnabled) return;
    // The dot in 60. matters: in whole numbers 5 / 60 would be 0 and the reminder would come
    // without any wait.
    Bridge::PostNotifWithImage(
        {.type = Type::POST_AD,
         .when = inHours(5 / 60., now),
         .message = Localization::Localize("note_come_back", "Come Back to complete another level!"),
         .extraData = opening("postad", true)},
        picture(settings.urlPostAdImg));
}

void LVGenericNotificationsManager::SendDailyBonusNotification(bool now)
{
    if (!now && !settings.dailyBonusEnable) return;
    Bridge::PostNotifWithImage(
        {.type = Type::BONUS_CREDITS,
         .when = inHours(App::getGameEcon().dailyBonusHours, now),
         .message = Localization::Localize("note_free_coins", "Collect your Free Coins!"),
         .extraData = opening("daily_reward", false)},
        picture(UrlDailyBonusImg()));
}

// At most one of these is shown in 24 hours. Until it is, each found word names the next one and starts the
// time anew.
void LVGenericNotificationsManager::SendLevelAnwserNotification(const std::string& nextWord, bool now)
{
    static constexpr const char* lastTime = "LastTimeLPNSent";
    // Without a next word there is no answer to tell. Returning here leaves the stored time and a
    // reminder that already waits untouched.
    if (!settings.levelAnswerEnabled || nextWord.empty()) return;
    const DateTime utc = DateTimeCheat::UtcNow();
    // The stored time is that of the last posting, in UTC, so a change of time zone doesn't alter
    // the gap. With levelAnswerHours at 1, a posting 0.5 hours old still waits and is replaced
    // below; one 5 hours old counts as shown, so nothing new is posted; after 24 hours the way is
    // free again. If nothing was stored, parse yields no date and the first reminder goes out.
    if (const auto last = DateTime::parse(CPlayerPrefs::GetString(lastTime))) {
        const double hours = (utc - *last).totalHours();
        if (hours < 24 && hours > settings.levelAnswerHours) {
            CancelLevelAnswerNotification();
            return;
        }
    }
    // Starts the window anew with each posting, which is what lets the next found word push the
    // reminder back.
    CPlayerPrefs::SetString(lastTime, toText(utc));
    Bridge::PostNotif({.type = Type::LEVEL_ANSWER,
                       .when = inHours(settings.levelAnswerHours, now),
                       .message = formatText(
                           Localization::Localize("note_level_answer", "Clear level {0}, the answer is {1}!"),
                           App::getBehavior().metaGameBehavior().PlayerLevel(), nextWord),
                       .extraData = opening("levelcomplete_answer", true)});
}

// Posts a reminder that repeats each day at `hour`, counted from local midnight.
static void remindOfChallenge(Type type, double hour, bool now, const std::string& message,
                              const std::string& opened)
{
    // Needed for the evening type, which PostNotif doesn't replace by itself. It also clears the
    // old reminder while the player's switch is off, when PostNotif would return before doing
    // anything.
    Bridge::KillNotification(type);
    const DateTime local = DateTimeCheat::Now();
    // An hour of 11.83 means 11:50 today. If it is already 11:50 or later, the first one comes
    // tomorrow; otherwise the time would lie in the past and PostNotif would send it without
    // delay.
    DateTime when = local.date().addHours(hour);
    if (when <= local) when = when.addDays(1);
    // With `now` it is shown once and doesn't repeat.
    Bridge::PostNotif({.type = type,
                       .when = now ? local : when,
                       .message = message,
                       .extraData = Json::object({{"daily_challenge", true}, {"notification_type", opened}}),
                       .interval = now ? NotificationInterval::NO_INTERVAL : NotificationInterval::DAILY});
}

void LVGenericNotificationsManager::SendDailyChallengeMorningReminder(int hour, bool now)
{
    if (!now && !settings.dcMorningReminderEnabled) return;
    // 1 / 6. of an hour is the ten minutes that the text promises: a challenge ending at 12 is
    // announced at 11:50.
    remindOfChallenge(
        Type::DC_REMINDER_M, hour - 1 / 6., now,
        Localization::Localize("note_morning_ends",
                               "Hurry, Morning Challenge ends in 10 minutes!  Complete it now."),
        "AMChallenge_ending");
}

void LVGenericNotificationsManager::SendDailyChallengeEveningReminder(int hour, bool now)
{
    if (!now && !settings.dcEveningReminderEnabled) return;
    // Here nothing is taken off: the reminder is set for `hour` itself, so the caller chooses how
    // long before the end it comes.
    remindOfChallenge(
        Type::DC_REMINDER_E, hour, now,
        Localization::Localize("note_evening_ends", "The Evening Challenge ends soon. Complete it now!"),
        "PMChallenge_ending");
}

static const Template notificationsManager{"managers/LVGenericNotificationsManager", [](SceneObject& root) {
                                               root.add<LVGenericNotificationsManager>();
                                           }};
