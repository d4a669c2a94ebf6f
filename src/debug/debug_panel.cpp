/*
 * On the first frame this decides, once in a process, whether the device may have the debug panel.
 * If so it sets up the panel, its overlays, the opening page and the table of versions; if not it
 * destroys its own object. The remaining methods are tools that the pages call: a screenshot, a
 * memory filler, a burst of notifications and a delayed exit. The filler's blocks stay in
 * wastedMemory, so they last as long as the object.
 */
#include "debug/debug_panel.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "core/company_devices.h"
#include "debug/panel/options_panel.h"
#include "debug/panel/overlays.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/plugin.h"
#include "engine/draw/output/display.h"
#include "engine/storage/files.h"
#include "engine/ui/pointer.h"
#include "player/player.h"
#include "server/device/device_id_plugin.h"
#include "server/device/plugin_observers.h"
#include "social/reminders/notifications.h"

#include <algorithm>
#include <cmath>

void DebugOptionsController::OpenGameSpecificOptionsController()
{
    OptionsPanel::add(App::getBehavior().hackBehavior().GetGameSpecificDebugOptions());
}

void DebugPanelInstantiator::onFirstFrame()
{
    // The flag is static and set before the device is checked, so a second instance returns here
    // and adds no second set of overlays and pages.
    if (hasInited) return;
    hasInited = true;
    // Destroying the object takes the screenshot key in onLateFrame with it, so other devices
    // don't react to it.
    if (!CompanyDevices::Instance().CompanyDevice()) {
        object().destroy();
        return;
    }
    OptionsPanel::init();
    addDebugOverlays();
    DebugOptionsController::OpenGameSpecificOptionsController();
    SetDragThresholdByDPI();
    addInformation();
}

// A finger wanders further on a screen whose dots are small.
void DebugPanelInstantiator::SetDragThresholdByDPI()
{
    const float set = Pointer::dragThreshold();
    // At 480 dpi a threshold of 10 becomes 30. At 120 dpi the product is 7.5, cut to 7, and the
    // maximum keeps the 10. The result is stored where the input came from, so a second call would
    // multiply again, from 30 to 90; the guard in onFirstFrame keeps it to one call from there.
    Pointer::setDragThreshold(std::max(set, std::trunc(set * Screen::dpi() / 160)));
}

void DebugPanelInstantiator::addInformation()
{
    // The configuration and the player must exist by now, since both are read without a check.
    const ApplicationConfig& app = *App::Configuration()->appConfig;
    const char* config = "App Config";
    const char* versions = "SDK Versions";
    OptionsPanel::addInformation("Helpshift SDK", "4.1.0", versions);
    OptionsPanel::addInformation("Game", app.gameName, config);
    OptionsPanel::addInformation("Built", app.BuildTime, config);
    OptionsPanel::addInformation("ENV", app.Environment(), config);
    OptionsPanel::addInformation("Branch", app.GitBranch, config);
    OptionsPanel::addInformation("Client", DeviceIdPlugin::GetClientVersion(), config);
    OptionsPanel::addInformation("Bucket", App::Player()->playerBucket, config);
    OptionsPanel::addInformation("Github Log", GetGitlog(), config);
    // Supplies the default versions when no plugin configuration is loaded. It has to be declared
    // outside the choice below, because `plugins` may refer to it until the end of the method.
    const PluginsConfig standard;
    const PluginsConfig& plugins = PluginsConfig::Instance() ? *PluginsConfig::Instance() : standard;
    OptionsPanel::addInformation("Facebook", plugins.Facebook, versions);
    OptionsPanel::addInformation("SOOMLA", plugins.SOOMLA, versions);
    OptionsPanel::addInformation("Bugsnag", plugins.Bugsnag, versions);
    OptionsPanel::addInformation("Heyzap", plugins.Heyzap, versions);
    OptionsPanel::addInformation("FB Network Ads", plugins.FacebookNetworkAds, versions);
    OptionsPanel::addInformation("Admob", plugins.Admob, versions);
    OptionsPanel::addInformation("Applovin", plugins.Applovin, versions);
    OptionsPanel::addInformation("Chartboost", plugins.Chartboost, versions);
    OptionsPanel::addInformation("EngineAds", plugins.EngineAds, versions);
    OptionsPanel::addInformation("AdColony", plugins.AdColony, versions);
}

std::string DebugPanelInstantiator::GetGitlog()
{
    Plugin* activity = Plugin::instance("com.brassfinch.helpers.ActivityHelper");
    // Line breaks are doubled to set the entries apart: "a\nb" gives two breaks, a, two breaks, b.
    // Without the helper plugin the result is just the two leading breaks.
    return "\n\n" + replaceAll(activity ? activity->call("getGitHubLog") : "", "\n", "\n\n");
}

void DebugPanelInstantiator::onLateFrame()
{
    if (Input::pressed(screenshot)) SaveScreenshot(1);
}

void DebugPanelInstantiator::SaveScreenshot(int superSize)
{
    // The name goes down to the second on a twelve-hour clock, so the closing tt is what tells
    // morning from evening.
    const std::string file = "Screenshot--" + App::Configuration()->appConfig->gamePathName + "-" +
                             formatted(systemLocalNow(), "yyyy-MM-dd_hh-mm-ss-tt") + ".png";
    Display* display = Display::current();
    // Without a display nothing is encoded or written. That case and a failed write end in the
    // same error line.
    if (display && persistentFiles().write(file, encodePng(display->enlarged(superSize))))
        logWarning("Captured screenshot " + file);
    else
        logError("The screenshot could not be saved.");
}

void DebugPanelInstantiator::StartBloatTheMemory()
{
    // Calls that are already scheduled are dropped first, so starting twice doesn't double the
    // pace. Blocks taken before stay. One block is 512 * 512 * 4 = 1,048,576 bytes, and filling it
    // makes the system really provide the memory.
    cancelCalls();
    callRepeatedly(0, 0.5f, [this] { wastedMemory.emplace_back(512 * 512 * 4, '\x7f'); });
}

void DebugPanelInstantiator::SendAllNotifsDelayed()
{
    LVGenericNotificationsManager::SendLevelAnwserNotification("HACK", true);
    LVGenericNotificationsManager::SendDailyChallengeMorningReminder(0, true);
    LVGenericNotificationsManager::SendDailyChallengeEveningReminder(0, true);
    LVGenericNotificationsManager::SendPostAdNotification(true);
    LVGenericNotificationsManager::SendDailyBonusNotification(true);
    LVGenericNotificationsManager::SendEngagementNotifications(true);
}

// The argument has no effect: the wait is the 3 passed below, which the text repeats, so the two
// must be changed together.
void DebugPanelInstantiator::StartExitApp(int)
{
    DebugMessageDisplay::DisplayMessage("Player Reset. Game will exit in 3 seconds...", 4);
    startRoutine(ExitApp(3));
}

Routine DebugPanelInstantiator::ExitApp(int waitSeconds)
{
    // Zero is counted too: for 3 the log shows 3, 2, 1, 0 with a second after each, so the app
    // quits after about four seconds, as long as the message is set to stay.
    for (int i = waitSeconds; i >= 0; i--) {
        logWarning("Exiting App in " + toText(i));
        co_await seconds(1);
    }
    App::Quit();
}
