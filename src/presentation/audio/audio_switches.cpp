/*
 * Connects the switches of music and sound to the stored settings. On the first frame a switch
 * takes its state from the setting, and later changes go through the static setters of the two
 * controllers. The two families read opposite ways: a button that is on means enabled, a toggle
 * that is on means muted. Switching the sound off is passed on to the music switch where one is
 * set, while switching it on leaves the music alone.
 */
#include "presentation/audio/audio_switches.h"

#include "engine/draw/image.h"
#include "presentation/audio/lv_audio_controller.h"

void LVButtonSound::onFirstFrame()
{
    if (auto* button = object().get<Button>())
        button->clicked.add(*this, [] { playButtonSound(); });
    else
        setEnabled(false);
}

// ------------------------------------------------------------------------------------------------- buttons

static void show(MyToggleButton& button, bool on)
{
    button.isOn = on;
    button.UpdateButtons();
}

void ButtonMusicToggle::onFirstFrame()
{
    MyToggleButton::onFirstFrame();
    show(*this, LVMusicController::IsEnabled());
}

void ButtonMusicToggle::OnStateChange() { LVMusicController::SetEnabled(isOn, true); }

void ButtonSoundToggle::onFirstFrame()
{
    MyToggleButton::onFirstFrame();
    show(*this, LVSoundController::IsEnabled());
}

void ButtonSoundToggle::OnStateChange() { LVSoundController::SetEnabled(isOn); }

void ButtonSoundToggle::OnButtonClick()
{
    MyToggleButton::OnButtonClick();
    if (!isOn && musicToggle) musicToggle->setIsOn(false);
}

// ------------------------------------------------------------------------------------------------- toggles

void LVMyToggle::onFirstFrame()
{
    if (!toggle) toggle = object().get<Toggle>();
    if (toggle) toggle->changed.add(*this, [this](bool isOn) { OnToggleChange(isOn); });
}

void LVMyToggle::start(bool isOn)
{
    if (!toggle) return;
    toggle->setOnSilently(isOn);
    // The qualified call passes by the subclass's override, so the setting that was just read
    // isn't written back.
    LVMyToggle::OnToggleChange(isOn);
}

void LVMyToggle::OnToggleChange(bool isOn)
{
    playButtonSound();
    if (auto* image = object().get<Image>()) image->setPicture((isOn ? on : off).get());
}

void LVToggleSoundToggle::onFirstFrame()
{
    // The base has to run first: it finds the toggle, without which start returns at once.
    LVMyToggle::onFirstFrame();
    start(LVSoundController::IsMuted());
}

void LVToggleSoundToggle::OnToggleChange(bool isOn)
{
    // Comes before the base call, so that the click played there already follows the new setting:
    // silent after muting, heard after unmuting.
    LVSoundController::SetEnabled(!isOn);
    if (isOn && musicToggle) musicToggle->setOn(true);
    LVMyToggle::OnToggleChange(isOn);
}

void LVToggleMusicToggle::onFirstFrame()
{
    LVMyToggle::onFirstFrame();
    start(LVMusicController::IsMuted());
}

void LVToggleMusicToggle::OnToggleChange(bool isOn)
{
    LVMusicController::SetEnabled(!isOn, true);
    LVMyToggle::OnToggleChange(isOn);
}
