#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "presentation/screens/ui_screen.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

enum class TransitionStyle { None = 0, Slide = 1, Fade = 2 };

// Switches the screens of editions that play in a single scene. A new screen slides in from the right and, on
// the way back, from the left; or the two cross-fade. A window that hides what lies behind it fades the
// screen out.
//
// Only the current screen takes touches, and only while it stands still. Windows wait for that too, so no tap
// asks for a change that would be refused.
//
// Only the styles Slide and Fade tell their listeners that a change is complete, which is also when the
// player is saved.
class UIScreenController : public MonoSingleton<UIScreenController> {
public:
    static constexpr const char* MainScreenId = "main";
    static constexpr const char* GameScreenId = "game";
    static constexpr const char* ChooseLevelScreenId = "chooseLevel";

    TransitionStyle transitionStyle = TransitionStyle::None;
    float transitionDuration = 0.5f;
    Ease easeType = Ease::OutQuad;
    std::vector<Ref<UIScreen>> uiScreens;
    bool allowExclusiveWindows = true;
    Event<> OnSceneChangeComplete;
    Event<std::string, std::string, bool> OnSwitchingScreens; // from (or empty), to, as an overlay

    // False if it is refused, as it is while another change runs.
    bool Show(const std::string& id, bool back = false, bool animate = true, bool overlay = false,
              std::function<void()> onTweenFinished = {}, const std::string& data = {});
    // For what must not be refused, such as the answer of a server: at once, or when the running change ends.
    void whenStill(Object& owner, std::function<void()> call);
    void ShowPreviousScreen();
    void RefreshGameScene();
    void FadeCurrentScreenToInvisible(bool state);
    UIScreen* GetScreen(const std::string& id) const;
    UIScreen* GetScreenInfo(const std::string& id) const { return GetScreen(id); }
    std::string CurrentScreenId() const { return currentUIScreen ? currentUIScreen->id : std::string(); }
    bool isAnimating() const { return animating; }
    bool takesInput(const std::string& id) const { return !animating && CurrentScreenId() == id; } // keys too
    static float WorldWidth(); // of what the main camera sees

    void InitMonoSingleton() override;
    void onFirstFrame() override;

    // Nothing in the game uses these.
    static constexpr const char* ShelterScreenId = "shelter";
    void HideOverlay(const std::string& id, std::function<void()> onTweenFinished = {});

private:
    using Done = std::function<void()>;
    Ref<UIScreen> currentUIScreen;
    std::string previousUIScreenID = MainScreenId;
    bool animating = false, exclusiveWindowShowing = false, isCurrentScreenInvisible = false,
         isSceneChangeFadeOut = false;

    std::deque<std::pair<Ref<Object>, Done>> waiting;

    void setAnimating(bool now);
    bool isSliding(const UIScreen& screen) const;
    void ShowUIScreen(UIScreen& screen, bool animate, bool back, Done done, const std::string& data);
    void HideUIScreen(UIScreen* screen, bool animate, bool back, Done done);
    void TransitionUIScreen(UIScreen& screen, float fromWidths, float toWidths, bool animate, bool showing,
                            Done done);
    void FadeUIScreen(UIScreen& screen, float fromAlpha, float toAlpha, bool animate, bool showing,
                      Done done);
    void OnTransitionComplete(const Done& done);
    void OnFinishedHiding(UIScreen& screen);
    void OnMonolithWindowOpened(bool exclusive);
    void OnMonolithWindowClosed();
    void OnScreenChangeSavePlayerData();
    void OnEventTriggered();
};

// Tells when the window or the device's screen changes its size. Nothing in the game uses it.
class LVScreen : public MonoSingleton<LVScreen> {
public:
    Event<> onScreenSizeChanged;
    void onFirstFrame() override;
    void onLateFrame() override;

private:
    int lastScreenHeight = 0, lastScreenWidth = 0;
};
