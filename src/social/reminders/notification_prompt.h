#pragma once

#include "engine/scene/component.h"

class Button;

// Asks for permission to show push notifications, where a platform needs it.
class LVPushNotificationPrompt : public Component {
public:
    Ref<Button> yesButton, noThanksButton;

    void OnClickYes();
    void OnClickNoThanks();
    void onCreate() override;
};

// A note that slides in from above for some seconds: a task is complete.
class NotificationAlert : public Component {
public:
    enum class Type { taskComplete = 0 };

    Ref<SceneObject> notificationObj;
    Type alertType = Type::taskComplete;
    float showAnimationTime = 2;

    void OnAlertNotification();
    void OnAlertComplete();
    void OnHideNotification();
    void onCreate() override;

    // Nothing in the game uses this.
    bool IsNotificationAlertVisible() const { return false; } // at the start

private:
    Vec2 place;
};
