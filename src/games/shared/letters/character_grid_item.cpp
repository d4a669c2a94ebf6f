/*
 * Animates letter cells as they come and go, and strings them together into titles. Each cell has
 * a letter, a square that flashes in the theme's colours and an underlay that shows briefly;
 * Initialize gives it a delay from its place among the others, and the animations scale their
 * waits by that. The tweens pass control on through their completion callbacks, so ResetAnimation
 * has to stop them before a cell is used afresh. A title starts its cells together, fades its
 * plate along with them and can set a timer to leave.
 */
#include "games/shared/letters/character_grid_item.h"

#include "engine/base/values/text.h"
#include "engine/motion/fades.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "presentation/kit/pieces.h"

#include <cmath>

namespace WordSearch {

// characterText must be set by now, as its scale, and without a board its colour, are taken as the
// originals. The delay needs index and itemCount, so these come first.
void CharacterGridItem::Initialize(int number, int customItemCount)
{
    const LetterBoard* board = LetterBoard::ofEdition.get();
    index = number;
    itemCount = customItemCount != -1 ? customItemCount : board ? board->cellCount() : 1;
    delay = GetGridItemDelay();
    originalCharacterColor = board ? board->letterColor : characterText->color();
    ownCharacterScale = characterText->transform().scale().xy();
}

// The wave starts inside the row and not at its first cell: the delay is 0 where index / itemCount
// is half of delayMultiplier. With 0.8 and 10 cells, cell 4 waits 0 seconds, cell 0 waits 0.32 and
// cell 9 waits 0.4.
float CharacterGridItem::GetGridItemDelay()
{
    const float m = delayMultiplier;
    return std::abs(m * float(index) / float(std::max(itemCount, 1)) - m * m / 2);
}

Vec2 CharacterGridItem::originalCharacterScale() const
{
    const LetterBoard* board = LetterBoard::ofEdition.get();
    if (lockTextScale || !board) return ownCharacterScale;
    return {board->GetCurrentScale(), board->GetCurrentScale()};
}

// Both flashes have the hue of the upper colour; how strong they are, the two colours' brightness decides.
void CharacterGridItem::takeThemeColors()
{
    if (const auto* theme = WSColorTheme::currentColorTheme()) {
        const Color upper = theme->GetBackgroundColor();
        // Brightness becomes alpha: a white upper colour flashes in full, a black one not at all.
        // Without a theme, both colours stay as they were.
        startColor = upper.withAlpha(grayscale(upper));
        secondaryColor = upper.withAlpha(grayscale(theme->GetBackgroundColorBottom()));
    }
}

// -------------------------------------------------------------------------------------------------- coming

void CharacterGridItem::ShowAnimation()
{
    const float f = squareFadeTime;
    takeThemeColors();
    DisableUnderlay();
    if (SceneObject& letter = characterText->object(); letter.active()) {
        const Vec3 scale{originalCharacterScale(), 1};
        characterText->setColor(originalCharacterColor.withAlpha(0));
        letter.transform().setScale({scale.x * 0.4f, scale.y * 0.4f, 1});
        // The delay differs between cells, which makes the wave. Growing and fading take 2.5 * 0.4
        // = 1 second each by default.
        Sequence(letter)
            .wait(delay)
            .append(scaleTo(letter, scale, 2.5f * f))
            .append(fadeTo(*characterText, 1, 2.5f * f));
    }
    SceneObject& square = squareBackground->object();
    square.setActive(true);
    square.transform().setScale(0.1f);
    squareBackground->setColor(Color::clear());
    Sequence flash(square);
    // The callback sits before the last fade, so ShowUnderlay is called while the square is still
    // visible. The scaling is inserted at 0 to run beside the colours.
    flash.append(colorTo(*squareBackground, startColor, f).ease(ease))
        .append(colorTo(*squareBackground, secondaryColor, f).ease(ease))
        .then([this] { ShowUnderlay(); })
        .append(colorTo(*squareBackground, secondaryColor.withAlpha(0), f))
        .insert(0, scaleTo(square, 1, f).delay(delay))
        .waitFirst(delay / 2);
    // Set now, although seen later: ShowUnderlay grows the underlay from here to full size.
    squareUnderlay->transform().setScale(0.7f);
}

void CharacterGridItem::ShowUnderlay()
{
    squareUnderlay->object().setActive(true);
    scaleTo(squareUnderlay->object(), 1, squareFadeTime)
        .delay(delay / 2)
        .ease(Ease::InOutQuad)
        .onComplete([this] { HideUnderlay(); });
}

// Leaves the underlay with a clear colour; ResetAnimation makes it white again for the next use.
void CharacterGridItem::HideUnderlay()
{
    colorTo(*squareUnderlay, Color::clear(), 2 * squareFadeTime)
        .delay(delay / 3)
        .ease(Ease::InOutQuad)
        .onComplete([this] { DisableUnderlay(); });
}

// --------------------------------------------------------------------------------------------------- going

void CharacterGridItem::HideAnimation(float extraDelay, bool fadeText)
{
    const float f = squareFadeTime;
    squareBackground->object().setActive(true);
    squareBackground->setColor(Color::clear());
    Sequence flash(squareBackground->object());
    // The two colours of ShowAnimation in reverse order. The three steps last 3 * squareFadeTime,
    // 1.2 seconds by default.
    flash.append(colorTo(*squareBackground, secondaryColor, 0.75f * f).ease(ease))
        .append(colorTo(*squareBackground, startColor, 0.75f * f).ease(ease))
        .append(colorTo(*squareBackground, Color::clear(), 1.5f * f).ease(ease));
    if (fadeText && characterText->object().active())
        flash.insert(0, colorTo(*characterText, {0, 0, 0, 0}, 1.5f * f)
                            .ease(ease)
                            .delay(delay / 2 + extraDelay)
                            .onComplete([this] { HideCharacterText(); }));
    flash.waitFirst(delay / 3 + extraDelay);
}

// The fade before this ended in transparent black. This puts back the letter's own hue, still
// invisible, so that raising the opacity alone would show the right colour.
void CharacterGridItem::HideCharacterText() { characterText->setColor(originalCharacterColor.withAlpha(0)); }

void CharacterGridItem::LevelCompleteAnimation()
{
    if (characterText->object().active())
        colorTo(*characterText, originalCharacterColor.withAlpha(0.2f), 0.5f * squareFadeTime)
            .delay(delay / 2)
            .ease(ease);
    squareBackground->object().setActive(true);
    squareBackground->setColor(Color::clear());
    // Uses the colour last taken in ShowAnimation, as the theme is not asked here.
    colorTo(*squareBackground, secondaryColor, squareFadeTime).delay(delay / 2).ease(ease).onComplete([this] {
        FadeToFinalColor();
    });
}

void CharacterGridItem::FadeToNearFinalColor()
{
    colorTo(*squareBackground, secondaryColor, 1.75f * squareFadeTime)
        .delay(delay)
        .ease(ease)
        .onComplete([this] { FadeToFinalColor(); });
}

void CharacterGridItem::FadeOutSquareBackground()
{
    colorTo(*squareBackground, secondaryColor.withAlpha(0), 0.4f)
        .delay(delay / 2)
        .ease(ease)
        .onComplete([this] { DisableSquareBackground(); });
}

void CharacterGridItem::FadeToFinalColor()
{
    colorTo(*squareBackground, finalColor, 1.75f * squareFadeTime).delay(delay / 2).ease(ease);
}

// What was under way would come to its end on the next board.
void CharacterGridItem::ResetAnimation()
{
    for (Graphic* graphic :
         {static_cast<Graphic*>(characterText.get()), static_cast<Graphic*>(squareBackground.get()),
          static_cast<Graphic*>(squareUnderlay.get())}) {
        // Colour tweens run on the graphic, scale tweens and sequences on its object, so both have
        // to be stopped.
        stopTweens(*graphic);
        stopTweens(graphic->object());
        graphic->object().setActive(true);
        graphic->transform().setScale(1);
    }
    squareUnderlay->setColor(Color::white());
    // Must follow the loop, which sets each scale to 1.
    characterText->transform().setScale({originalCharacterScale(), 1});
    characterText->setOpacity(1);
    characterText->setColor(originalCharacterColor);
}

void CharacterGridItem::Hide()
{
    DisableSquareBackground();
    DisableUnderlay();
}

CharacterGridItem& addCharacterGridItem(SceneObject& parent, float size, float letterHeight)
{
    SceneObject& cell = addArea(parent, "Cell", {middle, {}, {size, size}});
    auto& item = cell.add<CharacterGridItem>();
    for (Ref<Image>* square : {&item.squareUnderlay, &item.squareBackground}) {
        *square = addPicture(cell, "shape/round");
        (*square)->transform().fillParent(3, 3, 3, 3);
        (*square)->takesInput = false;
    }
    item.squareUnderlay->setOpacity(palette().light ? 1 : 0.25f); // white would dazzle at night
    Text& letter = addWords(cell, "", letterHeight);
    letter.setFont("letter");
    letter.setBestFit(false);
    letter.setWrapping(false);
    letter.takesInput = false;
    letter.transform().place(middle, {}, {letterHeight * 1.4f, letterHeight * 1.2f});
    item.characterText = letter;
    return item;
}

// -------------------------------------------------------------------------------------------------- titles

void GridItemAnimation::onCreate()
{
    // Cells already listed are kept unless the template has to supply more; then the list is built
    // anew.
    if (itemTemplate && numberToInstantiate > int(gridItems.size())) {
        gridItems.clear();
        for (int i = 0; i < numberToInstantiate; i++) {
            gridItems.emplace_back(itemTemplate(object()));
            gridItems.back()->ResetAnimation();
        }
    }
    // Done once the list is complete, because the delays depend on the number of cells.
    for (size_t i = 0; i < gridItems.size(); i++) gridItems[i]->Initialize(int(i), int(gridItems.size()));
    if (backPlate) backPlateOriginalColor = backPlate->color();
    if (!playOnEnable) object().setActive(false);
}

void GridItemAnimation::onEnable()
{
    // ResetAnimation leaves the squares switched on, so they are put out of sight before anything
    // plays.
    for (const auto& item : gridItems) item->Hide();
    if (playOnEnable) enter();
}

void GridItemAnimation::onDisable()
{
    for (const auto& item : gridItems) item->ResetAnimation();
    cancelCalls("hide");
}

void GridItemAnimation::Play(float seconds)
{
    autoHideDuration = seconds;
    object().setActive(true);
    if (delay > 0.01f) {
        // A newer Play replaces one that is still waiting.
        stopAllRoutines();
        startRoutine(playAfter(delay));
    } else {
        playNow();
    }
}

Routine GridItemAnimation::playAfter(float time)
{
    co_await seconds(time);
    playNow();
}

void GridItemAnimation::playNow()
{
    object().setActive(true);
    // Switching on the object may already have run enter through onEnable, with a timer of its
    // own; without this, two would be pending.
    cancelCalls("hide");
    enter();
}

void GridItemAnimation::enter()
{
    showing = true;
    for (const auto& item : gridItems) item->ShowAnimation();
    if (backPlate) {
        stopTweens(*backPlate);
        backPlate->setColor(backPlateOriginalColor.withAlpha(0));
        colorTo(*backPlate, backPlateOriginalColor, 0.5f).delay(0.6f);
    }
    // The time counts from the start of the entry, not its end, and -1 sets no timer. The name
    // "hide" lets playNow, Hide and onDisable cancel it.
    if (autoHideDuration > 0)
        callLater(
            autoHideDuration, [this] { leave(); }, "hide");
}

void GridItemAnimation::Hide()
{
    cancelCalls("hide");
    leave();
}

void GridItemAnimation::leave()
{
    for (const auto& item : gridItems) item->HideAnimation(0, true);
    // Without a plate, showing ends at once; with one, it ends after 0.2 + 0.5 = 0.7 seconds.
    if (!backPlate) {
        showing = false;
        return;
    }
    stopTweens(*backPlate);
    colorTo(*backPlate, backPlateOriginalColor.withAlpha(0), 0.5f).delay(0.2f).onComplete([this] {
        showing = false;
    });
}

GridItemAnimation& addLetterTitle(SceneObject& parent, const std::string& word, float cell, Vec2 position)
{
    const std::u32string letters = ::letters(word);
    // Four letters in cells of 60 give a step of 66 and a width of 264, with centres at -99, -33,
    // 33 and 99.
    const float step = cell + 6, width = step * float(letters.size());
    SceneObject& title = addArea(parent, word, {middle, position, {width, cell}});
    Image& plate = addPicture(title, "panel/strip");
    plate.transform().fillParent(-26, -20, -26, -20);
    plate.takesInput = false;
    auto& animation = title.add<GridItemAnimation>();
    animation.backPlate = plate;
    for (size_t i = 0; i < letters.size(); i++) {
        auto& item = addCharacterGridItem(title, cell, cell * 0.8f);
        item.transform().setAnchoredPosition({(float(i) + 0.5f) * step - width / 2, 0});
        item.characterText->setText(toUtf8(letters[i]));
        // Keeps the scale of an edition's board away from the title; the letter colour still comes
        // from that board.
        item.lockTextScale = true;
        item.squareFadeTime = 0.2f;
        // The list must be filled before onCreate runs, which gives the cells their places and
        // delays.
        animation.gridItems.emplace_back(item);
    }
    return animation;
}

} // namespace WordSearch
