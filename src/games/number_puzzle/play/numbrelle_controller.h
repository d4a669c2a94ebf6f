#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/storage/preferences.h"
#include "games/number_puzzle/rules/numbrelle_model.h"
#include "store/purchase_proxy.h"

#include <functional>

class NBLGameEcon;
class TimerText;
class UIScreenGame_Numbrelle;

namespace Numbrelle {
enum class GameState { None = 0, Generating = 1, Playing = 2, Paused = 3, Completed = 4 };
}

// Runs one puzzle: what the player has selected, every change of a cell, the clock, the help that is bought,
// the stars at the end. The screens change the board only through it, and it has them draw what has changed.
//
// A cell and a number are selected in either order; the second one places the number. A group that lacks one
// number fills itself, which may fill the next one.
class NumbrelleController : public MonoSingleton<NumbrelleController> {
public:
    using State = Numbrelle::GameState;

    Ref<UIScreenGame_Numbrelle> numbrelleView;
    Difficulty currentDifficulty = Difficulty::None;
    Event<State, State> onGameStateChanged; // from, to
    int pendingStarCount = 0;               // that the last level gave

    // --- a level's course
    State GameState() const { return state; }
    void LoadLevel();
    void StartGame();
    void UpdateGameState(State next);
    void RevertGameState();
    void RunTimer();
    void StopTimer();
    void RestartGame();
    void EndGame();

    // --- taps
    void OnCellClicked(int id);
    void OnNumberButtonClicked(int number);

    // --- cells
    bool TrySetCell(int id, int number, bool confirm, bool save, bool isAutofill);
    void ClearCell(int id, bool save);
    void TryAnimateFilledCellGroupsAroundId(int id);
    void UpdateNumberButtons(int number);
    int GetCellNumber(int id) const { return model.GetCellNumber(id); }
    int GetCellSolution(int id) const { return model.GetCellSolution(id); }
    bool GetCellConfirmation(int id) const { return model.GetCellConfirmation(id); }
    bool GetCellIsClue(int id) const { return model.GetCellIsClue(id); }
    bool GetCellIsMarkedWrong(int id) const { return model.GetCellIsMarkedWrong(id); }
    int GetTotalFilledCells() const { return model.GetTotalFilledCells(); }
    bool HasUnconfirmedCells() const { return model.HasUnconfirmedCells(); }
    bool IsLegal(int id, int number) const { return model.IsLegal(id, number); }
    bool ShouldConfirmCell(int id) const { return model.ShouldConfirmCell(id); }
    int GetSelectedCell() const { return selectedCell; }
    bool AutoFilling() const { return autoFilling; }

    // --- help for coins
    void Hint();        // fills a cell that the game chooses
    void OnPickClick(); // one that the player chooses
    bool TryPick(int id, bool save);
    void SelectPickButton();
    void DeselectPickButton();
    void Check(); // settles what is right and marks what is wrong
    void MarkCellAsWrong(int id);

    // --- the end
    int GetStarCount() const; // that the level would give now
    void AddStarAndSave();
    static void ApplyLevelReward(Difficulty difficulty);
    int GetTimerValue() const;
    int PrevLevel() const { return previousLevel; }
    int PrevStar() const { return previousStar; }
    const Decimal& PrevCredit() const { return previousCredit; }
    void setPrevCredit(const Decimal& credit) { previousCredit = credit; }

    // --- for developers
    void CompleteLevel();
    void ResetLevel();
    void HintHack();
    void CheckHack();
    void TimerPlusFive();
    void TimerMinusFive();
    NumbrelleModel& HACK_GetModel() { return model; }

    static NBLGameEcon* econ();

    void InitMonoSingleton() override;
    void onFirstFrame() override;

    // Nothing in the game uses these.
    State PrevState() const { return previousState; }
    int GetSelectedNumber() const { return selectedNumber; }

private:
    NumbrelleModel model;
    Ref<TimerText> timer;
    State state = State::None, previousState = State::None;
    int selectedCell = -1, selectedNumber = -1;
    bool pickSelected = false; // the next cell that is tapped is revealed
    bool showAdNextLevel = false, autoFilling = false;
    bool levelLoaded = false; // a window may pause the screen before that
    int previousLevel = 0, previousStar = 0;
    Decimal previousCredit;
    RoutineHandle savingTime, checking;

    void OnSelfGameStateChanged(State from, State to);
    Routine SaveTimePlayed();
    int timeValue() const; // as it is saved
    void setTimeValue(int seconds);
    void ClearSavedTimer();
    bool threeStarStreak() const;
    void setThreeStarStreak(bool streak);

    void SelectCell(int id);
    void DeselectCell();
    void SelectNumber(int number);
    void DeselectNumber();
    void save() const;
    void refreshCheckButton();
    bool TryAutoFill(int id);
    bool TryAutoFillRow(int id)
    {
        return startFill(model.GetAutoFillRow(id), NumbrelleModel::GetRowGroupCellIdsWithId(id));
    }
    bool TryAutoFillCol(int id)
    {
        return startFill(model.GetAutoFillColumn(id), NumbrelleModel::GetColumnGroupCellIdsWithId(id));
    }
    bool TryAutoFillSquare(int id)
    {
        return startFill(model.GetAutoFillSquare(id), NumbrelleModel::GetSquareGroupCellIdsWithId(id));
    }
    bool startFill(IDNumberPair found, const NumbrelleModel::Ids& group);
    void CheckEndGame();
    void ResetCell(int id);

    bool buy(const Decimal& price, const char* source, TrackerPurchasePoints whenShort);
    void openStoreAt(TrackerPurchasePoints point);
    void revealLeastHelpful();
    void reveal(int id, bool save);
    void RemoveIllegalDuplicatesAround(int id, int number);
    Routine DoCheckAnimation(std::function<void()> callback);

    void TrackLevelStart() const;
    void TrackLevelEnd(bool complete) const;
};

// For an overlay that is no window: the level's clock goes on when it is hidden. Nothing in the game uses it.
class OnDisableResumeTimer : public Component {
public:
    void onDisable() override
    {
        if (auto controller = NumbrelleController::Instance()) controller->RunTimer();
    }
};
