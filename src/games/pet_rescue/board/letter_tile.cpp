/*
 * Handles the look of a letter tile, its overlays and the drifting of a butterfly. A tap is only
 * passed on to the board, which answers through calls such as SwapSprite. The flags for crate, web
 * and balloon change at once, whereas their images fade after them. A used letter likewise leaves
 * its column immediately, but its object lives on until its effects have played.
 */
#include "games/pet_rescue/board/letter_tile.h"

#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "games/pet_rescue/board/game_ui_controller.h"

namespace Oakumbry {

// --------------------------------------------------------------------------------------------- butterflies

constexpr float driftTime = 3;

void OKBButterfly::AttachTo(SceneObject& anchor)
{
    // Ends the drifting begun by an earlier call; otherwise two loops would pull the butterfly at
    // the same time.
    stopAllRoutines();
    // A tile that already has a butterfly keeps that one. The new one still hovers there, but
    // DetachButterfly won't return it.
    if (auto* tile = anchor.get<OKBLetterTile>(); tile && !tile->HasButterfly()) tile->AttachButterfly(*this);
    attachedAnchor = anchor;
    startRoutine(FloatUp());
}

// It looks for its letter at the start of each way, so that it follows a falling one a little later.
void OKBButterfly::driftTo(Vec2 offset)
{
    if (attachedAnchor)
        moveWorldTo(object(), attachedAnchor->transform().toWorld(offset), driftTime).ease(Ease::InOutQuint);
}

// Each way starts the other as a new routine and then ends, so the two alternate every 3 seconds
// until something stops the routines. If the anchor is gone, driftTo does nothing while the
// alternation goes on.
Routine OKBButterfly::FloatUp()
{
    driftTo({10, 10});
    co_await seconds(driftTime);
    startRoutine(FloatDown());
}

Routine OKBButterfly::FloatDown()
{
    driftTo({10, -10});
    co_await seconds(driftTime);
    startRoutine(FloatUp());
}

// ------------------------------------------------------------------------------------------------- letters

void OKBLetterTile::SetLetter(char letter)
{
    OKBGameTile::SetLetter(letter);
    myText->setText(toUpper(std::string(1, letter)));
}

void OKBLetterTile::OnClick()
{
    if (auto board = OKBGameUIController::Instance()) board->ClickTile(*this);
}

void OKBLetterTile::SwapSprite(Picture* sprite, const std::string& font, Color ink)
{
    backgroundImage->setPicture(sprite);
    myText->setFont(font);
    myText->setColor(ink);
}

// The canvas itself records the state: it exists only while the tile is raised, so a repeated call
// with the same value changes nothing.
void OKBLetterTile::OverrideSort(bool on)
{
    if (on && !overrideCanvas) {
        overrideCanvas = GraphicsObject->add<Canvas>();
        overrideCanvas->ownSorting = true;
        overrideCanvas->order = 10;
    } else if (!on && overrideCanvas) {
        overrideCanvas->destroy();
        overrideCanvas = nullptr;
    }
}

void OKBLetterTile::toggle(Image& overlay, bool state, float alpha)
{
    // An overlay that appears must be enabled before its fade, and one that vanishes stays enabled
    // until its fade is over. One that was already off stays off when state is false.
    overlay.setEnabled(overlay.enabled() || state);
    fadeTo(overlay, state ? alpha : 0, 0.3f).onComplete([image = Ref<Image>(overlay), state] {
        if (image) image->setEnabled(image->enabled() && state);
    });
}

void OKBLetterTile::AttachButterfly(OKBButterfly& butterfly)
{
    if (hasButterfly) return;
    hasButterfly = true;
    attachedButterfly = butterfly;
}

Ref<OKBButterfly> OKBLetterTile::DetachButterfly()
{
    hasButterfly = false;
    // Hands over the reference and empties the tile's own, so a second call returns an empty one.
    return std::exchange(attachedButterfly, {});
}

void OKBLetterTile::SpawnBalloon(SceneObject& petTile) const
{
    if (!hasBalloon) return;
    SceneObject& copy = petTile.add("Balloon");
    copy.transform().setSizeDelta(balloon->transform().size());
    copy.transform().setPosition(balloon->transform().position());
    Image& image = copy.add<Image>();
    image.setPicture(balloon->picture());
    image.takesInput = false;
    // It rises behind the pet until its string is tight.
    copy.moveToBack();
    moveTo(copy, {0, petTile.transform().size().y * 0.95f}, 0.35f);
}

void OKBLetterTile::HideTile()
{
    // The column forgets the tile first, so that a refresh can close the gap while this one is
    // still fading.
    if (column) column->RemoveTile(*this);
    if (particle) particle->play();
    auto& group = object().getOrAdd<CanvasGroup>();
    group.interactable = group.blocksInput = false; // other letters fall to where it still lies unseen
    fadeTo(group, 0, 0.2f);
    scaleTo(object(), 1.15f, 0.2f).ease(Ease::OutCubic);
    // The object outlasts its fade of 0.2 s by far, which gives the particles time to play before
    // it is destroyed.
    callLaterRealTime(2, [this] { object().destroy(); });
}

} // namespace Oakumbry
