#pragma once

#include "engine/base/values/vec.h"

// Sizes and places that several source files of this minigame share, in canvas units. No header includes
// this.
constexpr float radius = 364, arrowHead = 60, bowHeight = 110,
                wheelDepth = -540; // of the wheel's middle below the upper edge
