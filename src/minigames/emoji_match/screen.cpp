/*
 * Plays levels in which emoji cards are joined to their phrases by dragging a line.
 * GetAndDisplayLevel fills both columns and starts the timer; the selection methods then note the
 * two ends, and the drag handlers draw the line and judge the pair on release. A right pair that
 * isn't the last leaves play running. A wrong pair, the last pair or the end of the time sets
 * blockInput and leads to OnFailure or OnLevelComplete, which clear the board or load a level.
 * GetAndDisplayLevel lifts blockInput again.
 */
#include "minigames/emoji_match/screen.h"

#include "core/util/plugin_extension.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/line.h"
#include "engine/scene/time.h"
#include "minigames/emoji_match/controller.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"

#include <algorithm>

using Rules = EmojiMatchController;

void EmojiMatchUIController::onFirstFrame()
{
    buttonQuit->clicked.add(*this, &EmojiMatchUIController::OnPausedQuit);
    buttonResume->clicked.add(*this, &EmojiMatchUIController::OnPausedResume);
    if (const auto host = MinigameManager::Instance()) {
        host->OnPauseClicked.assign(*this, [this] { OnPauseClicked(); });
        host->TogglePopupWindow.add(*this, &EmojiMatchUIController::TogglePopupWindow);
    }
    GetAndDisplayLevel();
    FTUXText->setActive(true);
}

// --------------------------------------------------------------------------------------------------- level

void EmojiMatchUIController::clearColumns()
{
    for (const auto& column : {cardParent, phraseParent})
        MethodExtensionForComponentTransform::DestroyChildren(*column);
}

void EmojiMatchUIController::GetAndDisplayLevel()
{
    const auto rules = Rules::Instance();
    livesDisplay->UpdateLivesDisplay(rules->CurrentLives());
    refreshMinigameBar();
    clearColumns();
    spawnedCards.clear();
    draggingLine->object().setActive(false);
    blockInput = false;
    const Json level = rules->getLevel();
    // One row for each pair: five pairs make the board 5 * 370 = 1850 high, while its width stays
    // 1000.
    fitted->setBoardSize({1000, rowHeight * level[Rules::NUM_PAIRS].toFloat()});
    // The level's keys count from 1 and the indexes from 0, so index 0 is read from the keys
    // ending in 1. Both halves of a pair get the same index, which CheckMatch compares.
    for (int i = 0; i < level[Rules::NUM_PAIRS].toInt(); i++) {
        DisplayCard(level[Rules::EMOJI_KEY_PREFIX + toText(i + 1)].toText(), i);
        DisplayPhrase(level[Rules::PHRASE_KEY_PREFIX + toText(i + 1)].toText(), i);
    }
    // -1 stands for no time limit: it hides the slider and lets Timer choose the lesson. Both
    // fields must be set before startTimer.
    timerFullDuration = timerDurationToWait = firstSession ? -1 : rules->getLevelDuration();
    timerSlider->object().parent()->setActive(timerFullDuration > 0);
    startTimer();
}

static void mixIn(Component& item, int index)
{
    // The upper bound is exclusive, so item 0 draws 0 or 1 and moves half the time, while item 3
    // draws 0 to 4 and moves four times in five. Only the place in the column changes; the index
    // stays with the item.
    if (sharedRandom().range(0, index + 2) > 0) item.object().moveToBack();
}

void EmojiMatchUIController::DisplayCard(const std::string& emojis, int index)
{
    EmojiMatchCardDisplay& card = cardTemplate(*cardParent);
    spawnedCards.push_back(card);
    card.Init(emojis, index);
    mixIn(card, index);
}

void EmojiMatchUIController::DisplayPhrase(const std::string& text, int index)
{
    EmojiMatchPhraseDisplay& phrase = phraseTemplate(*phraseParent);
    phrase.Init(text, index);
    mixIn(phrase, index);
}

void EmojiMatchUIController::ClearLevel()
{
    // CheckMatch leaves a wrong pair selected, so the two can still be set here; they are let go
    // before their objects are destroyed.
    if (selectedCard) selectedCard->CompleteMe(false);
    if (selectedPhrase) selectedPhrase->CompleteMe(false);
    selectedCard = nullptr;
    selectedPhrase = nullptr;
    clearColumns();
    draggingLine->object().setActive(false);
}

void EmojiMatchUIController::ResetLevel()
{
    // Input stays blocked over the frame that WaitThenReset waits, until GetAndDisplayLevel has
    // filled the columns again.
    blockInput = true;
    startRoutine(WaitThenReset());
}

Routine EmojiMatchUIController::WaitThenReset()
{
    ClearLevel();
    co_await nextFrame();
    GetAndDisplayLevel();
}

void EmojiMatchUIController::OnLevelComplete()
{
    // Comes before ResetLevel, whose own routine would otherwise be stopped too.
    stopAllRoutines();
    FTUXText->setActive(false);
    firstSession = false;
    const auto host = MinigameManager::Instance();
    // When the host returns true the board is only emptied; with false, or without a host, the
    // next level is loaded here.
    if (host && host->HandleLevelComplete())
        ClearLevel();
    else
        ResetLevel();
    refreshMinigameBar();
}

void EmojiMatchUIController::OnFailure()
{
    // Both callers have set blockInput. If the level is only cleared, it stays set until a level
    // is displayed.
    if (Rules::isLesson() || Rules::Instance()->ShouldReset())
        ResetLevel();
    else
        ClearLevel();
}

// ----------------------------------------------------------------------------------------------- selection

template <class Item> static void select(Ref<Item>& selected, Item& item)
{
    // At most one card and one phrase are selected: choosing another of the same kind releases the
    // earlier one.
    if (selected == &item) return;
    if (selected) selected->DisplaySelectedState(false);
    item.DisplaySelectedState(true);
    selected = item;
}

// A line that began here holds on to its beginning until it reaches the other kind.
template <class Item> static void maybeDeselect(Ref<Item>& selected, Item& item, bool keeps)
{
    if (keeps) return;
    item.DisplaySelectedState(false);
    if (selected == &item) selected = nullptr;
}

void EmojiMatchUIController::SelectCard(EmojiMatchCardDisplay& card)
{
    if (!blockInput) select(selectedCard, card);
}
void EmojiMatchUIController::SelectPhrase(EmojiMatchPhraseDisplay& phrase)
{
    if (!blockInput) select(selectedPhrase, phrase);
}
void EmojiMatchUIController::MaybeDeselectCard(EmojiMatchCardDisplay& card, bool isDragging)
{
    // A drag from a card keeps that card while no phrase is selected. Once a phrase is reached,
    // leaving the phrase releases it, since a card is selected, and the line follows the finger
    // again.
    maybeDeselect(selectedCard, card, blockInput || (isDragging && !selectedPhrase));
}
void EmojiMatchUIController::MaybeDeselectPhrase(EmojiMatchPhraseDisplay& phrase, bool isDragging)
{
    maybeDeselect(selectedPhrase, phrase, blockInput || (isDragging && !selectedCard));
}

void EmojiMatchUIController::dropSelection()
{
    if (selectedCard) selectedCard->DisplaySelectedState(false);
    if (selectedPhrase) selectedPhrase->DisplaySelectedState(false);
    selectedCard = nullptr;
    selectedPhrase = nullptr;
    draggingLine->object().setActive(false);
}

// --------------------------------------------------------------------------------------------------- lines

// Between two places in the world. It keeps them in its own units, and so moves and grows with the board.
static void stretch(Line& line, Vec2 from, Vec2 to)
{
    line.setPoints({line.transform().toLocal(from), line.transform().toLocal(to)});
}

void EmojiMatchUIController::UpdateLineRenderer(const PointerEvent& pointer)
{
    const Vec2 finger = Camera::main()->screenToWorld(pointer.position);
    // With both ends selected the line snaps to the phrase instead of the finger. With neither,
    // its points stay as they were.
    if (selectedCard)
        stretch(*draggingLine, selectedCard->GetLinePosition(),
                selectedPhrase ? selectedPhrase->GetLinePosition() : finger);
    else if (selectedPhrase)
        stretch(*draggingLine, selectedPhrase->GetLinePosition(), finger);
}

void EmojiMatchUIController::onBeginDrag(PointerEvent& event)
{
    if (blockInput || (!selectedCard && !selectedPhrase)) return;
    draggingLine->startColor = draggingLine->endColor = BrownPathColor();
    // The points are set before the line is shown, so that it doesn't appear at the place of the
    // last drag.
    UpdateLineRenderer(event);
    draggingLine->object().setActive(true);
}

void EmojiMatchUIController::onDrag(PointerEvent& event)
{
    if (!blockInput) UpdateLineRenderer(event);
}

void EmojiMatchUIController::onEndDrag(PointerEvent&)
{
    if (blockInput) return;
    // A line that ends without both a card and a phrase costs nothing: the selection is dropped
    // and the timer runs on.
    if (!selectedCard || !selectedPhrase) return dropSelection();
    // Has to run before blockInput is set below, as CheckMatch answers false while input is
    // blocked.
    const bool right = CheckMatch();
    playMinigameSound(right ? "Correct" : "Wrong");
    if (right && !CheckGameComplete()) return;
    if (right) saveMinigameWin();
    // Keeps the time from running out while the answer is still on show. It also ends MoveFTUXHand
    // before its own tidying, so the hand and its line are hidden here.
    stopAllRoutines();
    blockInput = true;
    FTUXRenderer->object().setActive(false);
    FTUXHand->object().setActive(false);
    callLater(wait_for_answer_time, [this, right] { right ? OnLevelComplete() : OnFailure(); });
}

bool EmojiMatchUIController::CheckMatch()
{
    if (blockInput || !selectedCard || !selectedPhrase) return false;
    const bool right = selectedCard->index == selectedPhrase->index;
    // The coloured line gets the card as its parent, apart from draggingLine, which is needed for
    // the next drag.
    Line& line = lineTemplate(selectedCard->object());
    line.startColor = line.endColor = right ? GreenPathColor() : RedPathColor();
    stretch(line, selectedPhrase->GetLinePosition(), selectedCard->GetLinePosition());
    draggingLine->object().setActive(false);
    selectedPhrase->CompleteMe(right);
    selectedCard->CompleteMe(right);
    // A wrong pair stays selected until ClearLevel.
    if (right) {
        selectedCard = nullptr;
        selectedPhrase = nullptr;
    }
    return right;
}

bool EmojiMatchUIController::CheckGameComplete() const
{
    // True for an empty list as well, but onEndDrag asks only after a right match.
    return std::all_of(spawnedCards.begin(), spawnedCards.end(),
                       [](const auto& card) { return card->completed; });
}

// ---------------------------------------------------------------------------------------------------- time

Routine EmojiMatchUIController::Timer()
{
    // Also runs after a pause. The countdown goes on from timerDurationToWait, which is kept in a
    // field, while the lesson begins its hand movement afresh.
    const bool lesson = timerDurationToWait < 0 && Rules::isLesson();
    FTUXHand->object().setActive(lesson);
    if (lesson) {
        co_await MoveFTUXHand();
        co_return;
    }
    firstSession = false;
    if (timerFullDuration < 0) co_return;
    while (timerDurationToWait > 0) {
        co_await endOfFrame();
        // Time stands still while the game is covered.
        if (minigameCovered()) continue;
        // At timerSpeed 2, thirty seconds last fifteen. The last step may pass below zero, hence
        // the limit for the slider.
        timerDurationToWait -= Time::delta() * timerSpeed;
        timerSlider->setValue(std::max(0.f, timerDurationToWait / timerFullDuration));
    }
    timerSlider->setValue(0);
    blockInput = true;
    playMinigameSound("Lose");
    OnFailure();
}

// Shows the way from the first card to its phrase, again and again.
Routine EmojiMatchUIController::MoveFTUXHand()
{
    constexpr float way = 2;
    co_await nextFrame();
    const Ref<EmojiMatchCardDisplay> card = cardParent->getBelow<EmojiMatchCardDisplay>();
    Ref<EmojiMatchPhraseDisplay> phrase;
    for (auto* one : phraseParent->allBelow<EmojiMatchPhraseDisplay>())
        if (card && one->index == card->index) phrase = one;
    // Also catches a missing card, since no phrase is taken without one; below, both are certain
    // to exist.
    if (!phrase) {
        logError("didn't find a correct match for the FTUX", this);
        co_return;
    }
    stretch(*FTUXRenderer, card->GetLinePosition(), phrase->GetLinePosition());
    FTUXRenderer->object().setActive(true);
    // Ends once the player has matched this card, even if other cards are still open.
    while (!card->completed) {
        FTUXHand->transform().setPosition(card->GetLinePosition());
        // The hand is hidden between two passes, so its jump back to the card isn't seen.
        FTUXHand->setEnabled(true);
        for (float progress = 0; progress < way && !card->completed;) {
            if (std::abs(FTUXRenderer->scroll) > 1) FTUXRenderer->scroll = 0;
            co_await physicsStep();
            progress += Time::physicsStep();
            // The ends are read at each step, so the hand follows a board that moves. Half a
            // second into the two, it is a quarter of the way.
            FTUXHand->transform().setPosition(
                lerp(card->GetLinePosition(), phrase->GetLinePosition(), progress / way));
            FTUXRenderer->scroll += 0.02f;
            FTUXRenderer->rebuild();
        }
        FTUXHand->setEnabled(false);
        co_await seconds(0.2f);
    }
    FTUXRenderer->object().setActive(false);
    FTUXHand->object().setActive(false);
}

// --------------------------------------------------------------------------------------------------- pause

void EmojiMatchUIController::showGame(bool playing)
{
    pausedContainer->setActive(!playing);
    gameplayContainer->setActive(playing);
}

void EmojiMatchUIController::PauseGame(bool paused)
{
    // No pause while an ending or a reset is pending: stopping the routines could cut off
    // WaitThenReset and leave the board empty.
    if (paused && blockInput) return;
    if (paused) stopAllRoutines();
    showGame(!paused);
    if (!paused) startTimer();
}

void EmojiMatchUIController::OnPausedQuit()
{
    // The gameplay container stays hidden too, unlike on resuming.
    pausedContainer->setActive(false);
    giveUpMinigame();
}

void EmojiMatchUIController::UnpauseForRestart()
{
    // Starts no timer, unlike resuming; GetAndDisplayLevel does that for a new level.
    stopAllRoutines();
    showGame(true);
}

// Only the alpha changes, so the objects stay active and the routines aren't stopped.
void EmojiMatchUIController::TogglePopupWindow(bool showUI) { gameCanvas->setAlpha(showUI ? 0 : 1); }
