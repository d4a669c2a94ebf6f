/*
 * Tests the queue of popup windows: one shows at a time, the next follows when it goes, and
 * flyouts stay outside the queue. Small templates, one per popup type, are loaded from a folder,
 * and the manager finds them by type. The fixture writes what the manager reports into a string,
 * so a test can compare the exact order of openings and closings. Closing a sliding window takes
 * time, and several tests check what the queue does meanwhile.
 */
#include "engine/motion/tween.h"
#include "presentation/windows/dressing/window_transition.h"
#include "presentation/windows/window_manager.h"
#include "tests/player/player_fixture.h"

namespace {

class FirstPopup : public Component {};
class SecondPopup : public Component {};
class SlidingPopup : public Component {};

template <class W> Template popup(LVWindowBackgroundType background, bool slides = false)
{
    // The path carries the type's name and the root its component. Settings are captured by value,
    // as the template is built long after this call returns.
    return Template("game/shared/test windows/" + typeName<W>(), [=](SceneObject& root) {
        root.add<LVWindow>();
        root.add<LVWindowSetting>().backgroundType = background;
        root.add<W>();
        if (slides) root.add<WindowTransitionTween>().enterDirection = WindowTransitionTween::Direction::Left;
    });
}
// These register themselves when constructed; the tests refer to the popup types and not to the
// variables.
const Template first = popup<FirstPopup>(LVWindowBackgroundType::DARKEN);
const Template second = popup<SecondPopup>(LVWindowBackgroundType::EXCLUSIVE);
const Template sliding = popup<SlidingPopup>(LVWindowBackgroundType::DARKEN, true);

class WindowsTest : public PlayerTest {
protected:
    WindowsTest()
    {
        world.phases.motion = advanceTweens;
        buildTogether([&] {
            auto& root = SceneObject::create("Windows");
            auto& loader = root.add<TemplatesFromFolder>();
            loader.folder = "test windows";
            loader.disableByDefault = true;
            manager = &root.add<LVWindowManager>();
            manager->templatesFromFolder = &loader;
        });
        // "O" stands for an exclusive window opened, "o" for another one and "c" for a closing.
        manager->onWindowOpened.add(*manager, [this](bool exclusive) { said += exclusive ? "O" : "o"; });
        manager->onWindowClosed.add(*manager, [this] { said += "c"; });
    }
    void pass(float seconds)
    {
        // Runs one frame more than the time asks for, so 0.5 s makes 31 steps.
        for (int frames = static_cast<int>(seconds * 60); frames >= 0; frames--) world.step(1.f / 60);
    }
    Ref<LVWindowManager> manager;
    std::string said;
};

} // namespace

TEST_F(WindowsTest, ShowOneAtATimeInOrder)
{
    Ref<FirstPopup> a = manager->ShowUGUIMonolith<FirstPopup>();
    Ref<SecondPopup> b = manager->ShowUGUIMonolith<SecondPopup>();
    // A window that still waits is not queued twice; the same one comes back.
    EXPECT_EQ(manager->ShowUGUIMonolith<SecondPopup>(), b);
    EXPECT_TRUE(manager->ShowingWindow<FirstPopup>());
    EXPECT_FALSE(b->object().activeInScene());
    a->object().get<LVWindow>()->Action_OnClose = [&] {
        said += "a";
        // The closing window no longer counts, so its type gets a new copy, which queues behind
        // the second popup.
        EXPECT_NE(manager->ShowUGUIMonolith<FirstPopup>(), a); // a fresh one, behind the other
    };
    manager->CloseCurrentWindow();
    EXPECT_TRUE(b->object().activeInScene()); // within the call
    // The first opens, its close action runs, the closing is reported and the exclusive one opens,
    // in this order and without a frame in between.
    EXPECT_EQ(said, "oacO");
    // The second popup on show and the fresh first one behind it.
    EXPECT_EQ(manager->GetActiveAndQueuedWindowCount(), 2);
    pass(0.1f);
    manager->CloseCurrentWindow();
    EXPECT_TRUE(manager->ShowingWindow<FirstPopup>());
    manager->CloseCurrentWindow();
    EXPECT_FALSE(manager->HasQueuedWindows());
    EXPECT_EQ(said, "oacOcoc");
}

TEST_F(WindowsTest, NothingJamsTheQueue)
{
    // Closed in every way there is, the next one always comes.
    for (int way = 0; way < 4; way++) {
        SCOPED_TRACE(way);
        Ref<SlidingPopup> shown = manager->ShowUGUIMonolith<SlidingPopup>();
        Ref<SecondPopup> waiting = manager->ShowUGUIMonolith<SecondPopup>();
        manager->ShowUGUIMonolith<FirstPopup>();
        // The queue has to skip an entry whose window is gone and go on to the first popup.
        waiting->object().destroy(); // before its turn
        pass(0.5f);
        if (way == 0)
            shown->object().get<LVWindow>()->CloseWindow();
        else if (way == 1)
            shown->object().setActive(false);
        else if (way == 2)
            shown->object().destroy();
        else
            shown->object().destroyNow();
        // Checked before a frame passes: the next window does not wait for the sliding one to
        // leave, whichever way that went.
        EXPECT_TRUE(manager->ShowingWindow<FirstPopup>());
        manager->CloseCurrentWindow();
        pass(0.5f);
        EXPECT_FALSE(manager->HasQueuedWindows());
        // Even the window that was merely switched off is destroyed in the end.
        EXPECT_FALSE(shown);
    }
}

TEST_F(WindowsTest, LeavingWindowsCountAsGone)
{
    Ref<SlidingPopup> old = manager->ShowUGUIMonolith<SlidingPopup>();
    pass(0.5f);
    bool done = false;
    old->object().get<LVWindow>()->Action_OnClose = [&] { done = true; };
    manager->CloseCurrentWindow();
    // It must neither cut the slide short nor report a second closing, which the single "c" below
    // shows.
    FBGWindow::CloseWindow(old->object()); // an impatient second tap
    pass(0.1f);
    // The close action waits for the end of the slide, though the queue has moved on already.
    EXPECT_FALSE(done);
    Ref<SlidingPopup> fresh = manager->ShowUGUIMonolith<SlidingPopup>();
    // The old one is still sliding out, so it must not be handed out again.
    EXPECT_NE(fresh, old);
    pass(0.5f);
    EXPECT_TRUE(done);
    EXPECT_FALSE(old);
    EXPECT_TRUE(fresh->object().activeInScene());
    EXPECT_EQ(said, "oco");
}

TEST_F(WindowsTest, FlyoutsPassTheQueueBy)
{
    manager->ShowUGUIMonolith<SecondPopup>();
    // Shown at once although an exclusive window is up. Neither its opening nor its closing is
    // reported, so the string stays at one "O".
    Ref<SlidingPopup> flyout = manager->ShowUGUIFlyOut<SlidingPopup>();
    EXPECT_TRUE(flyout->object().activeInScene());
    pass(0.5f);
    FBGWindow::CloseWindow(flyout->object());
    pass(0.5f);
    EXPECT_FALSE(flyout);
    EXPECT_TRUE(manager->ShowingWindow<SecondPopup>());
    EXPECT_EQ(said, "O");
}

TEST_F(WindowsTest, MissingTemplatesAreReportedOnly)
{
    class Unknown : public Component {};
    LogCapture log;
    // A type without a template gives null and an error with its name, and leaves no entry that
    // would block the queue.
    EXPECT_FALSE(manager->ShowUGUIMonolith<Unknown>());
    EXPECT_TRUE(log.has(LogLevel::Error, "Unknown"));
    EXPECT_FALSE(manager->HasQueuedWindows());
}
