/*
 * Fits answer lines into the safe area. chooseColumns turns word lengths into a column layout,
 * from which a cell size and then line positions follow. The layout is kept in members, so
 * ScaleToFit can work out sizes again later without the words. It runs late in every frame and
 * does its work only when the area has changed.
 */
#include "crossword/board/word_region_base.h"

#include "app/editions/game_behavior.h"
#include "crossword/board/cells/line_word.h"
#include "crossword/board/rules/answer_rules.h"
#include "events/alphabet/alphabet2_manager.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/puzzle_collection/puzzle_piece.h"

Vec2 WordRegionBase::safeSize() const
{
    return safeAreaWithinParent ? safeAreaWithinParent->transform().size() : Vec2();
}

void WordRegionBase::chooseColumns(const std::vector<std::string>& words)
{
    // columnsFor wants the shortest word first, so the words must be sorted before they come here.
    std::vector<int> lengths;
    for (const std::string& word : words) lengths.push_back(lettersOf(word));
    const LineColumns columns = columnsFor(lengths);
    numCol = columns.columns;
    numRow = columns.rows;
    maxCellInWidth = columns.widest;
    RecalculateCellSize();
}

void WordRegionBase::RecalculateCellSize()
{
    const CellFit fit = fitCells({numCol, numRow, maxCellInWidth}, safeSize(), cellGap());
    cellSize = fit.size;
    startFirstColX = fit.start;
    hasLongLine = fit.longLine;
}

void WordRegionBase::SetLinesPosition()
{
    // Uses each lineWidth as it stands, so widths must be updated before this is called.
    std::vector<float> widths;
    for (const auto& line : lines) widths.push_back(line->lineWidth);
    const auto places = placesOfLines(widths, {numCol, numRow, maxCellInWidth},
                                      {cellSize, startFirstColX, hasLongLine}, safeSize(), cellGap());
    for (size_t i = 0; i < lines.size(); i++) lines[i]->transform().setLocalPosition(places[i]);
}

// Asking also stores the new size, so a change is reported once: 1020 by 730 gives true, then
// false until the size differs again.
bool WordRegionBase::safeAreaChanged()
{
    const Vec2 size = safeSize();
    if (!safeAreaWithinParent || size == Vec2{previousSafeWidth, previousSafeHeight}) return false;
    previousSafeWidth = size.x;
    previousSafeHeight = size.y;
    return true;
}

void WordRegionBase::ScaleToFit()
{
    if (!safeAreaChanged()) return;
    RecalculateCellSize();
    for (const auto& line : lines) {
        line->cellSize = cellSize;
        line->SetLineWidth();
        line->ReBuild();
    }
    SetLinesPosition();
}

Routine WordRegionBase::ScaleToPositionAndFitLate()
{
    // Positions are set again one frame later, and the fit is tried after another.
    co_await nextFrame();
    SetLinesPosition();
    co_await nextFrame();
    ScaleToFit();
}

std::vector<int> WordRegionBase::getAvailableLineIndices() const
{
    // No line has index -1, so an absent event excludes nothing. With 6 lines, a letter tile on 2
    // and a puzzle piece on 4, the result is 0, 1, 3, 5.
    int letterTile = -1, puzzlePiece = -1;
    if (auto letters = Alphabet2Manager::Instance(); letters && Alphabet2Manager::IsAvailable() &&
                                                     letters->canAddGameplayTile() &&
                                                     !letters->GetCurrentCollectionLetter().empty())
        letterTile = letters->GetAbWordIndex();
    if (auto puzzle = PuzzleCollectionUIController::Instance();
        puzzle && PuzzleCollectionHandler::PlayingChallenge())
        puzzlePiece = puzzle->GetPuzzleWordIndex();
    std::vector<int> available;
    for (int i = 0; i < int(lines.size()); i++)
        if (i != letterTile && i != puzzlePiece) available.push_back(i);
    return available;
}
