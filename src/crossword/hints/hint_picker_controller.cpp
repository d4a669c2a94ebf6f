/*
 * Opens and closes the screen on which a letter is picked and holds the one cell chosen so far.
 * Opening lifts the board with a temporary canvas, and a pick or a cancel changes only the
 * selection. Confirming hands line and cell to WordRegion and then closes. Closing goes through
 * the cancel step, so the selection is cleared together with the free flag and the canvas.
 */
#include "crossword/hints/hint_picker_controller.h"

#include "app/app.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "store/offers/out_of_coins.h"

static std::string pickEmpty()
{
    return Localization::Localize("hintpicker_pick_empty", "Pick an empty box to reveal that letter");
}

void HintPickerController::OnHintPickButtonClicked(bool free)
{
    MainController* level = MainController::instance();
    if (level && level->IsLevelComplete()) return;
    // Only a check: nothing is debited here. Whether the hint is free is remembered in isFreeOne
    // until the choice is confirmed.
    if (!free && CurrencyController::GetBalance() < App::getGameEcon().HintPickerCost()) {
        logError("hint picker ooc");
        offerCoins(TrackerPurchasePoints::Game_HPK_OOC);
        return;
    }
    if (level) { // a mega hint that is still on its way may end the level
        // Removing first keeps a second opening from subscribing twice. Closing does not
        // unsubscribe, so the handler may also run while the picker is already closed; it copes
        // with a missing selection and canvas.
        level->onLevelComplete.remove(*this);
        level->onLevelComplete.add(*this, &HintPickerController::OnHintPickCloseButtonClicked);
    }
    isFreeOne = free;
    HintPickerGroup->setActive(true);
    HintPickerText->setText(pickEmpty());
    HintPickerText->object().setActive(true);
    closeButton->setActive(!free);
    if (gameHintPickerButton) keepOver(*closeButton, *gameHintPickerButton);
    // Order 2 lies above the picking screen, whose canvas has order 1 in the same layer. The test
    // keeps a repeated opening from adding a second canvas.
    if (!wordRegionCanvas) {
        wordRegionCanvas = &WordRegionGroup->add<Canvas>();
        wordRegionCanvas->ownSorting = true;
        wordRegionCanvas->sortingLayer = "Foreground";
        wordRegionCanvas->order = 2;
    }
    IsPickingHint = true;
}

void HintPickerController::HintCellPicked(LineWord& line, Cell& cell)
{
    // The old cell is restored before the new one is marked, so picking the same cell twice leaves
    // it marked.
    if (selectedCell) selectedCell->SetPickerHintSpriteSwap(true);
    selectedLine = &line;
    selectedCell = &cell;
    cell.SetPickerHintSpriteSwap(false);
    buttonsGroup->setActive(true);
    HintPickerText->setText(Localization::Localize("hintpicker_confirm_choice", "Confirm your choice"));
}

void HintPickerController::OnHintPickConfirmButtonClicked()
{
    // Has to come before closing, which clears the line, the cell and isFreeOne. Without a
    // selection the picker just closes.
    if (selectedLine && selectedCell)
        WordRegion::instance()->HintClick(isFreeOne, selectedLine.get(), selectedCell.get(), true);
    OnHintPickCloseButtonClicked();
}

void HintPickerController::OnHintPickCancelButtonClicked()
{
    if (selectedCell) selectedCell->SetPickerHintSpriteSwap(true);
    selectedLine = nullptr;
    selectedCell = nullptr;
    buttonsGroup->setActive(false);
    HintPickerText->setText(pickEmpty());
}

void HintPickerController::OnHintPickCloseButtonClicked()
{
    OnHintPickCancelButtonClicked();
    isFreeOne = false;
    HintPickerGroup->setActive(false);
    if (wordRegionCanvas) wordRegionCanvas->destroy();
    wordRegionCanvas = nullptr;
    IsPickingHint = false;
}
