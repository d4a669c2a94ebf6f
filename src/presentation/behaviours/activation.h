#pragma once

#include "engine/draw/image.h"
#include "engine/scene/component.h"

#include <optional>
#include <string>
#include <vector>

// Small components that switch objects on and off. "Active" is the object's own flag.

// --- when something begins

class ActivateSceneObjectOnStartup : public Component {
public:
    std::vector<Ref<SceneObject>> activateSceneObject;
    void onFirstFrame() override;
};

class SetActiveOnStart : public Component {
public:
    Ref<SceneObject> target;
    bool state = false;
    void onFirstFrame() override;
};

// Shows objects one after the other.
class ActivateSequence : public Component {
public:
    std::vector<Ref<SceneObject>> sceneObjects;
    float interval = 0.3f, delay = 0;
    bool deactivateSelfWhenFinished = false;
    void onEnable() override;
    void onDisable() override { setAll(false); }

private:
    RoutineHandle sequence;
    Routine run();
    void setAll(bool active);
};

class DisableOtherObject : public Component {
public:
    Ref<SceneObject> otherObject;
    void onCreate() override;
};

class HideOnAwake : public Component {
public:
    void onCreate() override { object().setActive(false); }
};

class DisableOnAwake : public Component {
public:
    std::string doWhen; // "Start": on its first frame
    void onCreate() override;
    void onFirstFrame() override;
};

// --- together with others

class ActivePartners : public Component {
public:
    std::vector<Ref<SceneObject>> partners;
    bool enable = true, disable = true, useOppositeStates = false;
    void onEnable() override { set(enable, true); }
    void onDisable() override { set(disable, false); }

private:
    void set(bool wanted, bool active);
};

class DisablePartner : public Component {
public:
    std::vector<Ref<SceneObject>> partnersToDisable;
    bool enablePartner = true, disablePartner = true, reset = false;
    void onFrame() override;
    void onDisable() override;
};

class DeactivateWhenAllChildrenAreInactive : public Component {
public:
    enum class DeactivateChoice { Self = 0, Parent = 1 };
    DeactivateChoice deactivateWhat = DeactivateChoice::Parent;
    std::vector<Ref<SceneObject>> exceptions;
    void onFrame() override;
};

// Puts another object elsewhere while this one is active.
class ToggleOtherTransformWhenActive : public Component {
public:
    struct SavedTransform {
        Vec3 position;
        Vec3 rotation; // degrees about each axis; only the last one shows on a flat screen
        Vec3 scale{1, 1, 1};
        bool save = false;
    };
    Ref<SceneObject> transformToEffect;
    SavedTransform enabled, disabled;
    bool onlyEffectZPos = false;
    void saveNow(SavedTransform& mode) const;
    void onEnable() override { apply(enabled); }
    void onDisable() override { apply(disabled); }

private:
    void apply(const SavedTransform& saved);
};

// An image that isn't drawn while it can't be seen.
class ImageHider : public Image {
public:
    void setColor(Color color) override;
    void SetColor(Color color) { setColor(color); }
};

// --- when told

class EnableWhenTold : public Component {
public:
    Ref<SceneObject> target;
    float delay = 0;
    void EnableTarget();
    void Activate() { target->setActive(true); }
    void Deactivate() { target->setActive(false); }
    void receivers(Receivers& on) override;
};

class ToggleableComponent : public Component {
public:
    bool active = true;
    std::string GetName() const { return object().name(); }
    void Toggle() { object().setActive(false); }
};

class DisableSelfWhenTold : public Component {
public:
    float delay = 0;
    void DisableSelf();
    void Deactivate() { object().setActive(false); }
    void onEnable() override { cancelCalls("Deactivate"); }
    void receivers(Receivers& on) override;
};

class DisableSelfTimer : public Component {
public:
    float time = 0;
    void onEnable() override;
};

class DisableOnAnyInput : public Component {
public:
    virtual void ProcessInput();
    void onFrame() override { ProcessInput(); }
};

class DisableOnGameState : public Component {
public:
    enum class DisableWhenCompleteOptions { None = 0, Self = 1, Parent = 2 };
    float fadeTime = 1;
    DisableWhenCompleteOptions disableWhenComplete = DisableWhenCompleteOptions::None;
    void Disable();
    void DisableWhenComplete();
    void CancelDisable() { cancelCalls("DisableWhenComplete"); }
};

class DisableOnNotification : public DisableOnGameState {
public:
    enum class NotificationType { OnMachinesRepositioned = 0, OnReelsInitialized = 1 };
    NotificationType notification = NotificationType::OnMachinesRepositioned;
    void onCreate() override;
    void receivers(Receivers& on) override;
};

class WaitForMiniGameComplete : public Component {
public:
    void onFirstFrame() override;
    void receivers(Receivers& on) override
    {
        on("OnMiniGameComplete", &WaitForMiniGameComplete::OnMiniGameComplete);
    }

private:
    void OnMiniGameComplete();
};

// --- by the player and the device

// The app is made for Android; the flags of other platforms are kept for their builds.
class HideByPlatform : public Component {
public:
    bool hideOnAndroid = false, hideOnIphone = false, hideOnAutopilot = false, hideInEditor = false,
         hideWebGL = false;
    void onFirstFrame() override { onEnable(); }
    void onEnable() override;
};

class EnableComponentBasedOnPlatform : public Component {
public:
    std::vector<Ref<Component>> components;
    bool onAndroid = false, onDefault = false, onIphone = false, onKindle = false, onMicrosoft = false,
         onCloudzilla = false, onWebPlayer = false, onWebGL = false;
    bool foundPlatform = false;
    void onCreate() override;

private:
    void apply(bool enabled);
};
