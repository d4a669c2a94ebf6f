// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "games/scratch_cards/board/scratch_button.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "games/scratch_cards/screens/main_screen.h"

namespace ScratcherGame {
namespace {

// Sits beside the ScratchButton and answers from the live state of the game, so the answer has to
// be asked for again after each move.
class ScratchMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        const auto game = ScratcherGameController::Instance();
        // No moves at all until a card's mode is running.
        if (!game || !game->getCurMode()) return {};
        return {ScratchButton::Instance()->button->interactable() ? "tap \"Scratch Button\"" : "step 0.5"};
    }
};
const TellerOn<ScratchButton, ScratchMoves> teller;

} // namespace
} // namespace ScratcherGame
