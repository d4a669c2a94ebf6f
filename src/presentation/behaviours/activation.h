#pragma once

#include "engine/draw/image.h"
#include "engine/scene/component.h"

#include <optional>
#include <string>
#include <vector>

// Small components that switch objects on and off. "Active" is the object's own flag.

// --- when something begins

// Activates a list of objects on its first frame. Nothing in the game uses it.
class ActivateSceneObjectOnStartup : public Component {
public:
    std::vector<Ref<SceneObject>> activateSceneObject;
    void onFirstFrame() override;
};

// Sets a target active or inactive on its first frame; by default inactive. Nothing in the game uses it.
class SetActiveOnStart : public Component {
public:
    Ref<SceneObject> target;
    bool state = false;
    void onFirstFrame() override;
};

// Shows objects one after the other. Nothing in the game uses it.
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

// Deactivates another object when it is created. Nothing in the game uses it.
class DisableOtherObject : public Component {
public:
    Ref<SceneObject> otherObject;
    void onCreate() override;
};

// Deactivates its own object when it is created. Nothing in the game uses it.
class HideOnAwake : public Component {
public:
    void onCreate() override { object().setActive(false); }
};

// Deactivates its own object at the start: by default when it is created. Nothing in the game uses it.
class DisableOnAwake : public Component {
public:
    std::string doWhen; // "Start": on its first frame
    void onCreate() override;
    void onFirstFrame() override;
};

// --- together with others

// Activates and deactivates other objects together with its own, or the other way round with
// `useOppositeStates`.
class ActivePartners : public Component {
public:
    std::vector<Ref<SceneObject>> partners;
    bool enable = true, disable = true, useOppositeStates = false;
    void onEnable() override { set(enable, true); }
    void onDisable() override { set(disable, false); }

private:
    void set(bool wanted, bool active);
};

// Activates other objects in the first frame after each time it is enabled, and deactivates them when it is
// disabled. Either half can be switched off. Nothing in the game uses it.
class DisablePartner : public Component {
public:
    std::vector<Ref<SceneObject>> partnersToDisable;
    bool enablePartner = true, disablePartner = true, reset = false;
    void onFrame() override;
    void onDisable() override;
};

// Deactivates its parent, or its own object, as soon as none of its children is active. The children in
// `exceptions` don't count. Nothing in the game uses it.
class DeactivateWhenAllChildrenAreInactive : public Component {
public:
    enum class DeactivateChoice { Self = 0, Parent = 1 };
    DeactivateChoice deactivateWhat = DeactivateChoice::Parent;
    std::vector<Ref<SceneObject>> exceptions;
    void onFrame() override;
};

// Puts another object elsewhere while this one is active. Nothing in the game uses it.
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

// Activates a target on the message "EnableTarget", after `delay` seconds. "Activate" and "Deactivate" act at
// once. Nothing in the game uses it.
class EnableWhenTold : public Component {
public:
    Ref<SceneObject> target;
    float delay = 0;
    void EnableTarget();
    void Activate() { target->setActive(true); }
    void Deactivate() { target->setActive(false); }
    void receivers(Receivers& on) override;
};

// Lets a caller deactivate its object. Despite its name, `Toggle` never activates it again. Nothing in the
// game uses it.
class ToggleableComponent : public Component {
public:
    bool active = true;
    std::string GetName() const { return object().name(); }
    void Toggle() { object().setActive(false); }
};

// Deactivates its object on the message "DisableSelf", after `delay` seconds. Being enabled again meanwhile
// cancels that. Nothing in the game uses it.
class DisableSelfWhenTold : public Component {
public:
    float delay = 0;
    void DisableSelf();
    void Deactivate() { object().setActive(false); }
    void onEnable() override { cancelCalls("Deactivate"); }
    void receivers(Receivers& on) override;
};

// Deactivates its object `time` seconds after each time it is enabled. Nothing in the game uses it.
class DisableSelfTimer : public Component {
public:
    float time = 0;
    void onEnable() override;
};

// Deactivates its object at any touch of the screen. Mouse and keys don't count. Nothing in the game uses it.
class DisableOnAnyInput : public Component {
public:
    virtual void ProcessInput();
    void onFrame() override { ProcessInput(); }
};

// Deactivates its object or its parent `fadeTime` seconds after `Disable` is called. Nothing fades, and until
// `disableWhenComplete` is set nothing happens at all. Nothing in the game uses it.
class DisableOnGameState : public Component {
public:
    enum class DisableWhenCompleteOptions { None = 0, Self = 1, Parent = 2 };
    float fadeTime = 1;
    DisableWhenCompleteOptions disableWhenComplete = DisableWhenCompleteOptions::None;
    void Disable();
    void DisableWhenComplete();
    void CancelDisable() { cancelCalls("DisableWhenComplete"); }
};

// A DisableOnGameState that is set off by one of two notifications, by default "OnMachinesRepositioned".
// Nothing in the game uses it.
class DisableOnNotification : public DisableOnGameState {
public:
    enum class NotificationType { OnMachinesRepositioned = 0, OnReelsInitialized = 1 };
    NotificationType notification = NotificationType::OnMachinesRepositioned;
    void onCreate() override;
    void receivers(Receivers& on) override;
};

// Deactivates its object 2.2 seconds after the notification "OnMiniGameComplete". Nothing in the game uses
// it.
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

// Deactivates its object on chosen platforms. The app is made for Android, so only `hideOnAndroid` counts;
// the other flags are kept for their builds. Nothing in the game uses it.
class HideByPlatform : public Component {
public:
    bool hideOnAndroid = false, hideOnIphone = false, hideOnAutopilot = false, hideInEditor = false,
         hideWebGL = false;
    void onFirstFrame() override { onEnable(); }
    void onEnable() override;
};

// Enables or disables a list of components by platform when it is created. The app is made for Android, so
// only `onAndroid` counts; by default they are disabled. Nothing in the game uses it.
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
