/*
 * Passes taps and the host's events on to the game and shows what comes of them. A tap reaches the
 * arrow logic only while a game is playing. Pausing hides GameScreen and a popup hides MainCanvas,
 * which contains it; as each has its own alpha, closing the one doesn't uncover what the other
 * hides.
 */
#include "minigames/twisty_arrow/screen.h"

#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/twisty_arrow/arrows.h"
#include "minigames/twisty_arrow/shorthands.h"

#include <numbers>

// The buttons are dereferenced here, so the scene must have set them before this runs. Without a
// host the game's own events are still connected, and the rest is left out.
void TwistyUIController::InitMonoSingleton()
{
    game()->OnPlayingStateChanged.add(*this, &TwistyUIController::OnPlayingStateChanged);
    TapArea->clicked.add(*this, &TwistyUIController::OnTapped);
    ButtonContinue->clicked.add(*this, &TwistyUIController::OnContinueButtonClicked);
    ButtonQuit->clicked.add(*this, &TwistyUIController::OnQuitButtonClicked);
    ButtonResume->clicked.add(*this, &TwistyUIController::OnResumeButtonClicked);
    const auto host = MinigameManager::Instance();
    if (!host) return;
    host->TogglePopupWindow.add(*this, &TwistyUIController::TogglePopupWindow);
    host->OnPauseClicked.add(*this, &TwistyUIController::OnPauseClicked);
    host->OnRestartMinigame.add(*this, &TwistyUIController::OnRestartClicked);
}

void TwistyUIController::showMark(SceneObject& mark)
{
    // A second mark is dropped while one is showing. Otherwise the first one's delayed call would
    // hide it early: a mark set at 0.3 seconds would vanish at 0.5.
    if (CheckMark->active() || XMark->active()) return;
    mark.setActive(true);
    popIn(mark);
    callLater(0.5f, [this] { HideFeedbacks(); });
}

void TwistyUIController::HideFeedbacks()
{
    CheckMark->setActive(false);
    XMark->setActive(false);
}

void TwistyUIController::UpdateUIHearts(int hearts)
{
    ButtonContinue->object().setActive(false);
    HeartsDisplay->UpdateLivesDisplay(hearts);
}

void TwistyUIController::OnTapped()
{
    if (!game()->IsPlaying()) return;
    TwistyArrowLogic::Instance()->FireArrow();
    SetActiveInfoText(false);
}

// The wheel and the arrows go on behind it.
void TwistyUIController::showPause(bool paused)
{
    PauseScreen->setActive(paused);
    GameScreen->setAlpha(paused ? 0 : 1);
}

void TwistyUIController::OnQuitButtonClicked()
{
    // GameScreen keeps its alpha of 0, so the game doesn't flash up while it is being left.
    PauseScreen->setActive(false);
    giveUpMinigame();
}

void TwistyUIController::OnContinueButtonClicked() { game()->StartNewLevel(); }

void TwistyUIController::OnPlayingStateChanged(bool isPlaying)
{
    // Inside the framework the button stays hidden here.
    if (!game()->inMinigameFramework && !isPlaying) ButtonContinue->object().setActive(true);
}

void TwistyUIController::TogglePopupWindow(bool showingPopup) { MainCanvas->setAlpha(showingPopup ? 0 : 1); }
