/*
 * Builds the note, the skip button and the pointing hand of a tutorial, and plays the hand's drag
 * as a sequence of tweens.
 */
#include "presentation/kit/tutorial.h"
#include "engine/motion/fades.h"
#include "engine/motion/tween.h"

Text& addInstruction(SceneObject& parent, const Words& words, Place place)
{
    if (place.size == Vec2{}) place.size = {860, 112};
    Image& paper = addPicture(parent, "panel/note", place);
    paper.takesInput = false;
    Text& text = addWords(paper.object(), words, 48);
    text.transform().fillParent(40, 16, 40, 16);
    return text;
}

KitButton& addSkipButton(SceneObject& parent, const Words& words)
{
    KitButton& skip = addButton(parent, words, ButtonKind::Secondary, {bottom, {0, 44}, {260, 96}});
    // Grows with longer words: a label of 200 makes 296, one of 150 stays at 260.
    skip.transform().setSize({std::max(260.f, skip.label->preferredWidth() + 96), 96});
    return skip;
}

Image& addPointingHand(SceneObject& parent, float tileSize)
{
    constexpr Vec2 size{160, 176}, fingertip{0.39f, 0.92f};
    Image& hand = addPicture(parent, "picture/hand", {middle, {}, size});
    hand.takesInput = false;
    const float corner = tileSize * 0.32f;
    // The pivot lies outside the fingertip by the corner's distance. For a tile of 100 it is
    // {0.19, 1.10}, so the fingertip is 32 to the right of the tile's middle and 32 below it.
    hand.transform().setPivot(fingertip + Vec2{-corner / size.x, corner / size.y});
    return hand;
}

void showDrag(Image& hand, Vec3 from, Vec3 to, std::function<void()> then)
{
    // A drag still running would pull the same hand along.
    stopTweens(hand);
    hand.object().setActive(true);
    // Placed on the target for a moment, just to read that point in the parent's space.
    hand.transform().setPosition(to);
    const Vec3 end = hand.transform().localPosition(); // so that it moves with its parent
    hand.transform().setPosition(from);
    hand.setOpacity(0);
    Sequence(hand)
        .append(opacityTo(hand, 1, 0.35f))
        .append(moveTo(hand.object(), end, 1.1f).ease(Ease::OutCubic))
        .wait(0.1f)
        .append(opacityTo(hand, 0, 0.25f))
        .then(std::move(then));
}
