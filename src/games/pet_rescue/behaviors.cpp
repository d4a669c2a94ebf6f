/*
 * Ties the pet rescue edition to the rest of the app: it supplies factories for its three
 * behaviours, translates between scenes and scene types in both directions, and passes level
 * changes and purchases on to the board and the shelter. The base class still does the real work
 * of setting and playing a level; the overrides here add a step before it or a condition to it.
 * The two helpers at the end apply one state to a list of objects or canvas groups and register
 * their methods under message names.
 */
#include "games/pet_rescue/behaviors.h"

#include "engine/scene/scene.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/shelter/shelter_controller.h"

namespace Oakumbry {

// Each factory makes a new behaviour on every call and hands its ownership to the caller.
static const EditionBehaviors behaviors{Lorvanes::GameNames::Oakumbry,
                                        [] { return std::make_unique<OKBGameplayBehavior>(); },
                                        [] { return std::make_unique<OKBMetaGameBehavior>(); },
                                        [] { return std::make_unique<OKBHackBehavior>(); }};

// The cases follow the order of the scenes in the build, so moving a scene there means changing
// the numbers here. An index outside 0 to 4 counts as a minigame.
SceneType OKBMetaGameBehavior::getActiveSceneType()
{
    switch (Scenes::active()->buildIndex()) {
    case 0:
        return SceneType::Bootstrap;
    case 1:
        return SceneType::Lobby;
    case 2:
        return SceneType::Game;
    case 3:
        return SceneType::Special;
    case 4:
        return SceneType::Store;
    default:
        return SceneType::Minigame;
    }
}

// Not by a win: the player is sent there, and begins anew, be it the same level.
void OKBMetaGameBehavior::setPlayerLevel(int level)
{
    // The standing hint is kept by level number. If the player is set to the level they are
    // already on, that number would still match and the next hint would be free.
    Oakumbry::OKBGameUIController::forgetHint();
    OwnScenesBehavior::setPlayerLevel(level);
}

void OKBMetaGameBehavior::OnPurchaseGiven() { OKBShelterController::oweFullPickup(); }

std::string OKBMetaGameBehavior::GetSceneNameFromSceneType(SceneType type)
{
    switch (type) {
    case SceneType::Lobby:
        return "OKB_Main";
    case SceneType::Game:
        return "OKB_Game";
    case SceneType::Minigame:
        return "minigame_framework";
    case SceneType::Special:
        return "OKB_Shelter";
    case SceneType::Store:
        return "GameStoreScene";
    default:
        return toText(type);
    }
}

// A level that is won already leads on to the player's by itself.
bool OKBMetaGameBehavior::PlayChangedLevel()
{
    // The base is asked last, so it is not called at all without a controller or when no other
    // level waits.
    const auto game = OakumbryController::Instance();
    return game && game->currentGame().hasAnotherLevel() && OwnScenesBehavior::PlayChangedLevel();
}

// ------------------------------------------------------------------------------------------------- helpers

void ToggleActiveMessageHelper::ToggleState(bool active)
{
    for (const auto& object : targetObject)
        if (object) object->setActive(active);
}

void ToggleActiveMessageHelper::receivers(Receivers& on)
{
    // Messages find their method by these strings, which the compiler does not check against the
    // method names.
    on("ToggleActive", &ToggleActiveMessageHelper::ToggleActive);
    on("ToggleInactive", &ToggleActiveMessageHelper::ToggleInactive);
    on("ToggleState", &ToggleActiveMessageHelper::ToggleState);
}

void ToggleCanvasAlphaMessageHelper::ToggleState(bool visible)
{
    // Only the alpha changes; the objects themselves stay active.
    for (const auto& group : targetObject)
        if (group) group->setAlpha(visible ? 1 : 0);
}

void ToggleCanvasAlphaMessageHelper::receivers(Receivers& on)
{
    on("ToggleVisible", &ToggleCanvasAlphaMessageHelper::ToggleVisible);
    on("ToggleInvisible", &ToggleCanvasAlphaMessageHelper::ToggleInvisible);
    on("ToggleState", &ToggleCanvasAlphaMessageHelper::ToggleState);
}

} // namespace Oakumbry
