#include "games/crossword_fill/board/draggable_answer.h"

#include "engine/motion/fades.h"
#include "presentation/kit/pieces.h"

namespace Halvorine {

// ------------------------------------------------------------------------------------------------- letters

void LetterChip::onPhysicsStep()
{
    if (!socket) return;
    const Vec3 now = transform().position(), goal = socket->transform().position();
    if (!ApproxEqual(now, goal)) transform().setPosition(now + (goal - now) * (flyInstant ? 0.45f : 0.25f));
}

void LetterChip::SetSize(float size)
{
    transform().setSize({size, size});
    letterText->setFontSize(size * 0.62f);
}

void LetterChip::SetDragging(bool dragging)
{
    setEnabled(true);
    flyInstant = dragging;
}

void LetterChip::SetHighlight(Color color)
{
    stopTweens(*highlight);
    ImageHider& image = *highlight;
    tweenColor(
        image, [&image] { return image.color(); }, [&image](Color now) { image.SetColor(now); }, color, 0.2f);
    colorTo(*letterText, color.a > 0 ? palette().on : palette().ink, 0.2f);
}

// ------------------------------------------------------------------------------------------------ the word

void DraggableAnswer::Setup(const std::string& answer, std::vector<Ref<LetterChip>> letters)
{
    word = answer;
    chips = std::move(letters);
}

void DraggableAnswer::SetDirection(Direction direction)
{
    const bool across = direction == Direction::HORIZONTAL;
    chipSocketGroup->fixedRows = across ? 1 : 0;
    chipSocketGroup->fixedColumns = across ? 0 : 1;
    if (direction != currentDirection && inputTileOffsetWorldSpace) {
        const auto [x, y] = *inputTileOffsetWorldSpace;
        inputTileOffsetWorldSpace = across ? Vec2{-y, x} : Vec2{y, -x};
    }
    currentDirection = direction;
}

void DraggableAnswer::SetCellSize(int size)
{
    const float now = float(size);
    if (inputTileOffsetWorldSpace)
        *inputTileOffsetWorldSpace = *inputTileOffsetWorldSpace * (now / chipSocketGroup->cell.x);
    chipSocketGroup->cell = {now, now};
    for (const auto& chip : chips) chip->SetSize(now);
}

void DraggableAnswer::SetHighlight(Color color)
{
    for (const auto& chip : chips) chip->SetHighlight(color);
}

void DraggableAnswer::Unhighlight()
{
    for (const auto& chip : chips) chip->UnHighlight();
}

void DraggableAnswer::SetEnabled(bool enabled)
{
    for (const auto& chip : chips) chip->object().setActive(enabled);
    object().setActive(enabled);
}

void DraggableAnswer::RepositionLetterChipsImmediately()
{
    layOutNow(object());
    for (const auto& chip : chips) chip->transform().setPosition(chip->socket->transform().position());
}

void DraggableAnswer::DestroyYourself()
{
    for (const auto& chip : chips) chip->object().destroy();
    object().destroy();
}

// ------------------------------------------------------------------------------------------------ dragging

Vec2 DraggableAnswer::GetWorldSpaceOffsetToTileFromInput(Vec2 screen) const
{
    const Vec2 first = chips.front()->socket->transform().position().xy(),
               last = chips.back()->socket->transform().position().xy();
    const Vec2 centre =
        chipSocketGroup->align == middle ? transform().position().xy() : (first + last) * 0.5f;
    return centre - Camera::main()->screenToWorld(screen);
}

void DraggableAnswer::lineUp(bool inList)
{
    chipSocketGroup->align = inList ? leftEdge : middle;
    chipSocketGroup->changed();
}

void DraggableAnswer::grabAt(Vec2 screen)
{
    if (!inputTileOffsetWorldSpace) inputTileOffsetWorldSpace = GetWorldSpaceOffsetToTileFromInput(screen);
}

void DraggableAnswer::SetDragPosition(Vec2 screen)
{
    grabAt(screen);
    transform().setPosition(Camera::main()->screenToWorld(screen) + *inputTileOffsetWorldSpace);
}

void DraggableAnswer::onBeginDrag(PointerEvent& event)
{
    startPos = transform().position();
    HandleDragBegin(event);
}

void DraggableAnswer::HandleDragBegin(PointerEvent& event)
{
    grabAt(event.position);
    lineUp(false);
    canvasGroup->blocksInput = false; // so that the cells below hear of the finger
    OnAnswerSelected(*this);
    SetDragPosition(event.position);
    for (const auto& chip : chips) {
        chip->SetDragging(true);
        chip->object().moveToFront();
    }
}

void DraggableAnswer::onEndDrag(PointerEvent&)
{
    transform().setPosition(startPos);
    HandleDragEnd();
    OnAnswerDropped(*this);
}

void DraggableAnswer::HandleDragEnd()
{
    canvasGroup->blocksInput = true;
    inputTileOffsetWorldSpace.reset();
    for (const auto& chip : chips) chip->SetDragging(false);
}

// --------------------------------------------------------------------------------------------------- looks

DraggableAnswer& addAnswer(SceneObject& list)
{
    SceneObject& root = list.add("Answer");
    auto& answer = root.add<DraggableAnswer>();
    answer.canvasGroup = root.add<CanvasGroup>();
    root.add<Image>().setColor(Color::clear()); // only to be touched
    SceneObject& sockets = addFilling(root, "Sockets");
    answer.chipSocketGroup = sockets.add<GridLayout>();
    answer.lineUp(true);
    answer.SetDirection(Direction::HORIZONTAL);
    return answer;
}

LetterChipSocket& addSocket(DraggableAnswer& answer)
{
    return answer.chipSocketGroup->object().add("Socket").add<LetterChipSocket>();
}

LetterChip& addLetterChip(SceneObject& parent)
{
    SceneObject& root = parent.add("Letter");
    const auto dress = [&](Image& image, const char* picture) {
        image.setPicture(skin(picture));
        image.transform().fillParent(2, 2, 2, 2);
        image.takesInput = false;
    };
    dress(root.add("Face").add<Image>(), "tile/letter");
    auto& highlight = root.add("Highlight").add<ImageHider>();
    dress(highlight, "tile/selected");
    highlight.SetColor(Color::white().withAlpha(0));
    Text& letter = addWords(root, "", 60);
    letter.setFont("letter");
    letter.transform().fillParent();
    letter.takesInput = false;
    auto& chip = root.add<LetterChip>();
    chip.letterText = letter;
    chip.highlight = highlight;
    chip.defaultColor = highlight.color();
    return chip;
}

} // namespace Halvorine
