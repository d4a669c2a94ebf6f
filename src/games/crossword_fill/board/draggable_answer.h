#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"
#include "games/crossword_fill/board/field.h"
#include "presentation/behaviours/activation.h"

#include <optional>

namespace Halvorine {

class LetterChip;

// Where a letter of an answer belongs.
class LetterChipSocket : public Component {
public:
    Ref<LetterChip> chip;
};

// One letter. It flies after its socket, so that a word which moves, turns or changes its size stays in
// motion.
class LetterChip : public Component {
public:
    Ref<LetterChipSocket> socket;
    Ref<Text> letterText;
    Ref<ImageHider> highlight;
    Color defaultColor;      // of the highlight
    bool flyInstant = false; // its word is being dragged: it follows faster

    void SetText(char letter) { letterText->setText(std::string(1, letter)); }
    void SetSize(float size);
    void SetDragging(bool dragging);
    void SetHighlight(Color color);
    void UnHighlight() { SetHighlight(defaultColor); }
    static bool ApproxEqual(Vec3 a, Vec3 b) { return (a - b).length() < 0.01f; }

    void onPhysicsStep() override;
};

// An answer that can be dragged into the grid, as a row or a column of letters. Where the finger took it, it
// stays under the finger, however large it becomes and however it turns.
class DraggableAnswer : public Component, public PressHandler, public ReleaseHandler, public DragHandler {
public:
    std::string word;
    Ref<CanvasGroup> canvasGroup;
    Ref<GridLayout> chipSocketGroup;
    int siblingIndex = -1; // its place in the list
    Event<DraggableAnswer&> OnAnswerSelected, OnAnswerDropped;
    std::vector<Ref<LetterChip>> chips;

    void Setup(const std::string& answer, std::vector<Ref<LetterChip>> letters);
    void SetDirection(Direction direction);
    void SetCellSize(int size);
    void SetHighlight(Color color);
    void Unhighlight();
    void SetEnabled(bool enabled);
    void HandleDragBegin(PointerEvent& event);
    void HandleDragEnd();
    void SetDragPosition(Vec2 screen);
    Vec2 GetWorldSpaceOffsetToTileFromInput(Vec2 screen) const;
    void grabAt(Vec2 screen);
    void
    lineUp(bool inList); // there it begins at its column's left edge; elsewhere it turns around its middle
    void RepositionLetterChipsImmediately();
    void DestroyYourself();

    void onPress(PointerEvent& event) override { grabAt(event.position); }
    void onRelease(PointerEvent&) override { inputTileOffsetWorldSpace.reset(); }
    void onBeginDrag(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override { SetDragPosition(event.position); }
    void onEndDrag(PointerEvent&) override;

private:
    Vec3 startPos;
    std::optional<Vec2> inputTileOffsetWorldSpace; // from the finger to the middle of the word
    Direction currentDirection = Direction::HORIZONTAL;
};

DraggableAnswer& addAnswer(SceneObject& list);
LetterChipSocket& addSocket(DraggableAnswer& answer);
LetterChip& addLetterChip(SceneObject& parent);

} // namespace Halvorine
