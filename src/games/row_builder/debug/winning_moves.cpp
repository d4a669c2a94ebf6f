// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "games/row_builder/board/board_pieces.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/screens/screens.h"
#include "games/row_builder/windows/clear_popups.h"

namespace {

// The next two tiles to swap: what doesn't stand right yet, and the letter that belongs there.
class RowMoves : public Component, public MoveTeller {
public:
    // Gives the taps for one swap at a time, worked out from the board as it stands, so nothing
    // has to be remembered between calls.
    std::vector<std::string> winningMoves() override
    {
        const auto board = CRHGameUIController::Instance();
        const auto& state = CRHGameDataController::Instance()->GameBoardState();
        // No moves at all when there is no board or no required word is left.
        if (!state || state->remainingRequiredWords.empty() || board->getRows().empty()) return {};
        if (board->IsAnimationInProgress()) return {"step 0.25"};
        const auto tap = [](const Cobblerush::TileSlot& slot) {
            return "tap " + pointOn(slot.letterTile->object());
        };
        for (const auto& row : board->getRows()) {
            if (row->IsSolved()) continue;
            for (const auto& wrong : row->TileSlots) {
                // The slot's uid is also the index of its letter in the wanted word.
                const char letter = row->desiredWord[size_t(wrong->uid)];
                if (wrong->letterTile->Letter == letter) continue;
                if (!wrong->letterTile->IsSelectionAllowed()) return {"step 0.25"};
                // The letter may come from any row, but only from a tile that is itself out of
                // place, so no swap breaks a letter that stands right. If a row for CAT shows TAC,
                // the T is wrong at 0, the C at 2 is free, and swapping them solves the row.
                for (const auto& other : board->getRows())
                    for (const auto& right : other->TileSlots)
                        if (right->letterTile->Letter == letter && isFree(*right)) {
                            // A tile may be selected already. If it is another one, it is tapped
                            // first to let it go; if it is the wrong one, only its partner still
                            // needs a tap.
                            const auto& taken = board->SelectedTile1;
                            if (taken && taken != wrong) return {tap(*taken)};
                            return taken ? std::vector{tap(*right)} : std::vector{tap(*wrong), tap(*right)};
                        }
            }
        }
        // Reached when no free tile has a letter that is needed, or when the letters stand right
        // but the model doesn't yet call the row solved.
        return {"step 0.25"};
    }

private:
    // It may be moved, and isn't where it belongs.
    static bool isFree(const Cobblerush::TileSlot& slot)
    {
        return slot.letterTile->IsSelectionAllowed() &&
               slot.letterTile->Letter != slot.ParentRow->desiredWord[size_t(slot.uid)];
    }
};
const TellerOn<CRHScreenGameplay, RowMoves> teller;

} // namespace
