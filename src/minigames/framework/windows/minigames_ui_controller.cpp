/*
 * Puts the windows between levels into the window manager's queue and passes events back to
 * whoever listens. Openings and closings become ToggleExclusivePopup, while the end of a video
 * goes from the plugin's callback through OnVideoAdWatched to listeners such as the continue
 * window. Both controllers hook themselves up in InitMonoSingleton, so nothing is passed on before
 * that has run.
 */
#include "minigames/framework/windows/minigames_ui_controller.h"

#include "core/notification_center.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/continue_window.h"
#include "minigames/framework/windows/result_windows.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/video_ads.h"

void MinigamesUIController::InitMonoSingleton()
{
    const auto windows = MinigamesWindowManager::Instance();
    windows->onWindowOpened.add(*this, &MinigamesUIController::OnMonolithWindowOpened);
    windows->onWindowClosed.add(*this, &MinigamesUIController::OnMonolithWindowClosed);
}

void MinigamesUIController::OnMonolithWindowOpened(bool exclusive)
{
    // A window that is not exclusive opens unannounced, yet its closing still sends false, so a
    // listener may get a false with no true before it.
    if (exclusive) ToggleExclusivePopup(true);
}

template <class W> static void queue() { MinigamesWindowManager::Instance()->ShowUGUIMonolith<W>(false); }

void MinigamesUIController::ShowContinue() { queue<MinigamesContinue_Window>(); }
void MinigamesUIController::ShowCheckpoint() { queue<MinigamesCheckpoint_Window>(); }
void MinigamesUIController::ShowRankup() { queue<MinigamesRankup_Window>(); }

void MinigamesUIController::ShowGameOver()
{
    // The getter reads the stored count on first use, so the sum starts from that and not from the
    // -1 that stands for unread: a stored 4 becomes 5.
    setGameOverSeenCt(GameOverSeenCt() + 1);
    queue<MinigamesGameOver_Window>();
}

int MinigamesUIController::GameOverSeenCt()
{
    if (gameOverSeenCt < 0) gameOverSeenCt = preferences().getInt("mini_gmovr_ct");
    return gameOverSeenCt;
}

void MinigamesUIController::ShowMessage(const std::string& titleTxt, const std::string& messageTxt,
                                        const std::vector<bool>& shownButtons,
                                        const std::vector<std::string>& buttonTexts, bool showClose,
                                        LVMessagePopup::Callbacks buttonCallbacks)
{
    MinigamesWindowManager::Instance()->ShowUGUIMonolith<LVMessagePopup>(true)->SetupMessage(
        titleTxt, messageTxt, shownButtons, buttonTexts, showClose, std::move(buttonCallbacks));
}

Card addMinigameCard(SceneObject& window, const Words& title)
{
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::BLUR_EXCLUSIVE;
    return addLastingCard(window, title);
}

void giveUpMinigame()
{
    if (const auto windows = MinigamesUIController::Instance()) windows->ShowGameOver();
}

void showLevelLoadError()
{
    // The host is looked up when the button is pressed, not when the message is made, as it may be
    // gone by then.
    const auto goHome = [] {
        if (const auto host = MinigameManager::Instance()) host->HandleHomeClicked(false);
        return true;
    };
    if (const auto windows = MinigamesUIController::Instance())
        windows->ShowMessage(Localization::Localize("error_upper", "ERROR"),
                             Localization::Localize("level_load_failed", "Failed to load new level."),
                             {true, false}, {Localization::Localize("home_upper", "HOME"), "NULL"}, false,
                             {goHome, {}});
}

// -------------------------------------------------------------------------------------------------- videos

void MinigamesAdsController::InitMonoSingleton()
{
    // The plugin keeps this callback, which may outlast the controller; so it holds a Ref and
    // tests it before the call.
    ApplovinMaxPlugin::SetIncentivizedVideoCallback([self = Ref<MinigamesAdsController>(this)](bool success) {
        if (self) self->OnVideoAdWatched(success);
    });
}

// The tag has no effect here. How the video ended is told later, through the callback set in
// InitMonoSingleton.
bool MinigamesAdsController::ShowIncentivizedVideo(int, std::function<void()> earned)
{
    return ApplovinMaxPlugin::ShowVideo(std::move(earned));
}

void MinigamesAdsController::OnVideoAdWatched(bool success)
{
    // The game is told before the listeners, so they find it up to date. A failure is posted too,
    // since the continue window answers it with a message.
    if (success) MinigameManager::Instance()->AdWatched();
    NotificationCenter::DefaultCenter().PostNotification(
        this, "OnVideoResponse", {{"success", std::string(success ? "True" : "False")}});
}
