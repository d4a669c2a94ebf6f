#pragma once

#include <functional>
#include <string>

enum SocialTask { TASK_LOGIN = 1 };

// The social network. No login is possible without its service.
class FacebookPlugin {
public:
    static bool PluginInitialized() { return false; }
    static bool IsLoggedIn() { return false; }
    static bool TaskAvailable(int) { return false; }
    static bool TaskComplete(int) { return false; }
    static void PerformTask(int) {}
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
