#pragma once

#include "app/app_component.h"
#include "social/links/deeplink_queue.h"

// The parts of a deep link's URI, as they are written: a host may be Base64, in which case matters.
struct DeeplinkUri {
    explicit DeeplinkUri(const std::string& url);
    std::string Scheme, Host, AbsolutePath, Query; // the query with its "?"
};

// Takes the deep links by which the app is opened: from the platform, from a notification, from the social
// network and from the attribution service. Three forms carry an encoded payload:
//
//     https://anything?g=PAYLOAD     https://anything/PAYLOAD     lorvane://PAYLOAD
class DeeplinkComponent : public AppComponent {
public:
    DeeplinkComponent(std::string gameName, std::string sceneObjectName);
    ~DeeplinkComponent() override;
    static DeeplinkComponent* Instance() { return instance; }

    DeeplinkComponentHelper helper;
    bool MustUpdate = false; // the dispatcher then asks for the new version, and follows no link

    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override { PerformAction(); }
    void onApplicationPause(bool pauseStatus) override;

    virtual void PerformAction() { CheckForNormalDeeplink(); }
    void CheckForNormalDeeplink(); // whether the platform has one
    void CheckForDeeplinkUrl(const std::string& url, DeeplinkSource source);
    void ParseDeeplink(const DeeplinkAction& action, DeeplinkSource source);
    static void Notify(); // the dispatcher, that there is something to follow

    bool DequeueDeeplinkAction() { return helper.DequeueAction(); }
    bool HasCurrentReward() const { return helper.payload().HasCurrentRewards(); }
    const std::vector<ConsumableAmountPair>& CurrentReward() const { return helper.payload().currentRewards; }

private:
    static inline DeeplinkComponent* instance = nullptr;
};

// In a browser the deep link is the address of the page, which doesn't change: it is read once. Nothing in
// the game uses it.
class WebGLDeeplinkComponent : public DeeplinkComponent {
public:
    WebGLDeeplinkComponent(std::string gameName, std::string sceneObjectName);
    void PerformAction() override { CheckForDeeplinkInURL(); }
    void onApplicationPause(bool pauseStatus) override;
    void CheckForDeeplinkInURL();

private:
    bool deeplinkParsed = false;
};
