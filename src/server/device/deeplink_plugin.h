#pragma once

#include "server/device/deeplink_action.h"

#include <string>

// The links by which the platform opens the app.
class DeeplinkPlugin {
public:
    static DeeplinkAction GetAction(); // the one that waits; invalid when there is none
    static void NotifyActionConsumed(const std::string& identifier);
    static std::string GetMoreGamesReferal();        // what brought the player to install the app
    static std::string GetAndroidNotificationData(); // of the notification that opened the app
    // Hands a link that waited for the app's start to the attribution service.
    static void SendDeferredLinkToAdjust();
};

// The platform's own view that covers the screen while the app starts.
class LoadingDialogPlugin {
public:
    static void RemoveView();
};

// The platform's facts about the app's package. The app asks for none.
class MetaDataPlugin {};
