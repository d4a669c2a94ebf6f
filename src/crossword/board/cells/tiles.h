#pragma once

#include <string>

class Cell;
class SceneObject;

// The looks of a letter cell, 80 × 80 units: its empty ground, the coin of a starred word, and the tile that
// covers both once the letter is there. For the templates of cells.
void dressCell(SceneObject& object, Cell& cell, const std::string& ground = "tile/empty",
               float tileSize = 80);
