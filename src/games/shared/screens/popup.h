#pragma once

#include "engine/scene/component.h"

#include <functional>

class Button;
class CanvasGroup;

namespace WordSearch {

class WordTextMessage;

// A panel of a game screen that fades in and out. It is no window: nothing queues it, and its game shows it.
class Popup : public Component {
public:
    int animationDuration = 300; // milliseconds
    Ref<SceneObject> uiContainer;
    Ref<CanvasGroup> canvasGroup;

    bool IsDisplayed() const { return displayed; }
    void Hide(bool animate) { SetDisplay(false, animate, false); }
    virtual void SetDisplay(bool display, bool animate, bool force);

    // Nothing in the game uses this.
    void Show(bool animate) { SetDisplay(true, animate, false); }

private:
    bool displayed = false;
};

// The Continue button, which leads on from the celebration of a level. It comes late, and only once no
// message is to be read any more; it may also lead on by itself.
class ContinueButton : public Component {
public:
    std::function<void()> HideCompletePopup;
    bool autoContinue = false;
    float autoTime = 0.5f;
    bool allowSkip = true; // a tap counts although it leads on by itself
    Ref<CanvasGroup> canvasGroup;
    Ref<Button> button;
    float appearDelay = 1;
    Ref<WordTextMessage> wordTextMessage;

    void SetAutoContinue(float time);
    void ContinueClicked();
    void EnableButton();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    Routine fadeIn();
};

// Three dots that swell one after the other.
SceneObject& addLoadingDots(SceneObject& screen, Vec2 position);

} // namespace WordSearch
