/*
 * Sells a hint that reveals a letter and lets an image fly to the place of that letter. A click,
 * or the Tab key, checks the state and the credits, then sells the hint; the controller gives the
 * letter and tells its position, which becomes the goal of the flight. The animation is for show
 * alone, since the letter is already given when it starts.
 */
#include "games/word_guess/play/show_word_hint_vorrowick.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "engine/ui/input.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/picker_hint.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

void ShowWordHint_Vorrowick::onFirstFrame()
{
    ShowWordHint::onFirstFrame();
    hintFlyingImage->setEnabled(false);
    // Remembered here because each flight begins by painting the image black.
    flyingHintOriginalColor = hintFlyingImage->color();
}

void ShowWordHint_Vorrowick::OnHintClick()
{
    const auto controller = VorrowickController::Instance();
    if (controller->gameState != Vorrowick::GameState::Active) return;
    if (!CanPurchase()) {
        OpenStore();
        return;
    }
    int position = 0;
    // GiveHint fills in the position during the sale. If the sale fails, nothing is announced,
    // tracked or animated.
    if (!sell([&] { return controller->GiveHint(position); })) return;
    NotificationCenter::DefaultCenter().PostNotification(this, "OnHintUsed");
    App::Tracker()->track(Events::HINT_USED);
    PlayFlyingHintAnimation(position);
}

void ShowWordHint_Vorrowick::onFrame()
{
    // Tab does nothing in the tutorial or while the picker is open, where an accidental hint would
    // cost coins.
    if (pressedBy(Key::Tab) && !VorrowickController::isFTUX() && !VRKPickerHint::Instance()->showing())
        OnHintClick();
}

void ShowWordHint_Vorrowick::PlayFlyingHintAnimation(int position)
{
    if (!hintFlyingRoot || !hintFlyingImage) return;
    const auto controller = VorrowickController::Instance();
    SceneObject& root = *hintFlyingRoot;
    Image& image = *hintFlyingImage;
    image.setEnabled(true);
    animationParticles->play();
    // A flight may still be under way from the last hint. Its tweens must end first, or they would
    // pull at the same image and hide it too early.
    stopTweens(root);
    stopTweens(image);
    stopTweens(image.object());
    image.setColor(Color::black());
    // The image stays black for the first 30 percent of the flight and takes on its colour over
    // the other 70, so both end together.
    colorTo(image, flyingHintOriginalColor, 0.7f * animationDuration).delay(0.3f * animationDuration);
    // The image is drawn for letters of 200 units: at a letter size of 150 it is scaled to 0.75.
    image.transform().setScale(float(controller->submittedWords->letterSize()) / 200);
    root.transform().setLocalPosition({});
    root.transform().setAngle(0);
    // The root moves in its parent's coordinates, so the letter's place in the world is converted
    // to them.
    const Vec2 goal =
        root.parent()->transform().toLocal(controller->inputWord->GetLetterWorldPosition(position).xy());
    constexpr float height = 96; // half a unit of the world
    jumpTo(root, Vec3(goal), height, 1, animationDuration).ease(animationEaseType).onComplete([this] {
        HintAnimationComplete();
    });
    // One full turn in half a second, whatever the length of the flight.
    rotateBy(image.object(), 360, 0.5f).ease(Ease::OutQuad);
}

// Particles already in the air may fade out, as only the emitting stops.
void ShowWordHint_Vorrowick::HintAnimationComplete()
{
    hintFlyingImage->setEnabled(false);
    animationParticles->stopEmitting();
}
