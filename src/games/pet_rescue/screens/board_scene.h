#pragma once

#include "engine/scene/template.h"

namespace Oakumbry {

class OKBGameUIController;

constexpr float tileSize = 130, tileStep = 136, columnWidth = 150;
constexpr float ground = 440; // how high the columns stand above the screen's lower edge

const Template& columnTemplate();
const Template& letterTemplate();
const Template& petTemplate();
const Template& wordBoxTemplate();

// Everything between the upper edge and the hints.
OKBGameUIController& addPetBoard(SceneObject& canvas);

} // namespace Oakumbry
