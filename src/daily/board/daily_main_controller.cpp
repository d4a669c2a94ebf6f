/*
 * Runs one stage of the daily challenge on top of MainController: loads the level, keeps the star
 * bar in step with the points and chooses what follows a full board. OnStartLogic places the stars
 * first and then loads the wheel and the board; from then on the word region calls
 * UpdateProgressBar as answers are found. OnComplete keeps the full board saved until finish has
 * passed the result to the manager, and OnLevelClearClosed loads the next stage or the lobby. The
 * star objects are shared with the word region through its static particleDestinations.
 */
#include "daily/board/daily_main_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/util/timers.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/messages/gameplay_message.h"
#include "crossword/wheel/pan.h"
#include "daily/board/daily_word_region.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/values/format.h"
#include "events/goals/challenge_controller.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/reminders/notifications.h"

using Manager = LVDailyChallengeManager;
using Controller = LVDailyChallengeMainController;

// The cast gives null when the running controller is of another kind, so callers have to test the
// result.
Controller* Controller::SpecificInstance() { return dynamic_cast<Controller*>(MainController::instance()); }

void Controller::OnStartLogic()
{
    MainController::OnStartLogic();
    // Set before the early return, so that a level outside a challenge hides the bar.
    progress_bar_group->setActive(Manager::PlayingChallenge());
    const auto manager = Manager::Instance();
    if (!Manager::PlayingChallenge() || !manager) return;
    // Has to come before addStars, which reads the thresholds from this tier.
    CurrentTier = Manager::GetCurrentTier();
    if (const auto* found = Manager::GetCurrentLevelFoundProgress()) CurrentFoundProgress = *found;
    if (auto* words = ExtraWord::instance()) {
        using Game = Lorvanes::GameNames;
        extra_words_group = words->object();
        extra_words_group->setActive(App::Game() == Game::Marrowlight || App::Game() == Game::Sallowmere ||
                                     App::Game() == Game::Mirthwell);
    }
    // The stars must stand before the first UpdateProgressBar, which gives them their full or
    // empty pictures.
    addStars();
    gameLevel = manager->GetCurrentStarLevel();
    // The index counts from 0 and the level from 1, so the first challenge level is 1.
    level = Manager::GetCurrentChallengeIndex() + 1;
    UpdateProgressBar(0);
    // A level without answers counts as one that failed to load. Returning here keeps the wheel
    // and the board from being loaded with nothing.
    if (gameLevel.answers.empty()) {
        FailedLoadingLevelData();
        return;
    }
    auto* board = WordRegion::instance();
    auto* wheel = Pan::instance();
    // Registered before the board loads, so the action is in place even if loading completes
    // within the call to Load.
    board->addOnLevelLoadCompleteAction(*wheel, [wheel] { wheel->EnablePan(); });
    wheel->Load(gameLevel);
    board->Load(gameLevel, nullptr, {});
    TrackLevelGenerationLevelStart();
    if (levelNameGroup) levelNameGroup->setActive(false);
    if (topRightInfoGroup) topRightInfoGroup->setActive(true);
    if (goldenApplesGroup) goldenApplesGroup->setActive(false);
    if (topRightInfoText)
        topRightInfoText->setText(Manager::MorningChallengeAvailableNow()
                                      ? Manager::GetLocMorningChallenge()
                                      : Manager::GetLocEveningChallenge());
    manager->ObserveSceneChange();
}

void Controller::addStars()
{
    // The list is static and outlives this controller, so the stars of an earlier stage are taken
    // out before new ones go in.
    auto& stars = LVDailyChallengeWordRegion::particleDestinations;
    stars.clear();
    const float width = progress_bar->transform().size().x;
    // Without a tier there are no thresholds, and the bar simply has no stars.
    for (const int threshold : CurrentTier ? CurrentTier->starThresholds : std::vector<int>()) {
        // A threshold is a percentage of the bar's width, and x is measured from the bar's middle.
        // On a bar 640 wide, 50 gives 320 - 320 = 0 and 75 gives 480 - 320 = 160.
        const float x = width * static_cast<float>(threshold) / 100 - width / 2;
        Image& star = addPicture(progress_bar->object(), "picture/star_empty", {middle, {x, 4}, {78, 78}});
        star.takesInput = false;
        stars.emplace_back(star.object());
    }
}

void Controller::UpdateProgressBar(float delay)
{
    const auto manager = Manager::Instance();
    if (!manager) return;
    const float share = manager->GetProgressPercentage();
    // Handled ahead of the delayed part below, which picks the star pictures by CurrentStars.
    if (share > Manager::GetNextProgressTarget()) Manager::HandleStarProgress();
    progress_bar_text->setText(
        formatText("{0}/{1}", Manager::CurrentPoints(), manager->GetCurrentStarLevel().actualWordCount));
    // The share is fixed now, while the star count is read when the delay is over. The word region
    // passes a delay so that the bar moves when the sparks reach their star.
    callLater(delay, [this, share] {
        progress_bar->slideTo(share, 0.3f);
        const auto& stars = LVDailyChallengeWordRegion::particleDestinations;
        // With two stars earned, the stars at 0 and 1 are drawn full and the rest empty.
        for (size_t i = 0; i < stars.size(); i++)
            if (stars[i])
                stars[i]->get<Image>()->setPicture(skin(
                    static_cast<int>(i) < Manager::CurrentStars() ? "picture/star" : "picture/star_empty"));
    });
}

void Controller::FailedLoadingLevelData()
{
    // This scene is about to be left, so the message is handed to the manager to be shown in the
    // lobby.
    if (const auto manager = Manager::Instance())
        manager->ShowInLobby([] {
            showWindow<LVMessagePopup>(true)->SetupMessage(
                Localization::Localize("unavailable_upper", "UNAVAILABLE"),
                Localization::Localize("daily_challenge_unavailable",
                                       "Sorry, Daily Challenge is not available. Please try again."),
                {true, false}, {Localization::Localize("ok_upper", "OK"), ""});
        });
    // Cleared before the lobby loads, so that the next scene no longer finds a challenge being
    // played.
    Manager::setPlayingChallenge(false);
    App::getBehavior().metaGameBehavior().LoadScene(SceneType::Lobby);
}

void Controller::ShowMessage(const std::string& message)
{
    if (gameplayMessage) gameplayMessage->ShowMessage(message);
}

// ------------------------------------------------------------------------------------------------- the end

void Controller::OnComplete()
{
    // A second call stops here, so the goals hear of the stage once and finish is scheduled once.
    if (isGameComplete) return;
    SetLevelComplete();
    // Until the result is noted the full board is kept: an app that is killed meanwhile comes back to it.
    WordRegion::instance()->SaveLevelProgress();
    onLevelComplete();
    if (auto goals = LVChallengeController::Instance()) goals->OnDailyChallengeComplete();
    // The pause leaves the full board in view before the result takes over.
    Timer::Schedule(*this, 1.75f, [this] { finish(); });
}

void Controller::finish()
{
    const auto manager = Manager::Instance();
    if (!manager) return;
    // Lives to the end of the function, so removing the saved board and noting the result fall
    // under the same group of writes.
    const Preferences::Together boardAndResult(preferences());
    WordRegion::instance()->ClearLevelProgress();
    // Asked before the manager hears of this stage. A challenge that isn't complete yet goes to
    // OnChallengeCompleted and the bar is hidden; one that is already complete is just shown as
    // such.
    if (!Manager::CurrentChallengeComplete()) {
        manager->OnChallengeCompleted();
        progress_bar_group->setActive(false);
        return;
    }
    Manager::ShowChallengeComplete();
    if (Manager::MorningChallengeAvailableNow())
        LVGenericNotificationsManager::CancelDailyChallengeNotification();
}

void Controller::OnLevelClearClosed()
{
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    // A complete challenge ends play and opens its popup in the lobby. Otherwise PlayingChallenge
    // stays set while the game scene loads, so OnStartLogic sets up a challenge stage again.
    if (Manager::CurrentChallengeComplete()) {
        Manager::setPlayingChallenge(false);
        Manager::Instance()->ShowInLobby([] { showWindow<LVDailyChallengeV2Popup>(); });
        game.LoadScene(SceneType::Lobby);
    } else {
        game.LoadScene(SceneType::Game);
    }
    if (auto* ads = AdsUIController::Instance()) ads->ShowInterstitial(InterstitialContext::OnLevelComplete);
}

// ----------------------------------------------------------------------------------------------- the looks

MainController& addDailyController(SceneObject& bar)
{
    auto& controller = bar.add<LVDailyChallengeMainController>();
    SceneObject& group = addPicture(bar, "panel/plate", {top, {0, -164}, {940, 108}}).object();
    group.setName("Daily Progress");
    controller.progress_bar_group = group;
    addPicture(group, Manager::PlayingMorning ? "picture/sun" : "picture/moon",
               {leftEdge, {22, 2}, {84, 84}});
    controller.progress_bar_text = addWords(group, "", 40, Color::white(), {leftEdge, {112, 0}, {120, 60}});
    controller.progress_bar = addProgressBar(group, {rightEdge, {-44, 0}, {640, 46}});
    controller.topRightInfoText = addPlate(bar, "", 40, {top, {0, -52}, {430, 84}});
    // The plate around the text is the group, so switching it off hides the plate along with the
    // words.
    controller.topRightInfoGroup = controller.topRightInfoText->object().parent();
    return controller;
}
