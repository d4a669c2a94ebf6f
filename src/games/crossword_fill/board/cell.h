#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"
#include "games/crossword_fill/board/field.h"

namespace Halvorine {

class Cell;
using CellInteractEvent = Event<Cell&>;
using CellDragEvent = Event<Cell&, PointerEvent&>;

// A square that can be seen and touched. Those outside of all slots show nothing and ignore every touch.
class Cell : public Component,
             public Square,
             public PressHandler,
             public DragHandler,
             public DropHandler,
             public EnterHandler {
public:
    Ref<Text> text;
    Ref<Button> button;
    Ref<Image> shade;          // lets an empty cell stand out from a bright background
    Ref<Image> highlightImage; // at the end of the level
    Ref<Image> fillImage;      // the tile under a letter, or where one may come
    Ref<CanvasGroup> canvasGroup;
    CellInteractEvent OnCellChosen, OnCellHovered, OnCellLeft;
    CellDragEvent OnCellDragged, OnCellPointerDown;

    void Setup(std::shared_ptr<Field> owner, int index) override;
    void SetLetter(char letter, bool isHint) override;
    void Fill(bool fill) override;
    void Highlight(bool highlight) override;
    void Fade(bool visible);
    Vec2 place() const override;
    void OnCellSelected();
    void bounce(float delay); // its word is complete

    void onPress(PointerEvent& event) override { OnCellPointerDown(*this, event); }
    void onBeginDrag(PointerEvent& event) override;
    void onDrag(PointerEvent&) override {}
    void onDrop(PointerEvent&) override { OnCellSelected(); }
    void onEnter(PointerEvent&) override { OnCellHovered(*this); }
    void onExit(PointerEvent&) override { OnCellLeft(*this); }

private:
    Color unhighlightColor;
};

Cell& addCell(SceneObject& parent);
Color accentInk(); // for what stands out on a tile or card

} // namespace Halvorine
