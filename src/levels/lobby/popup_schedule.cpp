// Which popups appear by themselves, and in which order.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "app/word_app.h"
#include "crossword/board/word_region.h"
#include "crossword/hints/hint_demos.h"
#include "daily/daily_bonus_manager.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "events/alphabet/alphabet2_manager.h"
#include "events/alphabet/alphabet_views.h"
#include "events/events_controller.h"
#include "events/goals/challenge_controller.h"
#include "events/mystery_gift_manager.h"
#include "events/story_mode_popup.h"
#include "levels/prefs.h"
#include "levels/promotion/game_of_the_day.h"
#include "levels/promotion/game_of_the_day_window.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/windows/waiting_news.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracking_component.h"
#include "social/invites/invite_manager.h"
#include "social/reminders/email_collection.h"
#include "social/reminders/review.h"
#include "social/user_consent_manager.h"
#include "store/offers/starter_pack.h"
#include "store/offers/waterfall_sale.h"

static bool levelMet(int knob)
{
    return GameEcon::IsEnabledAndLevelMet(App::getBehavior().metaGameBehavior().PlayerLevel(), knob);
}

void LVWindowManager::InitMonoSingleton()
{
    FBGWindowManager::InitMonoSingleton();
    WordApp::DeferredGameUIReadyEvent.add(*this, &LVWindowManager::OnWordAppUIReady);
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &LVWindowManager::OnScreenChanged);
}

void LVWindowManager::OnScreenChanged(SceneType type)
{
    // A wait begun for the scene before must not open popups over the new one.
    stopRoutine(waitingForGeneration);
    // A crossword board reports when its level is loaded, a game that generates its level is asked
    // each frame, and other scenes go on at once.
    if (auto* board = WordRegion::instance())
        board->addOnLevelLoadCompleteAction(*this, [this] { onWordRegionLoaded(); });
    else if (type == SceneType::Game &&
             App::getBehavior().gameplayBehavior().WaitForGenerationBeforeGamePopups())
        waitingForGeneration = startRoutine(WaitingForGeneration());
    else
        ShowAvailablePopups(false, "OnScreenChanged");
}

Routine LVWindowManager::WaitingForGeneration()
{
    // Gives up the rest of the frame at least once before asking again, so the popups never open
    // within the scene change itself.
    do co_await endOfFrame();
    while (App::getBehavior().gameplayBehavior().WaitForGenerationBeforeGamePopups());
    ShowAvailablePopups(false, "OnScreenChanged:AfterGeneration");
}

// Who only left to buy, rate or share something isn't met with popups.
void LVWindowManager::HandleApplicationPause(bool paused)
{
    if (paused || TrackingComponent::LastIntent() != AppPauseIntent::None) return;
    // The manager may be gone by the time windows can open, so the callback looks it up again and
    // holds no pointer to this one.
    whenWindowsCanOpen([] {
        if (const auto windows = Instance()) windows->ShowAvailablePopups(true, "OnApplicationFocus");
    });
}

void LVWindowManager::ShowAvailablePopups(bool fromMinimize, const std::string& entry)
{
    // Calls that come before the deferred start is done are dropped, not kept.
    if (!WordApp::DeferredEventHasFired()) return;
    AddOp(formatText("WindowManager: Show Available Popups ... ({0})", entry), color_show_available_popups);

    MetaGameBehavior& meta = App::getBehavior().metaGameBehavior();
    const GameEcon& economy = App::getGameEcon();
    Player& player = *App::Player();
    const bool inGame = SceneDictator::IsInGameScene();

    // From here the checks run from top to bottom and one pass may ask for several popups; the
    // tutorial and the hint demos further down are the two that end it early.
    if (player.Properties().ShouldShowGdprConsent()) ShowUGUIMonolith<LVUserConsentPopup>();
    if (meta.StoryModeSupported() && levelMet(economy.storyPopupLevel) &&
        player.Properties().story_mode_vote == "None")
        ShowUGUIMonolith<LVStoryModePopup>();
    // In a scene that is neither game nor lobby, the rollover isn't handled.
    if (LVDailyBonusManager::CheckAvailable() && meta.supportsDailyLoginRewardPopup() &&
        (inGame || meta.getActiveSceneType() == SceneType::Lobby))
        LVDailyBonusManager::HandleDailyBonusDayRollover();
    if (auto letters = Alphabet2Manager::Instance();
        letters && inGame && letters->IsAvailable() && letters->canAddGameplayTile()) {
        // A full box goes before the introduction, so a player who has both due gets the box in
        // this pass and no flyout.
        if (letters->IsCollectionBoxFull())
            ShowUGUIMonolith<LVAlphabetCollectionBoxPopup>();
        else if (letters->ShouldShowFTUX())
            if (auto flyout = ShowUGUIMonolith<LVAlphabetCollectionFlyout>()) flyout->PlayAnimation = false;
    }
    if (LVReviewManager::CheckAvailable()) ShowUGUIMonolith<LVReviewPopup>();
    if (const auto invites = LVInviteManager::Instance()) {
        invites->CheckInviteSuccessfull();
        if (invites->CanShowFTUX()) invites->ShowFTUX();
    }
    if (auto events = LorvaneEventsController::Instance(); events && meta.supportsEvents()) {
        if (inGame)
            events->OnGameSceneBegan();
        else
            events->OnMenuLoaded();
    }
    // Compares for equality, unlike levelMet: with a starter pack level of 12, a player at 13 gets
    // no offer here.
    if (inGame && player.level() == economy.starterPackLevel && LVStarterPackController::featureRelavent())
        LVStarterPackController::TryShowPopup();
    if (LVWaterfallSaleManager::CanDisplayWaterfallSale()) LVWaterfallSaleManager::ShowPopup();
    // Ends the pass, so the promoted game, the hint demos, gifts, ads and goals below wait for a
    // later call.
    if (auto tutorial = LVFTUXManager::Instance(); tutorial && tutorial->CheckAvailable())
        return tutorial->ShowAdvancedPlayerPopup();
    if (auto promoted = GameOfTheDay::Instance();
        promoted && meta.supportsGOTDPopup() && promoted->isAvailableAndMustShow())
        ShowUGUIMonolith<GameOfTheDayWindowUGUI>();
    if (LVEmailCollectManager::CheckAvailable()) ShowUGUIMonolith<LVEmailCollectPopup>();
    // ShowHintTutorial opens a window as it answers, so it stands last, after the conditions that
    // can rule it out. Coming back from the background skips it and goes on with the rest.
    if (!fromMinimize && App::getBehavior().gameplayBehavior().SupportsHintTutorials() && ShowHintTutorial())
        return;
    if (const auto invites = LVInviteManager::Instance()) invites->ShowRecommendPopupWhenReady();
    if (auto gift = MysteryGiftManager::Instance()) inGame ? gift->OnSceneChange() : gift->OnMenuLoaded();
    AdsUIController* ads = AdsUIController::Instance();
    // The popup may not come up, in which case no tag is set.
    if (ads && ads->CanShowFreeHintPopup())
        if (auto popup = ShowUGUIMonolith<LVFreeHintPopup>())
            popup->InitWithTag(rewarded_popup_auto, Events::AD_SEEN_REW_VID_FTUX);
    if (ads && ads->CanShowAdsControlPopup(false))
        openAdsControl(rewarded_ads_control_auto, [] { AdsUIController::Instance()->SawAdsControl(); });
    if (auto goals = LVChallengeController::Instance(); goals && inGame) goals->CheckSceneLoading();
}

// Offers at most one hint demo per call and tells whether its window came up; false lets
// ShowAvailablePopups go on.
bool LVWindowManager::ShowHintTutorial()
{
    GameplayBehavior& game = App::getBehavior().gameplayBehavior();
    // Stands before the scene check, so this demo isn't bound to the game scene here.
    if (game.SupportsHintPopup() && LVHintButtonDemoPopup::CheckAvailable())
        return bool(ShowUGUIMonolith<LVHintButtonDemoPopup>());
    if (!SceneDictator::IsInGameScene() || LVDailyChallengeManager::PlayingChallenge() ||
        game.IsPickerHintActivated())
        return false;
    const GameEcon& economy = App::getGameEcon();
    // Mega goes before picker. With both enabled and tutorial levels of 20 and 30, a player at 35
    // who has used neither gets mega, and picker follows in a later call once mega has been used.
    if (game.SupportsMegaHint() && levelMet(economy.hintMEGATutorialLevel) && !Prefs::HasUsedHintMega())
        return bool(ShowUGUIMonolith<LVHintMegaDemoPopup>());
    if (game.SupportsPickerHint() && levelMet(economy.hintPickerTutorialLevel) && !Prefs::HasUsedHintPicker())
        return bool(ShowUGUIMonolith<LVHintPickerDemoPopup>());
    return false;
}
