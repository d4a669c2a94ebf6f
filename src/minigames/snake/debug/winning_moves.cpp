// Tells the test driver which moves win the level.
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/snake/snake_game.h"

#include <algorithm>

namespace {

struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        return {"tap " + pointOn(object().get<SnakeUIController>()->objButton->object())};
    }
};
const TellerOn<SnakeUIController, Moves> teller;

} // namespace
