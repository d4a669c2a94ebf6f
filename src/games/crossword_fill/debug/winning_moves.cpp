// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "games/crossword_fill/scene.h"
#include "games/crossword_fill/screens/game_screen.h"

using namespace Halvorine;

namespace {

// Sends words home that stand in another one's slot, then drags each answer to its own.
class FillInMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        const auto controller = HalvorineController::Instance();
        const auto& popup = *object().get<UIScreenGame_Halvorine>()->completePopup;
        if (popup.isShowing) return {};
        if (controller->GameState() != HalvorineController::CrossraveVuvuState::Playable) return {};
        const Grid& grid = *controller->XwordGrid;
        for (const auto& field : grid.existingFields)
            if (!field->cells.empty() && field->FilledWithValidAnswer() &&
                field->filledWord != field->secretIdealAnswer)
                return {"tap " + pointOn(freeCell(*field).object())};
        for (const auto& answer : grid.answerControl->instantiatedAnswers) { // in the tutorial's order
            const Halvorine::Field* field = grid.GetField(answer->word);
            if (answer->object().active() && field && !field->cells.empty() && !field->IsFilled())
                return {"swipe " + pointOn(answer->object()) + " " + pointOn(freeCell(*field).object())};
        }
        return {};
    }

private:
    // One that belongs to no other slot: there is no doubt which word is meant.
    static const Cell& freeCell(const Halvorine::Field& field)
    {
        for (Square* cell : field.cells)
            if (cell->Owners.size() == 1) return static_cast<const Cell&>(*cell);
        return static_cast<const Cell&>(*field.cells.front());
    }
};
const TellerOn<UIScreenGame_Halvorine, FillInMoves> teller;

} // namespace
