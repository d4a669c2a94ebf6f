#pragma once

#include "app/app_component.h"
#include "engine/base/values/date_time.h"
#include "social/analytics/tracking.h"

#include <memory>

class AdjustTracking;

// Starts the trackers, and tells them when a session begins and ends.
class TrackingComponent : public AppComponent, public TrackingComponentBase {
public:
    enum class AppLaunchTriggers { Organic = 1, Push_Notification = 2, Deeplink = 3, MoreGames = 4, GameOfTheWeek = 5 };

    TrackingComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
    void onInitialServerUpdate() override;
    void onApplicationPause(bool pauseStatus) override;

    // `quitButton`: the player ended it, not the platform.
    static void TrackSession(bool sessionEnded, bool quitButton);
    // What brought the player: what a link did, the type of a notification, or neither.
    static void TrackLogin(const std::string& fromDeeplink, const std::string& notificationType);
    static bool wasInit() { return TrackerManager::Instance().isReady(); }

private:
    static DateTime started;
};

class WordTrackingComponent : public TrackingComponent {
public:
    WordTrackingComponent(std::string gameName, std::string sceneObjectName)
        : TrackingComponent(std::move(gameName), std::move(sceneObjectName))
    {
        componentName = "WordTrackingComponent";
    }
};
