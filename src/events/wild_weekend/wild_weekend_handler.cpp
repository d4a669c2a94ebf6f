/*
 * Counts completed levels towards the weekend's goal, pays the coins when it is reached and
 * decides when the popup appears. Event data enters through RefreshWeekendInfo, which stores goal
 * and award and starts afresh for a new weekend. Levels enter through GainLevelComplete, which
 * saves the progress and, at the goal, shows the popup and then pays. Progress and the collected
 * mark live in the player's record; goal, award and the seen mark live in the preferences.
 */
#include "events/wild_weekend/wild_weekend_handler.h"

#include "app/app.h"
#include "app/scenes/scene_dictator.h"
#include "core/date_time_cheat.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "events/wild_weekend/wild_weekend_popup.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "server/sync/server_handler.h"
#include "social/analytics/services/amplitude_plugin.h"

#include <algorithm>

static PlayerProperties& record() { return App::Player()->Properties(); }

void WildWeekendHandler::RefreshWeekendInfo(const GameEventRef& event)
{
    // A server timestamp other than the recorded one means a new weekend, so progress is cleared.
    // The same timestamp is an update of the running weekend and keeps it.
    if (attach(event, "WildWordWeekend", "WildWeekendHandler"))
        InitWildWeekend(event->eventDataJson, event->serverTimestamp != record().WWWServerTimestamp);
}

void WildWeekendHandler::InitWildWeekend(const std::string& json, bool clearProgress)
{
    if (clearProgress) {
        // Noted together with the reset, so that the next refresh of the same event doesn't clear
        // the progress again.
        record().WWWServerTimestamp = myEvent->serverTimestamp;
        record().WWWEventProgress = 0;
        record().setWWWEventCollected(false);
        record().Save(true);
        SavedHasSeenFirstTime = 0;
        LastProgressTimestampPref = 0;
    }
    // Text that can't be parsed becomes an empty Json, and the settings then fall back to their
    // defaults.
    const Json data = Json::parse(json).value_or(Json());
    const auto setting = [&](const char* key, int otherwise) {
        const int given = data["economy"][key].toInt();
        // Values below 1 are refused: a "levels" of 0 gives 50, while 30 is taken as it is. A goal
        // of 0 would count as reached before any level was played.
        return given >= 1 ? given : otherwise;
    };
    SavedLevelQuantity = setting("levels", 50);
    SavedAwardAmount = setting("award", 200);
    preferences().flush();
}

// ----------------------------------------------------------------------------------------------- questions

bool WildWeekendHandler::HasCollected() const { return record().WWWEventCollected(); }
int WildWeekendHandler::GetLevelsComplete() const { return record().WWWEventProgress; }

bool WildWeekendHandler::IsAvailable() const
{
    // Collecting ends the event for this player even if time is left, so later levels are no
    // longer counted.
    return myEvent && !HasCollected() && myEvent->timeEnd > DateTimeCheat::UtcNow();
}

bool WildWeekendHandler::CheckComplete() const
{
    // Usually the coins are paid with the last level, but an update can lower the goal: with 45
    // levels done, a change from 50 to 40 makes this true until the player collects.
    return IsAvailable() && GetLevelsComplete() >= GetLevelsTotal();
}

bool WildWeekendHandler::ShowNewWeekendInLobby() const
{
    return SceneDictator::GetActiveSceneType() == SceneType::Lobby && IsAvailable() &&
           SavedHasSeenFirstTime != 1;
}

bool WildWeekendHandler::IsEventEndedOffline() { return myEvent->timeExpire < DateTimeCheat::UtcNow(); }

std::string WildWeekendHandler::GetMainMenuButtonText()
{
    return formatText("{0} ({1}/{2})",
                      Localization::Localize("wild_word_n_weekend_upper", "WILD WORD\nWEEKEND"),
                      GetLevelsComplete(), GetLevelsTotal());
}

// ------------------------------------------------------------------------------------------------ progress

void WildWeekendHandler::GainLevelComplete(int levelsToGain)
{
    if (!IsAvailable()) return;
    // The lower bound matters for negative amounts: 3 levels and a gain of -5 give 0, not -2.
    record().WWWEventProgress = std::max(record().WWWEventProgress + levelsToGain, 0);
    LastProgressTimestampPref = ServerHandler::UnixServerTime();
    record().Save(true);
    if (GetLevelsComplete() < GetLevelsTotal()) return;
    // While nothing is collected yet, so that it shows how the coins arrive.
    if (const auto popup = SetupAndShowPopup()) popup->coinsAnimControl->reward = holdBack(GetAwardAmount());
    HandleCollectAction();
}

// With the last level, since the weekend may be over before the window is closed.
void WildWeekendHandler::HandleCollectAction()
{
    // Reached both from the last level and from the popup's button; this check makes the second
    // call do nothing, so the coins are paid once.
    if (HasCollected()) return;
    // Lives until the function returns and so spans both the credit and the collected mark.
    const Preferences::Together coinsAndNote(preferences());
    CurrencyController::CreditBalance(GetAwardAmount(), "Wild Weekend Complete");
    SetSavedCollected(true);
}

void WildWeekendHandler::SetHasSeenFirstTime()
{
    if (SavedHasSeenFirstTime == 1) return;
    SavedHasSeenFirstTime = 1;
    preferences().flush();
}

void WildWeekendHandler::SetSavedCollected(bool collected)
{
    record().setWWWEventCollected(collected);
    record().Save(true);
}

// -------------------------------------------------------------------------------------------------- window

void WildWeekendHandler::OnGameSceneBegan()
{
    // Anything but 1 counts as unseen, both the initial -1 and the 0 set for a new weekend.
    if (SavedHasSeenFirstTime != 1 && IsAvailable()) SetupAndShowPopup();
}

void WildWeekendHandler::OnMenuLoaded()
{
    if (ShowNewWeekendInLobby() || CheckComplete()) SetupAndShowPopup();
}

void WildWeekendHandler::OnMainMenuButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::www_lobby_event_button);
    SetupAndShowPopup();
}

void WildWeekendHandler::OnGameButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(LVDailyChallengeManager::PlayingChallenge()
                                                   ? AmplitudePlugin::www_dc_event_button
                                                   : AmplitudePlugin::www_gameplay_event_button);
    SetupAndShowPopup();
}

// Returns null if there is no window manager or no popup. Setup comes before showing, so that the
// popup has its texts and callbacks when it is enabled.
Ref<WildWeekendPopup> WildWeekendHandler::SetupAndShowPopup()
{
    const auto windows = LVWindowManager::Instance();
    const auto popup = windows ? windows->GetWindow<WildWeekendPopup>() : nullptr;
    if (!popup) return nullptr;
    // The callbacks hold this reference and test it, since the popup may still call them when the
    // handler is gone.
    const Ref handler(this);
    popup->Setup(
        GetLevelsComplete(), GetLevelsTotal(), HasCollected(), GetAwardAmount(), GetEndDate(),
        [handler] {
            if (handler) handler->HandleCollectAction();
        },
        [handler] {
            if (handler) handler->HandleAdvertisedSeen();
        });
    return windows->ShowUGUIMonolith<WildWeekendPopup>();
}
