/*
 * Each shortcut hands its work to whoever owns the state: the edition's hack behavior, the open
 * board, the player and the game's controller, or the shelter. The page keeps nothing itself and
 * is one object, made at first use. The `pets` command at the end calls the same methods through a
 * table of names, so a tester on the page and a script reach the same code.
 */
#include "debug/debug_options_oakumbry.h"

#include "app/app.h"
#include "engine/drive/driver.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/editor/level_editor.h"
#include "games/pet_rescue/oakumbry_controller.h"
#include "games/pet_rescue/rules/okb_game_econ.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "levels/editions/game_behavior.h"
#include "player/player.h"

using namespace Oakumbry;

DebugOptions_Oakumbry& DebugOptions_Oakumbry::Instance()
{
    static DebugOptions_Oakumbry page;
    return page;
}

void DebugOptions_Oakumbry::CompleteLevel()
{
    App::getBehavior().hackBehavior().Hack_CompleteLevelBehavior();
}

void DebugOptions_Oakumbry::GiveRandomPet()
{
    // Without a board, or while it is busy, the request is dropped and not kept for later.
    if (auto board = OKBGameUIController::Instance(); board && !board->busy())
        board->QAHACK_GiveRandomPet();
}

void DebugOptions_Oakumbry::LastLevelOfChapter()
{
    // The cast is to a reference, so it throws std::bad_cast when the running edition's economy is
    // of another kind.
    const auto& econ = dynamic_cast<const OKBGameEcon&>(App::getGameEcon());
    // The player's level gives the chapter, and the chapter its last level. The old level is
    // overwritten and not remembered here. It is set and saved before the chapter mode is loaded.
    App::Player()->setLevel(econ.GetLastLevelInChapter(econ.GetCurrentChapter(App::Player()->level())));
    App::Player()->SoftSave();
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
}

void DebugOptions_Oakumbry::EditLevel()
{
    // The switch has to be on before the load that follows. Nothing here turns it off again.
    OakumbryLevelEditor::levelEditEnabled = true;
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
}

void DebugOptions_Oakumbry::GivePetToShelter() { OKBShelterController::Instance()->QAHACK_GiveRandomPet(); }
void DebugOptions_Oakumbry::MaxOutShelter() { OKBShelterController::Instance()->QAHACK_MaxOutShelter(); }
void DebugOptions_Oakumbry::EmptyShelter() { OKBShelterController::Instance()->QAHACK_EmptyShelter(); }
void DebugOptions_Oakumbry::ResetPickupTime() { OKBShelterController::Instance()->QAHACK_ResetPickupTIme(); }

// The same for the test driver.
static std::string run(const std::vector<std::string>& words, std::ostream&)
{
    auto& page = DebugOptions_Oakumbry::Instance();
    // A new option needs a line in this table and its name in the help text of the command below.
    const std::pair<const char*, void (DebugOptions_Oakumbry::*)()> options[] = {
        {"win", &DebugOptions_Oakumbry::CompleteLevel},      {"pet", &DebugOptions_Oakumbry::GiveRandomPet},
        {"last", &DebugOptions_Oakumbry::LastLevelOfChapter}, {"edit", &DebugOptions_Oakumbry::EditLevel},
        {"adopt", &DebugOptions_Oakumbry::GivePetToShelter}, {"fill", &DebugOptions_Oakumbry::MaxOutShelter},
        {"empty", &DebugOptions_Oakumbry::EmptyShelter},     {"due", &DebugOptions_Oakumbry::ResetPickupTime}};
    // The first word alone decides and further words are ignored: `pets fill` runs MaxOutShelter.
    // No word at all ends in the message below.
    for (const auto& [name, option] : options)
        if (!words.empty() && words[0] == name) {
            (page.*option)();
            return {};
        }
    return "there is no such option";
}
static const DriveCommand pets{
    "pets", "win|pet|last|edit|adopt|fill|empty|due: what testers can do in the pet rescue game", run};
