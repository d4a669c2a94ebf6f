#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "presentation/kit/card.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"

// Opens the windows between the levels of a minigame, one after the other.
class MinigamesUIController : public MonoSingleton<MinigamesUIController> {
public:
    Event<bool> ToggleExclusivePopup; // a window hides the game, or has closed

    void ShowContinue();
    void ShowCheckpoint();
    void ShowRankup();
    void ShowGameOver();
    // Behind the window that is shown.
    void ShowMessage(const std::string& titleTxt, const std::string& messageTxt,
                     const std::vector<bool>& shownButtons, const std::vector<std::string>& buttonTexts,
                     bool showClose = true, LVMessagePopup::Callbacks buttonCallbacks = {});

    int GameOverSeenCt();
    void setGameOverSeenCt(int count) { gameOverSeenCt = count; }

    void OnMonolithWindowOpened(bool exclusive);
    void OnMonolithWindowClosed() { ToggleExclusivePopup(false); }
    void InitMonoSingleton() override;

    // Nothing in the game uses this.
    bool ShowRedirect() { return false; }

private:
    int gameOverSeenCt = -1; // not read yet
};

// The card of a window between levels, behind which the minigame is told to hide.
Card addMinigameCard(SceneObject& window, const Words& title);

// Ends the play at the player's wish: the game-over window opens, where there are windows.
void giveUpMinigame();
// Tells that no level could be had, with the way home as the only answer.
void showLevelLoadError();

// Rewarded videos while a minigame runs. How one ended is told by "OnVideoResponse".
class MinigamesAdsController : public MonoSingleton<MinigamesAdsController> {
public:
    bool ShowIncentivizedVideo(int tag, std::function<void()> earned = {}); // as that of AdsUIController
    void OnVideoAdWatched(bool success);
    void InitMonoSingleton() override;
};
