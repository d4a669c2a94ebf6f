#pragma once

#include "core/mono_singleton.h"
#include "engine/motion/tween.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class CanvasGroup;
class Text;

// Small components of which windows are put together.

// Has a window made by the name of its class, without showing it. Nothing in the game uses it.
class OnClickEnableWindow : public Component {
public:
    std::string windowToEnable;
    void OnClick();
    void receivers(Receivers& on) override { on("OnClick", &OnClickEnableWindow::OnClick); }
};

// Takes a flyout away at any touch but those on some objects. Nothing in the game uses it.
class EventSystemFlyoutCloser : public Component {
public:
    std::vector<Ref<SceneObject>> clickExceptionObjects;
    bool closeOnPointerClick = true;
    Ref<SceneObject> closeTarget; // its own object where none is set
    void onFirstFrame() override;
    void onFrame() override;
};

// A toast: a line that rises into sight, lingers and is gone, each time it is switched on.
class FlyoutMessage : public Component {
public:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    Ref<CanvasGroup> canvasGroup;
    Tween rising;
};

// A confirmation dialog with a callback for yes and one for no. An answer doesn't close it: the caller does,
// with `KillYourself`. Nothing in the game uses it.
class ClearFieldDialog : public Component {
public:
    Ref<Button> button_yes, button_no;
    void Setup(std::function<void()> yes, std::function<void()> no);
    void OnYesClick();
    void OnNoClick();
    void KillYourself();
    void onCreate() override;

private:
    std::function<void()> callback_yes, callback_no;
};

// Reminds developers that the app's clock is moved.
class FBGDateTimeDisplay : public MonoSingleton<FBGDateTimeDisplay> {
public:
    Ref<SceneObject> uiobject;
    Ref<Text> label;
    static void UpdateDateTimeDisplay();
    void onEnable() override { show(); }

private:
    void show();
};

// A debug overlay (HUD): a text over the game, which a callback fills anew in every frame.
class FBGHUDWindow : public MonoSingleton<FBGHUDWindow> {
public:
    Ref<SceneObject> uiobject;
    Ref<Text> nfo, title;
    std::function<std::string()> callback;
    static void SetupHUD(const std::string& name, std::function<std::string()> callbackfunc);
    void CloseWindow();
    void onFirstFrame() override;
    void onFrame() override;
};

// Holds a place in a window queue for as long as another object is active. Nothing in the game uses it.
class WindowQueueOccupier : public Component {
public:
    Ref<SceneObject> myProxy;
    void SetProxyAndEnable(SceneObject& object);
    void onFrame() override;
};

// Two values that are kept together. Nothing in the game uses it.
template <class K, class V> struct SerializableKeyValuePair {
    K Key{};
    V Value{};
};
// A key and its value. Nothing in the game uses it.
template <class K, class V> struct SerializedKeyValuePair {
    K Key{};
    V Value{};
};
