/*
 * Fetches promotions from the game server and asks the platform which packages are installed.
 * Init() sends the request, and takeReply() stores the promotions, passes the status on to
 * GameOfTheDay and the player, and posts a notification. The static flag `fetched` ties these
 * together: while it is false Init() may ask, and only a usable reply sets it. ViralComponent
 * makes its own first call on the main thread.
 */
#include "social/advertising/installed_apps_plugin.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/device/plugin.h"
#include "levels/promotion/game_of_the_day.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/connection/network_connectivity_pinger.h"

void InstalledAppsPlugin::UpdatePromos()
{
    promos.clear();
    // This has to come before Init(), which would otherwise return at once. The text of the last
    // response stays until a new reply replaces it.
    fetched = false;
    Init();
}

void InstalledAppsPlugin::Init()
{
    JsonApiRequester* server = App::ApiRequester();
    const Ref<Player> player = App::Player();
    // Giving up here leaves `fetched` false, so a later call tries again once there is a
    // connection, a requester and a player.
    if (fetched || !NetworkConnectivityPinger::Connected() || !server || !player) return;
    Json body = Json::object({{"user_id", player->id}, {"platform", "a"}});
    // The minimum date stands for no click, and the field is then left out of the request.
    if (const DateTime clicked = player->Properties().AdsLastClickedTime; clicked != DateTime::min())
        body.set("ad_clicked_at", clicked.unixSeconds());
    server->DoPost("/api/gotd", body, [](const std::string&, const Json& reply) { takeReply(reply); });
}

void InstalledAppsPlugin::takeReply(const Json& reply)
{
    // A reply that lacks any of these parts is dropped before anything is changed, so the earlier
    // promotions stay and Init() can ask again.
    if (!reply["success"].toBool() || !reply["promos"].isArray() || !reply["status"].isText() ||
        !GameOfTheDay::Instance())
        return;
    promos = reply["promos"].items();
    lastResponse = reply.writeIndented();
    const std::string status = GameOfTheDay::currentStatus = reply["status"].toText();
    // Both flags are set from every usable reply, so any other status clears them.
    App::Player()->IsLapsingPurchaser = status == "lapsed_purchaser";
    App::Player()->IsLapsingNonPurchaser = status == "lapsed_non_purchaser";
    fetched = true;
    // Posted last, so that observers already find the promotions, the status and the flags in
    // place.
    NotificationCenter::DefaultCenter().PostNotification(nullptr, ON_INSTALLEDAPPS_RESPONDED,
                                                         {{"response", reply}});
}

// The platform answers with one character for each package.
std::map<std::string, bool> InstalledAppsPlugin::GetInstalledApps(const std::vector<std::string>& packages)
{
    Plugin* apps = Plugin::instance(className);
    const std::string answer = apps ? apps->callWith("checkInstalledApps", packages) : "";
    std::map<std::string, bool> installed;
    // For three packages and the answer "10", the first is installed, the second is not, and the
    // third is not because the answer is too short. Without the plugin the answer is empty and
    // none counts as installed.
    for (size_t i = 0; i < packages.size(); i++)
        installed[packages[i]] = i < answer.size() && answer[i] != '0';
    return installed;
}

bool InstalledAppsPlugin::IsInstalled(const std::string& package)
{
    // An empty name is answered with no, without asking the platform.
    return !package.empty() && GetInstalledApps({package})[package];
}

void InstalledAppsPlugin::OpenApp(const std::string& package, const std::string& referrer)
{
    if (Plugin* apps = Plugin::instance(className)) apps->call("openApp", package, referrer);
}

ViralComponent::ViralComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "ViralComponent";
}

void ViralComponent::initializeOnMainThread()
{
    if (!InstalledAppsPluginInitialized()) InitializeInstalledAppsPlugin();
}

void ViralComponent::InitializeInstalledAppsPlugin()
{
    InstalledAppsPlugin::Init();
    // Records that the request was started, not that the server answered. Later runs of
    // initializeOnMainThread() therefore don't start it again.
    initializedInstalledAppsPlugin = true;
}

static const PluginStandIn apps{InstalledAppsPlugin::className, [](Plugin&) {}};
