#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "presentation/screens/ui_screen.h"

#include <functional>
#include <string>
#include <vector>

enum class TransitionStyle { None = 0, Slide = 1, Fade = 2 };

// Switches the screens of editions that play in a single scene. A new screen slides in from the right and, on
// the way back, from the left; or the two cross-fade. A window that hides what lies behind it fades the
// screen out.
//
// Only the styles Slide and Fade tell their listeners that a change is complete, which is also when the
// player is saved.
class UIScreenController : public MonoSingleton<UIScreenController> {
public:
    static constexpr const char* MainScreenId = "main";
    static constexpr const char* GameScreenId = "game";
    static constexpr const char* ChooseLevelScreenId = "chooseLevel";
    static constexpr const char* ShelterScreenId = "shelter";

    TransitionStyle transitionStyle = TransitionStyle::None;
    float transitionDuration = 0.5f;
    Ease easeType = Ease::OutQuad;
    std::vector<Ref<UIScreen>> uiScreens;
    bool allowExclusiveWindows = true;
    Event<> OnSceneChangeComplete;
    Event<std::string, std::string, bool> OnSwitchingScreens; // from (or empty), to, as an overlay

    // Ignored while another change runs.
    void Show(const std::string& id, bool back = false, bool animate = true, bool overlay = false,
              std::function<void()> onTweenFinished = {}, const std::string& data = {});
    void ShowPreviousScreen();
    void HideOverlay(const std::string& id, std::function<void()> onTweenFinished = {});
    void RefreshGameScene();
    void FadeCurrentScreenToInvisible(bool state);
    UIScreen* GetScreen(const std::string& id) const;
    UIScreen* GetScreenInfo(const std::string& id) const { return GetScreen(id); }
    std::string CurrentScreenId() const { return currentUIScreen ? currentUIScreen->id : std::string(); }
    bool isAnimating() const { return animating; }
    static float WorldWidth(); // of what the main camera sees

    void InitMonoSingleton() override;
    void onFirstFrame() override;

private:
    using Done = std::function<void()>;
    Ref<UIScreen> currentUIScreen;
    std::string previousUIScreenID = MainScreenId;
    bool animating = false, exclusiveWindowShowing = false, isCurrentScreenInvisible = false,
         isSceneChangeFadeOut = false;

    void ShowUIScreen(UIScreen& screen, bool animate, bool back, Done done, const std::string& data);
    void HideUIScreen(UIScreen* screen, bool animate, bool back, Done done);
    void TransitionUIScreen(UIScreen& screen, float fromX, float toX, float worldFromX, float worldToX,
                            bool animate, bool showing, Done done);
    void FadeUIScreen(UIScreen& screen, float fromAlpha, float toAlpha, bool animate, bool showing,
                      Done done);
    void OnTransitionComplete(const Done& done);
    void OnFinishedHiding(UIScreen& screen);
    void OnMonolithWindowOpened(bool exclusive);
    void OnMonolithWindowClosed();
    void OnScreenChangeSavePlayerData();
    void OnEventTriggered();
};

// Tells when the window or the device's screen changes its size.
class LVScreen : public MonoSingleton<LVScreen> {
public:
    Event<> onScreenSizeChanged;
    void onFirstFrame() override;
    void onLateFrame() override;

private:
    int lastScreenHeight = 0, lastScreenWidth = 0;
};
