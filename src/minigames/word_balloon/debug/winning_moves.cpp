// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/word_balloon/manager.h"
#include "minigames/word_balloon/shorthands.h"

namespace {

struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        if (game()->MinigameState != WordBalloonManager::GameState::Active) return {};
        const auto word = grid()->GetSolvableSlotSequence();
        // A balloon that isn't interactable ignores the press that begins a swipe, so the first
        // one decides.
        if (!word || !grid()->tile(word->front())->interactable) return {};
        // One point per balloon in the word's order: three letters give one swipe through three
        // points.
        std::string move = "swipe";
        for (int id : *word) move += " " + pointOn(grid()->tile(id)->object());
        return {move};
    }
};
const TellerOn<WordBalloonManager, Moves> teller;

} // namespace
