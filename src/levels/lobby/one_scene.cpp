/*
 * Sets up the frame for editions that play in one scene: controller, canvas, scenery, audio and
 * windows first, then the screens that the edition's build function adds. Each screen gets its own
 * object and component and is then joined to the controller under the same id.
 */
#include "levels/lobby/one_scene.h"

#include "engine/scene/scene.h"
#include "levels/lobby/launch_scene_manager.h"
#include "levels/lobby/scene_buttons.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_root.h"

OneScene::OneScene()
    : controller(SceneObject::create("UIScreenController").add<UIScreenController>()), canvas(addStage()),
      screens(addFilling(canvas, "Screens"))
{
    Scenery& scenery = addScenery(canvas);
    controller.OnSwitchingScreens.add(scenery, [&scenery](const std::string&, const std::string& to, bool) {
        scenery.setQuiet(to != UIScreenController::MainScreenId);
    });
    controller.transitionStyle = TransitionStyle::Slide;
    SceneObject::create("LaunchSceneManager").add<LVLaunchSceneManager>();
    addAudio();
    addWindowRoot(canvas);
}

SceneObject& OneScene::makeScreen(const std::string& id)
{
    SceneObject& screen = addFilling(screens, "Screen " + id);
    // Only the lobby starts active, so the other screens stay hidden while they are built.
    screen.setActive(id == UIScreenController::MainScreenId);
    return screen;
}

void OneScene::join(UIScreen& screen, const std::string& id)
{
    screen.id = id;
    controller.uiScreens.push_back(screen);
}

struct OneSceneEntry::Scenes {
    SceneEntry day, night;
};

OneSceneEntry::OneSceneEntry(const std::string& edition, std::function<void(OneScene& scene)> build)
{
    const auto make = [build = std::move(build)] {
        // The frame is gone once the build function returns, while the objects it made stay in the
        // scene, so callbacks must not hold a reference to it.
        OneScene scene;
        build(scene);
    };
    scenes.reset(new Scenes{{edition + "/LaunchScene_Skeuomorphic", 1, make},
                            {edition + "/LaunchScene_Neon", 2, make}});
}

// Defined here, where Scenes is complete, since unique_ptr needs the full type to delete it.
OneSceneEntry::~OneSceneEntry() = default;

SceneObject& addHomeBar(SceneObject& screen)
{
    SceneObject& bar = addColumn(screen);
    bar.setName("Home Bar");
    KitButton& home = addRoundButton(bar, "home", {topLeft, {42, -50}, {}});
    home.object().add<ButtonGotoScene>().sceneIndex = SceneType::Lobby;
    addCoinCounter(bar);
    return bar;
}
