#pragma once

#include "app/app_component.h"
#include "social/advertising/installed_apps_plugin.h"
#include "social/analytics/tracking_component.h"
#include "social/links/deeplink_component.h"
#include "social/network/social_network.h"
#include "social/user_consent_manager.h"

// The parts of this folder that take part in the app's life.

// The app component that starts the ads.
class AdsComponent : public AppComponent {
public:
    AdsComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
};

// The app component that starts the local notifications.
class LocalNotificationsComponent : public AppComponent {
public:
    LocalNotificationsComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
};
