#include "debug/debug_options_oakumbry.h"

#include "app/app.h"
#include "engine/drive/driver.h"
#include "games/pet_rescue/board/game_ui_controller.h"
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
    if (auto board = OKBGameUIController::Instance(); board && !board->busy())
        board->QAHACK_GiveRandomPet();
}

void DebugOptions_Oakumbry::LastLevelOfChapter()
{
    const auto& econ = dynamic_cast<const OKBGameEcon&>(App::getGameEcon());
    App::Player()->setLevel(econ.GetLastLevelInChapter(econ.GetCurrentChapter(App::Player()->level())));
    App::Player()->SoftSave();
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
}

void DebugOptions_Oakumbry::GivePetToShelter() { OKBShelterController::Instance()->QAHACK_GiveRandomPet(); }
void DebugOptions_Oakumbry::MaxOutShelter() { OKBShelterController::Instance()->QAHACK_MaxOutShelter(); }
void DebugOptions_Oakumbry::EmptyShelter() { OKBShelterController::Instance()->QAHACK_EmptyShelter(); }
void DebugOptions_Oakumbry::ResetPickupTime() { OKBShelterController::Instance()->QAHACK_ResetPickupTIme(); }
