// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_bubbles/controller.h"
#include "minigames/word_bubbles/screen.h"

#include <algorithm>

namespace {

// Fetched anew on each call, so no reference to the controller is kept between moves.
Ref<WordBubblesController> game() { return WordBubblesController::Instance(); }

// Taps the pieces of a word that is still missing, after taking back what was begun otherwise.
struct Moves : Component, MoveTeller {
    // Gives all taps still needed for one required word, or a single tap that takes a piece back
    // when the begun row fits none. An empty answer means no move: the level is over, hidden or
    // still settling.
    std::vector<std::string> winningMoves() override
    {
        const auto screen = WordBubblesUIController::Instance();
        if (game()->IsGameOver || game()->IsLevelFinish || !screen->container->active()) return {};
        std::vector<WordBubblesBubble*> shown;
        for (const auto& bubble : screen->BubbleElements)
            if (bubble->object().active() && bubble->button->interactable()) shown.push_back(bubble.get());
        if (game()->toturalLevel) {
            // pointTo leaves one bubble tappable, but only after the end of the frame; until then
            // several may count, and nothing is tapped.
            if (shown.size() != 1) return {};
            return {"tap " + pointOn(shown[0]->object())};
        }
        std::string begun;
        for (const auto& bubble : screen->chosenBubbleQueue) begun += bubble->Text;
        for (const std::string& word : game()->CurrentLevel.RequiredWords) {
            std::vector<std::string> taps;
            // With GR already in the row, GREEN leaves EEN to be spelled from the bubbles still
            // shown.
            if (word.starts_with(begun) && spell(word.substr(begun.size()), shown, taps)) return taps;
        }
        if (begun.empty()) return {};
        // Only the first piece goes back; later calls repeat this until the row begins a required
        // word or is empty.
        return {"tap " + pointOn(screen->chosenBubbleElements[0]->object())};
    }

    // Searches with backtracking. The list of bubbles is a copy, so each level of the search can
    // use up its own; taps holds the full path on success and is as it was on failure.
    static bool spell(const std::string& rest, std::vector<WordBubblesBubble*> shown,
                      std::vector<std::string>& taps)
    {
        if (rest.empty()) return true;
        for (auto* bubble : shown) {
            if (!rest.starts_with(bubble->Text)) continue;
            std::vector<WordBubblesBubble*> others = shown;
            std::erase(others, bubble);
            taps.push_back("tap " + pointOn(bubble->object()));
            if (spell(rest.substr(bubble->Text.size()), others, taps)) return true;
            taps.pop_back();
        }
        return false;
    }
};
const TellerOn<WordBubblesController, Moves> teller;

} // namespace
