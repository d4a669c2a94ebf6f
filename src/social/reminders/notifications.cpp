/*
 * Passes notifications to the device's plugin and keeps the player's switch, which is stored in
 * the preferences. Posting and killing that come before Initialize are queued and replayed in
 * their order once the bridge is ready. After that PostNotif needs both availability and the
 * switch, while KillNotification needs only availability, so reminders can be withdrawn while the
 * switch is off.
 */
#include "social/reminders/notifications.h"

#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/device/plugin.h"
#include "engine/storage/preferences.h"
#include "presentation/localization/localization.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>
#include <functional>
#include <map>
#include <utility>
#include <vector>

static constexpr const char* setting = "player_notification_1"; // 2: on, 1: off

// May be null. Initialize then leaves `initialized` false, and the methods that use the plugin
// without a test of their own check that flag first.
static Plugin* plugin() { return Plugin::instance(LocalNotificationsPlugin::className); }

// The server's first reply may come before the bridge is there. What it asks of the bridge waits.
static std::vector<std::function<void()>> earlyWishes;

using enum NotificationType;

// The key of what each type says when it is given nothing else.
static const std::map<NotificationType, const char*> notification_messages = {
    {ALL, "ALL_NOTS"},
    {GENERAL, "GENERAL"},
    {BONUS_CREDITS, "NM_BONUS"},
    {FREE_HINT_48, "NM_FREE_HINT_48"},
    {FREE_HINT_1, "NM_FREE_HINT_1"},
    {POST_AD, "POST_AD"},
    {INSTALL_RECAPTURE, "INSTALL_RECAPTURE"},
    {LEVEL_ANSWER, "LEVEL_ANSWER"},
    {DC_REMINDER_M, "DC_REMINDER_M"},
    {DC_REMINDER_E, "DC_REMINDER_E"}};
// For a type that isn't listed PostNotif cancels nothing beforehand; the evening reminder's sender
// does so itself.
static constexpr NotificationType single_instanced[] = {
    BONUS_CREDITS, FREE_HINT_48, FREE_HINT_1, POST_AD, INSTALL_RECAPTURE, LEVEL_ANSWER, DC_REMINDER_M};

std::string LocalNotificationsPlugin::LocalizeString(const std::string& message)
{
    return Localization::Localize(message, "");
}

static std::string ownMessage(NotificationType type)
{
    // `at` throws for a type without an entry, so a new NotificationType needs one in the map.
    return LocalNotificationsPlugin::LocalizeString(notification_messages.at(type));
}

std::optional<NotificationType> LocalNotificationsPlugin::ConvertIdToNotification(const std::string& id)
{
    // Text that is no number becomes -1, which is no type; like an unused number such as "3" it
    // gives nullopt.
    const auto type = NotificationType(parseInt(id).value_or(-1));
    return notification_messages.contains(type) ? std::optional(type) : std::nullopt;
}

void LocalNotificationsPlugin::Initialize(const std::string& gameName, bool available)
{
    GAME_NAME = gameName;
    if (!plugin()) return;
    plugin()->call("initLocText", Localization::Localize("collect", "COLLECT"),
                   Localization::Localize("ignore_upper", "IGNORE"));
    // With nothing stored the value is 2, so notifications start switched on.
    notification_status = preferences().getInt(setting, 2) > 1;
    initialized = true;
    enabled = available;
    // Runs last, because the wishes call PostNotif and KillNotification again: with `initialized`
    // still false they would queue themselves anew. The exchange empties the list before the first
    // one runs.
    for (const auto& wish : std::exchange(earlyWishes, {})) wish();
}

// --------------------------------------------------------------------------------------------- to and from

void LocalNotificationsPlugin::PostNotif(const LocalNotification& notification)
{
    // The copy is kept for Initialize, and the next line then returns. Without a plugin nothing is
    // queued.
    if (!initialized && plugin()) earlyWishes.emplace_back([notification] { PostNotif(notification); });
    if (!IsNotificationEnabled()) return;
    if (IsSingleInstanced(notification.type)) KillNotification(notification.type);
    const DateTime target = notification.anyHour ? notification.when : OfficeHours(notification.when);
    // The plugin takes a delay in seconds, not a date. A time already past gives 0 instead of a
    // negative delay.
    const auto delay = std::max(0LL, static_cast<long long>((target - systemLocalNow()).totalSeconds()));
    const int interval = static_cast<int>(notification.interval);
    const bool withInterval = interval > 0;
    // An empty title falls back to the game's name, but an empty message is sent as it is; only an
    // absent one is replaced by the type's own.
    plugin()->call("postNotification", static_cast<int>(notification.type),
                   notification.title.empty() ? GAME_NAME : notification.title,
                   notification.message ? *notification.message : ownMessage(notification.type), delay,
                   withInterval, interval,
                   notification.extraData.isObject() ? notification.extraData.write() : "{}",
                   notification.image);
}

void LocalNotificationsPlugin::PostNotifWithImage(LocalNotification notification, const std::string& imageUrl)
{
    notification.image = imageUrl;
    notification.interval = NotificationInterval::NO_INTERVAL;
    PostNotif(notification);
}

void LocalNotificationsPlugin::PostRandomizedNotification(LocalNotification notification)
{
    // OfficeHours picks the day and the random part the hour: 23:00 moves to 09:00 the next day,
    // whose midnight then gets 9 to 18 hours added.
    notification.when = OfficeHours(notification.when).date().addHours(9 + sharedRandom().range(0.f, 9.f));
    notification.anyHour = true;
    PostNotif(notification);
}

void LocalNotificationsPlugin::KillNotification(NotificationType type)
{
    // Queued like the postings, so a kill followed by a post keeps that order.
    if (!initialized && plugin()) earlyWishes.emplace_back([type] { KillNotification(type); });
    if (Available())
        plugin()->call("cancelNotification", static_cast<int>(type), GAME_NAME, ownMessage(type), "1");
}

bool LocalNotificationsPlugin::IsSingleInstanced(NotificationType type)
{
    return std::ranges::count(single_instanced, type) > 0;
}

bool LocalNotificationsPlugin::AtNight(DateTime local)
{
    // Both ends count as night: 22:00 and 08:00 exactly are still moved.
    return local.timeOfDay() >= TimeSpan::hours(22) || local.timeOfDay() <= TimeSpan::hours(8);
}

// Goes on in whole hours and so keeps the minutes: 22:30 becomes 08:30, but 22:00 becomes 09:00,
// since 08:00 is still night.
DateTime LocalNotificationsPlugin::OfficeHours(DateTime local)
{
    while (AtNight(local)) local = local.addHours(1);
    return local;
}

// ---------------------------------------------------------------------------------------------- the switch

void LocalNotificationsPlugin::ToggleNotification(bool on)
{
    notification_status = on;
    preferences().setInt(setting, on ? 2 : 1);
    preferences().flush();
}

static void tell(bool on)
{
    // Analytics hear of the change first, then the observers inside the app.
    TrackerManager::Instance().track(Events::NOTIFICATAION_ALL, "AllNotificationsChanged", on);
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnPushNotificationsChanged");
}

void LocalNotificationsPlugin::EnableNotifications()
{
    // Asks for less than DisableNotifications does: the choice is stored even where `enabled` is
    // false, though IsNotificationEnabled stays false there.
    if (!initialized) return;
    plugin()->call("enableNotifications");
    ToggleNotification(true);
    tell(true);
}

void LocalNotificationsPlugin::DisableNotifications()
{
    if (!Available()) return;
    plugin()->call("disableNotifications");
    ToggleNotification(false);
    tell(false);
}

static void tellBonus(NotificationType type, bool on)
{
    if (type == BONUS_CREDITS)
        TrackerManager::Instance().track(Events::NOTIFICATAION_BONUS_CREDITS,
                                         "BonusCreditsNotificationsChanged", on);
}

void LocalNotificationsPlugin::EnableNotification(NotificationType type)
{
    // Sets the common switch for all types; `type` only decides whether the bonus event is
    // tracked.
    ToggleNotification(true);
    tellBonus(type, true);
}

void LocalNotificationsPlugin::DisableNotification(NotificationType type)
{
    ToggleNotification(false);
    // Still works after the switch went off, since killing doesn't depend on it.
    KillNotification(type);
    tellBonus(type, false);
}

// A computer notes them down and shows none.
static const PluginStandIn notes{LocalNotificationsPlugin::className, [](Plugin&) {}};
