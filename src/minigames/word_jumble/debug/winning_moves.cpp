// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/word_jumble/controller.h"
#include "minigames/word_jumble/word_area.h"

#include <algorithm>

namespace {

// Takes wrong beginnings back, then puts the letters in their order.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto game = WordJumbleGameplayController::Instance();
        if (game->busy()) return {};
        for (const auto& area : game->getWordAreas()) {
            if (area->IsCompleted()) continue;
            JumbledWord ahead = area->word;
            if (const int wrong = ahead.firstWrongPlace(); wrong >= 0)
                return {"tap " + pointOn(area->place(wrong))};
            std::vector<std::string> moves;
            for (int tile = ahead.nextTile(); tile >= 0; tile = ahead.nextTile()) {
                moves.push_back("tap " + pointOn(area->tile(tile)));
                ahead.put(tile);
            }
            return moves;
        }
        return {};
    }
};
const TellerOn<WordJumbleGameplayController, Moves> teller;

} // namespace
