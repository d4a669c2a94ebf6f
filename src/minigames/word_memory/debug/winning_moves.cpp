// Tells the test driver which moves win the level.
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "minigames/word_memory/manager.h"
#include "minigames/word_memory/screen.h"

#include <algorithm>

namespace {

Ref<WordMemoryManager> game() { return WordMemoryManager::Instance(); }

// Turns two cards that are alike.
struct Moves : Component, MoveTeller {
    // Looks for two cards with the same word. While a card waits for its partner, the answer is
    // the one tap that completes the pair; otherwise it is both taps. With the words A, B, A, B
    // and card 1 turned, it is a tap on card 3.
    std::vector<std::string> winningMoves() override
    {
        const auto rules = game();
        if (!rules->CanPlay()) return {};
        const auto& cards = rules->uiController->cards;
        const auto tap = [&](size_t card) { return "tap " + pointOn(cards[card]->object()); };
        for (size_t i = 0; i < cards.size(); i++)
            for (size_t j = 0; j < cards.size(); j++) {
                // Found cards stay `faceUp` after they are hidden, so this passes over them too.
                if (i == j || rules->levelWords[i] != rules->levelWords[j] || cards[j]->faceUp) continue;
                if (rules->card1 == int(i)) return {tap(j)};
                if (rules->card1 < 0 && !cards[i]->faceUp) return {tap(i), tap(j)};
            }
        return {};
    }
};
const TellerOn<WordMemoryManager, Moves> teller;

} // namespace
