#pragma once

#include "engine/drive/driver.h"
#include "engine/scene/component.h"

// Tells the test driver how to swipe the words that are still hidden.
class WinningMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override;
};
