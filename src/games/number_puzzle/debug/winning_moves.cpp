// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "games/number_puzzle/screens/game_screen.h"

namespace {

// The next right number, cell first. Wrong ones are erased before, a tap at a time: they may have used up a
// key, and the pad moves when it comes back.
class NumberMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        const auto controller = NumbrelleController::Instance();
        if (!controller || controller->GameState() != Numbrelle::GameState::Playing) return {};
        if (controller->AutoFilling()) return {"step 0.5"};
        const UIScreenGame_Numbrelle& view = *controller->numbrelleView;
        for (int id = 0; id < 81; id++) {
            const int placed = controller->GetCellNumber(id);
            if (placed < 1 || placed == controller->GetCellSolution(id)) continue;
            const bool selected = controller->GetSelectedCell() == id;
            return {"tap " + pointOn(selected ? view.numberButton(placed).object() : view.cell(id).object())};
        }
        for (int id = 0; id < 81; id++) {
            const int solution = controller->GetCellSolution(id);
            if (controller->GetCellNumber(id) == solution) continue;
            const std::string number = "tap " + pointOn(view.numberButton(solution).object());
            if (controller->GetSelectedCell() == id) return {number};
            return {"tap " + pointOn(view.cell(id).object()), number};
        }
        return {};
    }
};
const TellerOn<UIScreenGame_Numbrelle, NumberMoves> teller;

} // namespace
