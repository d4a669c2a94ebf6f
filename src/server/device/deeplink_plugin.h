#pragma once

#include "server/device/deeplink_action.h"

#include <string>

// The plugin for deep links: the URLs by which the platform opens the app.
class DeeplinkPlugin {
public:
    static DeeplinkAction GetAction(); // the one that waits; invalid when there is none
    static void NotifyActionConsumed(const std::string& identifier);
    static std::string GetMoreGamesReferal();        // what brought the player to install the app
    static std::string GetAndroidNotificationData(); // of the notification that opened the app
    // Hands a link that waited for the app's start to the attribution service.
    static void SendDeferredLinkToAdjust();
};

// The plugin for the platform's own loading screen, which covers the screen while the app starts.
class LoadingDialogPlugin {
public:
    static void RemoveView();
};

// The plugin for the metadata of the app's package. The app asks for none. Nothing in the game uses it.
class MetaDataPlugin {};
