// The hints of the row builder: for coins, or for free when the game shows a new kind of them.
#include "app/app.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/game_mode.h"
#include "games/row_builder/shorthands.h"
#include "games/row_builder/windows/hint_picker_popup.h"
#include "levels/prefs.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

static void showMove(const TileMoveData& move) { CRHGameUIController::Instance()->DoHint(move); }

static void goShopping(TrackerPurchasePoints point)
{
    PurchaseProxy::setCurrentPurchasePoint(point);
    openStore(true);
}

static bool pay(const Decimal& price, const char* source)
{
    if (!CurrencyController::DebitBalance(price, source)) return false;
    App::Player()->SaveState();
    return true;
}

bool CRHGameMode::CanHint()
{
    const auto board = CRHGameUIController::Instance();
    const bool busy = !board || board->IsAnimationInProgress() || board->IsGameInputInProgress();
    return !model().CheckVictory() && !isGameOver && !busy;
}

static bool affordable(const Decimal& price) { return App::Player()->credits() >= price; }

bool CRHGameMode::CanPurchaseHint() { return affordable(App::getGameEcon().HintCost()); }
bool CRHGameMode::CanPurchaseMegaHint() { return affordable(App::getGameEcon().HintMEGACost()); }
bool CRHGameMode::CanPurchasePickerHint() { return affordable(App::getGameEcon().HintPickerCost()); }

void CRHGameMode::PurchaseHint()
{
    if (CanPurchaseHint()) pay(App::getGameEcon().HintCost(), "Hint");
}

void CRHGameMode::PurchaseMegaHint()
{
    if (CanPurchaseMegaHint()) pay(App::getGameEcon().HintMEGACost(), "Mega Hint");
}

void CRHGameMode::PurchasePickerHint(bool free)
{
    if (free)
        freeHintsUsed++;
    else if (CanPurchasePickerHint() && pay(App::getGameEcon().HintPickerCost(), "Picker Hint"))
        hintsUsed++;
}

void CRHGameMode::OnHintClicked()
{
    CRHGameUIController::Instance()->DeselectAllTiles();
    if (!CanHint()) return;
    if (!CanPurchaseHint()) return goShopping(TrackerPurchasePoints::Game_Hint_OOC);
    if (!model().ExecuteHint(showMove)) return;
    hintsUsed++;
    PurchaseHint();
    Save();
    App::Tracker()->track(Events::HINT_USED);
    Prefs::UsedHint(false);
}

void CRHGameMode::OnFreeHintClicked()
{
    if (!model().ExecuteHint(showMove)) return;
    freeHintsUsed++;
    Save();
    App::Tracker()->track(Events::HINT_USED);
    Prefs::UsedHint(false);
}

void CRHGameMode::OnMegaHintClicked()
{
    const auto board = CRHGameUIController::Instance();
    board->DeselectAllTiles();
    if (!CanHint()) return;
    if (!CanPurchaseMegaHint()) return goShopping(TrackerPurchasePoints::Game_Hint_OOC);
    if (!model().ExecuteMegaHint([&](const auto& moves) { board->DoMegaHint(moves); })) return;
    PurchaseMegaHint();
    Save();
    Prefs::setHasUsedHintMega(true);
}

void CRHGameMode::OnFreeMegaHintClicked()
{
    const auto board = CRHGameUIController::Instance();
    if (!model().ExecuteMegaHint([&](const auto& moves) { board->DoMegaHintTutorial(moves); })) return;
    freeHintsUsed++;
    Save();
    Prefs::setHasUsedHintMega(true);
}

void CRHGameMode::OnPickerHintClicked(bool free)
{
    if (isGameOver) return;
    if (free || CurrencyController::GetBalance() >= App::getGameEcon().HintPickerCost())
        CRHHintPickerPopup::ShowPopup(free);
    else
        goShopping(TrackerPurchasePoints::Game_HPK_OOC);
}

// Hints until a row spells its word.
void CRHGameMode::Hacks_GrantWord()
{
    model().ExecuteHint([this](const TileMoveData& move) {
        showMove(move);
        const auto& row = *model().GetWordRowData(move.putIntoWordId);
        if (row.GetCurrentWord() == row.desiredWord)
            Save();
        else
            Hacks_GrantWord();
    });
}
