#include "events/extra_chapter/extra_chapter_handler.h"

#include "app/app.h"
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "events/extra_chapter/extra_chapter_popups.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/services/amplitude_plugin.h"

static constexpr const char *joinedKey = "ExtraChapterEvent", *shownKey = "ExtraChapterRewardPopupShown";
static Ref<ExtraChapterEventHandler> running;

ExtraChapterEventHandler* ExtraChapterEventHandler::Instance() { return running.get(); }

void ExtraChapterEventHandler::Init(const GameEventRef& event)
{
    running = this;
    LVEventHandler::Init(event);
    participatingInEvent = CPlayerPrefs::GetString(joinedKey) == shortDateText(event->timeStart);
    if (participatingInEvent)
        applyMultiplier();
    else
        CPlayerPrefs::DeleteKey(joinedKey); // of an older event
    showParticipationPopup = CPlayerPrefs::GetString(shownKey) != shortDateText(DateTimeCheat::Today());
}

void ExtraChapterEventHandler::OnEventEnded()
{
    App::getGameEcon().ChapterClearedRewardMulitplier = 1;
    running = nullptr;
}

void ExtraChapterEventHandler::applyMultiplier() const
{
    GameEcon& economy = App::getGameEcon();
    economy.ChapterClearedRewardMulitplier = economy.extraChapterEventMultiplier;
}

TimeSpan ExtraChapterEventHandler::TimeRemaining() const
{
    return myEvent->timeEnd - DateTimeCheat::UtcNow();
}

std::string ExtraChapterEventHandler::TimeRemainingFormatted() const
{
    return formatted(TimeRemaining(), "hh:mm:ss");
}

void ExtraChapterEventHandler::OnGameSceneBegan()
{
    if (LVDailyChallengeManager::PlayingChallenge() || !showParticipationPopup) return;
    if (participatingInEvent) applyMultiplier();
    showInformation();
    CPlayerPrefs::SetString(shownKey, shortDateText(DateTimeCheat::Today()));
    showParticipationPopup = false;
}

void ExtraChapterEventHandler::OnLevelComplete(int)
{
    if (LVDailyChallengeManager::PlayingChallenge()) return;
    if (participatingInEvent) {
        if (auto windows = LVWindowManager::Instance(); windows && TimeRemaining() > TimeSpan())
            windows->ShowUGUIFlyOut<LVExtraChapterEventProgressPopup>();
        return;
    }
    const auto* level = MainController::instance();
    if (!level || !level->IsChapterComplete()) return;
    CPlayerPrefs::SetString(joinedKey, shortDateText(myEvent->timeStart));
    CPlayerPrefs::Save();
    participatingInEvent = showParticipationPopup = true;
}

void ExtraChapterEventHandler::OnMainMenuButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::ecr_lobby_event_button);
    showInformation();
}

void ExtraChapterEventHandler::OnGameButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(LVDailyChallengeManager::PlayingChallenge()
                                                   ? AmplitudePlugin::ecr_dc_event_button
                                                   : AmplitudePlugin::ecr_gameplay_event_button);
    showInformation();
}

void ExtraChapterEventHandler::showInformation() const
{
    if (auto windows = LVWindowManager::Instance())
        if (auto popup = windows->ShowUGUIMonolith<LVExtraChapterRewardsPopup>())
            popup->Init(participatingInEvent);
}

std::string ExtraChapterEventHandler::GetMainMenuButtonText()
{
    return Localization::Localize("extra_chapter_reward_upper", "EXTRA CHAPTER REWARDS");
}
