#pragma once

#include "core/notification_center.h"

// Sits in the first scene. The way into the game is free once the player's consent is settled.
class UserConsentManager : public Component {
public:
    static constexpr const char* UnlockSceneLoading = "UnlockSceneLoading";

    void onFirstFrame() override { NotificationCenter::DefaultCenter().PostNotification(this, UnlockSceneLoading); }
};
