#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"
#include "engine/ui/pointer.h"

#include <optional>

namespace Cobblerush {

class TileSlot;

// A letter that the player takes up, drags and swaps. It hangs in the board, not in its slot, so that it can
// fly over all others.
class LetterTile : public Component,
                   public PressHandler,
                   public ReleaseHandler,
                   public DragHandler,
                   public EnterHandler {
public:
    char Letter = ' ';
    bool IgnoreInputEvents = false, locked = false, isGiven = false, isSelected = false;
    Ref<Text> shadowLabel, textLabel;
    Ref<Image> myImage;
    Ref<CanvasGroup> canvasGroup;
    Ref<TileSlot> slot;

    void Init(char letter);
    void SetGiven(bool given) { isGiven = given; }
    void Lock(bool flagOnly, bool wholeRow); // with a whole row it keeps the look of the others
    void Unlock(bool flagOnly);
    void ResetTileSize();
    void ResizeTileAnimated(bool enlarge);
    void DisplaySelected();
    void DisplayUnselected();
    void SetTile(TileSlot& holder) { slot = holder; }
    void SetInteractable(bool interactable) { myImage->takesInput = interactable; }
    bool IsSelectionAllowed() const { return !locked && !isGiven && !IgnoreInputEvents; }
    Tween DoAppearanceAnimation(float delay);
    Tween DoExitAnimation(float delay);
    void setAlpha(float alpha) { canvasGroup->setAlpha(alpha); }

    void onPress(PointerEvent& event) override;
    void onRelease(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override;
    void onEnter(PointerEvent& event) override;
    void onExit(PointerEvent& event) override;

    // Nothing in the game uses this.
    float Alpha() const { return canvasGroup->alpha(); }

private:
    bool hovered = false;
    bool pendingDeselection = false;               // the next release on it lets it go
    std::optional<Vec2> worldOffset, screenOffset; // from the finger to the middle of the tile
    Tween size;

    void DoSelect();
    Vec2 GetWorldSpaceOffsetToTileFromInput(Vec2 screen) const;
    Vec2 GetScreenSpaceOffsetToTileFromInput(Vec2 screen) const;
    LetterTile* RaycastGetOtherLetterTile(const PointerEvent& event) const; // under the middle of this one
    void wear(const char* picture);
};

} // namespace Cobblerush

// The ground behind the board: a tap on it lets go of the chosen tiles.
class BackgroundInputHandler : public MonoSingleton<BackgroundInputHandler> {
public:
    Event<> OnClick;
};
