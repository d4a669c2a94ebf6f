/*
 * Runs a round on screen: it fills the holes, counts the time down and plays the result of a tap.
 * The manager starts each round through Initialize and is told through LevelFailed when the time
 * is up. The clock is a deadline in system milliseconds, which a pause turns into a remaining time
 * and back. Two flags guard it: paused stops the countdown, and answered keeps the pause menu
 * closed from the tap or timeout until the next round.
 */
#include "minigames/whack/screen.h"

#include "core/storage/c_player_prefs.h"
#include "core/util/random_set.h"
#include "core/util/timers.h"
#include "engine/base/clock.h"
#include "engine/base/values/format.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/whack/game.h"
#include "minigames/whack/item.h"

#include <algorithm>

static Ref<WhackGameManager> game() { return WhackGameManager::Instance(); }
static const char* const lessonKey = "WhackFTUX"; // 1 once a level was won

void WhackUIController::InitMonoSingleton()
{
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.add(*this, &WhackUIController::PauseLevel);
    timer->setText("N/A");
    // Kept for ResumeLevel, as StopTimerHack recolours the bar.
    sliderFillColor = sliderFill->color();
    lives->Init(WhackGameManager::PLAYERLIFE_TOTALNUM);
}

// --------------------------------------------------------------------------------------------------- level

void WhackUIController::ClearUI()
{
    // HammerHit hangs the hammer on the melon it hits. It has to leave before the items are
    // destroyed, or it would go with them.
    hammer->object().setParent(&mainCanvasGroup->object());
    for (const auto& item : whackItems) item->object().destroy();
    whackItems.clear();
}

std::vector<int> WhackUIController::CreateEmptySlots() const
{
    RandomSet holes;
    holes.addIntRange(0, SLOTS - 1);
    const int first = holes.roll();
    // Needs two different numbers: with a repeat only one hole would be left out.
    return {first, holes.roll()};
}

void WhackUIController::Initialize(const WhackLevel& level)
{
    ClearUI();
    currentLevel = level;
    answered = false;
    const std::vector<int> emptyIndices = CreateEmptySlots();
    auto word = level.whackWords.begin();
    for (int i = 0; i < SLOTS; i++) {
        WhackItem& item = addWhackItem(*slots[size_t(i)]);
        whackItems.push_back(item);
        // The iterator moves only at filled holes: with 1 and 4 empty, five words land in 0, 2, 3,
        // 5 and 6. If the words run out, the other holes stay empty too.
        if (std::count(emptyIndices.begin(), emptyIndices.end(), i) || word == level.whackWords.end()) {
            item.Setup({});
            continue;
        }
        item.Setup(*word++);
        popIn(item.melonSlot->object(), 0.03f * float(i));
        popIn(*item.word->object().parent(), 0.03f * float(i));
    }
    timerSlider->setValue(1);
    timer->setText(formatted(level.TimeRemaining(), "##,##0.000"));
    timer->setColor(Color::white());
    StartTimer();
    refreshMinigameBar();
    UIResetLife();
    hammer->object().setActive(false);
    const bool lesson = CPlayerPrefs::GetInt(lessonKey) == 0 && game()->GetCurrentLevelIndex() == 0;
    ftuxText->setActive(lesson);
    // The clock was set above but isn't looked at while this holds, so the lesson and the first
    // level of a session have no time limit.
    paused = lesson || firstLevelThisSession;
}

// Who has lost the last life goes on with all of them.
void WhackUIController::UIResetLife()
{
    if (game()->PlayerLife() <= 0) game()->setPlayerLife(WhackGameManager::PLAYERLIFE_TOTALNUM);
    lives->UpdateLivesDisplay(game()->PlayerLife());
}

void WhackUIController::UILoseLife() { lives->UpdateLivesDisplay(game()->PlayerLife()); }

void WhackUIController::setAllWackItemsClickable(bool clickable)
{
    for (const auto& item : whackItems) item->SetInteractable(clickable);
}

// --------------------------------------------------------------------------------------------------- timer

void WhackUIController::StartTimer()
{
    levelExpired = systemMilliseconds() + currentLevel.TimeRemaining() * 1000;
    timerHasStarted = true;
}

void WhackUIController::onFrame()
{
    // lastFrame moves on during a pause too; otherwise the first frame after it would count the
    // whole pause as passed.
    const double now = systemMilliseconds(), passed = now - std::exchange(lastFrame, now);
    if (paused || !timerHasStarted) return;
    // Moving the deadline along with the clock keeps the remaining time as it was.
    if (minigameCovered()) levelExpired += passed; // by the store
    const double remaining = levelExpired - now;
    if (remaining < 0) {
        answered = true;
        setAllWackItemsClickable(false);
        // Cleared before LevelFailed, so that the time runs out once and costs one life.
        timerHasStarted = false;
        timerSlider->setValue(0);
        timer->setText("0.000");
        game()->LevelFailed(nullptr);
        return;
    }
    // 2500 ms left of 5 s gives 0.5.
    timerSlider->setValue(float(remaining / 1000 / currentLevel.TimeRemaining()));
    timer->setText(formatted(remaining / 1000, "##,##0.000"));
}

void WhackUIController::stopTimer()
{
    paused = true;
    timerHasStarted = false;
    remainingTime = levelExpired - systemMilliseconds();
}

// -------------------------------------------------------------------------------------------------- result

void WhackUIController::DisplayResult(WhackItem& item, bool won) { startRoutine(displayResult(item, won)); }

// Takes a Ref, not a reference, because the routine goes on after the caller has returned.
Routine WhackUIController::displayResult(Ref<WhackItem> item, bool won)
{
    paused = answered = true;
    firstLevelThisSession = false;
    setAllWackItemsClickable(false);
    item->SetDisplayState(MelonState::hit);
    HammerHit(*item);
    co_await seconds(0.5f);
    // The wait for the next level begins here on a win, so it comes 0.5 + 1.5 = 2 s after the tap;
    // on a loss the wait began with the tap.
    if (won) game()->CheckCheckpoint();
    hammer->object().setActive(false);
    won ? UIWon() : UILose(*item);
}

void WhackUIController::HammerHit(WhackItem& item)
{
    SceneObject& tool = hammer->object();
    tool.setParent(&item.object());
    tool.transform().setLocalPosition({0, 100, 0});
    tool.setActive(true);
    tool.transform().setAngle(-55);
    // Swings through 67 degrees and gathers speed towards the end, like a blow.
    rotateTo(tool, 12, 0.12f).ease(Ease::InQuad);
    playMinigameSound("Whack");
}

void WhackUIController::UIWon()
{
    timerHasStarted = false;
    timer->setColor(Color::fromHex("#ff9497"));
    playMinigameSound("Win");
    if (CPlayerPrefs::GetInt(lessonKey) == 0) {
        CPlayerPrefs::SetInt(lessonKey, 1);
        CPlayerPrefs::Save();
    }
    for (const auto& item : whackItems) {
        if (!item->wordDefinition) continue;
        const bool odd = item->wordDefinition->incorrect;
        item->SetDisplayState(odd ? MelonState::hitVIctorySelected : MelonState::hitVictory);
        const Vec3 place = item->winningSprite->transform().localPosition();
        jumpTo(item->winningSprite->object(), place, 30, 2, 0.6f);
    }
}

void WhackUIController::UILose(WhackItem& tapped)
{
    // LevelFailed has already taken the life; this only repaints the count.
    UILoseLife();
    playMinigameSound("Lose");
    for (const auto& item : whackItems)
        if (item->wordDefinition)
            item->SetDisplayState(item->wordDefinition->incorrect ? MelonState::hitLossCorrect
                                  : item.get() == &tapped         ? MelonState::hitLoss
                                                                  : MelonState::hitLossOther);
}

// --------------------------------------------------------------------------------------------------- pause

// Not while a result is shown: the time would run again when the pause ends, and cost a life.
void WhackUIController::PauseLevel()
{
    // A second stop would work out remainingTime afresh from a deadline that drew nearer behind
    // the menu.
    if (pauseMenu->active() || answered) return;
    stopTimer();
    timer->setColor(Color::fromHex("#ff9497"));
    pauseMenu->setActive(true);
}

void WhackUIController::ResumeLevel()
{
    // The same conditions as in Initialize, so an untimed level stays untimed after the menu.
    paused = ftuxText->active() || firstLevelThisSession;
    sliderFill->setColor(sliderFillColor);
    levelExpired = systemMilliseconds() + remainingTime;
    timerHasStarted = true;
    pauseMenu->setActive(false);
}

void WhackUIController::OnQuit()
{
    pauseMenu->setActive(false);
    giveUpMinigame();
}

// Alpha hides the game without deactivating its objects.
void WhackUIController::HideUIForPopup(bool showing) { mainCanvasGroup->setAlpha(showing ? 0 : 1); }

void WhackUIController::StopTimerHack()
{
    if (pauseMenu->active()) return;
    stopTimer();
    sliderFill->setColor(Color::fromHex("#3f7fff"));
}

void WhackUIController::PauseHack()
{
    if (pauseMenu->active()) return;
    StopTimerHack();
    // ResumeLevel undoes both halves of StopTimerHack: the colour and the stopped clock.
    Timer::Schedule(*this, 15, [this] { ResumeLevel(); });
}
