#include "games/crossword_fill/board/cell.h"

#include "engine/motion/fades.h"
#include "presentation/kit/pieces.h"

namespace Halvorine {

constexpr float fadeTime = 0.2f;

void Cell::Setup(std::shared_ptr<Field> owner, int index)
{
    Square::Setup(std::move(owner), index);
    button->setInteractable(true);
    shade->setEnabled(true);
    highlightImage->setColor(Color::white().withAlpha(0));
    unhighlightColor = highlightImage->color();
}

void Cell::SetLetter(char letter, bool isHint)
{
    text->setText(letter == empty_char ? "" : std::string(1, letter));
    if (isHint) text->setColor(accentInk());
    Square::SetLetter(letter, isHint);
    Fill(false);
}

void Cell::Fill(bool fill)
{
    stopTweens(*fillImage);
    fadeTo(*fillImage, fill || IsFilled() ? 1 : 0, fadeTime);
}

void Cell::Highlight(bool highlight)
{
    colorTo(*highlightImage, highlight ? Color::white() : unhighlightColor, fadeTime);
    if (highlight) colorTo(*text, palette().ink, fadeTime); // a hint stands out no longer
}

void Cell::Fade(bool visible) { fadeTo(*canvasGroup, visible ? 1 : 0, fadeTime); }

Vec2 Cell::place() const { return transform().position().xy(); }

void Cell::OnCellSelected()
{
    if (!Owners.empty()) OnCellChosen(*this);
}

void Cell::onBeginDrag(PointerEvent& event)
{
    if (!Owners.empty() && IsFilled()) OnCellDragged(*this, event);
}

void Cell::bounce(float delay)
{
    stopMoves(object());
    transform().setScale(1);
    punchScale(object(), {0.16f, 0.16f, 0}, 0.3f, 1, 0.4f).delay(delay);
}

Color accentInk()
{
    const bool onDark = palette().ink.r > 0.5f;
    return onDark ? palette().accent : palette().accentShade;
}

Cell& addCell(SceneObject& parent)
{
    SceneObject& root = parent.add("Cell");
    auto& cell = root.add<Cell>();
    cell.canvasGroup = root.add<CanvasGroup>();
    const auto layer = [&](const char* picture) -> Image& {
        Image& image = addPicture(root, picture);
        image.transform().fillParent(2, 2, 2, 2);
        image.takesInput = false;
        return image;
    };
    cell.shade = layer("shape/round");
    cell.shade->setColor(palette().plate.withAlpha(0.3f));
    cell.shade->setEnabled(false);
    Image& ground = layer("tile/empty");
    ground.takesInput = true;
    ground.inputMargins = {3, 3, 3, 3}; // a word may be dropped on the seam between two cells
    cell.button = root.add<PieceButton>();
    cell.button->target = ground;
    cell.button->clicked.add(cell, &Cell::OnCellSelected);
    cell.button->colors[size_t(Selectable::State::Disabled)] = Color::clear();
    cell.button->setInteractable(false);
    cell.fillImage = layer("tile/letter");
    cell.fillImage->setAlpha(0);
    cell.highlightImage = layer("tile/found");
    cell.highlightImage->setAlpha(0);
    cell.text = addWords(root, "", 60);
    cell.text->setFont("letter");
    cell.text->transform().fillParent();
    cell.text->takesInput = false;
    return cell;
}

} // namespace Halvorine
