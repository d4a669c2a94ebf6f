/*
 * Prepares the board for a level and makes its tiles. Init() resets the state of the turn and
 * starts build(), a routine that removes the old columns, fills the new ones tile by tile and at
 * last opens the tutorial if one is due; initilizing stays true for all that time. The functions
 * that make letters and pets serve during play as well, when the turn refills empty columns,
 * pushes letters in from below or sends another pet.
 */
#include "games/pet_rescue/board/game_ui_controller.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "games/pet_rescue/behaviors.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/player.h"
#include "presentation/localization/localization.h"

namespace Oakumbry {

void OKBGameUIController::InitMonoSingleton()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
}

void OKBGameUIController::writeHeader()
{
    // The game mode is first set in build(), so before that there is no level to write.
    if (!gamemode) return;
    UpdateRemainingPetsUI();
    levelText->setText(formatText(Localization::Localize("level_#", "Level {0}"), gamemode->level()));
}

void OKBGameUIController::Init(std::shared_ptr<OKBLevelData> level)
{
    initilizing = true;
    myDisplay->DeselectAllTiles();
    // Cleared as a whole, without restoring each tile's look, because build() destroys the old
    // columns.
    selected.clear();
    submitButton->object().setActive(false);
    data = std::move(level);
    // A level under the editor's hands stays as it is.
    if (App::Player()->level() > 1 && !OKBHackBehavior::isEditing()) data->RandomizeData();
    // A build or a turn still running would go on working on the new board. Stopped midway, it
    // cannot lower its own flags, so they are reset on the next line.
    stopAllRoutines();
    processingPetAnimation = won = false;
    startRoutine(build());
}

Routine OKBGameUIController::build()
{
    gamemode = &OakumbryController::Instance()->currentGame();
    UpdateProgressUI();
    writeHeader();
    // One old column goes at the end of each frame. The first child is looked up after the wait,
    // since it may have gone in the meantime.
    while (!columnParent->children().empty()) {
        co_await endOfFrame();
        if (SceneObject* first = columnParent->child(size_t(0))) first->destroyNow();
    }
    columns.clear();
    for (const auto& column : data->colData) AddNewCol(column);
    // The editor may change the list while it is filled.
    const auto all = columns;
    for (const auto& column : all) {
        co_await AddLettersToColumn(column, column->myData().initialLetters());
        // The reference is tested again, as the column may have been destroyed while its letters
        // were dropping in.
        if (column && column->myData().initialPet) co_await AddPetToColumn(column);
    }
    co_await seconds(0.4f);
    // A board that starts without a word gets letters from below until it has one.
    if (!wordLeft() && !OKBHackBehavior::isEditing()) co_await AddLetterToColumnsBottom();
    OnLevelCreated();
    if (LVFTUXManager::IsShowing() && !OKBHackBehavior::isEditing())
        if (auto tutorial = LVFTUXManager::Instance()) {
            tutorial->ShowFTUX();
            inFTUX = true;
            for (const auto& button : hintButtons) button->setInteractable(false);
        }
    initilizing = false;
}

void OKBGameUIController::AddNewCol(std::shared_ptr<ColData> column)
{
    // The scene owns the copy, under columnParent; columns only refers to it.
    auto& made = *OKBColumn->copy(columnParent.get()).get<OKBGameColumn>();
    made.Init(std::move(column));
    columns.push_back(&made);
}

OKBLetterTile& OKBGameUIController::newLetter(OKBGameColumn& column, char letter, bool topTile)
{
    auto& tile = *OKBTile->copy(&column.object()).get<OKBLetterTile>();
    tile.SetLetter(
        toLower(std::string(1, letter))[0]); // a level file may have capitals, which no hint would find
    MakeSpecialTile(tile, topTile);
    return tile;
}

Routine OKBGameUIController::AddLettersToColumn(Ref<OKBGameColumn> column, std::string letters)
{
    for (size_t i = 0; i < letters.size(); i++) {
        co_await seconds(0.05f);
        if (!column) co_return;
        // Letters are stacked from the bottom up: of "cat", the c lies lowest and the t is the top
        // tile.
        column->AddTile(newLetter(*column, letters[i], i + 1 == letters.size()));
    }
    co_await physicsStep();
}

Routine OKBGameUIController::AddPetToColumn(Ref<OKBGameColumn> column)
{
    co_await seconds(0.02f);
    if (!column) co_return;
    auto& pet = *petTileTemplate->copy(&column->object()).get<OKBPetTile>();
    pet.DisplayPet(OKBShelterController::Instance()->GetRandomPet());
    column->AddTile(pet);
}

void OKBGameUIController::AddLettersToColumnBottom(OKBGameColumn& column, char letter)
{
    column.AddTileBottom(newLetter(column, letter, false));
}

void OKBGameUIController::MakeSpecialTile(OKBLetterTile& tile, bool topTile)
{
    // Chances are percentages, rolled in turn, and a tile gets one extra at most. With balloon 10
    // and crate 20, a crate comes to 20% of the remaining 90%, that is 18%. A top tile skips the
    // balloon roll, so there the crate has its full 20%.
    auto happens = [](float percent) { return sharedRandom().unit() * 100 < percent; };
    if (!topTile && happens(data->balloonChance))
        tile.setHasBalloon(true);
    else if (happens(data->crateChance))
        tile.setHasCrate(true);
    else if (happens(data->spiderWebChance))
        tile.setHasSpiderWeb(true);
}

} // namespace Oakumbry
