// Tells the test driver which moves win the level.
#include "app/editions/game_behavior.h"
#include "engine/drive/driver.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/screens/ftux_tutorial.h"
#include "games/word_guess/screens/game_screen.h"
#include "presentation/kit/buttons.h"
#include "presentation/windows/window_manager.h"

namespace {

// Types the hidden word, but for what the tutorial asks for instead.
class WinningGuess : public Component, public MoveTeller {
public:
    // Tells one step at a time, chosen from the state of the board at that moment, so the driver
    // has to ask again after each move. The checks go from the tutorial's demands to ordinary
    // typing. No moves are told while the level isn't active or a window is queued.
    std::vector<std::string> winningMoves() override
    {
        const auto game = VorrowickController::Instance();
        const auto windows = LVWindowManager::Instance();
        if (game->gameState != Vorrowick::GameState::Active || (windows && windows->HasQueuedWindows()))
            return {};
        const InputWord& row = *game->inputWord;
        const auto tap = [&](const std::string& letter) {
            return "tap " + pointOn(game->inputLetterButtons->GetButton(letter)->object());
        };
        const Button& onwards = *game->gameScreen()->ftuxTutorial->continueButton;
        // A dash stands for no letter at all: the tutorial waits for its continue button, or the
        // driver waits half a second until that button answers.
        if (row.onlyAllowedLetter == "-")
            return {onwards.answers() ? "tap " + pointOn(onwards.object()) : "step 0.5"};
        if (!row.allowInput || row.nextInputPos() < 0) return {"step 0.2"};
        if (!row.onlyAllowedLetter.empty()) return {tap(row.onlyAllowedLetter)};
        // What is typed already may be wrong.
        if (!game->RequiredWord().starts_with(row.GetCurrentInput()))
            return {"tap " + pointOn(row.tiles().front()->object())};
        // With BRAVO hidden and BR typed, this taps A; with BX typed, the check above has already
        // tapped the first tile instead.
        return {tap(InputWord::GetRequiredLetter(row.nextInputPos()))};
    }
};
const TellerOn<VorrowickController, WinningGuess> teller;

} // namespace
