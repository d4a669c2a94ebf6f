/*
 * Moves, scales and fades the number buttons, keeps the clock's text to size and sends a particle
 * trail to a cell. A button starts at scale 0 and stays unseen until TweenIn. A tap changes
 * nothing here: it goes to the controller, which decides what the button shows next.
 */
#include "games/number_puzzle/board/number_pad.h"

#include "core/util/text_extension.h"
#include "engine/base/values/text.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "presentation/audio/lv_audio_controller.h"

void NumbrelleNumberButton::Setup(int ownNumber)
{
    setIsOn(false);
    number = ownNumber;
    label->setText(toText(number));
    offsetObject->transform().setScale(0);
}

// Hides the button at once, while the cross still takes 0.2 seconds to fade.
void NumbrelleNumberButton::Reset()
{
    offsetObject->transform().setScale(0);
    ToggleNumberButtonRemovable(false);
}

void NumbrelleNumberButton::ToggleNumberButtonRemovable(bool removable)
{
    opacityTo(*cross, removable ? 1 : 0, 0.2f);
}

void NumbrelleNumberButton::SetVerticalOffset(bool up)
{
    moveYTo(*offsetObject, up ? verticalOffset : -verticalOffset, 0.14f);
}

void NumbrelleNumberButton::TweenIn() { scaleTo(*offsetObject, 1, 0.3f).ease(Ease::OutBack); }

void NumbrelleNumberButton::TweenOut() { scaleTo(*offsetObject, 0, 0.15f); }

void NumbrelleNumberButton::ToggleHighlight(bool on) { opacityTo(*highlight, on ? 1 : 0, 0.25f); }

// Whether it is on follows from what the controller makes of the tap.
void NumbrelleNumberButton::OnButtonClick()
{
    playSound("SelectTile");
    NumbrelleController::Instance()->OnNumberButtonClicked(number);
}

// The scale is set only when the hour mark is crossed: 3599 keeps full size, 3600 shrinks it to
// 0.8.
void NumbrelleTimerText::UpdateText()
{
    const bool long_ = timeValue >= 3600;
    if (long_ != showHour) {
        showHour = long_;
        transform().setScale(long_ ? 0.8f : 1);
    }
    TimerText::UpdateText();
}

void NumbrelleAutofillParticles::SetupPosition(Vec3 origin, Vec3 destination)
{
    trailParticles->transform().setPosition(origin);
    trailDestination->transform().setPosition(destination);
    burstParticles->transform().setPosition(destination);
}

// SetupPosition has to come first, as the target is read from trailDestination. The burst waits
// for the trail's 0.7 seconds to end.
void NumbrelleAutofillParticles::PlayParticles()
{
    trailParticles->play();
    moveWorldTo(trailParticles->object(), trailDestination->transform().position(), 0.7f)
        .ease(Ease::InOutQuad)
        .onComplete([this] {
            trailParticles->stopEmitting();
            burstParticles->play();
        });
}
