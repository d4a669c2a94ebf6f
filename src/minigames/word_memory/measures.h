#pragma once

#include "engine/base/values/vec.h"

// Sizes and places that several source files of this minigame share, in canvas units. No header includes
// this.
constexpr Vec2 cardSize{236, 264};
constexpr float cardGap = 24;
