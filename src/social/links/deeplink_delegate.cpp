#include "social/links/deeplink_delegate.h"

#include "app/app.h"
#include "app/scenes/bootstrapper.h"
#include "core/notification_center.h"
#include "core/util/timers.h"
#include "crossword/board/word_region.h"
#include "engine/device/device.h"
#include "engine/scene/scene.h"
#include "levels/editions/game_behavior.h"
#include "levels/windows/small_popups.h"
#include "player/player.h"
#include "presentation/themes/themes_handler.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_dictionary.h"
#include "server/sync/award_controller.h"
#include "server/sync/knobs_model.h"
#include "server/sync/storage_manager.h"
#include "social/analytics/tracking_component.h"
#include "social/invites/invite_manager.h"
#include "social/links/deeplink_component.h"

void DeeplinkDelegate::InitMonoSingleton()
{
    object().surviveLoads();
    if (App::Player()->Properties().ShouldShowGdprConsent())
        NotificationCenter::DefaultCenter().AddObserver(*this, "GDPRConsented");
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) {
        if (auto callback = std::exchange(sceneLoadedCallBack, {})) callback();
    });
}

void DeeplinkDelegate::onPause(bool paused)
{
    if (!paused) QueryDeeplinkComponent();
}

void DeeplinkDelegate::QueryDeeplinkComponent()
{
    if (std::exchange(isAsyncing, true)) return;
    AsyncExecution::Instance()->Async(
        *this, [this] { DoDeeplinkLogic(); }, 0.1f);
}

static std::string GetStoreURL()
{
    const Json section = KnobsModel::GetDynamicKnob("update_prompt");
    return section["android_url"].toText();
}

void DeeplinkDelegate::DoDeeplinkLogic()
{
    isAsyncing = false;
    DeeplinkComponent* links = DeeplinkComponent::Instance();
    if (!links) return;
    if (std::exchange(links->MustUpdate, false)) {
        if (const auto prompt = showWindow<LVUpdatePromptPopup>()) prompt->Setup(GetStoreURL(), true);
        return;
    }
    std::string done, notificationType;
    if (links->helper.DequeueAction()) {
        notificationType = links->helper.payload().notificationType;
        done = follow();
        links->helper.release();
        if (links->helper.hasWaiting()) QueryDeeplinkComponent();
    } else if (const auto way = Bootstrapper::Instance()) {
        way->HandleNoDeeplinkMinigame();
    }
    TrackingComponent::TrackSession(false, false);
    TrackingComponent::TrackLogin(done, notificationType);
}

std::string DeeplinkDelegate::follow()
{
    DeeplinkComponentHelper& queue = DeeplinkComponent::Instance()->helper;
    const DeeplinkPayload& payload = queue.payload();
    std::string done;
    sceneLoadedCallBack = {};
    queue.TrackDeeplinkParsed();
    if (payload.HasOpenUrl()) {
        openAddress(payload.OpenUrl);
        done = "Open_URL";
    }
    if (payload.HasCurrentRewards()) {
        AsyncExecution::Instance()->Async(
            [rewards = payload.currentRewards] {
                if (const auto awards = AwardController::Instance()) awards->AddAwards(rewards);
            },
            7);
        done = "Currency_Reward";
    }
    if (payload.HasDailyChallenge()) done = "Daily_Challenge";
    if (payload.HasHint()) {
        sceneLoadedCallBack = [this] {
            if (WordRegion* board = WordRegion::instance())
                board->addOnLevelLoadCompleteAction(*this, [] { WordRegion::instance()->HintReward(); });
        };
        done = "Show_Hint";
    }
    if (payload.HasInviteCode()) {
        LVInviteManager::SafeSaveAndSend(payload.inviteCode);
        done = "Invite_Code";
    }
    const auto way = Bootstrapper::Instance();
    if (payload.HasScene()) {
        startRoutine(LoadMainGame());
        return "Load_Scene";
    }
    if (!payload.HasMiniGame()) {
        if (way) way->HandleNoDeeplinkMinigame();
        return done;
    }
    if (way) way->HandleDeeplinkIntoMinigame(payload.MiniGame);
    return "Load_Minigame";
}

Routine DeeplinkDelegate::LoadMainGame()
{
    std::string leagues = App::getBehavior().metaGameBehavior().GetSceneNameFromSceneType(SceneType::Leagues);
    if (const auto themes = App::ThemesHandler())
        if (const std::string theme = themes->CurrentThemeName(); !theme.empty()) leagues += "_" + theme;
    if (Scenes::find(leagues)) Scenes::unload(leagues);
    co_await seconds(3);
    if (const auto way = Bootstrapper::Instance()) way->HandleDeeplinkMainGame();
}
