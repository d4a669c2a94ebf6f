// Tells the test driver which moves win the level.
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "minigames/whack/game.h"
#include "minigames/whack/item.h"
#include "minigames/whack/screen.h"

#include <algorithm>

namespace {

struct Moves : Component, MoveTeller {
    // Gives at most one move, the tap on the odd word's melon, and none while the screen is busy.
    // Holes without a melon have no wordDefinition, so that is tested first.
    std::vector<std::string> winningMoves() override
    {
        const auto screen = WhackUIController::Instance();
        for (const auto& item : screen->whackItems)
            if (item->wordDefinition && item->wordDefinition->incorrect && !screen->busy())
                return {"tap " + pointOn(item->object())};
        return {};
    }
};
const TellerOn<WhackGameManager, Moves> teller;

} // namespace
