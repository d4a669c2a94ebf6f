#include "social/links/deeplink_delegate.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "core/util/timers.h"
#include "crossword/board/word_region.h"
#include "engine/device/device.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "levels/lobby/bootstrapper.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"
#include "server/sync/award_controller.h"
#include "social/analytics/tracking_component.h"
#include "social/invites/invite_manager.h"
#include "social/links/deeplink_component.h"
#include "social/reminders/update_prompt.h"
#include "social/reminders/update_prompt_popup.h"

// A link is used up at once and its rewards are shown some seconds later. Meanwhile they wait on the disk.
static constexpr const char* rewardsKey = "deeplink_rewards";

static std::vector<ConsumableAmountPair> waitingRewards()
{
    std::vector<ConsumableAmountPair> rewards;
    fromJson(Json::parse(preferences().getText(rewardsKey)).value_or(Json::array()), rewards);
    return rewards;
}

static void keepRewards(const std::vector<ConsumableAmountPair>& rewards)
{
    std::vector<ConsumableAmountPair> all = waitingRewards();
    all.insert(all.end(), rewards.begin(), rewards.end());
    preferences().setText(rewardsKey, toJson(all).write());
}

void DeeplinkDelegate::InitMonoSingleton()
{
    object().surviveLoads();
    if (App::Player()->Properties().ShouldShowGdprConsent())
        NotificationCenter::DefaultCenter().AddObserver(*this, "GDPRConsented");
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) {
        if (auto callback = std::exchange(sceneLoadedCallBack, {})) callback();
    });
}

void DeeplinkDelegate::onFirstFrame()
{
    if (preferences().has(rewardsKey)) startRoutine(AwardRewards());
    QueryDeeplinkComponent();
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

static std::string GetStoreURL() { return UpdatePrompt::knobs()["android_url"].toText(); }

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
    if (links->DequeueDeeplinkAction()) {
        if (links->HasCurrentReward()) keepRewards(links->CurrentReward());
        preferences().flush(); // with the link's one-time key
        notificationType = links->helper.payload().notificationType;
        links->helper.TrackDeeplinkParsed();
        done = follow(*links);
        links->helper.release();
        if (links->helper.hasWaiting()) QueryDeeplinkComponent();
    } else if (const auto way = Bootstrapper::Instance()) {
        way->HandleNoDeeplinkMinigame();
    }
    TrackingComponent::TrackSession(false, false);
    TrackingComponent::TrackLogin(done, notificationType);
}

std::string DeeplinkDelegate::follow(const DeeplinkComponent& links)
{
    const DeeplinkPayload& payload = links.helper.payload();
    std::string done;
    sceneLoadedCallBack = {};
    if (payload.HasOpenUrl()) {
        openAddress(payload.OpenUrl);
        done = "Open_URL";
    }
    if (links.HasCurrentReward()) {
        startRoutine(AwardRewards());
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

Routine DeeplinkDelegate::AwardRewards()
{
    co_await seconds(7);
    const auto awards = AwardController::Instance();
    if (!awards || !preferences().has(rewardsKey)) co_return;
    Preferences::Together atOnce(preferences());
    awards->AddAwards(waitingRewards());
    preferences().remove(rewardsKey);
}

Routine DeeplinkDelegate::LoadMainGame()
{
    if (Scenes::find(leaguesSceneName())) closeLeagues();
    co_await seconds(3);
    if (const auto way = Bootstrapper::Instance()) way->HandleDeeplinkMainGame();
}
