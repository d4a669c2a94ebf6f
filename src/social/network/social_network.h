#pragma once

#include "app/app_component.h"
#include "core/notification_center.h"
#include "social/network/sharing.h"
#include "social/support.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class Json;
class Picture;

// The social network: who the player is there, and which friends play too. Every answer of it is told by
// "OnFacebookPluginUpdate" with its "request", an FBRequest as number, and "success".
class FacebookPlugin {
public:
    enum FBTasks { TASK_NONE = 0, TASK_LOGIN = 1, TASK_INVITE = 2, TASK_LIKE = 3, PUBLISH = 4 };
    enum class FBRequest { LOGIN = 0, USER_INFO = 1, GET_FRIENDS = 2, LIKES = 3, PUBLISH = 4 };
    static constexpr const char* className = "com.brassfinch.plugins.FacebookPlugin";
    static constexpr const char* OnFacebookPluginUpdate = "OnFacebookPluginUpdate";

    static void init(const std::string& callbackObjectName, const std::string& gameName);
    static bool PluginInitialized() { return initialized; }
    static bool IsLoggedIn();
    static std::string userFbid(); // empty before the first login
    static const std::optional<std::vector<std::string>>& userFriendsIds()
    {
        return appFriendsIdsArray;
    } // who play too

    // What the player can do next, and has done.
    static bool TaskAvailable(int task);
    static bool TaskComplete(int task);
    static void MakeTaskAvailable(FBTasks task);
    static void MakeTaskComplete(FBTasks task);
    static void PerformTask(int task);

    static void ShareDialog(const std::string& url, std::function<void(bool)> successCallback,
                            const std::string& message);
    static void AppInvite();
    static void requestAppUserId() {} // the network tells it unasked, to NativeCallbacks

    // The game server gets a new token once, when the app has started.
    static void SendAccessToken();

    // Nothing in the game uses these.
    static std::string AppPageID();
    static void PerformFirstAvailableTask();
    static void FeedDialog(const std::string& toId, const std::string& linkToShare,
                           std::function<void(bool)> successCallback);
    static void PostScreenshot(const std::string& png);
    static std::string UserAccessToken() { return _userAccessToken; }
    static void setUserAccessToken(const std::string& token);
    static bool AccessTokenRefreshed() { return accessTokenRefreshed; }

private:
    static inline bool initialized = false, accessTokenRefreshed = false;
    static inline std::string _userFbid, _userAccessToken;
    static inline std::optional<std::vector<std::string>> appFriendsIdsArray;
    static inline std::vector<std::string> loginReadPermissions;
    static inline std::vector<int> AvailableTasks, CompletedTasks;

    static void InitComplete();
    static void GetAppLink(const std::string& url, const std::string& targetUrl);
    static void LoginComplete();
    static void OnLoginActions();
    static void takeFriends(const Json& reply);
    static void takeName(const Json& reply);
};
using enum FacebookPlugin::FBTasks;

// The social network's product configuration. All that it needs stands in the application's own. Nothing in
// the game uses it.
struct FacebookConfig {};

// Takes the place of the login in an editor. No scene of the app has one. Nothing in the game uses it.
class FacebookEditorController : public Component {};

// The app component that starts the social network's plugin, and makes the object that takes native
// callbacks.
class FacebookComponent : public AppComponent {
public:
    FacebookComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
};

// The profile pictures of people on the social network.
struct FacebookAvatarHelper {
    static void RequestProfilePic(const std::string& fbid,
                                  std::function<void(const std::string& fileName, Ref<Picture> picture)> done,
                                  std::function<void()> failed = {});
};

// Logs the player in before a success is shared, and closes when that is settled. Nothing in the game uses
// it.
class ShareFacebookAchievementPopup : public Component {
public:
    void ShareClicked();
    void onCreate() override
    {
        NotificationCenter::DefaultCenter().AddObserver(*this, FacebookPlugin::OnFacebookPluginUpdate);
    }
    void receivers(Receivers& on) override;

private:
    bool fbTriggered = false;
    void OnFacebookPluginUpdate(const Notification& notification);
    void close();
};
