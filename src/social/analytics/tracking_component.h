#pragma once

#include "app/app_component.h"
#include "engine/base/values/date_time.h"

class Json;

// Why the app is about to go to the background. Set it before another screen or program is opened: who comes
// back from there isn't met with popups and ads.
enum class AppPauseIntent {
    None,
    HelpShift,
    Transaction,
    Ads,
    Facebook,
    SmsInviter,
    Ratings,
    Share,
    Incentive
};

// The app component that starts the analytics trackers, and tells them when a session begins and ends.
class TrackingComponent : public AppComponent {
public:
    enum class AppLaunchTriggers {
        Organic = 1,
        Push_Notification = 2,
        Deeplink = 3,
        MoreGames = 4,
        GameOfTheWeek = 5
    };

    TrackingComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
    void onInitialServerUpdate() override;
    void onApplicationPause(bool pauseStatus) override;
    static bool wasInit();

    // `quitButton`: the player ended it, not the platform.
    static void TrackSession(bool sessionEnded, bool quitButton);
    // What brought the player: what a link did, the type of a notification, or neither.
    static void TrackLogin(const std::string& fromDeeplink, const std::string& notificationType);

    static void setCurrentIntent(AppPauseIntent intent) { currentIntent = lastIntent = intent; }
    static AppPauseIntent LastIntent() { return lastIntent; } // still there when the app comes back

    // Nothing in the game uses these.
    static AppPauseIntent CurrentIntent() { return currentIntent; }
    // What an edition may answer otherwise.
    virtual int GamesToShowAds() const { return 10; }
    virtual bool GameSpecificAdLogic() const { return true; }
    virtual std::string EconomyVersion() const; // the app's

protected:
    // --- the steps of the start, in their order
    virtual void initializeSpecificEvents() {}
    virtual void addTrackers(); // each with the events that it listens to
    virtual void postTrackerLogic() {}
    virtual void initializeErrorTracking() {}
    virtual void trackLaunch();

    virtual std::string getPlayerVirtualCurrencies() { return {}; } // for the support team
    static Json sessionStart(AppLaunchTriggers trigger, const std::string& value);

private:
    static DateTime started;
    static inline AppPauseIntent currentIntent = AppPauseIntent::None, lastIntent = AppPauseIntent::None;
};

// The analytics component of the word games. It differs from its base in its name alone.
class WordTrackingComponent : public TrackingComponent {
public:
    WordTrackingComponent(std::string gameName, std::string sceneObjectName)
        : TrackingComponent(std::move(gameName), std::move(sceneObjectName))
    {
        componentName = "WordTrackingComponent";
    }
};
