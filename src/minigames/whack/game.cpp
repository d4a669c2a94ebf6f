/*
 * Keeps the rules of the melon minigame: it deals a level to the screen, judges the tap and counts
 * the stored lives. A win is saved at once, but the screen calls CheckCheckpoint only after the
 * hammer has fallen; a loss schedules its own sequel. Both then either start the next level or
 * leave the flow to the host, which comes back through RestartGame or ContinueGame.
 */
#include "minigames/whack/game.h"

#include "core/util/timers.h"
#include "engine/base/json/json.h"
#include "engine/base/random.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/whack/item.h"
#include "minigames/whack/screen.h"

static Ref<WhackUIController> screen() { return WhackUIController::Instance(); }

int WhackGameManager::PlayerLife() const { return preferences().getInt(PLAYERLIFEKEY, PLAYERLIFE_TOTALNUM); }

void WhackGameManager::setPlayerLife(int lives)
{
    preferences().setInt(PLAYERLIFEKEY, lives);
    preferences().flush();
}

void WhackGameManager::InitMonoSingleton()
{
    WhackDataParser::Initialize();
    const auto host = MinigameManager::Instance();
    if (!host) return;
    host->OnRestartMinigame.assign(*this, [this] { RestartGame(); });
    host->OnContinueMinigame.assign(*this, [this] { ContinueGame(); });
    host->OnCheckpointRankUpContinue.assign(*this, [this] { ContinueGame(); });
    host->TogglePopupWindow.add(*this, &WhackGameManager::TogglePopupWindow);
    host->OnInjectTracking.add(*this, &WhackGameManager::Instance_OnInjectTracking);
}

void WhackGameManager::onFirstFrame() { ResetLevel(true); }

void WhackGameManager::ResetLevel(bool firstLevel)
{
    if (firstLevel) _livesUsed = 0;
    currentLevel = WhackDataParser::GetWhackLevel();
    // The parser puts the odd word first; the shuffle keeps it from always landing in the first
    // filled hole.
    sharedRandom().shuffle(currentLevel.whackWords);
    screen()->Initialize(currentLevel);
}

void WhackGameManager::ItemClicked(WhackItem& item)
{
    if (!item.wordDefinition) return;
    if (!item.wordDefinition->incorrect) return LevelFailed(&item);
    saveMinigameWin();
    screen()->DisplayResult(item, true);
}

void WhackGameManager::LevelFailed(WhackItem* item)
{
    _livesUsed++;
    setPlayerLife(PlayerLife() - 1);
    if (item) screen()->DisplayResult(*item, false);
    Timer::Schedule(*this, 1.5f, [this] {
        // With one life left a miss brings 0, and the host takes over; ContinueGame then refills
        // the lives through the screen's UIResetLife.
        if (PlayerLife() != 0)
            ResetLevel(false);
        else if (const auto host = MinigameManager::Instance())
            host->HandleLevelFailed();
    });
}

void WhackGameManager::CheckCheckpoint()
{
    Timer::Schedule(*this, 1.5f, [this] {
        const auto host = MinigameManager::Instance();
        // True means a checkpoint: no level is dealt here, the next one waits for the host to call
        // ContinueGame.
        if (host && host->HandleLevelComplete())
            OnCheckPointReached();
        else
            ResetLevel(false);
    });
}

void WhackGameManager::OnCheckPointReached() { refreshMinigameBar(); }

void WhackGameManager::TogglePopupWindow(bool showing) { screen()->HideUIForPopup(showing); }
void WhackGameManager::Instance_OnInjectTracking(Json& properties)
{
    properties.set("Total Lives Used", _livesUsed);
}

int WhackGameManager::GetCurrentLevelIndex() const { return minigameLevel(); }
