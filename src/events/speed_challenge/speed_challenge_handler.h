#pragma once

#include "app/scene_type.h"
#include "engine/base/json/fields.h"
#include "events/live/event_handler.h"
#include "events/saved.h"
#include "levels/content/game_level.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// One stage of the speed challenge: its time limit, reward and medal.
struct SpeedChallengeStage {
    int TimeSeconds = 0, Reward = 0;
    std::string MedalName;
    float PercentOfPlayers = 0; // who get this far
    int StageNumber = -1, MedalSpriteIndex = -1;

    static void fields(FieldList<SpeedChallengeStage>& field);
};

// The speed challenge, a live event: stages of five levels against the clock, each with its medal. The clock
// stands still while a window is open. Nearly all of the state belongs to no handler, so that a stage goes on
// after a restart.
class SpeedChallengeHandler : public LVEventHandler {
public:
    static constexpr int LevelsPerStage = 5, speedVideoRewardSeconds = 10;
    using Levels = std::vector<GameLevel>;

    static SpeedChallengeHandler* Instance();               // of the running event, or none
    static bool PlayingSpeedChallenge() { return playing; } // one of its levels is on the board
    static void setPlayingSpeedChallenge(bool now) { playing = now; }

    // --- where the player is
    static inline Saved<int> current_stage_index{"speed_stage_lvl"}; // the stage earned last; 0: none yet
    static inline Saved<int> CurrentLevelInStage{"speed_lvl_index"};
    static inline Saved<int> StageRemainingSeconds{
        "speed_sec_r"}; // when the clock last stopped; -1: not begun
    static inline Saved<int> HintsUsedOnStage{"speed_hints_used"}, PickerHintsUsedOnStage{"speed_picks_used"};
    static inline Saved<int> TimeSpentOnStage{"speed_time_accum"}, RestartCount{"speed_restart_ct"};
    static inline Saved<int> ServerTimeStamp{"speed_svr_ts"};
    float levelProgressPercent = 0; // of the level in which the time ran out

    // --- stages and levels
    static const std::vector<SpeedChallengeStage>&
    SpeedChallengeStages();                        // the first one stands for no medal
    static const std::vector<int>& StageLengths(); // letters of a stage's levels
    static const std::vector<std::string>& MedalNames();
    static const SpeedChallengeStage* GetLastEarnedStage();
    static const SpeedChallengeStage* GetTargetStage(); // none after the last one
    static int GetCurrentLevelIndex() { return CurrentLevelInStage; }
    static std::string GetCurrentLevelProgressInStage(); // "3/5"
    static bool CurrentLevelIsLastOfStage() { return CurrentLevelInStage + 1 == LevelsPerStage; }
    static Levels CurrentSpeedChallengeGameLevels();
    static void setCurrentSpeedChallengeGameLevels(const Levels& levels);
    static std::optional<GameLevel> GetCurrentGameLevel();
    static void RefreshCurrentSpeedChallengeGameLevels();
    static Levels GetRandomUniqueLevelsFromPool(int numLetters, int numWordsToGet);
    static std::map<int, Levels> CurrentAvailableLevelsPool(); // made in advance, by their number of letters
    static std::map<int, Levels> AvailableLevels()
    {
        return CurrentAvailableLevelsPool();
    } // a copy to draw from
    static void SaveCurrentAvailableLevelsPool(const std::map<int, Levels>& pool);

    // --- the clock
    static void StartTimer();
    static void StopTimer();
    static void saveTimer(); // it runs on, but the time that has passed outlasts a sudden end of the program
    static int GetTimeSpent();
    static int GetCountdownSeconds();
    static bool CanCountdown();
    static int VideoRewardSeconds() { return speedVideoRewardSeconds; }

    // --- what the screens ask for
    bool HasEnoughTimeForTargetStage() const;
    void OnStartClicked();
    void ResetCurrentStageProgress();
    void HandleStageOutOfTime(float currentLevelProgress);
    void OnTryAgainClickAction(bool tryAgain);
    void OnWatchVideoClickedAction(bool connected);
    void OnVideoRewardCollect();
    void SetupAndShowPopup(bool fromStageComplete);
    void ShowStageRestartConfirmationPopup();
    static void ShowEmergencyEventExpiredEdgeCase(std::function<bool()> returnHomeCallback);
    static void showUnavailable();
    static void returnToLobby(std::function<void()> thenShow = {});
    void DeleteEventProgress();

    void Init(const GameEventRef& event) override;
    void OnMainMenuButtonPressed() override;
    void OnGameButtonPressed() override;
    bool IsChallengeCompleted() override { return !playing && !HasEnoughTimeForTargetStage(); }
    int LastProgressTimestamp() override { return playing ? 2147483647 : 0; }
    void OnEventEnded() override;
    std::string GetMainMenuButtonText() override;
    std::string GetGameButtonText() override;
    void OnLevelComplete(int levelsProgressed) override;
    void OnGameSceneInit() override;
    void HandleCollectAction() override;
    void HackAddLevels(int levelsHacked) override;
    void OnWindowsStateChange(bool anyActiveWindows) override;
    void OnVideoResponse(bool success) override;
    std::string DebugGetLevel() override;
    bool ActivelyPlayingGameMode() override { return playing; }

    // Nothing in the game uses these.
    static constexpr const char* SPEED_CHALLENGE_EVENT_ID = "SpeedChallenge";
    int GetMedalSpriteIndex(int stage) const;

private:
    static inline bool playing = false;
    static inline int play_begin_time = -1; // game time; -1: the clock stands
    static inline int timer_begin_cheat_seconds = 0;
    bool listenForVideo = false;

    void OnSceneLoaded(SceneType type);
    double secondsLeft() const; // of the event
    static void beginStage();   // from its first level
    static void TrackStageEnd(int levelsCompleted);
    static void TrackChallengeStart();
};
