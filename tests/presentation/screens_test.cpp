/*
 * Tests how the screen controller changes between two screens, by slide or by fade, and how the
 * windows over them interact with that. The fixture builds a stage with a window manager, a
 * controller and the screens "main" and "game", shows "main" without an animation and counts
 * completed changes. Tests then ask for changes, let frames pass and look at positions, alpha and
 * input flags in the middle and at the end. Positions are in canvas units, not pixels, so the size
 * of the window matters to what is expected.
 */
#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/dressing/window_transition.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_root.h"
#include "tests/player/player_fixture.h"

namespace {

struct ToldScreen : UIScreen {
    std::string data;
    // Keeps what the controller hands over, so that a test can see which screen was left.
    void OnShowing(const std::string& given) override { data = given; }
    float x() const { return transform().anchoredPosition().x; }
};

// A scene of two screens with windows over them, in a window of half the reference's size.
class ScreensTest : public PlayerTest {
protected:
    Ref<UIScreenController> screens;
    Ref<ToldScreen> menu, game;
    Ref<LVWindowManager> windows;
    int changes = 0;

    // The screen size is global and would otherwise carry over into the next test.
    ~ScreensTest() override { Screen::setSize({1080, 1920}); }
    void start(TransitionStyle style)
    {
        // Half of 1080 by 1920: the canvas stays 1080 units wide, so a mix-up of pixels and units
        // shows as a factor of two.
        Screen::setSize({540, 960});
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
        buildTogether([&] {
            SceneObject& canvas = addStage();
            windows = addWindowRoot(canvas);
            screens = canvas.add<UIScreenController>();
            screens->transitionStyle = style;
            menu = addFilling(canvas, "Menu").add<ToldScreen>();
            game = addFilling(canvas, "Game").add<ToldScreen>();
            menu->id = UIScreenController::MainScreenId;
            game->id = UIScreenController::GameScreenId;
            screens->uiScreens = {menu.get(), game.get()};
        });
        // Listening starts before the first Show, but that one does not count: the tests see 1
        // after their first own change.
        screens->OnSceneChangeComplete.add(*screens, [this] { changes++; });
        pass(0.1f);
        screens->Show("main", false, false);
    }
    void pass(float seconds)
    {
        // Counts down to zero inclusive, so one frame more than the time asks for is run: 0.5 s
        // gives 30 and thus 31 steps. That lets an animation of just this length finish.
        for (int frames = static_cast<int>(seconds * 60); frames >= 0; frames--) world.step(1.f / 60);
    }
    SceneObject& queue(LVWindowBackgroundType background)
    {
        // The background type has to be set between getting the window and showing it, as the
        // manager reads it for the window it puts up.
        SceneObject& window = windows->GetWindow<LVMessagePopup>()->object();
        window.get<LVWindowSetting>()->backgroundType = background;
        windows->ShowUGUIMonolith<LVMessagePopup>();
        return window;
    }
};

} // namespace

TEST_F(ScreensTest, SlideOneAtATimeAndFindTheWayBack)
{
    start(TransitionStyle::Slide);
    player->setLevel(7);
    screens->Show("game");
    pass(0.2f);
    // Halfway, the old screen has gone left and the new one is still to the right of its place.
    EXPECT_LT(menu->x(), 0);
    EXPECT_GT(game->x(), 0);
    screens->Show("main"); // refused while they move
    pass(0.5f);
    EXPECT_EQ(screens->CurrentScreenId(), "game");
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(preferences().getInt("player_level"), 7);

    screens->ShowPreviousScreen();
    pass(0.6f);
    EXPECT_EQ(menu->x(), 0);
    // Going back reverses the slide: the game leaves to the right by one canvas width of 1080
    // units.
    EXPECT_NEAR(game->x(), 1080, 0.1f);
    EXPECT_EQ(menu->data, "game");
}

TEST_F(ScreensTest, OnesThatHaveLeftStayOutOfAWindowThatGrows)
{
    start(TransitionStyle::Slide);
    // The height of 960 is half the reference, so a width of 1920 pixels makes 3840 units. A
    // screen left at -1080 would now be in view.
    Screen::setSize({1920, 960});
    pass(0.1f);
    EXPECT_EQ(menu->x(), 0);
    EXPECT_NEAR(game->x(), -3840, 0.1f);
}

TEST_F(ScreensTest, ASlideEndsAsideOfAWindowThatGrewMeanwhile)
{
    start(TransitionStyle::Slide);
    screens->Show("game");
    pass(0.2f);
    // The slide began with a width of 1080 units; its end has to use the new 3840.
    Screen::setSize({1920, 960});
    pass(0.5f);
    EXPECT_EQ(game->x(), 0);
    EXPECT_NEAR(menu->x(), -3840, 0.1f);
}

TEST_F(ScreensTest, OnlyTheOneThatStandsTakesTouchesWhateverStoppedThemBefore)
{
    start(TransitionStyle::Slide);
    // Both flags have to be set, since either one alone can block touches.
    const auto touchable = [](const auto& screen) {
        return screen->screenCanvasGroup->blocksInput && screen->screenCanvasGroup->interactable;
    };
    EXPECT_TRUE(touchable(menu) && !touchable(game));
    game->screenCanvasGroup->interactable = false; // by an ending that was cut off

    screens->Show("game");
    pass(0.2f);
    // While they move neither screen takes input, so a tap cannot land on one that is leaving.
    EXPECT_FALSE(touchable(menu) || touchable(game) || screens->takesInput("game"));
    pass(0.4f);
    EXPECT_TRUE(!touchable(menu) && touchable(game) && screens->takesInput("game"));
}

TEST_F(ScreensTest, WhatMustNotBeRefusedWaitsForTheSlide)
{
    start(TransitionStyle::Slide);
    screens->Show("game");
    EXPECT_FALSE(screens->Show("main"));
    // The direct call above is refused during the slide; this one is kept and run after it, when
    // Show succeeds. 1.1 s leaves room for both slides, and both count as changes.
    screens->whenStill(*menu, [&] { EXPECT_TRUE(screens->Show("main")); });
    pass(1.1f);
    EXPECT_EQ(screens->CurrentScreenId(), "main");
    EXPECT_EQ(changes, 2);
}

TEST_F(ScreensTest, AChangeBehindAnExclusiveWindowShowsWhenThatCloses)
{
    start(TransitionStyle::Fade);
    queue(LVWindowBackgroundType::EXCLUSIVE);
    pass(0.6f);
    // An exclusive window hides the screen below it.
    EXPECT_EQ(menu->screenCanvasGroup->alpha(), 0);
    screens->Show("game");
    pass(0.6f);
    EXPECT_EQ(game->screenCanvasGroup->alpha(), 0);
    // The change is held back, not dropped: it completes, and is counted, once the window has
    // closed.
    EXPECT_EQ(changes, 0);
    windows->CloseCurrentWindow();
    pass(0.6f);
    EXPECT_EQ(game->screenCanvasGroup->alpha(), 1);
    EXPECT_EQ(changes, 1);
}

TEST_F(ScreensTest, TheBackgroundFollowsTheWindowsAndLetsTouchesThroughAfterThem)
{
    start(TransitionStyle::Slide);
    const LVWindowBackgroundHandler& background = *windows->backgroundHandler;
    queue(LVWindowBackgroundType::DARKEN);
    pass(0.4f);
    EXPECT_TRUE(background.bg_darken->activeInScene());
    windows->CloseCurrentWindow();
    // The fade-out in progress must not end by switching off the background that the new window
    // needs.
    queue(LVWindowBackgroundType::VIGNETTE); // while the darkness still fades
    pass(0.7f);
    EXPECT_FALSE(background.bg_darken->activeInScene());
    EXPECT_TRUE(background.bg_vignette->activeInScene());
    EXPECT_EQ(background.alphaCanvas->alpha(), 1);
    windows->CloseCurrentWindow();
    pass(0.4f);
    EXPECT_FALSE(background.alphaCanvas->object().activeInScene());
}

TEST_F(ScreensTest, WindowsSlideInFromOutsideHoweverFewPixelsThereAre)
{
    start(TransitionStyle::Slide);
    Screen::setSize({270, 480});
    pass(0.1f);
    const auto* transition = queue(LVWindowBackgroundType::DARKEN).get<WindowTransitionTween>();
    // At a quarter of the reference size the canvas is still 1080 units wide. A start measured in
    // pixels would be about 270 and lie inside the view.
    EXPECT_GE(transition->GetPosition(WindowTransitionTween::Direction::Right).x, 1080);
}
