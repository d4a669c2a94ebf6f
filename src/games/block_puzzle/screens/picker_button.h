#pragma once

#include "engine/ui/selectable.h"
#include "games/block_puzzle/rules/shapes.h"

namespace Duskembly {

// For developers: puts any shape into one of the three slots.
class DSKPickerButton : public Component {
public:
    Ref<SceneObject> ChooseCellGroup, ChooseShapeGroup; // "which slot", and all shapes
    Ref<SceneObject> chosenCell;

    void Click();
    void PickCell(SceneObject& slot);
    void PickShape(const ShapeBlockSpawn& shape);

    // Only on the makers' own devices.
    static void addTo(SceneObject& area);

private:
    void OpenCellGroup();
    void OpenShapeGroup();
};

} // namespace Duskembly
