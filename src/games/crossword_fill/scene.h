#pragma once

#include "games/crossword_fill/board/grid.h"

namespace Halvorine {

// The grid with the tray of its answers, filling the screen.
Grid& addBoard(SceneObject& screen);

} // namespace Halvorine
