/*
 * Takes a game from paying for a card to leaving it. EnterGameplay checks the price, makes the
 * card from its template and asks the sweepstakes for a prize; OnRedeem fills the card with that
 * prize and shows the game screen. FinishScratching brings up the winnings and turns the winning
 * cells gold, and ExitGameplay removes the card. awaitsPrize marks the time between the request
 * and its answer.
 */
#include "games/scratch_cards/board/scratcher_game_controller.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/draw/text/text.h"
#include "engine/scene/template.h"
#include "games/scratch_cards/board/scratch_button.h"
#include "games/scratch_cards/board/scratch_cell_display.h"
#include "games/scratch_cards/play/scratcher_game_mode.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/reminders/review.h"

#include <cmath>

namespace ScratcherGame {

std::string cardTemplate(ScratcherGameType type) { return "scratch cards/" + toText(type); }

void ScratcherGameController::onEnable()
{
    if (!std::exchange(setUp, true))
        SweepstakesController::Instance()->onRedeemResponse.add(*this, &ScratcherGameController::OnRedeem);
}

static bool isCard(int type) { return type >= 0 && type <= int(ScratcherGameType::DevilDollars); }

Decimal ScratcherGameController::ScratcherCardCost(int type)
{
    if (!isCard(type)) return 999;
    // The price grows evenly with the type: if the standard cost were 100, type 0 would cost 100
    // and type 3 would cost 400.
    return App::getGameEcon().glxStandardEntryCost * (type + 1);
}

bool ScratcherGameController::EnterGameplay(int chosenMode)
{
    shouldEmphasizeWinnerCells = false;
    winningCells.clear();
    shouldShowPostgameReview = false;
    const auto sweepstakes = SweepstakesController::Instance();
    const Decimal cost = ScratcherCardCost(chosenMode);
    if (!isCard(chosenMode) || cost <= 0 || sweepstakes->Emberlodes() < cost) return false;
    // The old card goes only after the checks above, so a refused entry leaves it standing.
    if (currentMode) currentMode->object().destroy();
    myType = ScratcherGameType(chosenMode);
    SceneObject& card = Template::find(cardTemplate(myType))->copy(scratchCardDisplayObj.get());
    currentMode = card.get<ScratcherGameMode>();
    awaitsPrize = true;
    // This answer gives the card up only if OnRedeem hasn't run before it, whatever the bool says.
    // The controller is tested because it may be gone by then.
    sweepstakes->Redeem(cost.toInt(), [self = Ref(this)](bool) {
        if (self && self->awaitsPrize) self->giveUpCard();
    });
    return true;
}

void ScratcherGameController::giveUpCard()
{
    // The state is cleared before the event is sent, so a listener finds no card left and may ask
    // for another.
    awaitsPrize = false;
    if (currentMode) currentMode->object().destroy();
    currentMode = nullptr;
    onCardRefused();
}

void ScratcherGameController::OnRedeem(double result)
{
    if (!currentMode) {
        logError("Current mode should NOT be null here");
        return;
    }
    awaitsPrize = false;
    // Rounded to the nearest cent, not cut off: 2.5 dollars become 250, and a product just under a
    // whole number doesn't lose a cent.
    const int cents = int(std::nearbyint(float(result) * 100));
    currentMode->Init(cents);
    shouldShowPostgameReview = ScratcherCardCost(int(myType)) < cents;
    ScratchButton::Instance()->SetUpForScratching();
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
}

void ScratcherGameController::DisplayRewards() { ScratchButton::Instance()->DisplayCollectText(); }

void ScratcherGameController::FinishScratching(const std::vector<Ref<Text>>& cells)
{
    DisplayRewards();
    ScratchButton::Instance()->SetUpForCollect();
    // Without winning labels nothing turns gold, but the button is already set up, so the player
    // can still leave.
    if (cells.empty()) return;
    winningCells = cells;
    DisplayWinningCells();
}

void ScratcherGameController::DisplayWinningCells()
{
    shouldEmphasizeWinnerCells = true;
    for (const auto& label : winningCells)
        if (auto* cell = label ? label->object().getAbove<ScratchCellDisplay>() : nullptr) cell->turnGold();
}

void ScratcherGameController::onFrame()
{
    if (!shouldEmphasizeWinnerCells) return;
    // Labels go away with their card, so each is tested before use.
    for (const auto& label : winningCells)
        if (label) label->transform().setScale(pulse());
}

void ScratcherGameController::ExitGameplay()
{
    shouldEmphasizeWinnerCells = false;
    if (currentMode) currentMode->object().destroy();
    currentMode = nullptr;
    UIScreenController::Instance()->Show(UIScreenController::MainScreenId);
    if (shouldShowPostgameReview && LVReviewManager::CheckAvailable()) showWindow<LVReviewPopup>();
}

} // namespace ScratcherGame
