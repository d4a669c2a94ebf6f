/*
 * Turns the wheel and acts out the bow's shot. Spin applies a rate on every frame, and TwistyWheel
 * steers by changing that rate alone. Setup must come before IncreSpeed, which scales the base
 * speed set there. The bow swaps pictures on a timer and has no part in the arrow's flight.
 */
#include "minigames/twisty_arrow/wheel.h"

#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/time.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/twisty_arrow/manager.h"

void Spin::onFrame()
{
    // Scaled by the frame's length, so the speed doesn't depend on the frame rate: at -0.25 turns
    // a second, a frame of 0.02 seconds turns it by -1.8 degrees.
    transform().setAngles(transform().angles() + rotationsPerSecond * (360 * Time::delta()));
}

// --------------------------------------------------------------------------------------------------- wheel

void TwistyWheel::onCreate()
{
    source = object().get<AudioSource>();
    clip = source->clip;
    TwistyGameManager::Instance()->OnPlayingStateChanged.add(*this, &TwistyWheel::OnPlayingStateChanged);
}

void TwistyWheel::Setup(const std::vector<std::string>& words, float secondsPerRotation)
{
    // A mismatch is logged and the shorter length is used, so surplus texts keep their old words.
    if (words.size() != WordTexts.size()) logError("Words length doesn't match WordTexts length.", this);
    for (size_t i = 0; i < std::min(words.size(), WordTexts.size()); i++) WordTexts[i]->setText(words[i]);
    // The sign is dropped, so the direction is always the same; 4 seconds give 0.25 turns a
    // second. Zero is not allowed.
    baseRotationSpeed = 1 / std::abs(secondsPerRotation);
    speedMultiplier = 1;
    WheelSpin->rotationsPerSecond = {0, 0, -baseRotationSpeed};
    transform().setAngle(sharedRandom().range(0.f, 360.f));
}

void TwistyWheel::IncreSpeed()
{
    // The steps add up and don't compound: from 0.25 turns a second the speed goes to 0.3125, then
    // 0.375, until Setup resets it.
    speedMultiplier += speedMultiplierIncre;
    WheelSpin->rotationsPerSecond.z = -(speedMultiplier * baseRotationSpeed);
}

void TwistyWheel::StopSpinning() { WheelSpin->rotationsPerSecond = {}; }

void TwistyWheel::OnPlayingStateChanged(bool playing)
{
    if (!playing) StopSpinning();
}

void TwistyWheel::PlaySound()
{
    if (!MinigameAudioController::IsSoundMuted()) source->playOnce(clip.get(), 0.9f);
}

// ----------------------------------------------------------------------------------------------------- bow

void WordBow::onCreate()
{
    bowImage = object().get<Image>();
    source = object().get<AudioSource>();
    clip = source->clip;
    staticArrow->setActive(true);
}

void WordBow::look(const Ref<Picture>& picture, bool arrow)
{
    bowImage->setPicture(picture.get());
    bowImage->setNativeSize();
    staticArrow->setActive(arrow);
}

void WordBow::OnFire()
{
    PlaySound();
    // A new shot drops the calls left from the last one. After shots at 0 and 0.2 seconds, the
    // first would otherwise put the arrow back at 0.36, not at 0.56.
    cancelCalls();
    look(drawnSprite, false);
    callLater(releaseTime, [this] { look(releasedSprite, false); });
    callLater(releaseTime + redrawTime, [this] { look(drawnSprite, true); });
}

void WordBow::PlaySound()
{
    if (!MinigameAudioController::IsSoundMuted()) source->playOnce(clip.get(), 0.5f);
}
