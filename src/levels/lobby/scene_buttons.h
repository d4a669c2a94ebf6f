#pragma once

#include "app/scene_type.h"
#include "engine/ui/pointer.h"
#include "presentation/widgets/my_button.h"

#include <string>

// A button that loads another scene, and can end a running daily challenge on the way.
class ButtonGotoScene : public MyButton {
public:
    SceneType sceneIndex = SceneType::Bootstrap;
    bool abortDailyChallenge = false;
    void OnButtonClick() override;
};

// The play button: a click loads a scene, by default the game. Nothing in the game uses it.
class ButtonPlay : public MyButton {
public:
    SceneType sceneToLoad = SceneType::Game;
    void OnButtonClick() override;
};

// For developers: while it is pressed the game runs faster, slower or not at all.
class UIButtonEventSpeedUpTIme : public Component,
                                 public PressHandler,
                                 public ReleaseHandler,
                                 public EnterHandler {
public:
    enum class TimeEffect { SpeedUp = 0, SlowDown = 1, Pause = 2 };
    TimeEffect timeEffect = TimeEffect::SpeedUp;
    inline static float fastTimeScale = 8, slowTimeScale = 0.2f, pauseTimeScale = 0;

    void onPress(PointerEvent&) override;
    void onRelease(PointerEvent&) override { resetSoon(); }
    void onEnter(PointerEvent&) override {}
    void onExit(PointerEvent&) override { resetSoon(); }

private:
    void resetSoon();
};

enum class DefaultDataType {
    NONE = 0,
    SUPPORT_ID = 1,
    VERSION = 2,
    EMAIL = 3,
    CLUB_BONUS_CREDITS = 4,
    CLUB_LEVELUP = 5,
    CLUB_BIGWIN = 6,
};

// Gives the texts that labels bind to: the player's support id, the app's version, the support e-mail.
// Nothing in the game uses it.
struct UIDataBinding {
    static std::string BindData(DefaultDataType type);
};
