#include "social/network/social_network.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/api/network_addresses.h"
#include "server/content/image_request.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/links/deeplink_component.h"
#include "social/network/sharing.h"
#include "social/network/social_sdk.h"

#include <algorithm>

static void tell(FacebookPlugin::FBRequest request, bool success)
{
    NotificationCenter::DefaultCenter().PostNotification(nullptr, FacebookPlugin::OnFacebookPluginUpdate,
                                                         {{"request", int(request)}, {"success", success}});
}

// ------------------------------------------------------------------------------------------------------------- login

void FacebookPlugin::init(const std::string&, const std::string&)
{
    if (std::exchange(initialized, true)) return;
    loginReadPermissions = split(App::Configuration()->appConfig->facebook_permissions, ",", EmptyParts::Drop);
    SocialSdk::Init(&InitComplete);
}

void FacebookPlugin::InitComplete()
{
    if (!SocialSdk::IsInitialized()) {
        logLine("The social network can't be reached from this device");
        return;
    }
    if (IsLoggedIn())
        OnLoginActions();
    else
        MakeTaskAvailable(TASK_LOGIN);
    TrackerManager::Instance().track(std::string("FB") + Events::APP_LAUNCHED);
}

bool FacebookPlugin::IsLoggedIn() { return SocialSdk::IsLoggedIn(); }

std::string FacebookPlugin::userFbid()
{
    return _userFbid.empty() ? App::Player()->Properties().offline_fb_id : _userFbid;
}

void FacebookPlugin::OnLoginActions()
{
    PlayerProperties& own = App::Player()->Properties();
    own.online_fb_id = _userFbid = SocialSdk::userId();
    MakeTaskComplete(TASK_LOGIN);
    SocialSdk::Get("/me/friends", [](const SocialSdk::Reply& reply) {
        if (reply.error.empty()) takeFriends(reply.data);
        tell(FBRequest::GET_FRIENDS, reply.error.empty() && reply.data["data"].isArray());
    });
    SocialSdk::Get("/me?fields=first_name,last_name,picture", [](const SocialSdk::Reply& reply) {
        const bool known = reply.error.empty() && reply.data.isObject();
        if (known) takeName(reply.data);
        tell(FBRequest::USER_INFO, known);
    });
    own.Save(true);
    TrackerManager::Instance().track(Events::FB_LOGIN);
}

void FacebookPlugin::takeFriends(const Json& reply)
{
    if (!reply["data"].isArray()) return;
    appFriendsIdsArray.emplace();
    for (const Json& one : reply["data"].items()) appFriendsIdsArray->push_back(one["id"].toText());
}

// "Ann S."
void FacebookPlugin::takeName(const Json& reply)
{
    PlayerProperties& own = App::Player()->Properties();
    const std::u32string last = letters(reply["last_name"].toText());
    const std::string name = trim(reply["first_name"].toText() + (last.empty() ? "" : " " + toUtf8(last[0]) + "."));
    if (!name.empty()) own.name = own.profile_name = name;
    if (!reply["picture"]["data"]["is_silhouette"].toBool() && !_userFbid.empty()) own.offline_fb_id = _userFbid;
    own.Save(true);
}

// ------------------------------------------------------------------------------------------------------------- tasks

bool FacebookPlugin::TaskAvailable(int task) { return std::ranges::count(AvailableTasks, task) > 0; }
bool FacebookPlugin::TaskComplete(int task) { return std::ranges::count(CompletedTasks, task) > 0; }

static void move(int task, std::vector<int>& from, std::vector<int>& to)
{
    std::erase(from, task);
    if (!std::ranges::count(to, task)) to.push_back(task);
}

void FacebookPlugin::MakeTaskAvailable(FBTasks task) { move(task, CompletedTasks, AvailableTasks); }
void FacebookPlugin::MakeTaskComplete(FBTasks task) { move(task, AvailableTasks, CompletedTasks); }

void FacebookPlugin::PerformTask(int task)
{
    if (task != TASK_LOGIN) return;
    SocialSdk::LogIn(loginReadPermissions, [] {
        if (IsLoggedIn()) OnLoginActions();
        tell(FBRequest::LOGIN, IsLoggedIn());
    });
}

void FacebookPlugin::PerformFirstAvailableTask()
{
    if (!AvailableTasks.empty()) PerformTask(std::ranges::min(AvailableTasks));
}

// ----------------------------------------------------------------------------------------------------------- dialogs

static SocialSdk::Answer answerTo(std::function<void(bool)> shared)
{
    return [shared = std::move(shared)](const SocialSdk::Reply& reply) {
        if (!reply.error.empty()) logError("FB FeedDialog error " + reply.error);
        if (shared) shared(!reply.cancelled && reply.error.empty() && reply.data["posted"].toBool());
    };
}

void FacebookPlugin::ShareDialog(const std::string& url, std::function<void(bool)> shared, const std::string& message)
{
    if (initialized)
        SocialSdk::ShareLink(url.empty() ? App::Configuration()->gameConfig->facebookRecommenderUrl : url, message, answerTo(std::move(shared)));
}

void FacebookPlugin::FeedDialog(const std::string& toId, const std::string& linkToShare, std::function<void(bool)> shared)
{
    SocialSdk::Feed(toId, linkToShare, answerTo(std::move(shared)));
}

void FacebookPlugin::PostScreenshot(const std::string& png)
{
    if (initialized) SocialSdk::PostPhoto(png, answerTo({}));
}

void FacebookPlugin::AppInvite()
{
    if (initialized) SocialSdk::AppInvite("https://" + hostForBuild(App::Configuration()->gameConfig->recommenderUrl) + "/friends/app_invite");
}

// ------------------------------------------------------------------------------------------------------------- token

void FacebookPlugin::setUserAccessToken(const std::string& token)
{
    PlayerProperties& own = App::Player()->Properties();
    if (token == own.fb_access_token) return;
    own.fb_access_token = _userAccessToken = token;
    own.Save(true);
    accessTokenRefreshed = true;
}

void FacebookPlugin::SendAccessToken()
{
    if (!std::exchange(accessTokenRefreshed, false)) return;
    App::ApiRequester()->DoPost("/facebook/credentials",
                                Json::object({{"user_id", App::Player()->id}, {"access_token", App::Player()->Properties().fb_access_token}}), {});
}

// ------------------------------------------------------------------------------------------------------------- faces

void FacebookAvatarHelper::RequestProfilePic(const std::string& fbid,
                                             std::function<void(const std::string&, Ref<Picture>)> done,
                                             std::function<void()> failed)
{
    const std::string page = networkAddresses().profiles + escapeUriValue(fbid) + "/picture?width=256&height=256";
    ImageRequest::Start(page, "fbavatar_" + fbid, std::move(done), std::move(failed));
}

// ----------------------------------------------------------------------------------------------------------- a success

void ShareFacebookAchievementPopup::receivers(Receivers& on)
{
    on(FacebookPlugin::OnFacebookPluginUpdate, &ShareFacebookAchievementPopup::OnFacebookPluginUpdate);
}

void ShareFacebookAchievementPopup::ShareClicked()
{
    if (FacebookPlugin::TaskComplete(PUBLISH)) {
        close();
        return;
    }
    fbTriggered = true;
    if (FacebookPlugin::TaskComplete(TASK_LOGIN))
        FacebookPlugin::PerformTask(PUBLISH);
    else
        FacebookPlugin::PerformFirstAvailableTask();
}

void ShareFacebookAchievementPopup::OnFacebookPluginUpdate(const Notification& notification)
{
    const auto* request = notification.get<int>("request");
    const auto* success = notification.get<bool>("success");
    if (!fbTriggered || !request || !success) return;
    const auto kind = FacebookPlugin::FBRequest(*request);
    if (kind == FacebookPlugin::FBRequest::LOGIN && *success)
        FacebookPlugin::PerformTask(PUBLISH);
    else if (kind == FacebookPlugin::FBRequest::LOGIN || kind == FacebookPlugin::FBRequest::PUBLISH)
        close();
}

void ShareFacebookAchievementPopup::close()
{
    fbTriggered = false;
    object().setActive(false);
}
