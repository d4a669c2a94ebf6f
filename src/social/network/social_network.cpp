#include "social/network/social_network.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/plugin.h"
#include "engine/storage/preferences.h"
#include "player/economy/game_econ.h"
#include "player/economy/promised_coins.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/api/network_addresses.h"
#include "server/content/image_request.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/links/deeplink_component.h"
#include "social/native_callbacks.h"
#include "social/network/sharing.h"
#include "social/network/social_sdk.h"

#include <algorithm>

static const PluginStandIn platform{FacebookPlugin::className, [](Plugin&) {}};
static constexpr const char* connectBonus = "connect";

static void tell(FacebookPlugin::FBRequest request, bool success)
{
    NotificationCenter::DefaultCenter().PostNotification(nullptr, FacebookPlugin::OnFacebookPluginUpdate,
                                                         {{"request", int(request)}, {"success", success}});
}

// --------------------------------------------------------------------------------------------------- login

void FacebookPlugin::init(const std::string&, const std::string&)
{
    if (initialized || !Plugin::instance(className)) return;
    initialized = true;
    loginReadPermissions =
        split(App::Configuration()->appConfig->facebook_permissions, ",", EmptyParts::Drop);
    SocialSdk::Init(&InitComplete);
}

void FacebookPlugin::InitComplete()
{
    if (!SocialSdk::IsInitialized()) {
        logLine("Failed to Initialize the Facebook SDK"); // no error: on a computer it always does
        return;
    }
    SocialSdk::FetchDeferredAppLink(&GetAppLink);
    SocialSdk::GetAppLink(&GetAppLink);
    if (IsLoggedIn())
        OnLoginActions();
    else
        MakeTaskAvailable(TASK_LOGIN);
    TrackerManager::Instance().track(std::string("FB") + Events::APP_LAUNCHED);
}

// The link stays out of the log: it may be worth coins.
void FacebookPlugin::GetAppLink(const std::string& url, const std::string& targetUrl)
{
    if (url.empty() && targetUrl.empty()) return;
    logLine("Facebook - I got the FB deeplink");
    if (auto* links = DeeplinkComponent::Instance())
        links->CheckForDeeplinkUrl(targetUrl.empty() ? url : targetUrl, DeeplinkSource::Facebook);
}

std::string FacebookPlugin::AppPageID() { return App::Configuration()->appConfig->facebook_page_id; }

bool FacebookPlugin::IsLoggedIn() { return SocialSdk::IsLoggedIn(); }

std::string FacebookPlugin::userFbid()
{
    return _userFbid.empty() ? App::Player()->Properties().offline_fb_id : _userFbid;
}

void FacebookPlugin::OnLoginActions()
{
    PlayerProperties& own = App::Player()->Properties();
    {
        const Preferences::Together bonusAndConnection(preferences());
        own.online_fb_id = _userFbid = SocialSdk::userId();
        own.Save(true);
        PromisedCoins::pay(connectBonus);
    }
    MakeTaskComplete(TASK_LOGIN);
    SocialSdk::Get("/me/friends", [](const SocialSdk::Reply& reply) {
        if (reply.error.empty())
            takeFriends(reply.data);
        else
            logError("FbSDK GetUserFriends response.Error: " + reply.error);
        tell(FBRequest::GET_FRIENDS, reply.error.empty() && reply.data["data"].isArray());
    });
    static const std::string basics = "/me?fields=first_name,last_name,picture";
    SocialSdk::Get(basics, [](const SocialSdk::Reply& reply) {
        const bool known = reply.error.empty() && reply.data.isObject();
        if (known)
            takeName(reply.data);
        else if (reply.error.empty())
            logError("FB response did not contain suitable JSONDictionary structure");
        else
            logError("FBSDK " + basics + " error: " + reply.error);
        tell(FBRequest::USER_INFO, known);
    });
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
    const std::string name =
        trim(reply["first_name"].toText() + (last.empty() ? "" : " " + toUtf8(last[0]) + "."));
    if (!name.empty()) own.name = own.profile_name = name;
    if (!reply["picture"]["data"]["is_silhouette"].toBool() && !_userFbid.empty())
        own.offline_fb_id = _userFbid;
    own.Save(true);
}

// --------------------------------------------------------------------------------------------------- tasks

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
    // The player may be asked for a password, and the game end meanwhile.
    if (App::Player()->Properties().online_fb_id.empty())
        PromisedCoins::note(connectBonus, App::getGameEcon().fbConnectBonus, "FB Connect Bonus");
    SocialSdk::LogIn(loginReadPermissions, &LoginComplete);
}

void FacebookPlugin::LoginComplete()
{
    if (IsLoggedIn())
        OnLoginActions();
    else
        PromisedCoins::drop(connectBonus);
    tell(FBRequest::LOGIN, IsLoggedIn());
}

void FacebookPlugin::PerformFirstAvailableTask()
{
    if (!AvailableTasks.empty()) PerformTask(std::ranges::min(AvailableTasks));
}

// ------------------------------------------------------------------------------------------------- dialogs

static SocialSdk::Answer answerTo(std::function<void(bool)> successCallback)
{
    return [successCallback = std::move(successCallback)](const SocialSdk::Reply& reply) {
        if (!reply.error.empty()) logError("FB FeedDialog error " + reply.error);
        if (successCallback)
            successCallback(!reply.cancelled && reply.error.empty() && reply.data["posted"].toBool());
    };
}

void FacebookPlugin::ShareDialog(const std::string& url, std::function<void(bool)> successCallback,
                                 const std::string& message)
{
    if (initialized)
        SocialSdk::ShareLink(url.empty() ? App::Configuration()->gameConfig->facebookRecommenderUrl : url,
                             message, answerTo(std::move(successCallback)));
}

void FacebookPlugin::FeedDialog(const std::string& toId, const std::string& linkToShare,
                                std::function<void(bool)> successCallback)
{
    SocialSdk::Feed(toId, linkToShare, answerTo(std::move(successCallback)));
}

void FacebookPlugin::PostScreenshot(const std::string& png)
{
    if (!initialized) return;
    SocialSdk::Post("me/photos", {"image", "Screenshot.png", png}, [](const SocialSdk::Reply& reply) {
        if (reply.error.empty())
            logLine(reply.data.write());
        else
            logError("FacebookPlugin.PostScreenshot error response: " + reply.error);
    });
}

void FacebookPlugin::AppInvite()
{
    if (initialized)
        SocialSdk::AppInvite("https://" + hostForBuild(App::Configuration()->gameConfig->recommenderUrl) +
                             "/friends/app_invite");
}

// --------------------------------------------------------------------------------------------------- token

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
                                Json::object({{"user_id", App::Player()->id},
                                              {"access_token", App::Player()->Properties().fb_access_token}}),
                                {});
}

FacebookComponent::FacebookComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "FacebookComponent";
}

void FacebookComponent::initializeOnMainThread()
{
    logLine("InitFacebookComponent!");
    const DateTime began = systemUtcNow();
    FacebookPlugin::init(GAME_OBJECT_NAME, gameName);
    SceneObject::create(GAME_OBJECT_NAME).add<NativeCallbacks>();
    if (const std::string id = preferences().getText("facebook_app_user_id", "default");
        id != "default" && id != "sent")
        return;
    FacebookPlugin::requestAppUserId();
    logLine("PROFILING, Facebook ends in " + toText(int((systemUtcNow() - began).totalMilliseconds())));
}

// --------------------------------------------------------------------------------------------------- faces

void FacebookAvatarHelper::RequestProfilePic(const std::string& fbid,
                                             std::function<void(const std::string&, Ref<Picture>)> done,
                                             std::function<void()> failed)
{
    const std::string page =
        networkAddresses().profiles + escapeUriValue(fbid) + "/picture?width=256&height=256";
    const std::string fileName = "fbavatar_" + fbid;
    // People change their pictures, so none is kept beyond this run of the program.
    static std::map<std::string, Ref<Picture>> imageRequestsByFbid;
    if (const Ref<Picture> known = imageRequestsByFbid[fbid]) {
        done(fileName, known);
        return;
    }
    const auto remember = [fbid, done](const std::string& name, Ref<Picture> picture) {
        imageRequestsByFbid[fbid] = picture;
        done(name, picture);
    };
    ImageRequest::Start(page, fileName, remember, std::move(failed), false, false, true, false);
}

// ----------------------------------------------------------------------------------------------- a success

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
