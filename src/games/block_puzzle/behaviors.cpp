/*
 * Ties the block puzzle to the app: it registers factories for its three behaviours under the
 * game's name and maps scene types to the edition's scenes. LoadScene goes through the name
 * mapping, while getActiveSceneType works from the build index.
 */
#include "games/block_puzzle/behaviors.h"

#include "app/editions/meta_game_behavior.h"
#include "core/c_utils.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/rules/chapter_generator.h"
#include "games/block_puzzle/rules/level_manager.h"
#include "games/block_puzzle/rules/player.h"

namespace Duskembly {

static const EditionBehaviors duskembly{Lorvanes::GameNames::Duskembly,
                                        [] { return std::make_unique<DSKGameplayBehavior>(); },
                                        [] { return std::make_unique<DSKMetaGameBeavior>(); },
                                        [] { return std::make_unique<DSKHackBehavior>(); }};

// -------------------------------------------------------------------------------------------------- scenes

SceneType DSKMetaGameBeavior::getActiveSceneType()
{
    const int index = Scenes::active()->buildIndex();
    // The index is cast directly, so the first three scenes of the build must keep the order of
    // the first three SceneType values. Any other index is logged and reported as Minigame.
    if (index >= 0 && index <= 2) return SceneType(index);
    logError("unknown scene type!");
    return SceneType::Minigame;
}

void DSKMetaGameBeavior::LoadScene(SceneType sceneType)
{
    CUtils::LoadSceneImmediate(GetSceneNameFromSceneType(sceneType));
}

std::string DSKMetaGameBeavior::GetSceneNameFromSceneType(SceneType sceneType)
{
    switch (sceneType) {
    case SceneType::Lobby:
        return "Ambershoal_Main";
    case SceneType::Game:
        return "Ambershoal_Game";
    case SceneType::Store:
        return "GameStoreScene";
    default:
        return toText(sceneType);
    }
}

// A level that is won already leads on to the player's by itself.
bool DSKMetaGameBeavior::PlayChangedLevel()
{
    const auto game = GamePlay::Instance();
    // The checks run from left to right, so the shared behaviour is asked only while a game is
    // running, undecided and has another level to go to.
    return game && !game->isOver() && game->hasAnotherLevel() && OwnScenesBehavior::PlayChangedLevel();
}

// --------------------------------------------------------------------------------------------- for testers

} // namespace Duskembly
