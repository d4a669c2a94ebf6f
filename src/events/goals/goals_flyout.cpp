/*
 * Shows a short banner in one of two forms and closes it again by itself. The form asked for is
 * only remembered at first; the first frame starts it, and a routine then moves or scales the
 * banner, waits and ends in OnDisplayComplete. A touch, a finished level or another window leads
 * to the same end earlier. Both forms are built together, and the one that plays hides the other.
 */
#include "events/goals/goals_flyout.h"

#include "crossword/main_controller.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/scene/search.h"
#include "events/banner.h"
#include "events/goals/challenge_controller.h"
#include "events/goals/goals_window.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

using Flyout = LVChallengeFlyout;

static constexpr float aboveItsPlace = 333;

// On an idle queue the banner is shown before it is told its form.
void Flyout::play(void (Flyout::*form)())
{
    // The first form asked for stays; later calls change nothing.
    if (!onStartAction) onStartAction = [this, form] { (this->*form)(); };
}
void Flyout::PlayProgressFlyout() { play(&Flyout::ProgressAnim); }
void Flyout::PlayCompleteFlyout() { play(&Flyout::DoCompleteFlyout); }

void Flyout::onCreate()
{
    if (auto* level = MainController::instance()) level->onLevelComplete.add(*this, &Flyout::OnLevelComplete);
}

void Flyout::onFirstFrame()
{
    if (onStartAction) onStartAction();
}

void Flyout::onFrame()
{
    // More than one window, active or queued, ends the banner at once, so that it holds nothing
    // up.
    if (auto windows = LVWindowManager::Instance(); windows && windows->GetActiveAndQueuedWindowCount() > 1)
        OnDisplayComplete();
}

void Flyout::onClick(PointerEvent&)
{
    stopAllRoutines();
    if (auto windows = LVWindowManager::Instance()) windows->ShowUGUIMonolith<LVChallengeWindow>();
    OnDisplayComplete();
}

void Flyout::OnDisplayComplete()
{
    stopAllRoutines();
    FBGWindow::CloseWindow(object());
}

std::string Flyout::goalName(ChallengeType kind)
{
    switch (kind) {
    case ChallengeType::ExtraWords:
        return Localization::Localize("find_extra_words", "Find Extra Words");
    case ChallengeType::CollectSecondaryCurrency:
        return Localization::Localize("collect_golden_apples", "Collect Golden Apples");
    case ChallengeType::UseAnyHint:
        return Localization::Localize("use_hints", "Use Hints");
    case ChallengeType::DailyChallenge:
        return Localization::Localize("complete_daily_challenges", "Complete Daily Challenges");
    }
    return "ERROR";
}

// ------------------------------------------------------------------------------------------------ progress

void Flyout::ProgressAnim()
{
    // A second start would run two routines on the same objects, so it is dropped.
    if (std::exchange(playingAnimation, true)) return;
    progressFlyout->setActive(true);
    completeFlyout->setActive(false);
    // This is a copy, so the shuffle leaves the controller's own order alone.
    auto goals = LVChallengeController::Instance()->openTasks();
    if (goals.empty()) return OnDisplayComplete();
    sharedRandom().shuffle(goals); // equal ones take turns
    // max_element gives the first of equal goals. 5 of 10 and 50 of 100 both stand at 0.5, so the
    // shuffle decides between them. A goal that waits to be collected counts as 1 and comes before
    // those still open.
    const auto nearest = std::max_element(goals.begin(), goals.end(),
                                          [](auto& a, auto& b) { return a.getPercent() < b.getPercent(); });
    progressText->setText(
        formatText("{0} {1}/{2}", goalName(nearest->subject), nearest->progress, nearest->target));
    startRoutine(showProgress());
}

Routine Flyout::showProgress()
{
    SceneObject& banner = *progressFlyout;
    // The place where it was built is where it rests; it has to be read before the banner is moved
    // up by 333.
    const Vec2 place = banner.transform().anchoredPosition(), above = place + Vec2{0, aboveItsPlace};
    banner.transform().setAnchoredPosition(above);
    co_await seconds(0.3f);
    co_await moveAnchoredTo(banner, place, 0.2f);
    co_await seconds(2.8f);
    co_await moveAnchoredTo(banner, above, 0.2f);
    co_await seconds(0.3f);
    // Reached after 3.8 seconds: 0.3 + 0.2 + 2.8 + 0.2 + 0.3.
    OnDisplayComplete();
}

// ------------------------------------------------------------------------------------------------ complete

void Flyout::DoCompleteFlyout()
{
    if (std::exchange(playingAnimation, true)) return;
    // Scaled to nothing before it is made active, or it would show at full size until pop() starts
    // to grow it.
    completeFlyout->transform().setScale(0);
    progressFlyout->setActive(false);
    completeFlyout->setActive(true);
    completeText->setText(Localization::Localize("rewards_avail", "Rewards Available!"));
    if (auto* button = findObject<LVChallengeButton>()) uiButton = button->object();
    if (!uiButton) {
        logLine("Trying to display the Challenge Complete flyout but the challenge button is not present");
        return OnDisplayComplete();
    }
    // Two routines share the bubble: follow() sets only its position and pop() only its scale, so
    // they don't disturb each other.
    startRoutine(follow());
    startRoutine(pop());
}

Routine Flyout::pop()
{
    SceneObject& bubble = *completeFlyout;
    co_await seconds(0.05f);
    co_await scaleTo(bubble, 1, 0.1f);
    co_await seconds(5);
    co_await scaleTo(bubble, 0, 0.1f);
    co_await seconds(0.15f);
    // Comes after 5.4 seconds, and also stops follow(), which has no end of its own while the
    // button exists.
    OnDisplayComplete();
}

Routine Flyout::follow()
{
    // The position is taken anew in each frame, so the bubble stays with a button that moves. The
    // loop ends when the button is gone.
    while (uiButton) {
        completeFlyout->transform().setPosition(uiButton->transform().position());
        co_await nextFrame();
    }
}

static void build(SceneObject& window, Flyout& flyout)
{
    SceneObject& paper = addBanner(window, 144, 1020);
    flyout.progressFlyout = paper;
    addIcon(addArea(paper, "Icon", {leftEdge, {44, 0}, {84, 84}}), "goals", 80, palette().accentShade);
    flyout.progressText = addWords(paper, "", 48, {middle, {}, {740, 80}});

    // It follows the goals button and stands between that and the next one, clear of the wheel's letters.
    SceneObject& place = addArea(window, "Rewards");
    flyout.completeFlyout = place;
    Image& bubble = addPicture(place, "panel/strip", {middle, {9, 102}, {196, 86}});
    flyout.completeText = addWords(bubble.object(), "", 30, {middle, {0, 2}, {180, 76}});
    flyout.completeText->setLineSpacing(0.9f);
    // Hidden until DoCompleteFlyout() turns it on; the progress form is the one that is visible
    // from the start.
    place.setActive(false);
}
static const WindowTemplate<Flyout> flyout{build, [](Flyout& flyout) { flyout.PlayProgressFlyout(); }};
