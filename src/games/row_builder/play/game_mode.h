#pragma once

#include "engine/base/event.h"
#include "games/row_builder/rules/game_data_controller.h"
#include "games/row_builder/rules/level_data.h"

// Plays one level from its start to its end: takes up the saved board or has a new one dealt, saves after
// each change, sells hints and reports to analytics. What is played is up to each mode.
class CRHGameMode : public Object {
public:
    enum class LevelState { None = 0, Generating = 1, Playing = 2, Completed = 3 };
    static constexpr const char *PP_SAVE_LEVEL = "PP_CRH_SaveLvl", *PP_SAVE_GAME = "PP_CRH_Save",
                                *PP_SAVE_LEVEL_TRACKING = "PP_CRH_SaveLvlTrk";
    static Event<LevelState> OnLevelStateChanged; // also when it is told the same again

    CRHGameMode();

    LevelState CurrentLevelState = LevelState::None; // changed by SetCurrentLevelState
    void SetCurrentLevelState(LevelState state);
    const std::optional<Cobblerush::LevelData>& ActiveLevel() const { return levelData; }

    virtual void StartLevel() { SetUpLevel(GetLevelData()); }
    virtual std::optional<Cobblerush::LevelData> GetLevelData() { return {}; }
    virtual void Reset();
    virtual void SetUpLevel(const std::optional<Cobblerush::LevelData>& currLevelData);
    virtual void OnGameDataGenerated(const CRHGameDataController::Rows* rows);
    virtual void Save();
    virtual bool Load(std::optional<Cobblerush::LevelData>& loadedLevelData,
                      std::shared_ptr<Cobblerush::GameBoardState>& loadedBoardData);
    virtual std::string savedAs(const char* key) const { return key; } // the preference of this mode
    void DeleteSave();
    void DeleteSaveGame(); // only the board: the level comes back with a new one

    // --- hints
    virtual void OnHintClicked();
    virtual bool CanHint();
    virtual bool CanPurchaseHint();
    virtual bool CanPurchaseMegaHint();
    virtual bool CanPurchasePickerHint();
    virtual void PurchaseHint();
    virtual void PurchaseMegaHint();
    virtual void PurchasePickerHint(bool free);
    void OnMegaHintClicked();
    void OnFreeHintClicked();
    void OnFreeMegaHintClicked();
    void OnPickerHintClicked(bool free);
    void Hacks_GrantWord();
    void Hacks_TakeForLevel(int level) { levelData->level = level; }

    // --- what the board tells
    virtual void OnWordFound(const std::string& word);
    virtual void OnExtraWordFound(const std::string& word);
    virtual void OnWordChecked();
    virtual void OnVictory();

    virtual void TrackLevelStart() const;
    void TrackLevelComplete() const;
    void OnScreenSwitched(const std::string& outgoingScreenId, const std::string& incomingScreenId,
                          bool isIncomingAnOverlay);

protected:
    std::optional<Cobblerush::LevelData> levelData; // none while idle
    int hintsUsed = 0, freeHintsUsed = 0, attempts = 0;
    bool isGameOver = false;

private:
    bool isCurrent() const;
};
