/*
 * Starts the analytics trackers and turns the app's life cycle into session events.
 * initializeOnMainThread runs the overridable steps in a fixed order and then opens
 * TrackerManager, which lets waiting events out. After that TrackLogin reports the start of a
 * session, and onApplicationPause reports its end through TrackSession. The static `started` ties
 * these together: the constructor, TrackLogin and TrackSession set it, and the session's length is
 * measured from it.
 */
#include "social/analytics/tracking_component.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "engine/base/clock.h"
#include "engine/base/values/format.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/scene/scene_object.h"
#include "player/player.h"
#include "server/device/deeplink_plugin.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/events.h"
#include "social/analytics/serial_tracker.h"
#include "social/analytics/services/adjust_config.h"
#include "social/analytics/services/adjust_tracking.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/links/deeplink_component.h"
#include "social/support.h"

DateTime TrackingComponent::started;

TrackingComponent::TrackingComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "TrackingComponent";
    started = systemUtcNow();
}

// The state is the manager's own flag, so it turns true as soon as ready() is called, before
// initializeOnMainThread has finished.
bool TrackingComponent::wasInit() { return TrackerManager::Instance().isReady(); }

std::string TrackingComponent::EconomyVersion() const { return DeviceIdPlugin::GetClientVersion(); }

static void initializeGeneralEvents(AmplitudePlugin& amplitude, AdjustTracking& adjust)
{
    for (const std::string& name : attributionEvents()) {
        // Filters keep their order of adding, so the guess event stands directly before
        // REVENUE_IAP in the tracker's list.
        if (name == Events::REVENUE_IAP)
            adjust.AddEvent(Events::DAILY_CHALLENGE_BUY_GUESS); // the one without a token
        adjust.AddEvent(name);
    }
    // Runs after the loop, so that the tracker already holds all attribution events when the
    // tokens are linked.
    App::Configuration()->adjustConfig->LinkTokens(adjust);
    for (const char* name : {Events::LOGIN,
                             Events::SESSION_START,
                             Events::SESSION_ENDS,
                             Events::TRANSACTION,
                             Events::LV_FREE_COINS,
                             Events::OUT_OF_CREDITS,
                             Events::LEVEL_UP,
                             Events::LV_LEVEL_COMPLETE,
                             Events::LV_LEVEL_END,
                             Events::DEEPLINK_PARSED,
                             Events::REVIEW_PROMPT,
                             Events::VIP_POINTS_COLLECTED,
                             Events::LV_LEVEL_START,
                             Events::LV_CREDITS_SPENT,
                             Events::LV_AD_DISPLAY,
                             Events::LV_AD_CLICK,
                             Events::LV_DAILY_CHALLENGE_STAGE_COMPLETE,
                             Events::LV_SPEED_CHALLENGE_STAGE_END,
                             Events::LV_SPEED_CHALLENGE_START,
                             Events::LV_GOTD_Shown,
                             Events::LV_GOTD_Clicked,
                             Events::LV_NON_COIN_AWARD,
                             Events::LEAGUES_FIRST_JOIN_REWARD,
                             Events::LEAGUES_GUILD_JOIN,
                             Events::LEAGUES_GUILD_LEAVE,
                             Events::LEAGUES_DAILY_ROLLOVER,
                             Events::LEAGUES_SEASON_ROLLOVER,
                             Events::LEAGUES_SEASON_REWARD,
                             Events::LEAGUES_CONTRIBUTION,
                             Events::LV_MINIGAME_SESSION})
        amplitude.AddEvent(name);
}

void TrackingComponent::addTrackers()
{
    const ApplicationConfig& config = *App::Configuration()->appConfig;
    // TrackerManager stores bare pointers, so both trackers are static and outlive this call. They
    // are built on the first call only; a later one would keep the keys and the device id of the
    // first.
    static AmplitudePlugin amplitude(config.amplitudeApiKey, DeviceIdPlugin::GetDeviceId());
    static AdjustTracking adjustTracking(config.Key("adjustAppToken").value_or(""));
    initializeGeneralEvents(amplitude, adjustTracking);
    TrackerManager::Instance().addTracker(amplitude);
    TrackerManager::Instance().addTracker(adjustTracking);
}

void TrackingComponent::trackLaunch()
{
    TrackerManager::Instance().track(Events::APP_LAUNCHED, "Count", "1");
}

static void describeDevice()
{
    const auto graphics = [](const char* question) {
        // Without the plugin each question is answered with an empty text. The memory size then
        // falls back to 0 where the text yields no number, while name and vendor stay empty.
        Plugin* properties = Plugin::instance("com.brassfinch.plugins.DeviceProperties");
        return properties ? properties->call(question) : "";
    };
    const Device& about = device();
    for (const auto& [name, value] : std::vector<std::pair<std::string, std::string>>{
             {Events::BUCKET, App::Player()->playerBucket},
             {Events::PROCESSOR_TYPE, about.processor},
             {Events::PROCESSOR_COUNT, toText(about.processors)},
             {Events::SYSTEM_MEMORY_SIZE, toText(about.memory)},
             {Events::GRAPHICS_MEMORY_SIZE, toText(parseInt(graphics("getGraphicsMemorySize")).value_or(0))},
             {Events::GRAPHICS_DEVICE_NAME, graphics("getGraphicsDeviceName")},
             {Events::GRAPHICS_DEVICE_VENDOR, graphics("getGraphicsDeviceVendor")}}) {
        // Each value is set twice, once as a super property and once as a property of the person,
        // because trackers handle the two separately.
        TrackerManager::Instance().superProperty(name, value);
        TrackerManager::Instance().peopleProperty(name, value);
    }
}

void TrackingComponent::initializeOnMainThread()
{
    // A second run would start the support plugin again, report another launch and create a second
    // serial tracker.
    if (wasInit()) return;
    initializeSpecificEvents();
    addTrackers();
    postTrackerLogic();
    initializeErrorTracking();
    // This and describeDevice() must follow addTrackers(): identify and the property calls aren't
    // queued, and with no tracker in the list they would be lost.
    TrackerManager::Instance().identify(DeviceIdPlugin::GetDeviceId());
    describeDevice();
    const ApplicationConfig& config = *App::Configuration()->appConfig;
    // The callback looks the component up each time it is called instead of capturing `this`, so
    // it holds no pointer that could go stale, and answers with an empty text when there is no
    // component.
    HelpshiftPlugin::Init(GAME_OBJECT_NAME, config.Key("helpshiftApiKey").value_or(""),
                          config.Key("helpshiftDomainName").value_or(""),
                          config.Key("helpshiftAppId").value_or(""), [] {
                              auto* tracking = App::GetComponent<TrackingComponent>();
                              return tracking ? tracking->getPlayerVirtualCurrencies() : "";
                          });
    // Events that waited go out here, ahead of the launch event, which is tracked directly
    // afterwards.
    TrackerManager::Instance().ready();
    trackLaunch();

    // Not among the lobby's managers: some editions build their lobby only after the notification it waits
    // for.
    SceneObject& retention = SceneObject::create("LVSerialTracker");
    retention.surviveLoads();
    retention.add<LVSerialTracker>();
}

void TrackingComponent::onInitialServerUpdate()
{
    // Only a new player has the level set here; for others the method ends at this line.
    if (!App::Player()->isNew) return TrackerManager::Instance().clearCache();
    const std::string level = toText(App::getBehavior().metaGameBehavior().PlayerLevel());
    TrackerManager::Instance().superProperty(Events::CURRENT_LEVEL, level);
    TrackerManager::Instance().peopleProperty(Events::CURRENT_LEVEL, level);
    TrackerManager::Instance().flush();
}

void TrackingComponent::onApplicationPause(bool pauseStatus)
{
    // Coming back from a pause does nothing here; `started` is reset only by TrackLogin or by
    // TrackSession with `sessionEnded` false.
    if (pauseStatus) TrackSession(true, false);
}

void TrackingComponent::TrackSession(bool sessionEnded, bool quitButton)
{
    // Once the app is quitting, no session end is reported and the intents stay as they are.
    if (App::IsQuitting()) return;
    if (!sessionEnded) {
        started = systemUtcNow();
        return;
    }
    // The end doesn't reset `started`, so two ends in a row are both measured from the same start.
    // The cast below cuts off fractions: 3725.8 seconds are reported as 3725, formatted with the
    // thousands pattern.
    const double lasted = (systemUtcNow() - started).totalSeconds();
    TrackerManager::Instance().track(
        Events::SESSION_ENDS,
        Json::object({{quitButton ? "Quit Button" : "Minimize App", true},
                      {"Session Duration", formatted(static_cast<long long>(lasted), "##,##0")},
                      {"Intent", toText(currentIntent)}}));
    // Must come after the event, which reports the current intent. The intent is used up here, so
    // that it doesn't colour the next pause, while lastIntent keeps it for the return; a pause
    // without an intent sets both to None.
    lastIntent = std::exchange(currentIntent, AppPauseIntent::None);
    if (DeeplinkComponent* links = DeeplinkComponent::Instance()) links->helper.release();
}

static std::string behind(const std::string& text, const std::string& mark, size_t at)
{
    // `at` must be a position where `mark` was found in `text`. A mark at the very end gives an
    // empty text.
    return text.substr(at + mark.size());
}

Json TrackingComponent::sessionStart(AppLaunchTriggers trigger, const std::string& value)
{
    constexpr const char* generalForm = "MM/dd/yyyy HH:mm:ss";
    return Json::object({{"local_time", formatted(systemLocalNow(), generalForm)},
                         {"login_trigger", toText(trigger)},
                         {"login_trigger_value", value},
                         {"Time Started", formatted(started, generalForm)}});
}

void TrackingComponent::TrackLogin(const std::string& fromDeeplink, const std::string& notificationType)
{
    auto trigger = AppLaunchTriggers::Organic;
    std::string value;
    // A notification outranks a link, and the referral is asked for only when both are empty.
    if (!notificationType.empty()) {
        trigger = AppLaunchTriggers::Push_Notification;
        value = notificationType;
    } else if (!fromDeeplink.empty()) {
        trigger = AppLaunchTriggers::Deeplink;
        value = fromDeeplink;
    } else {
        const std::string referral = DeeplinkPlugin::GetMoreGamesReferal();
        const std::string moreGames = "networkbonus", gameOfTheWeek = "gameoftheweek";
        // The two marks are tested one after the other, and the second overrides the first.
        // "networkbonus12" gives MoreGames with "12", while "networkbonus12gameoftheweek7" ends as
        // GameOfTheWeek with "7". With neither mark the trigger stays Organic and the value empty.
        if (const size_t at = referral.find(moreGames); at != std::string::npos) {
            trigger = AppLaunchTriggers::MoreGames;
            value = behind(referral, moreGames, at);
        }
        if (const size_t at = referral.rfind(gameOfTheWeek); at != std::string::npos) {
            trigger = AppLaunchTriggers::GameOfTheWeek;
            value = behind(referral, gameOfTheWeek, at);
        }
    }
    TrackerManager& trackers = TrackerManager::Instance();
    // sessionStart() reads `started` before it is renewed below, so "Time Started" carries the
    // earlier time, such as that of the component's construction.
    trackers.track(Events::SESSION_START, sessionStart(trigger, value));
    // The type becomes part of the event's name, so a tracker's filters admit it only through a
    // pattern or through the full name with that type.
    if (trigger == AppLaunchTriggers::Push_Notification)
        trackers.track(Events::NOTIFICATION_OPEN + value, "Count", 1);
    // From here on the session's length counts from the login.
    started = systemUtcNow();
}
