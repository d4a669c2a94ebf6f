#pragma once

#include "engine/base/values/vec.h"

class CRHGameUIController;
class SceneObject;
namespace Cobblerush {
class LetterTile;
}

// Measures of the board, in canvas units.
inline constexpr float tileSize = 190, slotStep = 206, rowStep = 250;
constexpr Vec2 rowSize(int letters) { return {float(letters) * slotStep + 28, tileSize + 44}; }

// A tile that fills its parent, as the board has them.
Cobblerush::LetterTile& addLetterTileTo(SceneObject& parent);
// The board in the middle of the game screen, still empty.
CRHGameUIController& addRowBoard(SceneObject& screen);
