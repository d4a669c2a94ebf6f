// The help that coins buy: a hint fills a cell that the game chooses, a picker hint one that the player
// chooses, a check settles all right numbers and marks the wrong ones.
#include "app/app.h"
#include "engine/base/random.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/nbl_game_econ.h"
#include "games/number_puzzle/screens/game_screen.h"
#include "games/number_puzzle/windows/hint_picker_popup.h"
#include "levels/prefs.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

// Sells and carries out the help in a game. Each paid entry point first checks that there is
// something to do, then calls buy, which debits the coins or leads to the store, and only then
// counts the use in the model. Both hints end in reveal, which clears conflicting numbers out of
// the way before it sets the solution. A check instead judges a copy of the model and saves it at
// once, while a routine repeats the outcome on the live model and the view. The two Hack methods
// do the same work without payment.
static void playHintSound() { playSound(LVAudioDefinition::GeneralClip::UseHint); }

void NumbrelleController::openStoreAt(TrackerPurchasePoints point)
{
    if (!numbrelleView->isStoreButtonInteractable()) return;
    PurchaseProxy::setCurrentPurchasePoint(point);
    openStore(true);
}

// True means that the price has been taken, so callers must give the help after it. When the debit
// fails nothing is taken, and the store opens unless its button can't be used just then.
bool NumbrelleController::buy(const Decimal& price, const char* source, TrackerPurchasePoints whenShort)
{
    if (CurrencyController::DebitBalance(price, source)) return true;
    openStoreAt(whenShort);
    return false;
}

void NumbrelleController::Hint()
{
    // Declared before the payment, so that its scope spans the debit, the counters and the reveal.
    const Preferences::Together paidAndGiven(preferences());
    if (autoFilling || !buy(econ()->HintCost(), "Hint", TrackerPurchasePoints::Game_Hint_OOC)) return;
    Prefs::UsedHint(false);
    model.AddOriginalHint();
    revealLeastHelpful();
}

void NumbrelleController::HintHack() { revealLeastHelpful(); }

void NumbrelleController::revealLeastHelpful()
{
    const int id = model.GetLeastHelpfulHint();
    // A negative id means that no cell is empty or wrong, so there is nothing to reveal.
    if (id < 0) return;
    DeselectCell();
    playHintSound();
    reveal(id, true);
}

void NumbrelleController::reveal(int id, bool saves)
{
    const int solution = GetCellSolution(id);
    numbrelleView->HintHighlightCell(id);
    // The right number can be illegal when the player has put the same number wrongly elsewhere.
    // Those cells have to give way before TrySetCell is called.
    if (!IsLegal(id, solution)) RemoveIllegalDuplicatesAround(id, solution);
    TrySetCell(id, solution, true, saves, false);
}

void NumbrelleController::RemoveIllegalDuplicatesAround(int id, int number)
{
    const NumbrelleModel::Ids duplicates = model.GetIllegalDuplicatesAround(id, number);
    for (int other : duplicates) ClearCell(other, false);
    // IsLegal also refuses a number that is on the board nine times. If no neighbour holds it and
    // all nine are placed elsewhere, at least one must be wrong, so one of the wrong ones is
    // cleared at random. With eight or fewer nothing stands in the way.
    if (!duplicates.empty() || model.GetNumberOccurrence(number) <= 8) return;
    if (const NumbrelleModel::Ids wrong = model.GetIncorrects(number); !wrong.empty())
        ClearCell(sharedRandom().pick(wrong), false);
}

void NumbrelleController::OnPickClick()
{
    if (autoFilling) return;
    // Tested before a cell is tried, so that a player who is short of coins isn't led into picking
    // a cell first. TryPick still makes the real debit.
    if (CurrencyController::GetBalance() < econ()->HintPickerCost())
        return openStoreAt(TrackerPurchasePoints::Game_HPK_OOC);
    // With an empty cell already selected the hint is spent there and then. Otherwise the pick
    // mode starts, and the popup is shown while the player chooses.
    const bool revealed = TryPick(selectedCell, true);
    DeselectCell();
    if (revealed) return DeselectPickButton();
    DeselectNumber();
    SelectPickButton();
    showWindow<NumbrelleHintPickerPopup>();
}

bool NumbrelleController::TryPick(int id, bool saves)
{
    // Refused before paying: no cell is selected, or the cell already holds a number, even a wrong
    // one.
    if (id < 0 || GetCellNumber(id) != 0) return false;
    const Preferences::Together paidAndGiven(preferences());
    if (!buy(econ()->HintPickerCost(), "Picker Hint", TrackerPurchasePoints::Game_HPK_OOC)) return false;
    Prefs::setHasUsedHintPicker(true);
    model.AddPickHint();
    reveal(id, saves);
    return true;
}

void NumbrelleController::SelectPickButton()
{
    pickSelected = true;
    playSound("SelectTile");
}

void NumbrelleController::DeselectPickButton()
{
    pickSelected = false;
    const auto windows = LVWindowManager::Instance();
    if (windows && windows->ShowingWindow<NumbrelleHintPickerPopup>())
        showWindow<NumbrelleHintPickerPopup>()->CloseWindow();
}

// -------------------------------------------------------------------------------------------------- checks

void NumbrelleController::Check()
{
    const Preferences::Together paidAndGiven(preferences());
    if (!HasUnconfirmedCells() || !buy(econ()->CheckCost(), "Check", TrackerPurchasePoints::Game_Check_OOC))
        return;
    Prefs::setHasUsedHintCheck(true);
    model.AddCheckHint();
    // The outcome is on the disk before the screen has shown it row by row.
    NumbrelleModel checked = model;
    checked.checkAll();
    checked.SaveNumbrelleData(currentDifficulty);
    numbrelleView->UpdateCheckButton(false);
    // A check still being shown is stopped first, so that two routines don't run over the same
    // board.
    stopRoutine(checking);
    // The live model changes only as the rows are shown, and is saved again by the callback once
    // the last row is done, after about 9 x 0.08 = 0.72 seconds.
    checking = startRoutine(DoCheckAnimation([this] {
        save();
        App::Player()->SaveState();
        playHintSound();
    }));
}

void NumbrelleController::MarkCellAsWrong(int id)
{
    model.SetCellMarkedWrong(id, true);
    numbrelleView->MarkCellAsWrong(id);
}

Routine NumbrelleController::DoCheckAnimation(std::function<void()> callback)
{
    DeselectCell();
    for (int row = 0; row < 9; row++) {
        co_await seconds(0.08f);
        for (int id = row * 9; id < row * 9 + 9; id++) {
            // Confirmed and empty cells have nothing to be judged, so they only flash. Of the
            // others, CheckCell confirms the right ones as it tests them.
            if (GetCellConfirmation(id) || GetCellNumber(id) == 0) {
                numbrelleView->FlashCell(id);
            } else if (model.CheckCell(id)) {
                numbrelleView->UpdateCell(id);
                numbrelleView->HintHighlightCell(id);
            } else {
                MarkCellAsWrong(id);
            }
        }
    }
    callback();
}

void NumbrelleController::CheckHack()
{
    for (int id = 0; id < 81; id++) {
        if (GetCellConfirmation(id)) continue;
        if (model.CheckCell(id)) {
            numbrelleView->UpdateCell(id);
            numbrelleView->HintHighlightCell(id);
        } else {
            // Unlike the paid check, this empties wrong cells instead of marking them.
            ClearCell(id, false);
        }
    }
    save();
    App::Player()->SaveState();
    playHintSound();
}
