// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/image_quiz/data.h"
#include "minigames/image_quiz/game.h"
#include "minigames/image_quiz/screen.h"

namespace {

// Compares the tiles with the word from left to right and names a tap for each open one. A wrong
// letter is answered with a single tap on its tile, because EraseLetter also takes back the
// letters after it and moves worked out before that would no longer fit.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto screen = ImageQuizUIController::Instance();
        const auto game = ImageQuizMinigameManager::Instance();
        // No moves while letters are settling or a word is being judged, as taps would be refused
        // then.
        if (!screen->IsGameInputAllowed || !screen->wordInput->AllowInput || !game->HasLevelData()) return {};
        const std::string word = game->GetCurrentQuizLevel().word;
        std::vector<std::string> moves;
        // Buttons already named in this answer. IsUsed changes only with the real tap, so without
        // this list both O's of BOOK would point at the same button.
        std::vector<ImageQuizLetterButton*> taken;
        for (size_t i = 0; i < word.size(); i++) {
            if (screen->wordInput->IsLetterOccupied(int(i))) {
                ImageQuizDisplayLetter& tile = screen->wordInput->tile(int(i));
                if (tile.look.letter->text()[0] != word[i])
                    return {"tap " + pointOn(tile.object())}; // takes it back
                continue;
            }
            for (const auto& button : screen->letterGrid->LetterButtons)
                if (!button->IsUsed && button->Letter[0] == word[i] &&
                    !std::count(taken.begin(), taken.end(), button.get())) {
                    taken.push_back(button.get());
                    moves.push_back("tap " + pointOn(button->object()));
                    break;
                }
        }
        return moves;
    }
};
const TellerOn<ImageQuizMinigameManager, Moves> teller;

} // namespace
