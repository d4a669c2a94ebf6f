// Commands of the test driver.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/drive/driver.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "player/player.h"

namespace {

// Gives back an empty string when the level was started, and otherwise the text that explains the
// command.
std::string goToLevel(const std::vector<std::string>& words, std::ostream&)
{
    const auto level = words.empty() ? std::nullopt : parseInt(words[0]);
    const auto controller = VorrowickController::Instance();
    if (!level || *level < 1 || !controller)
        return "guess needs the number of a level, in the word-guessing game";
    App::Player()->setLevel(*level);
    // LoadSave accepts a save whose level is not below the player's, so one of level 30 would
    // still pass after a jump to level 5.
    controller->DeletePreviousSave();
    controller->PlayGame();
    return {};
}

const DriveCommand guess{"guess", "N: goes to level N of the word-guessing game", goToLevel};

} // namespace
