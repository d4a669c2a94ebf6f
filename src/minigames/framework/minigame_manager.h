#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "minigames/framework/minigame_ranks.h"
#include "server/api/json_dictionary.h"

struct MiniGame;
class Picture;

// The host of the running minigame: keeps level, rank and checkpoint, sets the prices and opens the windows
// between levels. A minigame reports every level that is won or lost, and listens to the events. There is
// none while none runs.
class MinigameManager : public MonoSingleton<MinigameManager> {
public:
    int numVideosRequired = 1; // for the next continue
    int numCoinContinuesUsed = 0;
    MinigamePlayerData currentPlayerData;
    MinigameRankData currentRankData;
    JsonDictionary currentKnobsData; // the running minigame's section
    Decimal checkpointReward = 2, hintCost = 120, continueCost = 25, continueIncrement = 25;
    int currentPlayerLevel = 0; // counted from 0, shown from 1

    Event<> OnContinueMinigame;         // go on with the lost level
    Event<> OnRestartMinigame;          // start again at `currentPlayerLevel`
    Event<> OnCheckpointRankUpContinue; // go on after the window that HandleLevelComplete opened
    Event<> OnPauseClicked;
    Event<Json&> OnInjectTracking; // add to the properties of a finished play
    Event<bool> TogglePopupWindow; // a window hides the game, or has closed
    Event<> pricesChanged;         // by the server, at any moment

    // --- the running minigame
    int currentMinigameIndex() const;
    const MiniGame* currentMinigame() const; // none when the index names none
    std::string CurrentMinigameId() const;
    std::string CurrentMinigameName() const;
    std::string CurrentMinigameScene() const;

    // --- where the player stands
    const JsonDictionary& GetCurrentKnobsData() const { return currentKnobsData; }
    const MinigameLevelRank& GetCurrentRank() const;
    const MinigameLevelRank& GetNextRank() const;     // the last one has none above it
    const MinigameLevelRank& rankAt(int index) const; // the nearest one that the table has
    int GetCurrentPlayerLevel() const { return currentPlayerLevel; }
    int GetPlayerLevelInCurrentRank() const { return currentPlayerLevel - GetCurrentRank().rankLevel; }
    int GetNextCheckpointLevel() const; // counted from the start of the rank
    int GetLevelsToNextCheckpoint() const
    {
        return GetNextCheckpointLevel() - currentPlayerData.checkpointLevel;
    }
    int GetMaximumPlayerLevel() const;

    // --- prices
    Decimal GetCurrentCheckpointReward() const { return checkpointReward; }
    Decimal GetCurrentHintCost() const { return hintCost; }
    Decimal GetCurrentContinueCost() const { return continueCost + continueIncrement * numCoinContinuesUsed; }
    std::string coinSource(const char* format) const; // "MG {0} HINT" of this minigame

    // --- told by the minigame
    bool HandleLevelComplete(); // true: a window is up, wait for OnCheckpointRankUpContinue
    bool HandleLevelFailed();   // the player may continue, or restart
    void saveWinAhead();        // puts on disk now what the coming HandleLevelComplete will reach

    // --- told by the windows
    void HandleGameRestart();
    void HandleCheckpointRankUpContinue() { OnCheckpointRankUpContinue(); }
    void HandlePauseClicked() { OnPauseClicked(); }
    void ToggleExclusivePopup(bool showingPopup) { TogglePopupWindow(showingPopup); }
    void HandleHomeClicked(bool redirectToGameplay);
    void Cointinue(const Decimal& cost) { _session_continuePurchased = _session_continuePurchased + cost; }
    void AdWatched() { _session_adsWatched++; }
    void StartMinigameSession();
    void TrackMinigameSessionEnd();

    // --- saving
    void LoadCurrentPlayerData();
    MinigamePlayerData& LoadPlayerDataFrom_Prefs();
    void SaveCurrentPlayerData() { save(currentPlayerData); }
    static MinigamePlayerData LoadMiniGameData(const std::string& minigameId);

    void UpdateGameplayDataFromKnobs(const JsonDictionary& allMinigamesKnobs);
    std::string GetMainGameName() const;

    // --- for developers
    bool QAHACK_FreeContinues() const { return QAHACK_freeContinues; }
    void setQAHACK_FreeContinues(bool free) { QAHACK_freeContinues = free; }
    void QAHACK_IncrementCheckpoint();
    void QAHACK_DecrementCheckpoint();
    void QAHACK_IncrementRank();
    void QAHACK_DecrementRank();

    void InitMonoSingleton() override;
    void onDestroy() override;
    void onPause(bool paused) override;

    // Nothing in the game uses these.
    std::vector<std::string> gameSceneNames() const;
    MinigamePlayerData& GetCurrentPlayerData() { return currentPlayerData; }
    const MinigameRankData& GetRankData() const { return currentRankData; }
    void HandleGameContinue() { OnContinueMinigame(); }
    void SavePlayerDataTo_Prefs() { SaveCurrentPlayerData(); }
    Picture* GetMainGameAdvert() const;

private:
    // Where one more won level leads.
    struct Step {
        enum Kind { Plain, Checkpoint, RankUp } kind;
        int level;
        MinigamePlayerData progress;
    };

    int _session_startLevel = 0, _session_adsWatched = 0;
    double _session_startTime = 0;
    Decimal _session_continuePurchased;
    bool QAHACK_freeContinues = false;

    Step stepAfterWin() const;
    void save(const MinigamePlayerData& progress) const;
    void moveTo(int rankIndex, int checkpointLevel);
};

// The host, if it runs the minigame of this id. Else none and an error line in the minigame's name: it is
// played by itself and reports nothing.
Ref<MinigameManager> hostOf(const std::string& minigameId, const std::string& logName,
                            Component* context = nullptr);
// The level that the player has reached in the running minigame; 0 without a host.
int minigameLevel();
// At the winning move of a level that is celebrated before it is reported: who leaves meanwhile keeps the
// checkpoint.
void saveMinigameWin();
