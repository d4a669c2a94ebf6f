#pragma once

#include "crossword/board/cells/cell.h"

class Picture;

// A cell of the crossword grid. On large grids it wears a plainer tile; the one that is picked for a hint is
// lit up.
class QuendleCell : public Cell {
public:
    Ref<Picture> alternativeSprite, highlightSprite;
    Ref<SceneObject> highlightChild;

    void RecolorCell() override;
    void SetPickerHintSpriteSwap(bool state) override;
    SceneObject& GetHighlightChild(); // made at its first use
};
