#pragma once

#include "core/mono_singleton.h"

class Cell;
class LineWord;
class Picture;

// The hint for which the player picks the letter: while it is open, a touch on an empty cell selects that cell.
class HintPickerController : public MonoSingleton<HintPickerController> {
public:
    static inline bool IsPickingHint = false;

    Ref<SceneObject> HintPickerGroup; // all that is only there while one picks
    Ref<Picture> tileSpotHighlightDisabled;

    SceneObject* getHintPickerGroup() const { return HintPickerGroup.get(); }
    Picture* TileSpotHighlightDisabled() const { return tileSpotHighlightDisabled.get(); }
    void HintCellPicked(LineWord& /*line*/, Cell& /*cell*/) {}
};
