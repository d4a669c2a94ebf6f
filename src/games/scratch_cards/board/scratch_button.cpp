/*
 * Runs one button through two roles. SetUpForScratching makes it pulse and offer to scratch the
 * card; SetUpForCollect turns it into the button that pays out and leaves, and hasScratched tells
 * a click which role applies. SetCollectText has to store the winnings before they are announced
 * or collected, as both choose their sounds by that amount.
 */
#include "games/scratch_cards/board/scratch_button.h"

#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "games/scratch_cards/play/scratcher_game_mode.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"

#include <cmath>

namespace ScratcherGame {

float pulse()
{
    // A triangle wave: the scale climbs from 1 for 0.525 seconds and falls back for as long,
    // repeating every 1.05 seconds. Its peak is 1 + 0.35 * 0.525, about 1.18.
    constexpr float amp = 0.35f, length = amp * 1.5f;
    const float along = float(std::fmod(Time::now(), 2 * length));
    return 1 + amp * (along < length ? along : 2 * length - along);
}

void ScratchButton::onEnable()
{
    // Enabling can happen repeatedly; the flag keeps one click from being handled twice.
    if (!std::exchange(hasListener, true)) button->clicked.add(*this, &ScratchButton::OnClick);
}

void ScratchButton::onFrame()
{
    if (shouldEmphasizeScratch) button->label->transform().setScale(pulse());
}

void ScratchButton::SetUpForScratching()
{
    CoinToCollectText->object().setActive(false);
    button->setText({"scratch_upper", "SCRATCH!"});
    button->setInteractable(true);
    hasScratched = false;
    shouldEmphasizeScratch = true;
    myBank->DisplayBankValue();
}

void ScratchButton::SetUpForCollect()
{
    button->setText({"collect_upper", "COLLECT"});
    button->setInteractable(true);
    hasScratched = true;
}

void ScratchButton::SetCollectText(const std::string& collectValue)
{
    CoinToCollectText->setText(
        formatText(Localization::Localize("winnings_#_upper", "WINNINGS: ${0}"), collectValue));
    // Commas are dropped before parsing, so "1,250.50" becomes 1250.5; text that is no number
    // counts as 0.
    reward = Decimal::parse(replaceAll(collectValue, ",", "")).value_or(0);
}

void ScratchButton::DisplayCollectText() { startRoutine(showWinnings()); }

Routine ScratchButton::showWinnings()
{
    co_await seconds(0.25f);
    const auto audio = LVAudioController::Instance();
    // A prize of exactly 1 is still a small win; only more than that is a big one.
    if (reward <= 0)
        playSound("Lose");
    else if (reward > 1)
        playSound("BigWin");
    else if (audio && audio->sound)
        audio->sound->PlayGameSpecificSound("SmallWin", true);
    CoinToCollectText->object().setActive(true);
    CoinToCollectText->setOpacity(0);
    opacityTo(*CoinToCollectText, 1, 0.5f);
}

void ScratchButton::OnClick()
{
    shouldEmphasizeScratch = false;
    // onFrame no longer sets the scale from here on, so the label would stay at whatever size the
    // pulse had reached.
    button->label->transform().setScale(1);
    button->setInteractable(false);
    const auto game = ScratcherGameController::Instance();
    if (!hasScratched) {
        playSound("Scratching");
        if (game->getCurMode()) game->getCurMode()->ScratchAll();
        return;
    }
    if (reward > 0) playSound("ChaChing");
    const auto sweepstakes = SweepstakesController::Instance();
    sweepstakes->OnCardScratched();
    myBank->CollectCash(sweepstakes->BankCash());
    cancelCalls();
    callLater(
        1.75f, [this] { ExitGameplay(); }, "ExitGameplay");
}

void ScratchButton::ExitGameplay() { ScratcherGameController::Instance()->ExitGameplay(); }

} // namespace ScratcherGame
