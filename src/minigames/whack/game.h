#pragma once

#include "core/mono_singleton.h"
#include "minigames/whack/levels.h"

class Json;
class WhackItem;

// Five melons pop up, each with a word. The one whose word doesn't belong to the others is hit before the
// time is up.
class WhackGameManager : public MonoSingleton<WhackGameManager> {
public:
    static constexpr int PLAYERLIFE_TOTALNUM = 3;
    static constexpr const char* PLAYERLIFEKEY = "whack_player_life";
    WhackLevel currentLevel;

    int PlayerLife() const; // remembered between visits
    void setPlayerLife(int lives);

    void ResetLevel(bool firstLevel);
    void RestartGame() { ResetLevel(true); }
    void ContinueGame() { ResetLevel(false); }
    void ItemClicked(WhackItem& item);
    void LevelFailed(WhackItem* item); // none: the time is up
    void CheckCheckpoint();
    void OnCheckPointReached();
    void TogglePopupWindow(bool showing);
    void Instance_OnInjectTracking(Json& properties);
    int GetCurrentLevelIndex() const;

    void InitMonoSingleton() override;
    void onFirstFrame() override;

private:
    int _livesUsed = 0;
};
