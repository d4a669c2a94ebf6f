#pragma once

#include "core/mono_singleton.h"
#include "presentation/kit/pieces.h"

#include <string>

class CanvasGroup;
class Graphic;

// The toast of the debug tools: a line of feedback, which fades away by itself or at a tap.
class DebugMessageDisplay : public MonoSingleton<DebugMessageDisplay> {
public:
    Ref<Text> textMessage;
    Ref<CanvasGroup> canvasGroup;

    static void DisplayMessage(const std::string& text, float displayTime); // seconds
    static void SelfInstantiate();
    void ShowMessage(const std::string& text, float displayTime);
    void HideMessage() { FadeCanvas(1, 0, fadeTime); }
    void OnClick() { HideMessage(); }

    void onFirstFrame() override { object().surviveLoads(); }

private:
    static constexpr float fadeTime = 0.25f;
    void FadeCanvas(float from, float to, float duration); // in place of whatever was going on
    Routine FadeCanvasCoroutine(float from, float to, float duration);
    Routine WaitAndHide(float displayTime);
};

// A button that makes the tab which opens the debug panel invisible, for screenshots, and shows it again.
class HideFBGDebug : public Component {
public:
    Ref<Graphic> strikeThrough;
    static inline bool hidden = false;

    void OnClick();
    static void ToggleHideButton(const std::string& msg);
    void onCreate() override;
    void onEnable() override;

private:
    Ref<Button> button;
};
HideFBGDebug& addHideButton(SceneObject& parent, Place place);

// Hides an object that is only meant for development, on its first frame and on every device. Nothing in the
// game uses it.
class HideIfNotDEV : public Component {
public:
    void onFirstFrame() override { object().setActive(false); }
};
// Marks a cheat for collecting a bonus. It only hides its object, like its base. Nothing in the game uses it.
class BonusCollectDebugCheat : public HideIfNotDEV {};
