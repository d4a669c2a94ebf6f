/*
 * Puts a layout on the cells of a card and follows the scratching until the card is done. Init
 * collects the cells, asks the subclass for a layout and keeps the labels of the winning cells.
 * Once the cells and the bonus cell are open, TileScratched hands those labels to the controller,
 * whether the player opened them singly or through ScratchAll. The gold mine also cuts one picture
 * into covers and shows the winning numbers.
 */
#include "games/scratch_cards/play/scratcher_game_mode.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/image.h"
#include "games/scratch_cards/board/scratch_button.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "player/economy/game_econ.h"

#include <algorithm>

namespace ScratcherGame {

void ScratcherGameMode::collectCells()
{
    // Makes repeated calls harmless: the gold mine collects before the base class does.
    if (!myCells.empty()) return;
    for (ScratchCellDisplay* cell : cellParent->allBelow<ScratchCellDisplay>(true))
        if (BonusPrizeCell != cell) myCells.push_back(cell);
}

void ScratcherGameMode::put(ScratchCellDisplay& cell, const CellContent& content)
{
    cell.Init(content);
    if (!content.wins) return;
    rewardCells.push_back(cell.prizeText);
    if (content.number >= 0) rewardCells.push_back(cell.secondaryText);
}

void ScratcherGameMode::Init(int result)
{
    ScratchButton::Instance()->SetCollectText(
        formatted(Decimal(result) / 100, App::getGameEcon().numberFormatDecimal()));
    InitButtons(result);
}

void ScratcherGameMode::InitButtons(int result)
{
    collectCells();
    rewardCells.clear();
    // The layout needs the number of cells, so they are collected first. It must return at least
    // that many.
    const CardLayout card = layOut(result, int(myCells.size()));
    for (size_t i = 0; i < myCells.size(); i++) put(*myCells[i], card.cells[i]);
    if (BonusPrizeCell) put(*BonusPrizeCell, card.bonus);
}

void ScratcherGameMode::TileScratched()
{
    const bool closed =
        std::any_of(myCells.begin(), myCells.end(), [](const auto& cell) { return !cell->collected; });
    // While ScratchAll runs, the routine itself reports the end, so calls from in between are
    // ignored.
    if (scratchingAll || closed || (BonusPrizeCell && !BonusPrizeCell->collected)) return;
    ScratcherGameController::Instance()->FinishScratching(rewardCells);
}

void ScratcherGameMode::ScratchAll()
{
    if (std::exchange(scratchingAll, true)) return;
    startRoutine(scratchAll());
}

Routine ScratcherGameMode::scratchAll()
{
    // A copy, because the order of `myCells` ties cells to their contents and to their piece of
    // the picture.
    std::vector<Ref<ScratchCellDisplay>> order = myCells;
    Random().shuffle(order);
    for (const auto& cell : order) {
        if (cell->collected) continue;
        cell->OnCollect();
        co_await seconds(0.2f);
    }
    if (BonusPrizeCell) BonusPrizeCell->OnCollect();
    // Must be cleared before the call below, which would otherwise return at once.
    scratchingAll = false;
    TileScratched();
}

// ----------------------------------------------------------------------------------------------- gold mine

ImageData blockOf(const Picture& picture, int column, int row, int width, int height)
{
    return {picture.pixels(column * width, row * height, width, height), width};
}

void ScratcherModeGoldMine::Init(int result)
{
    // SliceSprite works out its rows from the number of cells, so they have to be known before the
    // base class runs.
    collectCells();
    if (!std::exchange(hasSliced, true)) SliceSprite();
    ScratcherGameMode::Init(result);
}

CardLayout ScratcherModeGoldMine::layOut(int prize, int cells)
{
    CardLayout card = layOutGoldMine(prize, cells, int(CoinSecondaryValueDisplay.size()), sharedRandom());
    // In range, because the layout fills the winning numbers up to the number of displays.
    for (size_t i = 0; i < CoinSecondaryValueDisplay.size(); i++)
        CoinSecondaryValueDisplay[i]->setText(toText(card.winningNumbers[i]));
    return card;
}

void ScratcherModeGoldMine::SliceSprite()
{
    // Counts on full rows. With 15 cells in 5 columns there are 3 rows, and cell 7 gets column 2
    // and row 1, while cell 0 gets the top row, 2.
    const int rows = int(myCells.size()) / columns;
    const int width = int(mySprite->size().x) / columns, height = int(mySprite->size().y) / rows;
    for (int i = 0; i < int(myCells.size()); i++) {
        // Cells go from the top down, pixels from the bottom up.
        DisplayImage(*myCells[size_t(i)],
                     blockOf(*mySprite, i % columns, rows - 1 - i / columns, width, height));
    }
}

void ScratcherModeGoldMine::DisplayImage(ScratchCellDisplay& cell, const ImageData& data)
{
    // Four bytes make a pixel; the lower limit on the width avoids a division by zero.
    const int height = int(data.myColors.size()) / 4 / std::max(data.myWidth, 1);
    cell.getCoverImage()->setPicture(Picture::fromPixels(data.myWidth, height, data.myColors).get());
    cell.getCoverImage()->object().setActive(true);
}

} // namespace ScratcherGame
