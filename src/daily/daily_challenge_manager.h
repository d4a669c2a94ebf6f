#pragma once

#include "core/mono_singleton.h"
#include "daily/daily_challenge_partner.h"
#include "daily/daily_challenge_records.h"
#include "daily/daily_challenge_state.h"
#include "engine/base/values/date_time.h"
#include "player/economy/tiers.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// The morning and the evening challenge: each is a level of its own, in which suns or moons are collected for
// up to three stars. The manager knows which of them is open, makes their levels from what the server asks
// for, leads through a stage from its start to its reward, and keeps what has been reached today and this
// month.
//
// Many features ask whether a challenge is being played: `PlayingChallenge` answers without a manager too.
// Editions without the challenge have one that does nothing.
class LVDailyChallengeManager : public MonoSingleton<LVDailyChallengeManager>, public DailyChallengeState {
public:
    static constexpr int MORNING_MIN_HOUR = 6, MORNING_MAX_HOUR = 13, EVENING_MIN_HOUR = 17;
    static constexpr int REQUIRED_STARS = 3; // of a perfect stage
    static constexpr int stage_count = 1;    // in each period
    static constexpr int MaxFriendsSize = 50;
    static constexpr float data_request_cooldown = 1; // seconds
    static constexpr int Version = 4;                 // of the server's protocol
    static constexpr const char* MORNING = "m";
    static constexpr const char* EVENING = "e";
    static constexpr const char* DAILY_CHALLENGE_DATA_UPDATE = "OnDailyChallengeDataUpdate";

    // --- the hours. A challenge is open for some of them; between 13 and 17 and before 6 none is.
    static bool MorningChallengeAvailableNow();
    static bool EveningChallengeAvailableNow();
    static bool AnyChallengeAvailable()
    {
        return MorningChallengeAvailableNow() || EveningChallengeAvailableNow();
    }
    static bool MorningUpcoming();
    static bool EveningUpcoming(); // in the morning too
    static bool MorningAvailableOrUpcoming();
    static std::string GetCurrentChallenge() { return MorningChallengeAvailableNow() ? MORNING : EVENING; }

    // --- whether one is played. It can only be begun while it is open, but may end later.
    static inline bool PlayingMorning = false, PlayingEvening = false;
    static bool PlayingChallenge() { return PlayingMorning || PlayingEvening; }
    static void setPlayingChallenge(bool now);
    static bool FeatureAvailable();
    static bool CurrentLanguageSupported();

    // --- what a level is made of: of the half of the day, or of the stage completed last
    static const DailyChallengeTier* GetCurrentTier();

    // --- today. The index is -1 while no challenge is open.
    static int GetCurrentChallengeIndex();
    static ChallengeLevelProgress* GetCurrentChallengeLevelProgress();
    static const std::vector<std::string>* GetCurrentLevelFoundProgress();
    static bool CurrentChallengeComplete();
    static const GameLevel* GetCurrentLevel(); // of editions with fixed levels
    static SimpleDayProgress ConvertToSimplified(const DailyChallengeProgress& progress);
    SimpleDayProgress GetSimpleTodaysProgress() const;
    static bool IsMorningChallengePerfectCompletion() { return MorningStars() == REQUIRED_STARS; }
    static bool IsEveningChallengePerfectCompletion() { return EveningStars() == REQUIRED_STARS; }
    bool IsPartnerCompletionSuccess()
        const; // both have finished a period, and the player has no reward for it yet
    void SavePlayerProgressToday();
    void RetrievePlayerProgressToday();
    void ResetTodaysProgress();

    // --- the month
    void RetrievePlayerProgressMonth();
    void SavePlayerProgressMonth();
    std::optional<SimpleDayProgress> GetDayProgress(int day, int month, int year) const;
    int GetTotalChallengesAchievedForMonth(bool getSuns, bool getMoons) const;

    const std::vector<GameLevel>& GetAllLevels() const { return allLevels; }
    static std::vector<ZooTileInfo> GetAllZooTileInfo();
    static std::string GetLocMorningChallenge();
    static std::string GetLocEveningChallenge();
    static std::string GetStageForTracking(); // "m_0"
    static std::string GetLevelForTracking(); // its longest answer

    // --- a new day or period begins when the player is in the lobby or at the challenge's popup, never
    // within a stage
    void CheckAndHandleRollover();
    static bool CheckDayRollover();
    static bool CheckChallengeSwitch() { return AnyChallengeAvailable() && IsChallengeDifferent(); }
    static bool IsChallengeDifferent() { return LastPlayedDailyChallenge() != GetCurrentChallenge(); }
    static bool StageIsOfOpenChallenge(); // the one played last; false once its hours are over
    void HandleDayRollover();
    void HandleChallengeSwitch();

    // --- a stage, from its start to its end
    void PlayLevel(); // also goes on with one that was left
    bool BuyRetry();  // and plays it; false once the stage's hours are over, and when the coins aren't enough
    void LoadLevel();
    const GameLevel& GetCurrentStarLevel(); // without answers if there are no words to make it of
    static GameLevel GenerateDCGameLevel(const DailyChallengeTier& tier, const std::string& name, int tries);
    static int GetRetryLevelIndex();
    void ResetProgress();
    void ResetSessionTracking();
    void ResetProgressOnComplete();
    float GetProgressPercentage(); // suns or moons for each answer, 0 to 1
    static float GetNextProgressTarget();
    static void HandleStarProgress();
    void OnChallengeCompleted();
    void NoteCompletion(int stars); // of a stage whose reward is the caller's business
    static void ShowLevelComplete();
    static void ShowChallengeComplete();
    // Editions in which words are guessed tell which attempt found it.
    void FoundWord(const std::string& word, bool completesLevel, std::optional<int> attempts = {});
    void ObserveSceneChange(); // tells when the player leaves the stage unfinished
    void OnSceneChanged();

    // --- what a partner may double
    void AddCompletedRewardToPartner(const Decimal& amount);
    void ResetRewardToPartner(bool morning);
    Decimal RewardDue() const; // of the stage completed last, with a partner's share; nothing if it was paid
    Decimal PayReward();

    void TrackChallengeProgress();
    void TrackChallengeComplete(std::optional<int> attempts = {});
    int GetTimeSpent(); // seconds in this stage, without those in the background
    void PauseTimer();
    void ResumeTimer();

    // --- the server
    static bool IsDataReady() { return dataReady; } // its last reply counts
    void RequestChallengeData(bool firstTimeNewIdRequest);
    void DoRequest();
    static void RequestServerUpdate(std::function<void(bool)> callback);
    void UnregisterRequestCallback() { currentRequestCallback = {}; }
    void FireRequestCallback(bool status);
    void ResetLastRequestSuccessTime() { lastRequestSuccessTime = DateTime::min(); }
    void RequestDataInLobby();
    // Runs when the player is next in the lobby; what is queued before is lost with its scene.
    void ShowInLobby(std::function<void()> show) { waitsForLobby = std::move(show); }
    void UpdateChallengeStarProgressToServer(int stars, const std::string& period);
    void UpdateServerProgression();
    void RequestPartnership(const std::string& friendFbid, std::function<void(bool)> callback);
    void TakeFriends(const Json& list); // each once, at most 50, those without a partner first
    static std::string friendIds();     // of the social network, with commas
    static void LogErrorExtended(const std::string& text);

    DailyChallengeProgress TodaysProgress;
    std::optional<DailyChallengePartner> partner;
    std::vector<Json> friends;                        // as the server describes them
    std::vector<GameLevel> allLevels;                 // of today; one without answers hasn't been made yet
    std::map<double, SimpleDayProgress> MonthHistory; // days before today, by days since 1899-12-30
    int remainingWords = 0;                           // on the board
    std::function<void(bool)> currentRequestCallback;

    // --- of the stage completed last, for the window that shows it
    static inline float CurrentProgressPercentage = 0;
    static inline int CompletedStars = 0;

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override;
    void onPause(bool paused) override { HandleApplicationBackToFocus(!paused); }
    void onFocus(bool focused) override { HandleApplicationBackToFocus(focused); }
    void onFrame() override;
    void onQuit() override;

    // Nothing in the game uses these.
    static bool EveningAvailableOrUpcoming() { return !MorningAvailableOrUpcoming(); }
    static int GetLastFinishedTierIndex();
    static const DailyChallengeTier* GetLastFinishedTier();
    const Decimal& GetAccumulatedReward(bool morning) const
    {
        return morning ? accumulatedReward_m : accumulatedReward_e;
    }

private:
    static inline bool dataReady = false;
    Decimal accumulatedReward_m, accumulatedReward_e;
    bool challengeResumed = false;
    int challengeStartTime = 0, timerBeginCheatSeconds = 0, sessionLoseFocusTime = 0;
    std::optional<int> sessionLoseFocusStartTime;

    int lastKnownCheatSeconds = 0;
    DateTime lastRequestSuccessTime;
    DateTime periodOfData = DateTime::min(); // when the period began for which the lobby was last checked
    bool isRequesting = false, isRunningDelayedRequest = false;
    std::function<void(bool)> responseCallbackPrtnership;
    std::function<void()> waitsForLobby;

    void HandleApplicationBackToFocus(bool isInFocus);
    void ResetProgressUponDayRollover();
    void clearStage();
    static bool isBetweenStages();
    bool isPartnerShareDue(bool morning) const;
    void OnServerResponded() { RequestChallengeData(false); }
    void RequestMissingData();
    static DateTime beginOfPeriod();
    Routine waitForId();
    void OnStarChallengeRequest(const Json& reply);
    void takeEconomy(const Json& economy);
    void takeLevels(const Json& tiers, const std::string& period);
    static void takeStars(const Json& progress);
    void takePartner(const Json& reply);
    static void remindOfChallenges();
    void put(const Json& body, void (LVDailyChallengeManager::*answered)(const Json& reply));
    void OnPartnerResponse(const Json& reply);
    void OnStarProgressResponse(const Json& reply);
    Json trackedProperties(bool complete);
};
