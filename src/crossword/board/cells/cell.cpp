/*
 * Shows one letter on its tile and moves it there. Animate lends the letter object to a layer
 * above the board for the flight, land takes it back, and pulse lets it swell and settle; ShowHint
 * skips the flight and starts with the pulse. The two scale members carry the size through these
 * steps: a landing returns to originLetterScale, a pulse ends at finalLetterScale. Animate leaves
 * isShown alone, so its caller has to mark the cell as revealed.
 */
#include "crossword/board/cells/cell.h"

#include "core/c_utils.h"
#include "crossword/board/word_region.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/ui/selectable.h"
#include "presentation/audio/lv_audio_controller.h"

static constexpr float flightTime = 0.2f;
static constexpr float sideways = -0.3f; // of the flight's middle, in world units: to the right of its way
static constexpr float pulseSize = 1.3f, pulseTime = 0.15f;

void Cell::onCreate() { animator = object().get<Animator>(); }

void Cell::onEnable()
{
    if (!animator) animator = object().get<Animator>();
}

void Cell::SetText()
{
    // Without a letter the whole tile is hidden, not just the text.
    letterGroup->setActive(!letter.empty());
    letterText->setText(letter);
}

void Cell::SetAndShowText()
{
    isShown = true;
    SetText();
}

// A letter on its way or just arriving takes the new size over when it comes to rest.
void Cell::SetScale(Vec3 scale)
{
    finalLetterScale = originLetterScale = scale;
    if (!flight.playing() && !arrival.playing()) letterGroup->transform().setScale(scale);
}

void Cell::Animate(SceneObject& from, SceneObject& fromParent)
{
    SceneObject& flying = *letterGroup;
    // Both ends are world positions, because the letter changes its parent below.
    const Vec3 start = from.transform().position(), end = transform().position();
    originLetterScale = flying.transform().scale();
    SetText();

    // Above the board all is drawn in another scale than in the cell.
    flying.setParent(&fromParent, Keep::Local);
    const Vec2 here = transform().worldScale(), there = fromParent.transform().worldScale();
    // Keeps the size on screen the same across the change of parent: with the cell at world scale
    // 0.5 and the layer at 1, the letter lands at half its own scale. A layer of scale 0 would
    // divide by zero, so the factor is then 1.
    const Vec3 landing = originLetterScale * (there.x > 0 ? here.x / there.x : 1);
    flying.transform().setPosition(start);
    flying.transform().setScale(from.transform().scale());

    // A pulse still running would pull at the scale against the flight.
    arrival.stop();
    Sequence way(*this);
    way.append(moveAlong(flying, {CUtils::GetMiddlePoint(start, end, sideways), end}, flightTime));
    way.join(scaleTo(flying, landing, flightTime));
    way.then([this] { land(); });
    flight = way;
    if (isStarred) loseCoin();
}

// It goes to where the cell is now, which may have moved meanwhile.
void Cell::land()
{
    SceneObject& letter = *letterGroup;
    letter.setParent(&object(), Keep::Local);
    letter.transform().setPosition(transform().position());
    // Not the landing scale, since the parent is the cell again. A SetScale during the flight
    // takes effect here.
    letter.transform().setScale(originLetterScale);
    pulse();
}

void Cell::pulse()
{
    if (animator) animator->fire("Highlight");
    arrival.stop();
    Sequence beat(*this);
    // From scale 1 the letter grows to 1.3 and returns, 0.15 seconds each way.
    beat.append(scaleTo(*letterGroup, originLetterScale * pulseSize, pulseTime));
    beat.append(scaleTo(*letterGroup, originLetterScale, pulseTime));
    beat.then([this] { letterGroup->transform().setScale(finalLetterScale); });
    arrival = beat;
}

void Cell::ShowHint()
{
    isShown = true;
    originLetterScale = letterGroup->transform().scale();
    SetText();
    pulse();
}

void Cell::ShowExists()
{
    SceneObject& letter = *letterGroup;
    // A letter in flight is left alone, because the end of the shake would put it on the cell too
    // early.
    if (!letter.active() || flight.playing()) return;
    if (animator) animator->fire("AlreadyFound");
    // The shake is meant in world units but moves the letter locally: at a world scale of 0.5,
    // 0.05 becomes 0.1.
    const float perWorldUnit = 1 / transform().worldScale().x;
    shakeMove(letter, 0.75f, Vec3{0.05f, 0.05f, 0} * perWorldUnit);
    shakeRotation(letter, 1, 15).onComplete([this] {
        letterGroup->transform().setPosition(transform().position());
        letterGroup->transform().setAngle(0);
    });
}

void Cell::ShowStarred()
{
    // Without a coin isStarred stays false, so Animate skips loseCoin for this cell.
    if (!starredCoinGroup) return;
    starredCoinGroup->setActive(true);
    isStarred = true;
}

void Cell::HideStarred()
{
    if (starredCoinGroup) starredCoinGroup->setActive(false);
}

void Cell::DisableStarSprite() { HideStarred(); }

void Cell::loseCoin()
{
    playSound("WordStarredSuccess");
    if (!starredCoinGroup) return;
    SceneObject& coin = *starredCoinGroup;
    auto& group = coin.getOrAdd<CanvasGroup>();
    moveWorldTo(coin, coin.transform().position() + Vec3{0, 1, 0}, flightTime);
    // The fade outlasts the rise of 0.2 seconds, so the coin is switched off only after both.
    fadeTo(group, 0, 0.4f).onComplete([this] { DisableStarSprite(); });
}

void Cell::SetPickerHintSpriteSwap(bool state)
{
    if (auto* button = object().get<Button>()) button->setInteractable(state);
}

void Cell::TryDisplayWord()
{
    if (WordRegion* board = WordRegion::instance()) board->TryShowWordDefinition(*this);
}
