#pragma once

#include "presentation/kit/pieces.h"

// A number or a time in a row, after its picture. It is as wide as it reads, so that the two stand close and
// in the middle together, whatever it says.
Text& addAmount(SceneObject& row, float height);
