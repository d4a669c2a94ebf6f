// How the grid follows the finger.
#include "engine/base/values/text.h"
#include "games/shared/letters/word_text.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/play/word_search_controller.h"
#include "presentation/audio/lv_audio_controller.h"

#include <algorithm>

namespace WordSearch {

std::optional<Position> CharacterGrid::GetCharacterItemAtPosition(Vec2 world) const
{
    // The area of a cell includes the spacing, so a finger in a gap still hits a letter.
    const Vec2 full{CellFullWidth(), CellFullHeight()};
    for (const auto& row : characterItems)
        for (const auto& cell : row) {
            // Moves the origin from the cell's centre to its corner. With a full width of 100,
            // local x from -50 up to but not including 50 belongs to this cell, so neighbours
            // don't share an edge.
            const Vec2 at = cell->transform().toLocal(world) + full / 2;
            if (at.x >= 0 && at.x < full.x && at.y >= 0 && at.y < full.y)
                return Position{cell->Row, cell->Col};
        }
    return {};
}

static int AssignKeepSign(int sign, int amount) { return sign < 0 ? -std::abs(amount) : std::abs(amount); }

Position CharacterGrid::snapped(Position start, Position pointer, int columns)
{
    int dr = pointer.row - start.row, dc = pointer.col - start.col;
    const int big = std::max(std::abs(dr), std::abs(dc)), small = std::min(std::abs(dr), std::abs(dc));
    // Already straight or exactly diagonal, so the pointer's cell is the end.
    if (small == 0 || small == big) return pointer;
    // Picks the nearer direction; a tie goes to the diagonal. From (0,0), a pointer at row 1,
    // column 5 snaps to (0,5), and one at row 3, column 5 snaps to (3,3).
    if (small < big - small)
        (std::abs(dc) > std::abs(dr) ? dr : dc) = 0;
    else
        dc = AssignKeepSign(dc, dr);
    // A diagonal can run past the side: from row 0, column 7 of ten columns to (4,9), dc becomes
    // 4, is cut to 2, and dr follows, giving (2,9). Rows need no such limit, since dr is never
    // made longer.
    const int limited = std::clamp(start.col + dc, 0, columns - 1) - start.col;
    if (limited != dc) {
        dc = limited;
        dr = AssignKeepSign(dr, dc);
    }
    return {start.row + dr, start.col + dc};
}

void CharacterGrid::onPress(PointerEvent& event)
{
    const auto controller = WordSearchController::Instance();
    if (!controller || !controller->IsBoardActive()) return;
    const auto hit = GetCharacterItemAtPosition(event.world);
    if (!hit) return;
    isSelecting = true;
    startCharacter = lastEndCharacter = hit;
    // In the Custom mode this moves on to the next colour of the bucket, which the found word then
    // shares.
    AssignHighlightColor(*selectingHighlight, false);
    selectingHighlight->object().setActive(true);
    selectingHighlight->UpdateGridPosition(*hit, *hit);
    if (showWordTextPreview && wordTextPreview) {
        wordTextPreview->SetActive(true);
        wordTextPreview->SetText(toUpper(controller->GetWord(*hit, *hit)));
    }
    // lastSelectionEnd is still {-1, -1}, so this first call counts as a change and plays the
    // sound for one letter.
    UpdateSelectingHighlight(event.world);
}

void CharacterGrid::onDrag(PointerEvent& event)
{
    const auto controller = WordSearchController::Instance();
    if (controller && controller->IsBoardActive()) UpdateSelectingHighlight(event.world);
}

void CharacterGrid::UpdateSelectingHighlight(Vec2 world)
{
    if (!isSelecting || !startCharacter) return;
    const auto hit = GetCharacterItemAtPosition(world);
    // Off the letters, the drag keeps its last end.
    const Position end = hit ? snapped(*startCharacter, *hit, currentBoard->columnSize) : *lastEndCharacter;
    // Compares the cell under the pointer, not the snapped end. Different cells can snap to the
    // same end, which is why the sound below has a test of its own.
    const bool changed = hit && *hit != lastSelectionEnd;
    if (hit) lastSelectionEnd = *hit;
    PositionHighlight(*selectingHighlight, *startCharacter, end);
    if (changed) {
        selectingHighlight->UpdateGridPosition(*startCharacter, end);
        RecolorizeAllBoardText();
        const std::string word = WordSearchController::Instance()->GetWord(*startCharacter, end);
        if (end != *lastEndCharacter || *startCharacter == end)
            playSound("LetterSelect", cellsBetween(*startCharacter, end) - 1);
        if (showWordTextPreview && wordTextPreview) wordTextPreview->SetText(toUpper(word));
    }
    lastEndCharacter = end;
}

void CharacterGrid::onRelease(PointerEvent&)
{
    const auto controller = WordSearchController::Instance();
    const bool active = controller && controller->IsBoardActive();
    // Copied first, because endSelection clears both. It runs even if the board is no longer
    // active, so the drag doesn't stay on screen.
    const auto start = startCharacter, end = lastEndCharacter;
    endSelection();
    if (!start || !end || !active) return;
    // An empty answer means no word was found; the letters then go back to their colours, as the
    // drag's highlight is hidden by now.
    const std::string word = controller->OnWordSelected(*start, *end);
    if (word.empty())
        RecolorizeAllBoardText();
    else
        HighlightWordAsFound(word, *start, *end, true, word);
}

void CharacterGrid::endSelection()
{
    isSelecting = false;
    startCharacter.reset();
    lastEndCharacter.reset();
    lastSelectionEnd = {-1, -1};
    if (selectingHighlight) selectingHighlight->object().setActive(false);
    if (showWordTextPreview && wordTextPreview && wordTextPreview->isShowing())
        wordTextPreview->SetActive(false);
}

}
