#include "minigames/word_balloon/screen.h"

#include "engine/base/values/text.h"
#include "engine/drive/driver.h"
#include "engine/motion/fades.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/word_balloon/grid.h"
#include "minigames/word_balloon/manager.h"
#include "minigames/word_balloon/shorthands.h"
#include "presentation/effects/outline8.h"
#include "presentation/localization/localization.h"

// A board that is won or lost stays until the host has heard of it.
static void dealAgain(const WordBalloonLevelData* level)
{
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
    const Ref<CanvasGroup> overlay = levelCompleteOverlay;
    fadeTo(*overlay, 0, 0.1f).onComplete([overlay] { overlay->object().setActive(false); });
    refreshMinigameBar();
    const WordBalloonLevelData& level = game()->CurrentLevelData;
    categoryLabel->setText(level.category);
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
    saveMinigameWin();
    levelCompleteOverlay->setAlpha(0);
    levelCompleteOverlay->object().setActive(true);
    fadeTo(*levelCompleteOverlay, 1, 0.1f);
    playMinigameSound("LevelComplete");
    co_await seconds(1.5f);
    const auto host = MinigameManager::Instance();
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
    flyoutLabel->object().parent()->transform().setSize({960, contains(message, "\n") ? 230.f : 110.f});
    flyoutGroupSeq.stop();
    flyoutGroup->setAlpha(0);
    flyoutGroup->object().setActive(true);
    const Ref<CanvasGroup> group = flyoutGroup;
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
    else if (payForHint(TrackerPurchasePoints::MG_WordBalloons_Hint_OOC))
        grid()->HighlightSlots(*word);
}

void WordBalloonUIController::OnPauseClicked()
{
    if (game()->decided()) return;
    pauseOverlayGroup->setAlpha(0);
    pauseOverlayGroup->object().setActive(true);
    fadeTo(*pauseOverlayGroup, 1, 0.15f);
}

// ------------------------------------------------------------------------------------------------ tutorial

void WordBalloonUIController::StartFTUX()
{
    EndFTUX();
    grid()->OnWordProcessed.add(*this, &WordBalloonUIController::OnFTUXWordProcessed);
    callLaterRealTime(
        0.1f, [this] { ShowFTUXStep(); }, "lesson");
}

void WordBalloonUIController::ShowFTUXStep()
{
    const size_t found = game()->CurrentLevelData.requiredWords.size() - game()->RemainingWords.size();
    say(*ftuxMessageBlurb,
        found == 0 ? Localization::Localize("minigame_pop_balloons", "Find words to pop Balloons")
        : found == 1
            ? Localization::Localize("minigame_pop_all_balloons", "Pop every Balloon to complete the level")
            : "");
    FtuxSetGridInteractable(found > 1, {});
    callLaterRealTime(
        found > 1 ? 3 : 0.1f, [this] { FtuxHighlightAction(); }, "lesson");
}

void WordBalloonUIController::FtuxHighlightAction()
{
    const auto word = grid()->GetSolvableSlotSequence();
    if (!word) return;
    FtuxSetGridInteractable(false, *word);
    ftuxPointer->object().setActive(true);
    ftuxPointer->object().moveToFront();
    ftuxPointer->MoveAlong(grid()->positionOf(word->front()), grid()->positionOf(word->back()), 1);
}

void WordBalloonUIController::FtuxSetGridInteractable(bool blanketState,
                                                      const std::vector<int>& exclusionList)
{
    for (const auto& [id, tile] : grid()->LetterSlots()) tile->interactable = blanketState;
    for (int id : exclusionList)
        if (auto* tile = grid()->tile(id)) tile->interactable = !blanketState;
}

void WordBalloonUIController::OnFTUXWordProcessed(bool isWordValid, std::string)
{
    if (!isWordValid) return;
    cancelCalls("lesson");
    ftuxPointer->Stop();
    if (game()->RemainingWords.empty())
        EndFTUX();
    else
        ShowFTUXStep();
}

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

// --------------------------------------------------------------------------------------------------- scene

namespace {
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        if (game()->MinigameState != WordBalloonManager::GameState::Active) return {};
        const auto word = grid()->GetSolvableSlotSequence();
        if (!word || !grid()->tile(word->front())->interactable) return {};
        std::string move = "swipe";
        for (int id : *word) move += " " + pointOn(grid()->tile(id)->object());
        return {move};
    }
};

WordBalloonLetterTile& addBalloon(SceneObject& parent, char letter, float size)
{
    SceneObject& object = addArea(parent, "Balloon", {middle, {}, {size, size}});
    auto& tile = object.add<WordBalloonLetterTile>();
    addBundlePicture(object, "wordballoons/string",
                     {top, {0, -size}, {size * 0.2f, size}}); // those below hide it
    // The same letter always has the same colour: that helps the eye.
    Image& balloon =
        addArea(object, "Skin", {middle, {0, -size * 0.03f}, {size * 0.98f, size * 1.1f}}).add<Image>();
    balloon.setPicture("bundles/wordballoons/balloon_" + toText(letter % 6 + 1));
    tile.sprite = balloon;
    tile.label = addWords(object, std::string(1, letter), size * 0.52f, Color::white(),
                          {middle, {0, size * 0.03f}, {size, size}});
    tile.label->setFont("letter");
    auto& edge = tile.label->object().add<Outline8>(); // it stays readable while its balloon is faded
    edge.effectColor = Color::black().withAlpha(0.16f);
    edge.effectDistance = {3, 3};
    return tile;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordBalloons", true);
    SceneObject& play = screen.play;
    screen.canvas.add<WordBalloonManager>();
    FittedBoard& fitted = addFittedBoard(play, "Balloons", {24, belowStatus, 24, aboveFoot}, {}, 1.3f);
    SceneObject& field = fitted.object();
    field.add<Image>().setColor(Color::clear());
    auto& grid = field.add<WordBalloonGrid>();
    grid.letterTileParent = fitted.board;
    grid.makeTile = addBalloon;
    screen.canvas.add<Moves>();

    auto& ui = screen.canvas.add<WordBalloonUIController>();
    ui.categoryLabel = addTheme(play);
    ui.hintButton = addHintButton(play);
    ui.resetBoardButton = addRoundButton(play, "undo", {bottom, {-330, 64}, {}});
    ui.newBoardButton = addRoundButton(play, "shuffle", {bottom, {330, 64}, {}});

    SceneObject& flyout = addArea(play, "Flyout", {bottom, {0, aboveFoot + 130}, {}});
    ui.flyoutGroup = flyout.add<CanvasGroup>();
    ui.flyoutGroup->blocksInput = false;
    ui.flyoutLabel = addPlate(flyout, "", 44, {middle, {}, {900, 170}});
    flyout.setActive(false);

    SceneObject& done = addArea(play, "Complete", {middle, {0, 100}, {800, 400}});
    ui.levelCompleteOverlay = done.add<CanvasGroup>();
    addPicture(done, "picture/star", {middle, {0, 90}, {260, 260}}).takesInput = false;
    addPlate(done, {"level_complete_upper", "LEVEL COMPLETE"}, 72, {middle, {0, -120}, {800, 130}});
    done.setActive(false);

    ui.ftuxMessageBlurb = addChangingTask(play);
    Image& hand = addHand(*fitted.board, WordBalloonGrid::size);
    ui.ftuxPointer = hand.object().add<WordBalloonFTUXPointer>();
    ui.ftuxPointer->pointerGraphic = hand;

    ui.pauseOverlayGroup = addPausePanel(screen.canvas, ui.resumeButton, ui.quitButton).add<CanvasGroup>();
}

const MinigameEntry entry{{.id = "WordBalloons",
                           .name = "Word Balloons",
                           .scene = "WordBalloons",
                           .sprite = "WordBalloons",
                           .unlockLevel = 5,
                           .dlcPack = "wordballoons",
                           .deeplinkIndex = 7},
                          build};
}
