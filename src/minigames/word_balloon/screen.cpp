/*
 * Turns the manager's events into what the player sees, and the player's taps into calls on the
 * manager and the grid. OnMinigameBegin rebuilds the grid from the current level, and the buttons
 * for a reset or a new board lead back to it through dealAgain. The tutorial runs as steps on top:
 * ShowFTUXStep gives the task, FtuxHighlightAction shows the word after a delay, and a valid word
 * starts the next step. Its delayed calls share the name "lesson", so that they can be cancelled
 * together.
 */
#include "minigames/word_balloon/screen.h"

#include "engine/base/values/text.h"
#include "engine/motion/fades.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/word_balloon/manager.h"
#include "minigames/word_balloon/shorthands.h"
#include "presentation/localization/localization.h"

// A board that is won or lost stays until the host has heard of it.
static void dealAgain(const WordBalloonLevelData* level)
{
    // After the last word the state is still Active but RemainingWords is empty, so a tap while
    // the win is being shown deals nothing.
    if (game()->decided()) return;
    game()->InitializeGame(level);
    game()->BeginGame();
}

void WordBalloonUIController::InitMonoSingleton()
{
    game()->OnMinigameBegin.add(*this, &WordBalloonUIController::OnMinigameBegin);
    game()->OnMinigameEnd.add(*this, &WordBalloonUIController::OnMinigameEnd);
    game()->OnLevelComplete.add(*this, &WordBalloonUIController::OnLevelComplete);
    hintButton->clicked.add(*this, &WordBalloonUIController::OnHintClicked);
    // The level is passed by address and replayed with its full list of words; the null pointer of
    // the next button asks for a new level instead.
    resetBoardButton->clicked.add(*this, [] { dealAgain(&game()->CurrentLevelData); });
    newBoardButton->clicked.add(*this, [] { dealAgain(nullptr); });
    resumeButton->clicked.add(*this, [this] { pauseOverlayGroup->object().setActive(false); });
    quitButton->clicked.add(*this, [this] {
        pauseOverlayGroup->object().setActive(false);
        giveUpMinigame();
    });
    if (const auto host = MinigameManager::Instance()) {
        host->OnCheckpointRankUpContinue.add(*this, &WordBalloonUIController::ProceedToNewLevel);
        host->OnPauseClicked.assign(*this, [this] { OnPauseClicked(); });
    }
}

// --------------------------------------------------------------------------------------------------- level

void WordBalloonUIController::OnMinigameBegin()
{
    // The callback keeps its own reference to the overlay and needs nothing else of this
    // controller when the fade ends.
    const Ref<CanvasGroup> overlay = levelCompleteOverlay;
    fadeTo(*overlay, 0, 0.1f).onComplete([overlay] { overlay->object().setActive(false); });
    refreshMinigameBar();
    const WordBalloonLevelData& level = game()->CurrentLevelData;
    categoryLabel->setText(level.category);
    // A message from the former board is stopped before it is hidden, or its fade would go on into
    // the new round.
    flyoutGroupSeq.stop();
    flyoutGroup->object().setActive(false);
    grid()->ClearGrid();
    grid()->CreateGrid(level.gridData, level.columnLimit);
    for (const auto& button : {hintButton, resetBoardButton, newBoardButton})
        button->object().setActive(!game()->IsFTUX());
    if (game()->IsFTUX())
        StartFTUX();
    else
        EndFTUX();
}

void WordBalloonUIController::OnLevelComplete() { startRoutine(complete()); }

Routine WordBalloonUIController::complete()
{
    // The win is saved before the wait, so it does not depend on the player staying until the
    // routine ends.
    saveMinigameWin();
    levelCompleteOverlay->setAlpha(0);
    levelCompleteOverlay->object().setActive(true);
    fadeTo(*levelCompleteOverlay, 1, 0.1f);
    playMinigameSound("LevelComplete");
    co_await seconds(1.5f);
    const auto host = MinigameManager::Instance();
    // True means that the host goes on from here; its OnCheckpointRankUpContinue then leads to
    // ProceedToNewLevel. Without a host, or on false, the next level starts at once, and its
    // OnMinigameBegin fades the overlay out.
    if (host && host->HandleLevelComplete())
        refreshMinigameBar();
    else
        ProceedToNewLevel();
}

void WordBalloonUIController::ProceedToNewLevel() { game()->InitializeAndBeginGame(); }

void WordBalloonUIController::OnMinigameEnd()
{
    callLaterRealTime(1.5f, [] {
        if (const auto host = MinigameManager::Instance()) host->HandleLevelFailed();
    });
}

void WordBalloonUIController::ShowFlyoutStatus(const std::string& message)
{
    flyoutLabel->setText(message);
    // The message about no moves left has a line break and gets a height of 230; the one-line
    // message about a wrong word gets 110.
    flyoutLabel->object().parent()->transform().setSize({960, contains(message, "\n") ? 230.f : 110.f});
    // The former sequence ends by deactivating the group. If it ran on, it would hide the new
    // message too early.
    flyoutGroupSeq.stop();
    flyoutGroup->setAlpha(0);
    flyoutGroup->object().setActive(true);
    const Ref<CanvasGroup> group = flyoutGroup;
    // A message takes 0.1 + 2.5 + 0.3 = 2.9 seconds from start to end.
    flyoutGroupSeq = Sequence(*this)
                         .append(fadeTo(*group, 1, 0.1f))
                         .wait(2.5f)
                         .append(fadeTo(*group, 0, 0.3f))
                         .then([group] { group->object().setActive(false); });
}

void WordBalloonUIController::OnHintClicked()
{
    const auto word = grid()->GetSolvableSlotSequence();
    if (!word || game()->MinigameState != WordBalloonManager::GameState::Active)
        ShowFlyoutStatus(Localization::Localize("no_hints_found", "No hints found!"));
    else if (grid()->areHighlighted(*word) || payForHint(TrackerPurchasePoints::MG_WordBalloons_Hint_OOC))
        grid()->HighlightSlots(*word);
}

void WordBalloonUIController::OnPauseClicked()
{
    // A decided round already has its next step on the way, so no pause opens over it.
    if (game()->decided()) return;
    pauseOverlayGroup->setAlpha(0);
    pauseOverlayGroup->object().setActive(true);
    fadeTo(*pauseOverlayGroup, 1, 0.15f);
}

// ------------------------------------------------------------------------------------------------ tutorial

void WordBalloonUIController::StartFTUX()
{
    // A restart may come in the middle of a lesson. Ending the old one first drops its pending
    // call and its listener, so that a word is not handled twice.
    EndFTUX();
    grid()->OnWordProcessed.add(*this, &WordBalloonUIController::OnFTUXWordProcessed);
    callLaterRealTime(
        0.1f, [this] { ShowFTUXStep(); }, "lesson");
}

void WordBalloonUIController::ShowFTUXStep()
{
    // The step follows from the words found, so no counter is kept: with three words, 3 - 3 = 0 is
    // the first step and 3 - 1 = 2 the last.
    const size_t found = game()->CurrentLevelData.requiredWords.size() - game()->RemainingWords.size();
    say(*ftuxMessageBlurb,
        found == 0 ? Localization::Localize("minigame_pop_balloons", "Find words to pop Balloons")
        : found == 1
            ? Localization::Localize("minigame_pop_all_balloons", "Pop every Balloon to complete the level")
            : "");
    // In the first two steps the whole grid is locked until the hand appears 0.1 seconds later. In
    // the last one it is free, and the player has 3 seconds to find the word without help.
    FtuxSetGridInteractable(found > 1, {});
    callLaterRealTime(
        found > 1 ? 3 : 0.1f, [this] { FtuxHighlightAction(); }, "lesson");
}

void WordBalloonUIController::FtuxHighlightAction()
{
    const auto word = grid()->GetSolvableSlotSequence();
    if (!word) return;
    // From here on just the balloons of the shown word react, so the player cannot spell another
    // one.
    FtuxSetGridInteractable(false, *word);
    ftuxPointer->object().setActive(true);
    ftuxPointer->object().moveToFront();
    // Words lie in straight lines, so the first and last balloon are enough for the path.
    ftuxPointer->MoveAlong(grid()->positionOf(word->front()), grid()->positionOf(word->back()), 1);
}

// The listed slots get the opposite of the blanket state: false with {2, 9, 16, 23, 30} locks
// everything but GREEN. A listed slot without a balloon is passed over.
void WordBalloonUIController::FtuxSetGridInteractable(bool blanketState,
                                                      const std::vector<int>& exclusionList)
{
    for (const auto& [id, tile] : grid()->LetterSlots()) tile->interactable = blanketState;
    for (int id : exclusionList)
        if (auto* tile = grid()->tile(id)) tile->interactable = !blanketState;
}

void WordBalloonUIController::OnFTUXWordProcessed(bool isWordValid, std::string)
{
    // After a wrong word the step stays as it is, with its hand and its pending call. A valid one
    // must already be gone from RemainingWords, because the next step is worked out from that
    // list.
    if (!isWordValid) return;
    cancelCalls("lesson");
    ftuxPointer->Stop();
    if (game()->RemainingWords.empty())
        EndFTUX();
    else
        ShowFTUXStep();
}

// Also runs at the start of ordinary levels, so it has to work when no lesson was started.
void WordBalloonUIController::EndFTUX()
{
    cancelCalls("lesson");
    grid()->OnWordProcessed.remove(*this);
    say(*ftuxMessageBlurb, "");
    ftuxPointer->Stop();
}

void WordBalloonFTUXPointer::MoveAlong(Vec2 start, Vec2 end, float moveAlongDuration, Repeat loop, Ease ease)
{
    pointerMoveSeq.stop();
    transform().setAnchoredPosition(start);
    pointerGraphic->setAlpha(0);
    // One round takes 0.15 + 1 + 0.15 + 0.5 = 1.8 seconds and repeats until Stop or another
    // MoveAlong ends it.
    pointerMoveSeq = Sequence(*this)
                         .append(fadeTo(*pointerGraphic, 1, 0.15f))
                         .append(moveAnchoredTo(object(), end, moveAlongDuration).ease(ease))
                         .append(fadeTo(*pointerGraphic, 0, 0.15f))
                         .wait(0.5f)
                         .loops(-1, loop);
}

void WordBalloonFTUXPointer::Stop()
{
    pointerMoveSeq.stop();
    object().setActive(false);
}
