// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/emoji_match/controller.h"
#include "minigames/emoji_match/screen.h"

#include <optional>

namespace {

// Draws the line of a card that isn't joined yet.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto screen = EmojiMatchUIController::Instance();
        if (screen->blockInput || !screen->gameplayContainer->active()) return {};
        for (const auto& card : screen->spawnedCards)
            for (auto* phrase : screen->phraseParent->allBelow<EmojiMatchPhraseDisplay>())
                if (!card->completed && phrase->index == card->index)
                    return {"swipe " + pointOn(card->object()) + " " + pointOn(phrase->object())};
        return {};
    }
};
const TellerOn<EmojiMatchController, Moves> teller;

} // namespace
