/*
 * Runs a round of the level challenge from saved values, so that it survives a restart. Event data
 * with a new server timestamp clears the old round and reads in the next one. The prizes left
 * aren't ticked down by a timer: GetWinsRemaining works out from the clock how many have gone
 * since it was last asked. OnLevelComplete pays the reward as soon as the round is won, and a
 * later game scene shows the window for it, where collecting closes the round.
 */
#include "events/level_challenge/level_challenge_handler.h"

#include "app/app.h"
#include "core/date_time_cheat.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/random.h"
#include "events/level_challenge/level_challenge_popups.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "server/sync/server_handler.h"
#include "social/analytics/services/amplitude_plugin.h"

#include <algorithm>

// ------------------------------------------------------------------------------------ a round of the event

void LevelChallengeHandler::RefreshLevelChallengeInfo(const GameEventRef& event)
{
    // attach is asked first, so an event that it turns down never reaches IsLastCycleEnded, which
    // reads myEvent. Data with the same timestamp changes nothing, which keeps the progress of the
    // round.
    if (!attach(event, "LevelChallenge") || !IsLastCycleEnded()) return;
    // Clearing comes first, because it also forgets the timestamp and the values that the next
    // lines write.
    OnEventEnded();
    InitLevelChallengeInfo();
    LevelChallengEventTimeStamp = toText(event->serverTimestamp);
    preferences().flush();
}

bool LevelChallengeHandler::IsLastCycleEnded() const
{
    return LevelChallengEventTimeStamp.get() != toText(myEvent->serverTimestamp);
}

void LevelChallengeHandler::InitLevelChallengeInfo()
{
    const Json& economy = myEvent->eventData["economy"];
    const Json& ours = economy["buckets"][App::Player()->playerBucket];
    // A value that can't be read as a number leaves the saved one alone, and one that is too low
    // is raised to atLeast.
    const auto take = [](const Json& value, Saved<int>& into, int atLeast) {
        if (int number = 0; value.read(number)) into = std::max(number, atLeast);
    };
    take(economy["num_winners"], NumWinners, 0);
    // With 0 required levels a round would count as won before a level is played.
    take(ours["levels_required"], RequiredLevels, 1);
    take(ours["reward"], Reward, 0);
    take(ours["cd_min"], WinsRemainingCounterIntervalMin, 1);
    take(ours["cd_max"], WinsRemainingCounterIntervalMax, 1);
    // The random shift can take a small number below zero: 2 prizes and a draw of -3 make -1,
    // which becomes 0.
    if (int prizes = 0; ours["num_prizes_remaining"].read(prizes))
        WinsRemaining = std::max(0, prizes + sharedRandom().range(-3, 3));
}

void LevelChallengeHandler::OnEventEnded()
{
    // A saved value that belongs to a round has to be forgotten here, or it carries over into the
    // next one.
    for (Saved<int>* each : {&NumWinners, &RequiredLevels, &Reward, &WinsRemaining, &CompletedLevels,
                             &WinsRemainingCounterInterval, &WinsRemainingCounterIntervalMin,
                             &WinsRemainingCounterIntervalMax, &LastProgressTimestampPref})
        each->forget();
    WinsRemainingCounterStartTime.forget();
    RewardIsPaid.forget();
    ChallengeCompleted.forget();
    LevelChallengePopupShown.forget();
    LevelChallengEventTimeStamp.forget();
}

bool LevelChallengeHandler::IsEventEndedOffline()
{
    ChallengeCompleted = myEvent->timeExpire < DateTimeCheat::UtcNow();
    return ChallengeCompleted;
}

// -------------------------------------------------------------------------------------------------- prizes

static bool hasWon()
{
    using Handler = LevelChallengeHandler;
    // Uses the saved number and not GetWinsRemaining, which itself calls this.
    return Handler::CompletedLevels >= Handler::RequiredLevels && Handler::WinsRemaining > 0;
}

static int drawInterval()
{
    using Handler = LevelChallengeHandler;
    const int shortest = Handler::WinsRemainingCounterIntervalMin;
    // A maximum below the minimum is raised to it: 90 and 60 draw from 90 to 90.
    return sharedRandom().range(shortest, std::max<int>(shortest, Handler::WinsRemainingCounterIntervalMax));
}

// Whoever was in time keeps the prize, however late it is collected.
int LevelChallengeHandler::GetWinsRemaining()
{
    // Once the round is won the number stands still, so time can't take the prize away any more.
    if (hasWon()) return WinsRemaining;
    const DateTime now = DateTimeCheat::UtcNow();
    // Without a readable start time the countdown begins now, and this call takes no prize.
    DateTime last = DateTime::parse(WinsRemainingCounterStartTime.get()).value_or(now);
    int interval = WinsRemainingCounterInterval, left = WinsRemaining;
    if (interval <= 0) interval = drawInterval();
    // Takes one prize for each interval that has passed. From 10:00:00 with 100 seconds, then
    // draws of 120 and 150, a call at 10:04:10 takes prizes at 10:01:40 and 10:03:40; the next is
    // due at 10:06:10.
    while (left > 0 && last.addSeconds(interval) <= now) {
        last = last.addSeconds(interval);
        interval = drawInterval();
        left--;
    }
    // Saves the time of the last loss and not the present, so the part of an interval already
    // waited isn't lost however often this is called.
    WinsRemainingCounterStartTime = toText(last);
    WinsRemainingCounterInterval = interval;
    WinsRemaining = left;
    return left;
}

bool LevelChallengeHandler::IsRewardReadyToCollect()
{
    return !ChallengeCompleted && CompletedLevels >= RequiredLevels && GetWinsRemaining() > 0;
}

// The note that it is paid reaches the disk together with the coins.
void LevelChallengeHandler::payReward()
{
    if (RewardIsPaid || ChallengeCompleted) return; // an older version of the game noted only the latter
    // Makes a second call do nothing, so the victory and the window can both ask for the payment.
    RewardIsPaid = true;
    App::Player()->AddCredits(Reward.get(), "Level_Challenge");
}

void LevelChallengeHandler::collectReward()
{
    if (!hasWon()) return; // the next round has begun behind the window
    const Preferences::Together paidAndSeen(preferences());
    payReward(); // an older version of the game left it to the window
    // This comes after payReward, which pays nothing once ChallengeCompleted is set.
    ChallengeCompleted = true;
}

// ------------------------------------------------------------------------------------- moments of the game

void LevelChallengeHandler::OnMenuLoaded()
{
    prize.reset();
    // A won round isn't closed here, since its number of prizes stays above zero. Only one that
    // ran out of prizes is.
    if (GetWinsRemaining() == 0) ChallengeCompleted = true;
}

void LevelChallengeHandler::OnGameSceneBegan()
{
    if (GetWinsRemaining() == 0)
        ChallengeCompleted = true;
    else if (LevelChallengePopupShown)
        ShowLevelChallengeCompletePopup();
    else {
        // The introduction is shown once a round. Later game scenes take the branch above, whose
        // window opens only if a reward is ready.
        ShowLevelChallengePopup();
        LevelChallengePopupShown = true;
    }
    // Comes last, because the reward window may take the prize over first.
    prize.reset();
}

void LevelChallengeHandler::OnLevelComplete(int)
{
    // Has to run before the level is counted. If the last prize ran out during the final level,
    // the saved number could still be 1, and counting first would win the round and freeze it.
    const int prizes = GetWinsRemaining();
    CompletedLevels = CompletedLevels + 1;
    LastProgressTimestampPref = ServerHandler::UnixServerTime();
    if (hasWon()) {
        // Asked before payReward, which sets RewardIsPaid. Further levels after the victory hold
        // nothing back and pay nothing.
        if (!RewardIsPaid) prize = holdBack(Reward.get());
        payReward(); // the event may end before the next level
    } else if (prizes > 0) {
        ShowLevelChallengeProgressPopup();
    }
}

void LevelChallengeHandler::OnMainMenuButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::lc_lobby_event_button);
    InGame = false;
    ShowLevelChallengePopup();
}

void LevelChallengeHandler::OnGameButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(LVDailyChallengeManager::PlayingChallenge()
                                                   ? AmplitudePlugin::lc_dc_event_button
                                                   : AmplitudePlugin::lc_gameplay_event_button);
    InGame = true;
    // Has to be set before the window opens, as its onEnable reads and clears it.
    LVLevelChallengeProgressPopup::isCalledFromGameEventButton = true;
    ShowLevelChallengeProgressPopup();
}

void LevelChallengeHandler::ShowLevelChallengePopup()
{
    if (auto windows = LVWindowManager::Instance()) windows->ShowUGUIMonolith<LVLevelChallengePopup>();
}

void LevelChallengeHandler::ShowLevelChallengeProgressPopup()
{
    if (auto windows = LVWindowManager::Instance()) windows->ShowUGUIFlyOut<LVLevelChallengeProgressPopup>();
}

void LevelChallengeHandler::ShowLevelChallengeCompletePopup()
{
    const auto windows = LVWindowManager::Instance();
    // Game scenes come here even when nothing is won, so the window opens only for a reward that
    // is ready.
    if (!windows || !IsRewardReadyToCollect()) return;
    const auto popup = windows->ShowUGUIMonolith<LVLevelChallengeCompletePopup>();
    // The window takes over the held coins, and OnGameSceneBegan then no longer has them to let
    // go.
    if (popup && prize) popup->coinsAnimControl->reward = std::move(prize);
}

std::string LevelChallengeHandler::GetMainMenuButtonText()
{
    return Localization::Localize("level_challenge_upper", "LEVEL CHALLENGE");
}
