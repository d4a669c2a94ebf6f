/*
 * Runs an event in which the player has to finish the levels of a stage before its time is up.
 * OnStartClicked sets playing and starts the game, OnGameSceneInit gives the stage its time,
 * OnWindowsStateChange starts and stops the clock, and OnLevelComplete moves on or pays the stage.
 * When time runs out, the player tries again, watches a video for more time, or leaves. Stage,
 * level and time left are saved values, while playing and play_begin_time belong to the current
 * session. Windows for the lobby wait in waitsForLobby until that scene has loaded.
 */
#include "events/speed_challenge/speed_challenge_handler.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/date_time_cheat.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/hints/hint_picker_controller.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/time.h"
#include "events/speed_challenge/speed_challenge_popups.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>
#include <cmath>

using Stage = SpeedChallengeStage;

// Set by Init and dropped by OnEventEnded. Callbacks of windows go through it instead of holding
// this, as the event can end while a window is open.
static Ref<SpeedChallengeHandler> running;
// At most one action, run by OnSceneLoaded when the lobby is there; a later returnToLobby replaces
// it.
static std::function<void()> waitsForLobby;

SpeedChallengeHandler* SpeedChallengeHandler::Instance() { return running.get(); }

// Nothing more is bought for a level that is lost.
static void stopPicking()
{
    if (const auto picker = HintPickerController::Instance(); picker && HintPickerController::IsPickingHint)
        picker->OnHintPickCloseButtonClicked();
}

static void leaveEndedEvent()
{
    stopPicking();
    SpeedChallengeHandler::ShowEmergencyEventExpiredEdgeCase([] {
        SpeedChallengeHandler::returnToLobby();
        return true;
    });
}

void SpeedChallengeHandler::Init(const GameEventRef& event)
{
    LVEventHandler::Init(event);
    running = this;
    if (const auto scenes = SceneDictator::Instance())
        scenes->OnSceneLoaded.add(*this, &SpeedChallengeHandler::OnSceneLoaded);
}

// A level of a stage can't go on without the event: its words would be saved as those of the player's own
// level.
void SpeedChallengeHandler::OnEventEnded()
{
    // Must come before playing is cleared, since StopTimer does nothing without it.
    StopTimer();
    if (playing && windowsOfScene()) leaveEndedEvent();
    DeleteEventProgress();
    waitsForLobby = {};
    playing = false;
    running = nullptr;
}

void SpeedChallengeHandler::DeleteEventProgress()
{
    setCurrentSpeedChallengeGameLevels({});
    // Forgetting the keys, rather than writing 0, brings back the default each value was declared
    // with.
    for (Saved<int>* each : {&current_stage_index, &CurrentLevelInStage, &StageRemainingSeconds,
                             &HintsUsedOnStage, &TimeSpentOnStage, &RestartCount, &ServerTimeStamp})
        each->forget();
    ExtraWord::ClearEventExtraWordProgress(ExtraWord::GAMETYPE_SPEED_CHALLENGE);
    preferences().flush();
}

// --------------------------------------------------------------------------------------------------- clock

static int gameSeconds() { return static_cast<int>(std::lround(Time::now())); }

// -1 in play_begin_time means that the clock stands.
bool SpeedChallengeHandler::CanCountdown() { return play_begin_time != -1; }

void SpeedChallengeHandler::StartTimer()
{
    // A clock that already runs keeps its beginning, so a repeated call loses no time.
    if (!playing || CanCountdown()) return;
    timer_begin_cheat_seconds = DateTimeCheat::Seconds();
    play_begin_time = gameSeconds();
}

// Valid only while the clock runs. Time that the date cheat has skipped since the start counts
// too, but turning it back doesn't. Begun at 100, now at 130, with the cheat moved on by 60: 130 +
// 60 - 100 = 90 seconds.
int SpeedChallengeHandler::GetTimeSpent()
{
    return gameSeconds() + std::max(0, DateTimeCheat::Seconds() - timer_begin_cheat_seconds) -
           play_begin_time;
}

// Books the running time into the saved values: it is added to the time spent and taken from the
// time left, which stops at 0. With 40 seconds left and 50 spent, 0 are left, and all 50 count as
// played. Both sums need play_begin_time, so it is reset after them.
void SpeedChallengeHandler::StopTimer()
{
    if (!playing || !CanCountdown()) return;
    TimeSpentOnStage = TimeSpentOnStage + GetTimeSpent();
    StageRemainingSeconds = std::max(0, StageRemainingSeconds - GetTimeSpent());
    preferences().flush();
    play_begin_time = -1;
    timer_begin_cheat_seconds = 0;
}

void SpeedChallengeHandler::saveTimer()
{
    // Stopping and starting again saves the time so far without a pause. At 0 this is left out,
    // and the clock runs on until the level reports that the time is up.
    if (!playing || !CanCountdown() || GetCountdownSeconds() == 0) return;
    StopTimer();
    StartTimer();
}

// StageRemainingSeconds is only brought up to date when the clock stops, so the running part is
// subtracted here. With the clock standing, the result may be -1: the stage hasn't been given its
// time yet.
int SpeedChallengeHandler::GetCountdownSeconds()
{
    return CanCountdown() ? std::max(0, StageRemainingSeconds - GetTimeSpent()) : StageRemainingSeconds;
}

// Between two levels it stands, too. At 0 it runs on, so that the level notices that the time is up.
void SpeedChallengeHandler::OnWindowsStateChange(bool anyActiveWindows)
{
    const auto* level = MainController::instance();
    // StageRemainingSeconds is the value of the last stop, so a clock that has just counted down
    // to 0 still gets past this line; the check of GetCountdownSeconds below is what keeps it
    // running.
    if (!playing || StageRemainingSeconds <= 0 || !level || level->IsLevelComplete()) return;
    if (!anyActiveWindows)
        StartTimer();
    else if (GetCountdownSeconds() > 0)
        StopTimer();
}

// Negative once the end has passed, and 0 without an event.
double SpeedChallengeHandler::secondsLeft() const
{
    return myEvent ? (myEvent->timeEnd - DateTimeCheat::UtcNow()).totalSeconds() : 0;
}

// Tells whether the stage can still be played out before the event ends. A stage under way needs
// the time it has left; one at 0 or -1 will begin anew and needs its full time. With 120 seconds
// needed and 100 left in the event, the answer is no, as it is when both are equal.
bool SpeedChallengeHandler::HasEnoughTimeForTargetStage() const
{
    const Stage* target = GetTargetStage();
    if (StageRemainingSeconds < 1 && !target) return false;
    return (StageRemainingSeconds >= 1 ? StageRemainingSeconds.get() : target->TimeSeconds) < secondsLeft();
}

// ------------------------------------------------------------------------------------------------ progress

void SpeedChallengeHandler::OnGameSceneInit()
{
    if (!playing) return;
    // beginStage empties the list, so a new stage gets its levels here, while a stage under way
    // keeps those it has.
    if (CurrentSpeedChallengeGameLevels().size() < LevelsPerStage) RefreshCurrentSpeedChallengeGameLevels();
    // A level that was completed in the very last second doesn't bring all the time back.
    const bool begins = StageRemainingSeconds < 0 || (StageRemainingSeconds == 0 && CurrentLevelInStage == 0);
    // The -1 set by beginStage becomes the full time here. A 0 does so only on the first level: at
    // level 2 of the stage it stays 0. Without a target stage the time isn't touched.
    if (const Stage* target = GetTargetStage(); target && begins) StageRemainingSeconds = target->TimeSeconds;
    preferences().flush();
}

// Puts the current stage back to its first level; the stage index and RestartCount stay. The
// counters are zeroed, so TrackStageEnd has to come before it. It doesn't flush.
void SpeedChallengeHandler::beginStage()
{
    CurrentLevelInStage = 0;
    StageRemainingSeconds = -1;
    setCurrentSpeedChallengeGameLevels({});
    for (Saved<int>* counter : {&HintsUsedOnStage, &PickerHintsUsedOnStage, &TimeSpentOnStage}) *counter = 0;
}

void SpeedChallengeHandler::OnLevelComplete(int levelsProgressed)
{
    if (!playing) return;
    const Preferences::Together rewardAndProgress(preferences());
    // Books the last level's time first, so that TrackStageEnd reports it too.
    StopTimer();
    if (!CurrentLevelIsLastOfStage()) {
        CurrentLevelInStage = CurrentLevelInStage + levelsProgressed;
    } else {
        TrackStageEnd(LevelsPerStage);
        // Fetched before the index moves on, so that the reward is that of the stage just
        // finished.
        const Stage* earned = GetTargetStage();
        if (!earned) {
            logError(formatText("SpeedChallengeHandler.OnLevelComplete Error: Completed Stage is null. "
                                "Current Stage Index={0}, "
                                "Stage Count={1}",
                                current_stage_index.get(), SpeedChallengeStages().size()));
            // Leaves stage and level as they were, and nothing is paid.
            return;
        }
        current_stage_index = current_stage_index + 1;
        beginStage();
        App::Player()->AddCredits(earned->Reward, "Speed Challenge Stage");
    }
    ExtraWord::ClearEventExtraWordProgress(ExtraWord::GAMETYPE_SPEED_CHALLENGE);
}

void SpeedChallengeHandler::ResetCurrentStageProgress()
{
    // Raised before the tracking, so that the report includes this restart.
    RestartCount = RestartCount + 1;
    TrackStageEnd(CurrentLevelInStage);
    beginStage();
    ExtraWord::ClearEventExtraWordProgress(ExtraWord::GAMETYPE_SPEED_CHALLENGE);
    preferences().flush();
}

void SpeedChallengeHandler::HackAddLevels(int levelsHacked)
{
    if (!playing) return;
    const int all = current_stage_index * LevelsPerStage + CurrentLevelInStage + levelsHacked;
    // Adding LevelsPerStage before the second remainder keeps the level from going negative when
    // levels are taken away. If a stage had 5 levels, stage 1 level 3 plus 4 would make 12: stage
    // 2, level 2. A total of -1 would give level 4, with the stage held at 0.
    const int level = (all % LevelsPerStage + LevelsPerStage) % LevelsPerStage;
    current_stage_index = std::max((all - level) / LevelsPerStage, 0);
    CurrentLevelInStage = level;
    preferences().flush();
}

std::string SpeedChallengeHandler::DebugGetLevel()
{
    return formatText("Stage {0} Level {1}", current_stage_index.get(), CurrentLevelInStage.get());
}

// Reports the saved counters as they stand, so it has to run before they are reset or the stage
// index is raised.
void SpeedChallengeHandler::TrackStageEnd(int levelsCompleted)
{
    App::Tracker()->track("Speed Challenge End",
                          Json::object({{"Levels Completed", levelsCompleted},
                                        {"Stage", current_stage_index.get()},
                                        {"Hints Used", HintsUsedOnStage.get()},
                                        {"Picker Hints Used", PickerHintsUsedOnStage.get()},
                                        {"Time Played", TimeSpentOnStage.get()},
                                        {"Stage Restart", RestartCount.get()}}));
}

void SpeedChallengeHandler::TrackChallengeStart()
{
    App::Tracker()->track("Speed Challenge Start", Json::object({{"Event Start", true}}));
}

// ------------------------------------------------------------------------------------------------- screens

// What is to be shown there has to wait: the windows of this scene go with it.
void SpeedChallengeHandler::returnToLobby(std::function<void()> thenShow)
{
    waitsForLobby = std::move(thenShow);
    playing = false;
    App::getBehavior().metaGameBehavior().LoadScene(SceneType::Lobby);
}

void SpeedChallengeHandler::OnSceneLoaded(SceneType type)
{
    if (type != SceneType::Lobby) return;
    // Emptied before it is called, so that it is shown once, and whatever it sets to wait itself
    // isn't lost.
    if (const auto show = std::exchange(waitsForLobby, {})) show();
}

void SpeedChallengeHandler::OnStartClicked()
{
    // Checked again at the click, since the window may have been open while the event's time ran
    // down.
    if (!myEvent || !HasEnoughTimeForTargetStage()) {
        ShowEmergencyEventExpiredEdgeCase([] { return true; });
        return;
    }
    // A stage with time left goes on where it stood.
    if (StageRemainingSeconds == 0) beginStage(); // its time had run out
    TrackChallengeStart();
    // Has to be set before the game loads, or OnGameSceneInit would return without levels or time.
    playing = true;
    App::getBehavior().metaGameBehavior().PlayGame();
}

void SpeedChallengeHandler::HandleStageOutOfTime(float currentLevelProgress)
{
    StopTimer();
    // -1 means that the caller doesn't know the progress, as after a video that failed; the
    // percentage from before is kept.
    if (currentLevelProgress != -1) levelProgressPercent = currentLevelProgress;
    stopPicking();
    showWindow<LVSpeedChallengeStageFailedPopup>();
}

void SpeedChallengeHandler::OnTryAgainClickAction(bool tryAgain)
{
    TrackStageEnd(CurrentLevelInStage);
    // Comes before HasEnoughTimeForTargetStage: it sets the time left to -1, so that the check
    // asks for the full time of the stage.
    beginStage();
    ExtraWord::ClearEventExtraWordProgress(ExtraWord::GAMETYPE_SPEED_CHALLENGE);
    preferences().flush();
    if (!tryAgain)
        returnToLobby();
    else if (HasEnoughTimeForTargetStage())
        HandleCollectAction();
    else
        leaveEndedEvent();
}

// Goes by way of the lobby and opens the start window there, or the congratulations if no stage is
// left. If the event has ended by then, nothing is shown.
void SpeedChallengeHandler::HandleCollectAction()
{
    returnToLobby([] {
        if (running) running->SetupAndShowPopup(false);
    });
}

void SpeedChallengeHandler::SetupAndShowPopup(bool)
{
    if (GetTargetStage()) {
        showWindow<LVSpeedChallengeStartPopup>();
        return;
    }
    showWindow<LVMessagePopup>()->SetupMessage(
        Localization::Localize("congrats_upper", "CONGRATULATIONS!"),
        Localization::Localize(
            "completed_all_speed_stages",
            "You have completed all Speed Challenge stages.\n\nYou're the best of the best!"),
        {true, false}, {Localization::Localize("return_home_upper", "RETURN HOME"), ""});
}

void SpeedChallengeHandler::ShowEmergencyEventExpiredEdgeCase(std::function<bool()> returnHomeCallback)
{
    showWindow<LVMessagePopup>()->SetupMessage(
        Localization::Localize("unavailable_upper", "UNAVAILABLE"),
        Localization::Localize("speed_challenge_ended", "Sorry, Speed Challenge event has ended."),
        {true, false}, {Localization::Localize("return_home_upper", "RETURN HOME"), ""}, false,
        {std::move(returnHomeCallback), [] { return false; }});
}

void SpeedChallengeHandler::showUnavailable()
{
    showWindow<LVMessagePopup>(true)->SetupMessage(
        Localization::Localize("unavailable_upper", "UNAVAILABLE"),
        Localization::Localize("speed_challenge_unavailable",
                               "Sorry, Speed Challenge is not available. Please try again."),
        {true, false}, {Localization::Localize("ok_upper", "OK"), ""});
}

void SpeedChallengeHandler::ShowStageRestartConfirmationPopup()
{
    showWindow<LVSpeedChallengeStageRestartConfirmationPopup>();
}

void SpeedChallengeHandler::OnMainMenuButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::sc_lobby_start_button);
    SetupAndShowPopup(false);
}

void SpeedChallengeHandler::OnGameButtonPressed()
{
    if (playing) {
        ShowStageRestartConfirmationPopup();
        return;
    }
    AmplitudePlugin::setLastFeatureAccessPoint(LVDailyChallengeManager::PlayingChallenge()
                                                   ? AmplitudePlugin::sc_dc_event_button
                                                   : AmplitudePlugin::sc_gameplay_event_button);
    SetupAndShowPopup(false);
}

std::string SpeedChallengeHandler::GetMainMenuButtonText()
{
    return Localization::Localize("speed_challenge_upper", "SPEED CHALLENGE");
}

std::string SpeedChallengeHandler::GetGameButtonText()
{
    // Puts each word on a line of its own. Outside a level of the event the button has no text.
    return playing ? replaceAll(Localization::Localize("restart_stage_upper", "RESTART STAGE"), " ", "\n")
                   : "";
}

// ----------------------------------------------------------------------------------- more time for a video

void SpeedChallengeHandler::OnWatchVideoClickedAction(bool connected)
{
    // Shared by the cases without a video: closing the message leads back to the window for a
    // stage out of time.
    const auto outOfTime = [] {
        if (running) running->HandleStageOutOfTime(-1);
        return true;
    };
    if (!connected) {
        // The extra seconds must fit into what is left of the event; if they would just fill it,
        // no video is offered.
        showWindow<LVMessagePopup>()->SetupInternetRequired(outOfTime);
    } else if (secondsLeft() <= VideoRewardSeconds()) {
        leaveEndedEvent();
    } else {
        const auto addTime = [] {
            if (!running) return;
            CurrencyController::CreditBalance(0, "Speed Challenge Time From Ad"); // for the statistics
            // Replaces the time left, rather than adding to it.
            StageRemainingSeconds = VideoRewardSeconds();
        };
        // Stays true only if a video was really started; OnVideoResponse ignores any answer
        // without it.
        listenForVideo =
            AdsUIController::Instance()->ShowIncentivizedVideo(rewarded_ads_speed_challenge_time, addTime);
        if (!listenForVideo) showWindow<LVMessagePopup>()->SetupNoVideos(outOfTime);
    }
}

// Who left the video early is back where the offer was made.
void SpeedChallengeHandler::OnVideoResponse(bool success)
{
    // Clearing the flag as it is read means that one video is answered once.
    if (!std::exchange(listenForVideo, false)) return;
    if (!success) {
        HandleStageOutOfTime(-1);
        return;
    }
    const auto windows = LVWindowManager::Instance();
    // The callback is set before the window shows, so that it is there when the player collects.
    windows->GetWindow<LVSpeedChallengeVideoRewardPopup>()->Setup([] {
        if (running) running->OnVideoRewardCollect();
    });
    windows->ShowUGUIMonolith<LVSpeedChallengeVideoRewardPopup>();
}

// Does nothing if the closing windows have already started the clock through OnWindowsStateChange.
void SpeedChallengeHandler::OnVideoRewardCollect() { StartTimer(); }
