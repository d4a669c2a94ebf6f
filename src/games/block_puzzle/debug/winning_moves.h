#pragma once

#include "engine/drive/driver.h"
#include "engine/scene/component.h"

namespace Duskembly {

// Tells the test driver the next good move.
class WinningMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override;
};

} // namespace Duskembly
