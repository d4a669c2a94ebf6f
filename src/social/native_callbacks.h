#pragma once

#include "engine/scene/component.h"

#include <string>

// The receiver of native callbacks: the scene object to which the platform's libraries send their answers, by
// the name of a method. It passes them on to the social network and the support desk, and uploads a new
// access token once the first screen stands.
class NativeCallbacks : public Component {
public:
    void onCreate() override;
    void receivers(Receivers& on) override;

private:
    void OnDeferredReady();
    void setAppUserId(const std::string& id); // "fail" where the network has none
    void updateMetaData();
    void handleRemoteNotification();
};
