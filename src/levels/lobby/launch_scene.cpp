// The lobby: where each visit begins and every level ends.
#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/launch_scene_manager.h"
#include "engine/scene/scene.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_root.h"

static void build()
{
    SceneObject::create("LaunchSceneManager").add<LVLaunchSceneManager>();
    addAudio();
    auto& canvas = addStage();
    addScenery(canvas);
    addWords(canvas, App::Configuration()->appConfig->gameName, 120, palette().onSky, {top, {0, -420}, {960, 160}});
    addCoinCounter(canvas);
    addWords(canvas, "Level " + toText(App::Player()->level()), 56, palette().onHills, {middle, {0, -380}, {600, 80}});
    addWindowRoot(canvas);
}

static const SceneEntry day{"LaunchScene_Skeuomorphic", 1, build};
static const SceneEntry night{"LaunchScene_Neon", 2, build};
