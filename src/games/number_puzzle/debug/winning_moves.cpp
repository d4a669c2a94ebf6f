// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "games/number_puzzle/screens/game_screen.h"

namespace {

// The next right number, cell first.
class NumberMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        const auto controller = NumbrelleController::Instance();
        if (!controller || controller->GameState() != Numbrelle::GameState::Playing) return {};
        if (controller->AutoFilling()) return {"step 0.5"};
        for (int id = 0; id < 81; id++) {
            const int solution = controller->GetCellSolution(id);
            if (controller->GetCellNumber(id) == solution) continue;
            const UIScreenGame_Numbrelle& view = *controller->numbrelleView;
            const std::string number = "tap " + pointOn(view.numberButton(solution).object());
            if (controller->GetSelectedCell() == id) return {number};
            return {"tap " + pointOn(view.cell(id).object()), number};
        }
        return {};
    }
};
const TellerOn<UIScreenGame_Numbrelle, NumberMoves> teller;

} // namespace
