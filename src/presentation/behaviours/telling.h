#pragma once

#include "engine/draw/text/text.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

// Small components that send a notification or a message by name when their own object is clicked, shown or
// hidden.

// --- notifications and calls by name

class OnClickDispatchNotification : public Component {
public:
    std::string notificationName;
    void OnClick();
    void onFirstFrame() override;
    void receivers(Receivers& on) override { on("OnClick", &OnClickDispatchNotification::OnClick); }
};

class OnDisableSendNotification : public Component {
public:
    std::string notification;
    bool doOnEnable = false;
    void onEnable() override;
    void onDisable() override;
};

class OnDisableSendMessage : public Component {
public:
    Ref<SceneObject> go;
    std::string function;
    void onDisable() override;
};

class OnEnableSendMessage : public Component {
public:
    Ref<SceneObject> go;
    std::string function;
    void onEnable() override;
};

// Has others do again what they do when they are switched on.
class SendOnEnable : public Component {
public:
    std::vector<Ref<SceneObject>> sendOnEnableTo;
    void onEnable() override;
};

// --- a camera, a text

class OnEnableChangeCameraDepth : public Component {
public:
    int depthValue = 0, cachedValue = 0;
    void onEnable() override;
    void onDisable() override;
};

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

class WaitForBigWinComplete : public Component {};
class EnableByKeypress : public Component {};
class OnDisableShowLevelUnlocked : public Component {};

class DisableTournamentUIFromGameControl : public Component {
public:
    bool enableUI = false;
    void OnClick() {}
};
