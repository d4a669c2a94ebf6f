// Commands of the test driver.
#include "app/app.h"
#include "app/configs.h"
#include "engine/drive/driver.h"
#include "engine/storage/preferences.h"
#include "levels/lobby/bootstrapper.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/windows/result_windows.h"

namespace {

// Looks the first word up as an id and then as a scene name; without a match it lists the scene
// names. The returned text says why nothing was started and is empty on success.
std::string start(const std::vector<std::string>& words, std::ostream& out)
{
    const auto& config = *App::Configuration()->minigamesConfig;
    const MiniGame* game = words.empty() ? nullptr : config.GetMiniGameById(words[0]);
    for (const MiniGame& each : config.minigames)
        if (!game && !words.empty() && each.scene == words[0]) game = &each;
    if (!game) {
        for (const MiniGame& each : config.minigames) out << each.scene << '\n';
        return "minigame needs one of these";
    }
    if (words.size() > 1) {
        MinigamePlayerData data;
        // The hundreds give the rank and the rest the checkpoint: 325 becomes rankIndex 3 and
        // checkpointLevel 25. A word that isn't a number counts as 0.
        const int level = parseInt(words[1]).value_or(0);
        data.rankIndex = level / 100;
        data.checkpointLevel = level % 100;
        preferences().setText(game->id, data.toPrefs());
    }
    if (Bootstrapper::Instance()->IsLoadingScene) return "a scene is still loading";
    Bootstrapper::Instance()->HandlePlayMinigame(game->deeplinkIndex);
    return {};
}

const DriveCommand minigame{"minigame", "ID [LEVEL]: starts a minigame, at a level that was a checkpoint",
                            start};

} // namespace
