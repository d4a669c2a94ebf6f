#pragma once

#include "app/app_component.h"
#include "social/tracking.h"

// The parts of this folder that take part in the app's life.

class AdsComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
    bool RunInMainThread() const override { return true; }
};

// Tells the statistics when a session begins and ends.
class TrackingComponent : public AppComponent, public TrackingComponentBase {
public:
    using AppComponent::AppComponent;
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
    void onApplicationPause(bool pauseStatus) override;

    // `quitButton`: the player ended it, not the platform.
    static void TrackSession(bool sessionEnded, bool quitButton);

private:
    static inline double sessionStart = 0;
};

class WordTrackingComponent : public TrackingComponent {
public:
    using TrackingComponent::TrackingComponent;
};

// Follows the link by which the app was opened. Without one the way leads into the game.
class DeeplinkComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
};

class LocalNotificationsComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
    bool RunInMainThread() const override { return true; }
};

class FacebookComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
    bool RunInMainThread() const override { return true; }
};

class ViralComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
    bool RunInMainThread() const override { return true; }
};

class UserConsentComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
};
