// How a stage of the daily challenge is played: its level, its stars, its end, and the time it takes.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "crossword/extra_words/extra_word.h"
#include "daily/board/daily_word_region.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/level_complete.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "engine/scene/time.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/content/mrl_data_parser.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/tracker_manager.h"
#include "social/reminders/notifications.h"

#include <algorithm>
#include <cmath>

using Manager = LVDailyChallengeManager;

static constexpr int mostRetries = 10'000; // of a lifetime; only a damaged entry has more
static const char* const retryLevelKey = "DailyChallengeRetryLevelData";

static int secondsNow() { return static_cast<int>(std::lround(Time::real())); }

// ----------------------------------------------------------------------------------------------- the start

void Manager::PlayLevel()
{
    if (!AnyChallengeAvailable()) return; // it closed since the button was pressed
    ResetSessionTracking();
    setDailyChallengeRequested(true);
    // Read before ResetProgress, which clears it. A stage left halfway goes on with its level,
    // points and stars; otherwise everything starts from zero.
    challengeResumed = DailyChallengeInProgress();
    if (!challengeResumed) {
        ResetProgress();
        // The first stage of a day gets level 0, each later one the next number of the lifetime
        // count.
        setCurrentLevelIndex(CurrentLevelIndex() == -1 ? 0 : GetRetryLevelIndex());
    }
    LoadLevel();
}

// The coins go in one step with the result that they buy off.
bool Manager::BuyRetry()
{
    const Preferences::Together atOnce(preferences());
    // The hours are checked first, so that no coins are taken for a stage that can't be begun any
    // more.
    if (!StageIsOfOpenChallenge() || !CurrencyController::DebitBalance(RetryCost(), "Daily Challenge Retry"))
        return false;
    setChallengeRetried(true);
    PlayLevel();
    return true;
}

void Manager::LoadLevel()
{
    setPlayingChallenge(true);
    setLastPlayedDailyChallenge(GetCurrentChallenge());
    MRLDataParser::Instance(); // the screen of a level asks it where the player is
    SpeedChallengeHandler::StopTimer();
    SpeedChallengeHandler::setPlayingSpeedChallenge(false);
    App::getBehavior().metaGameBehavior().PlayGame();
}

void Manager::ResetSessionTracking()
{
    challengeStartTime = secondsNow();
    timerBeginCheatSeconds = DateTimeCheat::Seconds();
    sessionLoseFocusStartTime.reset();
    sessionLoseFocusTime = 0;
    setSessionStarsStarting(CurrentStars());
}

// A stage that was left for good, because a new day or period began, may not weigh on the next one.
void Manager::clearStage()
{
    // Both ResetProgress and ResetProgressOnComplete come through here, so anything still needed
    // after a stage, such as its stars, has to be copied before.
    LVDailyChallengeWordRegion::ResetPointerIndices();
    LVDailyChallengeWordRegion::setPointerGG(0);
    setCurrentPoints(0);
    setCurrentStars(0);
    setProgressDefinitionsIndex(0);
    setDailyChallengeInProgress(false);
    ExtraWord::ClearEventExtraWordProgress(ExtraWord::GAMETYPE_DAILY_CHALLENGE);
}

void Manager::ResetProgress()
{
    clearStage();
    setWaitingReward(0); // given up for another try
    setDailyChallengeFinished(false);
    challengeResumed = false;
    setTimeSpent(0);
    setSessionStarsStarting(0);
    setHintsUsed(0);
    setHintsUsedPicker(0);
}

// ----------------------------------------------------------------------------------------------- the level

int Manager::GetRetryLevelIndex()
{
    // No mere getter: each call moves the count on, from 7 to 8 for instance. Call it once for
    // each new stage.
    setRetryLevelSequenceIndex(RetryLevelSequenceIndex() + 1);
    return RetryLevelSequenceIndex();
}

// Builds levels until one has enough words. With `tries` at 0 there are up to 21 builds: the
// condition lets 0 to 19 pass and fails at 20. The last one is returned even with too few words,
// so reqWords is a wish and no guarantee.
GameLevel Manager::GenerateDCGameLevel(const DailyChallengeTier& tier, const std::string& name, int tries)
{
    GameLevel level;
    do {
        level = MRLDataParser::Instance()->BuildDynamicLevel(tier.letters, false, tier.maxWordLength);
        level.SetupActualWords(tier.maxWordLength);
    } while (tries++ <= 19 && level.actualWordCount < tier.reqWords);
    level.levelName = name;
    return level;
}

// The level of a retry is kept, with its place, so that a stage goes on with it after a restart of the app.
static GameLevel retryLevel(int index)
{
    const DailyChallengeTier* tier = Manager::GetCurrentTier();
    if (!tier) return {};
    // The colon ends the number, so place 1 ("1:") doesn't match a level kept for 12 ("12:").
    const std::string place = toText(index) + ":", kept = preferences().getText(retryLevelKey);
    // Only one level is kept. Another index, or text that can't be deserialized, leads to a new
    // level that overwrites it.
    if (kept.starts_with(place))
        if (auto level = GameLevel::Deserialize(std::string_view(kept).substr(place.size()))) {
            level->SetupActualWords(tier->maxWordLength);
            return *level;
        }
    GameLevel level = Manager::GenerateDCGameLevel(*tier, "retry", 0);
    preferences().setText(retryLevelKey, place + level.Serialize());
    return level;
}

// The number of retries grows for ever: levels between that nobody plays are never made.
const GameLevel& Manager::GetCurrentStarLevel()
{
    const int index = std::clamp(CurrentLevelIndex(), 0, mostRetries);
    // With 2 levels and index 5 the list grows to 6, and places 2 to 4 stay empty. Growing may
    // move the levels, so a reference from an earlier call must not be kept.
    if (static_cast<int>(allLevels.size()) <= index) allLevels.resize(static_cast<size_t>(index) + 1);
    GameLevel& level = allLevels[static_cast<size_t>(index)];
    if (level.answers.empty()) level = retryLevel(index);
    return level;
}

// ----------------------------------------------------------------------------------------------- the stars

float Manager::GetProgressPercentage()
{
    // 6 points of 8 words give 0.75. The lower bound of 1 avoids a division by zero for a level
    // without words.
    return static_cast<float>(CurrentPoints()) /
           static_cast<float>(std::max(1, GetCurrentStarLevel().actualWordCount));
}

float Manager::GetNextProgressTarget()
{
    const DailyChallengeTier* tier = GetCurrentTier();
    std::vector<int> targets = tier ? tier->starThresholds : std::vector<int>();
    // The 100 also keeps the list from being empty, which the clamp below relies on. With
    // thresholds 40 and 70, index 1 gives 0.7, and index 2 or more gives 1.
    targets.push_back(100); // never exceeded
    const int next = std::clamp(ProgressDefinitionsIndex(), 0, static_cast<int>(targets.size()) - 1);
    setProgressDefinitionsIndex(next);
    return static_cast<float>(targets[static_cast<size_t>(next)]) / 100;
}

void Manager::HandleStarProgress()
{
    setCurrentStars(CurrentStars() + 1);
    setProgressDefinitionsIndex(ProgressDefinitionsIndex() + 1);
}

// ------------------------------------------------------------------------------------------------- the end

void Manager::OnChallengeCompleted()
{
    // The scene change that follows would otherwise be tracked by OnSceneChanged as a stage left
    // unfinished.
    Scenes::activeChanged().remove(*this);
    TrackChallengeComplete();
    NoteCompletion(CurrentStars());
    // Points and stars are cleared by ResetProgressOnComplete below; CurrentProgressPercentage and
    // CompletedStars keep them for the window.
    CurrentProgressPercentage = GetProgressPercentage();
    const DailyChallengeTier* tier = GetCurrentTier();
    // The coins aren't credited here: the amount waits for PayReward, which InitMonoSingleton also
    // calls.
    setWaitingReward(tier ? tier->reward : 0);
    ShowLevelComplete();
    ResetProgressOnComplete();
    App::Player()->SaveState(); // with all that was noted here
}

void Manager::NoteCompletion(int stars)
{
    setDailyChallengeRequested(false);
    setDailyChallengeInProgress(false);
    setDailyChallengeFinished(true);
    CompletedStars = stars;
    // Only a better result than today's best counts.
    const int best = PlayingMorning ? MorningStars() : EveningStars();
    // With a best of 1, three stars add 3 - 1 = 2 to the player's total; a later try with two adds
    // nothing. The finished flag is set in either case.
    const bool better = PlayingChallenge() && stars > best;
    // The flag tells the period in which the stage was begun, so one finished after 13 o'clock
    // still counts for the morning.
    if (PlayingMorning) {
        setMorningDailyChallengeFinished(true);
        if (better) setMorningStars(stars);
        LVGenericNotificationsManager::CancelDailyChallengeNotification();
    } else if (PlayingEvening) {
        setEveningDailyChallengeFinished(true);
        if (better) setEveningStars(stars);
        LVGenericNotificationsManager::CancelDailyChallengeEveningNotification();
    }
    if (better) {
        App::Player()->dcStars += stars - best;
        UpdateChallengeStarProgressToServer(stars, PlayingMorning ? MORNING : EVENING);
        UpdateServerProgression();
    }
}

void Manager::ResetProgressOnComplete() { clearStage(); }

void Manager::ShowLevelComplete()
{
    logLine("CHALLENGE LEVEL (\"STAGE\") COMPLETE!!");
    showWindow<LVDailyChallengeLevelComplete>();
}

void Manager::ShowChallengeComplete()
{
    logLine("WHOLE CHALLENGE COMPLETE!!!");
    showWindow<LVDailyChallengeLevelComplete>();
}

void Manager::FoundWord(const std::string& word, bool completesLevel, std::optional<int> attempts)
{
    if (completesLevel) {
        Scenes::activeChanged().remove(*this);
        TrackChallengeComplete(attempts);
    }
    if (auto* stage = GetCurrentChallengeLevelProgress()) {
        stage->found.push_back(word);
        stage->done = completesLevel;
    }
    SavePlayerProgressToday();
}

// Outside the morning's hours the amount goes to the evening. It is stored only with the next
// SavePlayerProgressToday.
void Manager::AddCompletedRewardToPartner(const Decimal& amount)
{
    (MorningChallengeAvailableNow() ? accumulatedReward_m : accumulatedReward_e) += amount;
}

void Manager::ResetRewardToPartner(bool morning)
{
    (morning ? accumulatedReward_m : accumulatedReward_e) = 0;
    SavePlayerProgressToday();
}

// A waiting 50 becomes 100 while a partner's share is due; 0 stays 0, so a paid stage gives
// nothing.
Decimal Manager::RewardDue() const { return waitingReward() * (IsPartnerCompletionSuccess() ? 2 : 1); }

Decimal Manager::PayReward()
{
    // Taken before MarkRewarded, which ends the doubling.
    const Decimal amount = RewardDue();
    if (amount <= 0) return 0;
    const Preferences::Together paidAndNoted(preferences());
    // The partner's share is in it, so the popup has none to pay for this period.
    if (IsPartnerCompletionSuccess()) partner->MarkRewarded(!isPartnerShareDue(false));
    // With the amount cleared a second call returns 0 above, and nothing is paid twice.
    setWaitingReward(0);
    CurrencyController::CreditBalance(amount, "Daily Challenge");
    return amount;
}

// ---------------------------------------------------------------------------------------------- statistics

void Manager::ObserveSceneChange()
{
    // Removed first, so that repeated calls leave a single registration.
    Scenes::activeChanged().remove(*this);
    Scenes::activeChanged().add(*this, &Manager::OnSceneChanged);
}

void Manager::OnSceneChanged()
{
    Scenes::activeChanged().remove(*this);
    TrackChallengeProgress();
}

// Not a mere reading: GetTimeSpent books the seconds so far and restarts its marks, and
// GetLevelForTracking may make the level.
Json Manager::trackedProperties(bool complete)
{
    Json told = Json::object({{"date", formatted(DateTimeCheat::Now(), "MM/dd/yyyy HH:mm:ss")},
                              {"word", GetLevelForTracking()},
                              {"Hints Used", HintsUsed()},
                              {"Hints Used Picker", HintsUsedPicker()}});
    if (complete) told.set("Stars Earned", CurrentStars());
    told.set("Retry", ChallengeRetried())
        .set("Has Partner", partner.has_value())
        .set("Challenge Complete", complete)
        .set("Challenge Resumed", challengeResumed)
        .set("Remaining Words", remainingWords)
        .set("Time Spent", GetTimeSpent())
        .set("Stars Starting", sessionStarsStarting());
    if (!complete) told.set("Stars Ending", CurrentStars());
    return told;
}

void Manager::TrackChallengeProgress()
{
    App::Tracker()->track("Daily Challenges", trackedProperties(false));
}

void Manager::TrackChallengeComplete(std::optional<int> attempts)
{
    Json told = trackedProperties(true);
    if (attempts) told.set("Attempts#", *attempts);
    App::Tracker()->track("Daily Challenges", told);
}

// Counting begins anew with each call, so that no second is counted twice.
int Manager::GetTimeSpent()
{
    // Started at 100, now 160, with 20 seconds in the background: 160 - 100 - 20 = 40 are added.
    // Growth of DateTimeCheat::Seconds counts as well, while a drop counts as 0.
    const int now = secondsNow(), moved = std::max(0, DateTimeCheat::Seconds() - timerBeginCheatSeconds);
    setTimeSpent(TimeSpent() + now + moved - challengeStartTime - sessionLoseFocusTime);
    challengeStartTime = now;
    timerBeginCheatSeconds = DateTimeCheat::Seconds();
    sessionLoseFocusTime = 0;
    return TimeSpent();
}

void Manager::PauseTimer() { sessionLoseFocusStartTime = secondsNow(); }

void Manager::ResumeTimer()
{
    if (!sessionLoseFocusStartTime) return;
    // Several pauses add up until GetTimeSpent takes them off: 10 and 5 seconds make 15.
    sessionLoseFocusTime += secondsNow() - *sessionLoseFocusStartTime;
    sessionLoseFocusStartTime.reset();
}

// The app tells of its pause and of its focus: the second of the two changes nothing any more.
void Manager::HandleApplicationBackToFocus(bool isInFocus)
{
    if (!PlayingChallenge()) return;
    if (!isInFocus) {
        // A second report must not move the start of the pause, or the seconds before it would
        // count as played.
        if (!sessionLoseFocusStartTime) PauseTimer();
        return;
    }
    ResumeTimer();
    RequestDataInLobby();
}

void Manager::onQuit()
{
    if (!PlayingChallenge()) return;
    // Called for its effect: it adds the last seconds to TimeSpent before the flush.
    GetTimeSpent();
    preferences().flush();
}
