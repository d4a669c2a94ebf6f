/*
 * Fills this game's page of the debug panel and answers the general debug tools when they ask for
 * something that depends on the game. The board tools look up the board at the moment of the press
 * and do nothing when it is absent or busy. Opening the level editor takes two steps joined by one
 * flag: editLevel raises it and loads the game, and addEditorIfAsked takes it down again and adds
 * the editor to the scene it is given.
 */
#include "games/pet_rescue/debug/debug_options.h"

#include "app/app.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "engine/scene/search.h"
#include "games/pet_rescue/behaviors.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/debug/level_editor.h"
#include "games/pet_rescue/debug/level_editor_ui.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/rules/okb_game_econ.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "player/player.h"

using namespace Oakumbry;

// While pets fall, the board has no room for another rescue.
static Press onBoard(void (OKBGameUIController::*tool)())
{
    // Only the member pointer is captured, so a press made once works on whichever board exists
    // when it is pressed.
    return [tool] {
        if (auto board = OKBGameUIController::Instance(); board && !board->busy()) (*board.*tool)();
    };
}

static Press inShelter(void (OKBShelterController::*tool)())
{
    return [tool] { (*OKBShelterController::Instance().*tool)(); };
}

static void completeThisChapter()
{
    // The cast is to a reference, so it throws std::bad_cast if the app runs with the economy of
    // another game.
    const auto& econ = dynamic_cast<const OKBGameEcon&>(App::getGameEcon());
    App::Player()->setLevel(econ.GetLastLevelInChapter(econ.GetCurrentChapter(App::Player()->level())));
    // onBoard makes a press, and the last pair of parentheses runs it at once. With no idle board
    // only the change of level above takes effect.
    onBoard (&OKBGameUIController::QAHACK_ClearLevel)();
}

static void editLevel()
{
    // Raised before the load, because the flag is meant for the game scene that opens next.
    OakumbryLevelEditor::levelEditEnabled = true;
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
    OptionsPanel::hide();
}

DebugOptions_Oakumbry::DebugOptions_Oakumbry()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303)});
    using Board = OKBGameUIController;
    using Shelter = OKBShelterController;
    add("Game", {{"CompleteLevel", "Complete Level", 105, onBoard(&Board::QAHACK_ClearLevel)},
                 {"CompleteChapter", "Complete Chapter", 106, completeThisChapter},
                 {"GiveRandomPetInGame", "Give Random Pet", 108, onBoard(&Board::QAHACK_GiveRandomPet)},
                 levelInfo(110)});
    add("Shelter",
        {{"GoToShelterScene", "Go To Shelter Scene", 100, OakumbryController::OpenShelter},
         {"GiveRandomPet", "Give Random Pet", 101, inShelter(&Shelter::QAHACK_GiveRandomPet)},
         {"MaxOutShelter", "Max Out Shelter", 102, inShelter(&Shelter::QAHACK_MaxOutShelter)},
         {"EmptyShelter", "Empty Shelter", 103, inShelter(&Shelter::QAHACK_EmptyShelter)},
         {"ResetPickupTime", "Reset Pickup Time", 104, inShelter(&Shelter::QAHACK_ResetPickupTIme)}});
    add("Level", {{"GoToLevelEditMode", "Go To Level Edit", 100, editLevel}});
}

namespace Oakumbry {

// ------------------------------------------------------------ the edition's tools

static const std::string missing = "HACK NOT IMPLEMENTED YET!";

void OKBHackBehavior::Hack_CompleteLevelBehavior()
{
    if (auto board = OKBGameUIController::Instance(); board && !board->busy()) board->QAHACK_ClearLevel();
}

void OKBHackBehavior::Hack_CompleteChapterBehavior() { DebugMessageDisplay::DisplayMessage(missing, 3); }

void OKBHackBehavior::Hack_RestartLevel() { DebugMessageDisplay::DisplayMessage(missing, 3); }

OptionPage& OKBHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Oakumbry::Instance(); }

void OKBHackBehavior::AppendGameLevelInfo(std::string& info) { info += missing; }

} // namespace Oakumbry

void OKBHackBehavior::addEditorIfAsked(SceneObject& game)
{
    // std::exchange reads the flag and lowers it in one step, so one request opens the editor in
    // one scene and not in those after it.
    if (std::exchange(OakumbryLevelEditor::levelEditEnabled, false)) addLevelEditor(game);
}

// True in both modes of the editor, since it asks only whether the editor exists.
bool OKBHackBehavior::isEditing() { return static_cast<bool>(OakumbryLevelEditor::Instance()); }

void OKBHackBehavior::testEditedLevel()
{
    if (auto* editor = findObject<OKBLevelEditorUI>()) editor->TestLevel();
}
