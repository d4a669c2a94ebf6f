// The windows between the levels of a minigame, in the gallery.
#include "debug/gallery/samples.h"
#include "engine/base/values/format.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/result_windows.h"
#include "minigames/framework/windows/shorthands.h"

template <class W> static void sampleOf(W& content)
{
    if (!game()) SceneObject::create("Host").add<MinigameManager>();
    content.callLater(0.1f, [&content] { // once the host is awake
        game()->currentPlayerData.rankIndex = 1;
        game()->currentPlayerData.checkpointLevel = 25;
        game()->currentPlayerData.checkpointsReached = 3;
        content.onEnable();
    });
}

static const WindowSample<MinigamesGameOver_Window> gameOver{sampleOf};
static const WindowSample<MinigamesCheckpoint_Window> checkpoint{sampleOf};
static const WindowSample<MinigamesRankup_Window> rankUp{sampleOf};
