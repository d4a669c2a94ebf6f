/*
 * Checks scene behaviours that act over time or on the state of the player, the screen or other
 * cameras. A test sets up objects, lets frames pass and then compares texts, active flags or
 * camera states, often gathered into one string so that the whole course shows in a single
 * expectation. Several objects are deliberately kept inactive while they are being put together,
 * since first activation is what sets their behaviour going.
 */
#include "debug/tools/mesh_exporter.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/storage/files.h"
#include "levels/toggle_by_player_level.h"
#include "presentation/behaviours/activation.h"
#include "presentation/behaviours/telling.h"
#include "presentation/behaviours/timer_text.h"
#include "presentation/cameras/camera_fit.h"
#include "presentation/cameras/camera_manager.h"
#include "presentation/cameras/camera_manager_ugui.h"
#include "tests/player/player_fixture.h"

#include <fstream>
#include <sstream>

namespace {

class BehavioursTest : public PlayerTest {
protected:
    void pass(float seconds)
    {
        // Frames last 1/60 s, and the added half rounds to the nearest count: 1.15 s becomes 69
        // frames.
        for (int frames = int(seconds * 60 + 0.5f); frames > 0; frames--) world.step(1.f / 60);
    }
    SceneObject& object = SceneObject::create("Object");
};

} // namespace

TEST_F(BehavioursTest, TheClockCountsDownAndTellsOnce)
{
    auto& text = object.add<Text>();
    auto& clock = object.add<TimerText>();
    int ended = 0;
    clock.onCountDownComplete = [&] { ended++; };
    clock.timeValue = 2;
    clock.runOnStart = true;
    std::string seen;
    for (int i = 0; i < 6; i++) {
        // The first wait is half a second and the rest are whole ones, so readings fall midway
        // between changes of the text. With about 1.5 s left it shows 00:02, with about 0.5 s left
        // 00:01.
        pass(i == 0 ? 0.5f : 1);
        seen += text.text() + " ";
    }
    EXPECT_EQ(seen, "00:02 00:01 00:00 00:00 00:00 00:00 ");
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(clock.isRunning);
    // A negative time is shown as zero.
    clock.SetTime(-5);
    EXPECT_EQ(text.text(), "00:00");
    clock.showHour = clock.showMinute = true;
    // 3725 s is 1 h 2 min 5 s; with hours and minutes shown, the seconds are dropped.
    clock.SetTime(3725);
    EXPECT_EQ(text.text(), "01:02");
}

TEST_F(BehavioursTest, LevelsUnlockWhatIsToBeSeen)
{
    // The player is at level 9, and a level equal to unlockLevel counts as reached. The target is
    // active when "reached" equals enableAtLevel: with 10 and false, 9 < 10 is not reached, so it
    // is shown.
    for (const auto& [unlockLevel, enableAtLevel, shown] :
         {std::tuple{9, true, true}, {10, true, false}, {9, false, false}, {10, false, true}}) {
        player->setLevel(9);
        auto& target = SceneObject::create("Target");
        // Starting from the opposite of the expected state means the rule has to act for the test
        // to pass.
        target.setActive(!shown);
        auto& rule = SceneObject::create("Rule").add<ToggleEnabledByPlayerLevel>();
        rule.target = target;
        rule.unlockLevel = unlockLevel;
        rule.enableAtLevel = enableAtLevel;
        pass(0.1f);
        EXPECT_EQ(target.active(), shown) << unlockLevel << enableAtLevel;
    }
}

TEST_F(BehavioursTest, ObjectsAppearInTurnAndGoTogether)
{
    std::vector<Ref<SceneObject>> items{object.add("1"), object.add("2"), object.add("3")};
    auto& turn = SceneObject::create("Turn");
    // The sequence is filled in while its object is inactive, so that activation finds the items
    // and the delay already set.
    turn.setActive(false);
    auto& sequence = turn.add<ActivateSequence>();
    sequence.sceneObjects = items;
    sequence.delay = 1;
    turn.setActive(true);
    std::string seen;
    for (int i = 0; i < 4; i++) {
        // Readings come at 1.15, 1.45, 1.75 and 2.05 s. The first item is still missing shortly
        // after the delay of 1 s, then each reading finds one more.
        pass(i == 0 ? 1.15f : 0.3f);
        for (auto& item : items) seen += item->active() ? '#' : '-';
        seen += ' ';
    }
    EXPECT_EQ(seen, "--- #-- ##- ### ");
    turn.setActive(false);
    EXPECT_FALSE(items[0]->active());
}

TEST_F(BehavioursTest, CamerasFitTheDesignToTheWindow)
{
    struct Case {
        Vec2 screen;
        float width, halfHeight;
    };
    // Widths are half widths: 9.6 * 1080 / 1920 = 5.4. A taller screen keeps that width and gains
    // height, as 5.4 * 2340 / 1080 = 11.7. On 1200 x 1600 the width alone would give 5.4 * 1600 /
    // 1200 = 7.2, so the half height stays at 9.6 instead, while GetWidth still reports 5.4.
    for (const Case& one : {Case{{1080, 1920}, 5.4f, 9.6f},
                            {{1080, 2340}, 5.4f, 11.7f},
                            {{1080, 2700}, 5.4f, 13.5f},
                            {{1200, 1600}, 5.4f, 9.6f}}) {
        Screen::setSize(one.screen);
        auto& camera = SceneObject::create("Camera").add<Camera>();
        auto& fit = camera.object().add<CCamera>();
        EXPECT_TRUE(fit.matchWidth);
        EXPECT_NEAR(fit.GetWidth(), one.width, 1e-4) << one.screen.x;
        EXPECT_NEAR(camera.halfHeight, one.halfHeight, 1e-4) << one.screen.y;
    }
    // The screen size is shared by the whole program, so it is put back for the tests that follow.
    Screen::setSize({1080, 1920});
}

TEST_F(BehavioursTest, ACoveringPanelIsDrawnAlone)
{
    SceneObject::create("Manager").add<CameraManager>();
    auto& game = SceneObject::create("Game").add<Camera>();
    auto& panelObject = SceneObject::create("Panel");
    panelObject.setActive(false);
    auto& own = panelObject.add("Camera").add<Camera>();
    auto& panel = panelObject.add<CameraOperator>();
    // The name reaches an operator only once that has been active, so this first call has no
    // effect.
    CameraButtonActivate::onOperatorNamed("Panel");
    EXPECT_FALSE(panelObject.active()) << "it listens from its first activation on";
    panel.TurnOn();
    EXPECT_TRUE(panelObject.active());
    EXPECT_FALSE(panel.TurnOff()) << "while it opens";
    pass(0.8f);
    EXPECT_FALSE(game.enabled());
    EXPECT_TRUE(own.enabled());
    // Now the same call closes the open panel. The game's camera returns at once, while the panel
    // itself takes up to 0.2 s more to go.
    CameraButtonActivate::onOperatorNamed("Panel");
    EXPECT_TRUE(game.enabled());
    pass(0.2f);
    EXPECT_FALSE(panelObject.active());
}

TEST_F(BehavioursTest, AFullScreenFeatureBorrowsTheScreen)
{
    auto add = [](const char* name, bool on) -> Camera& {
        auto& camera = SceneObject::create(name).add<Camera>();
        camera.object().add<CameraOperatorUGUI>();
        camera.setEnabled(on);
        return camera;
    };
    Camera &lobby = add("Lobby", true), &hidden = add("Hidden", false);
    auto manager = CameraManagerUGUI::Instance();
    // Restoring before a snapshot was taken must leave the cameras as they are.
    manager->RestoreCameraStateSnapshot();
    EXPECT_TRUE(lobby.enabled());
    manager->TakeCameraStateSnapshot();
    // Added after the snapshot, this camera is left alone when the recorded ones are disabled, yet
    // restoring switches it off. Hidden was recorded as off and comes back as off.
    Camera& later = add("Later", true);
    manager->DisableSnapshottedCameras();
    EXPECT_FALSE(lobby.enabled());
    EXPECT_TRUE(later.enabled());
    manager->RestoreCameraStateSnapshot();
    EXPECT_TRUE(lobby.enabled());
    EXPECT_FALSE(hidden.enabled());
    EXPECT_FALSE(later.enabled());
}

TEST_F(BehavioursTest, MeshesAreWrittenWithRunningNumbers)
{
    for (const char* name : {"A", "B"}) {
        auto& child = object.add(name);
        child.transform().setSize({2, 2});
        child.add<Image>();
    }
    const std::string folder = std::string(getenv("TMPDIR")) + "/meshes";
    ExporterRuntime::ExportObj(object, folder, "table");
    std::stringstream text;
    // The whole file is read into the stream at once; if it couldn't be opened the text stays
    // empty and both searches fail.
    text << std::ifstream(folder + "/table/table.obj").rdbuf();
    EXPECT_NE(text.str().find("mtllib ./table.mtl\ng A\nv 1 1 0\n"), std::string::npos) << text.str();
    // OBJ numbers vertices from 1 across the whole file. A's quad uses 1 to 4, so B's faces must
    // begin at 5 rather than start over.
    EXPECT_NE(text.str().find("f 6/6/6 5/5/5 7/7/7\n"), std::string::npos) << text.str();
}
