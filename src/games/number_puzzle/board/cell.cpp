/*
 * Shows one cell of the board and passes its clicks to NumbrelleController, from which it reads
 * number, confirmation and wrong mark by id. Setup stores the id, and UpdateUI then brings the
 * look up to date, mostly by starting tweens rather than setting values. The background has one
 * image for each CellState, and SwitchBackground fades between them, while hints and flashes use
 * overlays of their own. A cell is set up at scale 0 and stays unseen until TweenIn.
 */
#include "games/number_puzzle/board/cell.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/image.h"
#include "engine/motion/fades.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "presentation/audio/lv_audio_controller.h"

void NumbrelleCell::Setup(int ownId)
{
    id = ownId;
    // Needs the id set above: with a negative one UpdateUI only logs an error.
    UpdateUI();
    transform().setScale(0);
}

void NumbrelleCell::SetSprite(const std::array<const char*, 6>& sprites, Vec3 scale)
{
    for (size_t i = 0; i < backgroundSprites.size(); i++)
        backgroundSprites[i]->setPicture(std::string(sprites[i]));
    // The pictures from index 0 on belong to the states; the one at index 5 serves both overlays.
    correctOverlay->setPicture(std::string(sprites[5]));
    flashOverlay->setPicture(std::string(sprites[5]));
    // A negative scale mirrors the corner picture for the other corners. The label isn't part of
    // this group, so the number is never mirrored.
    backgroundGroup->transform().setScale(scale);
    correctOverlay->object().setActive(false);
    SwitchBackground(CellState::empty);
}

void NumbrelleCell::UpdateUI()
{
    if (id < 0) {
        logError("NumbrelleCell not initialized");
        return;
    }
    UpdateNumber(NumbrelleController::Instance()->GetCellNumber(id));
    // UpdateNumber refreshes the confirmation only when the text changes. This catches a number
    // that stayed the same but was confirmed or lost its confirmation.
    if (const bool confirmed = NumbrelleController::Instance()->GetCellConfirmation(id);
        confirmed != isConfirmed)
        SetConfirmed(confirmed);
    MarkAsWrong();
    if (!button) button = object().get<Button>();
}

void NumbrelleCell::Reset()
{
    UpdateNumber(0);
    transform().setScale(0);
    // UpdateNumber may just have started a colour fade, which would run on over the colour set
    // below.
    stopTweens(*label);
    stopTweens(*correctOverlay);
    label->setColor(confirmedColor);
    correctOverlay->setOpacity(0);
    correctOverlay->object().setActive(true);
    SwitchBackground(CellState::empty);
    DoChangeHighlight(false);
}

// -------------------------------------------------------------------------------------------------- number

void NumbrelleCell::UpdateNumber(int number)
{
    const std::string text = number == 0 ? "" : toText(number);
    // Equal text ends here, so repeated updates don't restart the animation.
    if (text == shown) return;
    // Asks the label and not the stored text, because the label lags behind. From 5 to 7 the
    // stored text is "7" at once, while the label keeps "5" until it has shrunk to 0, then changes
    // and grows.
    const bool wasEmpty = label->text().empty();
    shown = text;
    SetConfirmed(NumbrelleController::Instance()->GetCellConfirmation(id));
    // It loses the mark of its old number, be it wrong or selected, and keeps that of the player's place.
    if (NumbrelleController::Instance()->GetSelectedCell() != id) DoChangeHighlight(isHighlighted);
    // A change still running would go on scaling the same label against the new one.
    numberChange.stop();
    if (wasEmpty) {
        label->transform().setScale(0);
        numberIsGone();
    } else {
        numberChange = scaleTo(label->object(), 0, scaleDuration).onComplete([this] { numberIsGone(); });
    }
}

void NumbrelleCell::numberIsGone()
{
    // Reads the latest text, so if the number changed again during the shrinking, the newest one
    // appears.
    label->setText(shown);
    if (!shown.empty()) numberChange = scaleTo(label->object(), 1, scaleDuration);
}

void NumbrelleCell::SetConfirmed(bool confirmed)
{
    isConfirmed = confirmed;
    colorTo(*label, confirmed ? confirmedColor : unconfirmedColor, fadeDuration);
}

// ---------------------------------------------------------------------------------------------- background

void NumbrelleCell::DoChangeHighlight(bool on)
{
    isHighlighted = on;
    SwitchBackground(on ? CellState::highlighted : CellState::empty);
}

void NumbrelleCell::MarkAsWrong()
{
    // Only sets the mark. It goes when SwitchBackground is next asked for a calm state and the
    // controller no longer reports the cell as wrong.
    if (NumbrelleController::Instance()->GetCellIsMarkedWrong(id)) SwitchBackground(CellState::incorrect);
}

void NumbrelleCell::SwitchBackground(CellState next)
{
    const bool calm = next == CellState::empty || next == CellState::highlighted;
    const auto controller = NumbrelleController::Instance();
    // A wrong cell can't look empty or highlighted: either request becomes incorrect while the
    // mark stands. The highlight is still remembered in isHighlighted. Before Setup the id is
    // negative and the controller isn't asked.
    if (calm && id >= 0 && controller && controller->GetCellIsMarkedWrong(id)) next = CellState::incorrect;
    state = next;
    // Running fades are brought to their end first. Otherwise one that ends later could switch off
    // an image that the loop below has just switched on.
    for (Tween& running : backgroundSwitchSeq) running.complete();
    backgroundSwitchSeq.clear();
    for (size_t i = 0; i < backgroundSprites.size(); i++) {
        Image* image = backgroundSprites[i].get();
        const float wanted = i == size_t(state) ? 1 : 0;
        if (wanted > 0) image->object().setActive(true);
        // Images already at their goal need no fade. From empty to highlighted only two tweens
        // start: one out, one in.
        if (image->opacity() == wanted) continue;
        backgroundSwitchSeq.push_back(opacityTo(*image, wanted, fadeDuration).onComplete([image, wanted] {
            if (wanted == 0) image->object().setActive(false);
        }));
    }
}

// ------------------------------------------------------------------------------------------------- effects

void NumbrelleCell::DoHintHighlight(bool permanent, float stayDuration)
{
    correctOverlay->object().setActive(true);
    colorTo(*label, unconfirmedColor, 0.25f);
    Tween shine = opacityTo(*correctOverlay, 1, 0.25f);
    if (permanent) return;
    // With a stay of 2 seconds the hint lasts 2.75 in all: 0.25 in, 2 lit, 0.5 out. A permanent
    // one has returned above and stays lit.
    shine.onComplete([this, stayDuration] {
        colorTo(*label, confirmedColor, 0.5f).delay(stayDuration);
        opacityTo(*correctOverlay, 0, 0.5f).delay(stayDuration).onComplete([this] {
            correctOverlay->object().setActive(false);
        });
    });
}

void NumbrelleCell::DoFlash(float stayDuration)
{
    // A flash still running is cut off, and the new one rises from the opacity reached so far.
    stopTweens(*flashOverlay);
    opacityTo(*flashOverlay, 0.55f, 0.25f).onComplete([this, stayDuration] {
        opacityTo(*flashOverlay, 0, 0.25f).delay(stayDuration);
    });
}

void NumbrelleCell::DoAutofillFlash(float delayDuration, float stayDuration)
{
    // The delay lets a caller flash cells one after another. A delay of 0.2 and a stay of 0.3 end
    // after 1 second, with 0.25 each for rising and fading.
    opacityTo(*flashOverlay, 1, 0.25f).delay(delayDuration).onComplete([this, stayDuration] {
        completeTweens(*flashOverlay);
        opacityTo(*flashOverlay, 0, 0.25f).delay(stayDuration);
    });
}

void NumbrelleCell::TweenIn()
{
    transform().setScale(0);
    scaleTo(object(), 1, tweenDuration).ease(Ease::InCubic);
}

void NumbrelleCell::TweenOut()
{
    UpdateNumber(0);
    scaleTo(object(), 0, 0.3f);
    // Background and label are siblings, so both get the same move to stay together while the cell
    // shrinks.
    moveTo(*backgroundGroup, {160, -160, 0}, 0.3f);
    moveTo(label->object(), {160, -160, 0}, 0.3f);
}

void NumbrelleCell::OnButtonClick()
{
    playButtonSound();
    NumbrelleController::Instance()->OnCellClicked(id);
}
