/*
 * Turns taps into changes of the model, has the view follow them, and keeps the level's state and
 * its saved time. LoadLevel sets Generating and loads the board, StartGame sets Playing and starts
 * the clock, and a change to None closes the level through the controller's own listener. Taps
 * that place or remove a number go through TrySetCell or ClearCell, which change the model before
 * they refresh the view and the number buttons, since both are drawn from what the model then
 * holds.
 */
#include "games/number_puzzle/play/numbrelle_controller.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "games/number_puzzle/rules/nbl_game_econ.h"
#include "games/number_puzzle/screens/game_screen.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/behaviours/timer_text.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/advertising/ads.h"

// The view must be assigned by now, as the clock is taken from it.
void NumbrelleController::InitMonoSingleton()
{
    timer = numbrelleView->getTimer();
    onGameStateChanged.add(*this, &NumbrelleController::OnSelfGameStateChanged);
}

void NumbrelleController::onFirstFrame() { numbrelleView->PreloadObjects(); }

NBLGameEcon* NumbrelleController::econ() { return NBLGameEcon::running(); }

// -------------------------------------------------------------------------------------- the level's course

void NumbrelleController::UpdateGameState(State next)
{
    // Setting the same state again raises no event and keeps previousState as it was. Listeners
    // are called after the change, so GameState() already gives them the new one.
    if (next == state) return;
    previousState = std::exchange(state, next);
    onGameStateChanged(previousState, state);
}

// Goes back a single step: Playing, then Paused, then a revert gives Playing with Paused as the
// previous state. A second revert would return to Paused.
void NumbrelleController::RevertGameState()
{
    std::swap(state, previousState);
    onGameStateChanged(previousState, state);
}

void NumbrelleController::OnSelfGameStateChanged(State from, State to)
{
    // The flag is cleared only on a change to None, so a level is closed once, and a screen left
    // before any level was loaded tracks nothing.
    if (to != State::None || !std::exchange(levelLoaded, false)) return;
    stopRoutine(checking);
    if (from == State::Completed)
        currentDifficulty = Difficulty::None;
    else
        TrackLevelEnd(false);
}

void NumbrelleController::LoadLevel()
{
    if (currentDifficulty == Difficulty::None) {
        logError("NumbrelleController: currentDifficulty not set when loading a new level.");
        return;
    }
    // The flag is used up here even if no ads controller exists.
    if (std::exchange(showAdNextLevel, false))
        if (auto* ads = AdsUIController::Instance())
            ads->ShowInterstitial(InterstitialContext::OnLevelComplete);
    selectedCell = selectedNumber = -1;
    pickSelected = autoFilling = false;
    levelLoaded = true;
    UpdateGameState(State::Generating);
    timer->countUp = true;
    // Takes up the saved time of this difficulty, so a level that was left goes on from there.
    timer->SetTime(timeValue());
    model.LoadNumbrelleData(currentDifficulty);
    playSound("StartLevel");
}

void NumbrelleController::StartGame()
{
    // Playing has to be set before RunTimer, which starts the saving of time only in that state.
    UpdateGameState(State::Playing);
    RunTimer();
    save();
    TrackLevelStart();
}

void NumbrelleController::RunTimer()
{
    timer->Run();
    if (state != State::Playing) return;
    // Stops the earlier routine first; calling RunTimer twice would otherwise leave two of them
    // saving.
    stopRoutine(savingTime);
    savingTime = startRoutine(SaveTimePlayed());
}

void NumbrelleController::StopTimer()
{
    stopRoutine(savingTime);
    timer->Stop();
}

void NumbrelleController::RestartGame()
{
    timer->SetTime(0);
    if (auto screens = UIScreenController::Instance()) screens->RefreshGameScene();
}

// Stores the clock once a second. The state is tested before the wait and not after it, so
// StopTimer must end the routine if no further write is wanted.
Routine NumbrelleController::SaveTimePlayed()
{
    while (state == State::Playing) {
        co_await seconds(1);
        setTimeValue(timer->timeValue);
    }
}

// The stored times and streaks are found by these keys, one per kind and difficulty; another
// spelling would lose them.
static std::string keyOf(const char* kind, Difficulty difficulty)
{
    return std::string("numbrelle_") + kind + "_" + toLower(toText(difficulty));
}

int NumbrelleController::timeValue() const
{
    return currentDifficulty == Difficulty::None
               ? 0
               : preferences().getInt(keyOf("time_played", currentDifficulty));
}

void NumbrelleController::setTimeValue(int value)
{
    if (currentDifficulty != Difficulty::None)
        preferences().setInt(keyOf("time_played", currentDifficulty), value);
}

void NumbrelleController::ClearSavedTimer() { preferences().remove(keyOf("time_played", currentDifficulty)); }

bool NumbrelleController::threeStarStreak() const
{
    return currentDifficulty != Difficulty::None &&
           preferences().getInt(keyOf("three_star", currentDifficulty)) != 0;
}

void NumbrelleController::setThreeStarStreak(bool streak)
{
    if (currentDifficulty != Difficulty::None)
        preferences().setInt(keyOf("three_star", currentDifficulty), streak);
}

int NumbrelleController::GetTimerValue() const { return timer->timeValue; }

// ---------------------------------------------------------------------------------------------------- taps

void NumbrelleController::OnCellClicked(int id)
{
    // A second tap on the selected cell only deselects it.
    if (id == selectedCell) return DeselectCell();
    DeselectCell();
    // A pick is spent by this tap whether or not it reveals the cell. If it does not, the tap goes
    // on as an ordinary one.
    if (pickSelected) {
        const bool revealed = TryPick(id, true);
        DeselectPickButton();
        if (revealed) return;
    }
    const bool confirmed = GetCellConfirmation(id);
    if (selectedNumber < 0) {
        confirmed ? SelectNumber(GetCellNumber(id)) : SelectCell(id);
    } else if (confirmed) {
        // Must be read before DeselectNumber, which sets selectedNumber to -1. Tapping a confirmed
        // cell with the same number ends the selection, with another number moves it there.
        const bool same = GetCellNumber(id) == selectedNumber;
        DeselectNumber();
        if (!same) SelectNumber(GetCellNumber(id));
    } else if (GetCellNumber(id) == selectedNumber) {
        ClearCell(id, true);
        DeselectNumber();
    } else if (TrySetCell(id, selectedNumber, false, true, false)) {
        DeselectNumber();
    }
}

void NumbrelleController::OnNumberButtonClicked(int number)
{
    if (number == selectedNumber) return DeselectNumber();
    // With no cell selected the tap selects the number. With one, it removes the number if the
    // cell already holds it, or else places it; a refused number leaves the cell selected.
    if (selectedCell < 0) {
        DeselectNumber();
        SelectNumber(number);
    } else if (GetCellNumber(selectedCell) == number) {
        ClearCell(selectedCell, true);
    } else if (TrySetCell(selectedCell, number, false, true, false)) {
        DeselectCell();
    }
}

void NumbrelleController::SelectCell(int id)
{
    selectedCell = id;
    const int number = GetCellNumber(id);
    if (GetCellConfirmation(id))
        numbrelleView->SelectConfirmedCell(id, number);
    else
        numbrelleView->SelectCell(id);
    if (number == 0) return;
    // The button is switched on even if all nine of the number are placed, so that a tap on it can
    // take this one away. DeselectCell puts it back to what the count asks.
    numbrelleView->ToggleNumberButton(number, true);
    numbrelleView->ToggleNubmerButtonRemoveable(number, true);
}

void NumbrelleController::DeselectCell()
{
    if (selectedCell < 0) return;
    numbrelleView->DeselectCell(selectedCell);
    if (const int number = GetCellNumber(selectedCell)) {
        UpdateNumberButtons(number);
        numbrelleView->ToggleNubmerButtonRemoveable(number, false);
    }
    selectedCell = -1;
}

void NumbrelleController::SelectNumber(int number)
{
    selectedNumber = number;
    numbrelleView->SelectNumber(number);
}

void NumbrelleController::DeselectNumber()
{
    if (selectedNumber < 0) return;
    numbrelleView->DeselectNumber(selectedNumber);
    selectedNumber = -1;
}

void NumbrelleController::UpdateNumberButtons(int number)
{
    // An empty cell's 0 comes here as a former number and is skipped. With nine 7s placed, button
    // 7 goes off; removing one makes it eight and brings it back.
    if (number >= 1 && number <= 9)
        numbrelleView->ToggleNumberButton(number, model.GetNumberOccurrence(number) < 9);
}

void NumbrelleController::refreshCheckButton() { numbrelleView->UpdateCheckButton(HasUnconfirmedCells()); }

// --------------------------------------------------------------------------------------------------- cells

bool NumbrelleController::TrySetCell(int id, int number, bool confirm, bool saves, bool isAutofill)
{
    // Refuses a confirmed cell and a number that is on the board nine times, before anything has
    // changed.
    if (GetCellConfirmation(id) || model.GetNumberOccurrence(number) > 8) return false;
    model.SetCellMarkedWrong(id, false);
    const int before = GetCellNumber(id);
    model.SetCell(id, number);
    if (confirm)
        model.SetCellConfirmation(id, true);
    else if (ShouldConfirmCell(id))
        model.CheckCell(id);
    numbrelleView->UpdateCell(id);
    if (!isAutofill) TryAnimateFilledCellGroupsAroundId(id);
    // Comes before the save and the end check, so AutoFilling() is already up to date for them.
    autoFilling = TryAutoFill(id);
    if (saves) save();
    UpdateNumberButtons(number);
    // A replaced number has one use fewer, which may bring its button back.
    if (before != number) UpdateNumberButtons(before);
    numbrelleView->ToggleNubmerButtonRemoveable(before, false);
    refreshCheckButton();
    CheckEndGame();
    playSound("PlaceTile");
    return true;
}

void NumbrelleController::ClearCell(int id, bool saves)
{
    const int before = GetCellNumber(id);
    // An empty or confirmed cell is left alone, and nothing is saved for it.
    if (before == 0 || GetCellConfirmation(id)) return;
    model.SetCell(id, 0);
    model.SetCellMarkedWrong(id, false);
    numbrelleView->UpdateCell(id);
    UpdateNumberButtons(before);
    numbrelleView->ToggleNubmerButtonRemoveable(before, false);
    refreshCheckButton();
    if (saves) save();
}

void NumbrelleController::TryAnimateFilledCellGroupsAroundId(int id)
{
    for (const auto& group :
         {NumbrelleModel::GetRowGroupCellIdsWithId(id), NumbrelleModel::GetColumnGroupCellIdsWithId(id),
          NumbrelleModel::GetSquareGroupCellIdsWithId(id)})
        if (model.AreCellsFilled(group)) numbrelleView->FlashByList(group, 0.025f, 0.15f, 0, {});
}

bool NumbrelleController::TryAutoFill(int id)
{
    // All three are called before their results are joined; a direct || would stop at the first
    // group found and leave the others unfilled.
    const bool row = TryAutoFillRow(id), column = TryAutoFillCol(id), square = TryAutoFillSquare(id);
    return row || column || square;
}

bool NumbrelleController::startFill(IDNumberPair found, const NumbrelleModel::Ids& group)
{
    // A negative id means that the group has no cell to fill. Otherwise the view gets the cell and
    // number; the model is not changed here.
    if (found.id < 0) return false;
    numbrelleView->FlashAutofill(group, found.id, found.number);
    return true;
}

// A solved board is never kept: taken up again, it would have no move left that could end it.
void NumbrelleController::save() const
{
    if (!model.IsSolved()) model.SaveNumbrelleData(currentDifficulty);
}

void NumbrelleController::CheckEndGame()
{
    // The state test keeps a solved board from ending again once the level is Completed.
    if (state != State::Completed && model.IsSolved()) EndGame();
}

// ------------------------------------------------------------------------------------------ for developers

void NumbrelleController::ResetCell(int id)
{
    // Unlike ClearCell this also empties confirmed cells, and spares only the clues. It does not
    // save, so ResetLevel can do so once after all 81.
    if (GetCellIsClue(id)) return;
    const int before = GetCellNumber(id);
    model.SetCell(id, 0);
    model.SetCellMarkedWrong(id, false);
    model.SetCellConfirmation(id, false);
    numbrelleView->UpdateCell(id);
    numbrelleView->DeselectCell(id);
    UpdateNumberButtons(before);
    refreshCheckButton();
}

void NumbrelleController::ResetLevel()
{
    for (int id = 0; id < 81; id++) ResetCell(id);
    save();
}

void NumbrelleController::TimerPlusFive()
{
    // Both values are moved: the clock is copied over the saved time each second, so a change to
    // that alone would be lost.
    setTimeValue(timeValue() + 300);
    timer->AddTime(300);
}

void NumbrelleController::TimerMinusFive()
{
    // Takes no more than the clock shows: at 120 seconds it takes 120 and stops at 0.
    const int taken = std::min(timer->timeValue, 300);
    setTimeValue(timeValue() - taken);
    timer->AddTime(-taken);
}
