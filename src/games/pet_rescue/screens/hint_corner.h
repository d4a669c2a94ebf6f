#pragma once

class SceneObject;

namespace Oakumbry {

class OKBGameUIController;

// The two hints at the lower corners, each on a plate with its price.
void addHintCorners(SceneObject& canvas, OKBGameUIController& board);

} // namespace Oakumbry
