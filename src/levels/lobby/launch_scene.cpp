// The lobby: where each visit begins and every level ends.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/scene/scene.h"
#include "levels/editions/mrl_behaviors.h"
#include "levels/lobby/launch_scene_manager.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "levels/select/select_world_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_root.h"

static void buildLobby()
{
    SceneObject::create("LaunchSceneManager").add<LVLaunchSceneManager>();
    addAudio();
    auto& canvas = addStage();
    addScenery(canvas);
    addLobby(canvas);
    // Only these editions collect letters, whose tab takes the upper corner.
    canvas.getBelow<NameTiles>(true)->transform().setAnchoredPosition({0, -125});
    addWindowRoot(canvas);
}

static const SceneEntry day{"LaunchScene_Skeuomorphic", 1, buildLobby};
static const SceneEntry night{"LaunchScene_Neon", 2, buildLobby};

// The map shows the levels of the letter wheel; editions with a game of their own bring their own behaviours.
static const LobbyEntry levels{
    50, [](SceneObject& row) {
        if (!dynamic_cast<MRLMetaGameBehavior*>(&App::getBehavior().metaGameBehavior())) return;
        KitButton& map = addLobbyTab(row, "picture/map", {"levels_upper", "LEVELS"});
        map.clicked.add(map, [] { showWindow<LVSelectWorldController>(); });
    }};
