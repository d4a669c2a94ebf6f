#pragma once

#include "engine/draw/text/text.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

// Nothing in the game uses the classes of this file.

// Small components that send a notification or a message by name when their own object is clicked, shown or
// hidden.

// --- notifications and calls by name

// Posts a notification when the button beside it is clicked, or on the message "OnClick".
class OnClickDispatchNotification : public Component {
public:
    std::string notificationName;
    void OnClick();
    void onFirstFrame() override;
    void receivers(Receivers& on) override { on("OnClick", &OnClickDispatchNotification::OnClick); }
};

// Posts a notification when it is disabled, and with `doOnEnable` also when it is enabled.
class OnDisableSendNotification : public Component {
public:
    std::string notification;
    bool doOnEnable = false;
    void onEnable() override;
    void onDisable() override;
};

// Sends the message `function` to another object when it is disabled.
class OnDisableSendMessage : public Component {
public:
    Ref<SceneObject> go;
    std::string function;
    void onDisable() override;
};

// Sends the message `function` to another object when it is enabled.
class OnEnableSendMessage : public Component {
public:
    Ref<SceneObject> go;
    std::string function;
    void onEnable() override;
};

// When it is enabled, calls `onEnable` again on all components of some other active objects.
class SendOnEnable : public Component {
public:
    std::vector<Ref<SceneObject>> sendOnEnableTo;
    void onEnable() override;
};

// --- a camera, a text

// Overrides the depth, that is the drawing order, of the camera above it while it is enabled.
class OnEnableChangeCameraDepth : public Component {
public:
    int depthValue = 0, cachedValue = 0;
    void onEnable() override;
    void onDisable() override;
};

// Colours a label by the state of the toggle beside it. It doesn't listen by itself: it waits for the message
// "changeTextColorOnToggle".
class OnToggleChangeTextColor : public Component {
public:
    Color enabledTextColor, disabledTextColor;
    Ref<Text> labelColor;
    void changeTextColorOnToggle();
    void receivers(Receivers& on) override
    {
        on("changeTextColorOnToggle", &OnToggleChangeTextColor::changeTextColorOnToggle);
    }
};

// On developer devices the space bar moves objects to another layer, and back.
class Toggle3D : public Component {
public:
    std::string layer = "16";
    std::vector<Ref<SceneObject>> objects;
    bool in3d = false;
    void onFrame() override;
};

// --- marks that screens of other products carry; nothing here acts on them

// An empty component: it waits for nothing.
class WaitForBigWinComplete : public Component {};
// An empty component: it reads no keys.
class EnableByKeypress : public Component {};
// An empty component: it shows nothing.
class OnDisableShowLevelUnlocked : public Component {};

// A stub: a click on it does nothing.
class DisableTournamentUIFromGameControl : public Component {
public:
    bool enableUI = false;
    void OnClick() {}
};
