#pragma once

#include "engine/base/object.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class Picture;

enum SocialTask { TASK_LOGIN = 1 };

// The social network. On a computer there is no service to log in to; the test driver can have one. Every change is
// told by "OnFacebookPluginUpdate" with its "request", 0 for a login and 2 for the friends, and "success".
class FacebookPlugin {
public:
    static bool PluginInitialized() { return true; }
    static bool IsLoggedIn() { return !user.empty(); }
    static const std::string& userFbid() { return user; }
    static const std::optional<std::vector<std::string>>& userFriendsIds() { return friends; } // who play too
    static bool TaskAvailable(int task) { return task == TASK_LOGIN && service && !IsLoggedIn(); }
    static bool TaskComplete(int task) { return task == TASK_LOGIN && IsLoggedIn(); }
    static void PerformTask(int task);
    static void ShareDialog(const std::string& url, std::function<void(bool)> shared, const std::string& text);
    static void AppInvite() {}

    // Who would be logged in.
    struct Account {
        std::string id;
        std::vector<std::string> friends;
    };
    static inline std::optional<Account> service;
    static void logOut();

private:
    static inline std::string user;
    static inline std::optional<std::vector<std::string>> friends;
};

// The faces of people on the social network, kept in the picture cache.
struct FacebookAvatarHelper {
    static void RequestProfilePic(const std::string& fbid,
                                  std::function<void(const std::string& fileName, Ref<Picture> picture)> done,
                                  std::function<void()> failed = {});
};

// Customer support.
class HelpshiftPlugin {
public:
    static void ShowFAQs() {}
};

// Pictures to share.
class LVScreenshotter {
public:
    static void ShareDefault() {}
};
