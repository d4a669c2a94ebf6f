/*
 * Keeps track of whether the daily bonus can be collected, offers its popup and records each
 * collection on the device and on the server. Scene loads, resumes and regained focus all lead to
 * SyncReadyToCollectStatus, which either asks the server or repeats a report that hasn't got
 * through. An answer passes through takeStatus, which opens or withdraws the offer, and
 * HandleCollected closes the circle by saving and reporting. isReadyToCollect holds the current
 * status, while the collections counter tells answers that have become stale. A video can earn a
 * further reward after the default one.
 */
#include "daily/daily_bonus_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "app/word_app.h"
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "daily/windows/daily_bonus_popup.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_api_requester.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/network/social_network.h"
#include "social/reminders/notifications.h"
#include "store/subscription/subscription_button.h"
#include "store/subscription/subscription_manager.h"

using Bonus = LVDailyBonusManager;

static const char* const collectedKey = "lv_last_daily_bonus";
static const char* const unreportedKey =
    "lv_daily_bonus_unreported"; // the server hasn't heard of the last collection
static const char* const dayKey = "lv_daily_bonus_day";

static const Template bonusManager{"game/shared/managers/LVDailyBonusManager",
                                   [](SceneObject& root) { root.add<LVDailyBonusManager>(); }};

static bool isOffered() { return App::getBehavior().metaGameBehavior().supportsDailyLoginRewardPopup(); }

void Bonus::InitMonoSingleton()
{
    // Has to be asked before LastCollectTime, which writes this key when it is missing.
    const bool isFirst = !CPlayerPrefs::HasKey(collectedKey);
    LastCollectTime();
    if (isFirst && isOffered()) startRoutine(notifyOnceReady());
    Scenes::loaded().add(*this, &Bonus::SyncReadyToCollectStatus);
    NotificationCenter::DefaultCenter().AddObserver(*this, "TrustingServerData");
    SyncReadyToCollectStatus();
}

void Bonus::receivers(Receivers& on)
{
    on("OnVideoResponse", &Bonus::OnVideoResponse);
    on("TrustingServerData", &Bonus::OnTrustingServerData);
}

Routine Bonus::notifyOnceReady()
{
    // Both the plugin and the settings must be ready before a notification can go out, so they are
    // checked once a frame.
    while (!LocalNotificationsPlugin::Available() || !LVGenericNotificationsManager::knobsInitialised)
        co_await nextFrame();
    LVGenericNotificationsManager::SendDailyBonusNotification();
}

void Bonus::onPause(bool paused)
{
    if (!paused) SyncReadyToCollectStatus();
}
void Bonus::onFocus(bool focused)
{
    if (focused) SyncReadyToCollectStatus();
}

// -------------------------------------------------------------------------------------------- what is kept

DateTime Bonus::LastCollectTime()
{
    // DateTime::min() means not read yet. A missing or unreadable entry is replaced by the present
    // time, which is saved as well.
    if (collected != DateTime::min()) return collected;
    if (const auto kept = DateTime::parse(CPlayerPrefs::GetString(collectedKey)))
        collected = *kept;
    else
        setLastCollectTime(DateTimeCheat::UtcNow());
    return collected;
}

// Keeps three places in step: the cached value, the preferences and the player's own record.
void Bonus::setLastCollectTime(DateTime time)
{
    collected = time;
    CPlayerPrefs::SetString(collectedKey, toText(time));
    App::Player()->last_daily_credits = time;
}

void Bonus::ForceUpdateLastCollectTime(DateTime time)
{
    // Makes reportCollection send the time along, and ask for the status again once the server has
    // accepted it.
    hackUpdate = true;
    setLastCollectTime(time);
    reportCollection();
}

int Bonus::CurrentDay()
{
    // A negative value means that the day hasn't been read from the preferences yet.
    if (current_day < 0) current_day = CPlayerPrefs::GetInt(dayKey);
    return current_day;
}

void Bonus::setCurrentDay(int day)
{
    current_day = day;
    CPlayerPrefs::SetInt(dayKey, day);
}

Decimal Bonus::RewardForDay(int day)
{
    const GameEcon& economy = App::getGameEcon();
    const Decimal rewards[] = {economy.dailyReward_0, economy.dailyReward_1, economy.dailyReward_2,
                               economy.dailyReward_3, economy.dailyReward_4};
    // Days run from 0 to 4; a day outside that gives a zero reward instead of reading past the
    // array.
    return day < 0 || day > 4 ? Decimal() : rewards[day];
}

// ---------------------------------------------------------------------------------------------- the server

void Bonus::SyncReadyToCollectStatus()
{
    const std::string& id = App::Player()->id;
    // Nothing to ask while a bonus is already waiting, and without a real id there is no player to
    // put into the address.
    if (isReadyToCollect || id.empty() || id == " ") return;
    // A collection made today that the server hasn't heard of is reported again, because asking
    // now could bring the same bonus back. One from an earlier day no longer matters, so the
    // status is asked for. isReporting keeps a second report from starting beside a running one.
    if (!CPlayerPrefs::GetInt(unreportedKey) || LastCollectTime().date() != DateTimeCheat::Today())
        requestStatus();
    else if (!isReporting)
        reportCollection();
}

// The coins are now those of another device, where today's bonus may be among them.
void Bonus::OnTrustingServerData()
{
    if (!isReadyToCollect) return;
    // Withdraws the offer and closes its popup first, so that a fresh yes from the server counts
    // as a change and offers it again.
    takeStatus(false);
    requestStatus();
}

static std::string address() { return "/api/daily_bonuses/" + escapeUriValue(App::Player()->id); }

static void report(const std::string& error)
{
    if (CompanyDevices::Instance().CompanyDevice()) logError(error);
}

// The counter is noted with the question. If it was 0 then and the player collects before the
// reply, it is 1 when the reply arrives, and the reply is dropped.
void Bonus::requestStatus()
{
    // An answer says nothing of a collection that was made after its question.
    const auto answered = [manager = Ref(this), known = collections](const std::string&, const Json& reply) {
        if (!reply["success"].toBool())
            report("Daily Bonus request failed: " + reply.write());
        else if (manager && manager->collections == known && !reply["available"].isNull())
            manager->takeStatus(reply["available"].toBool());
    };
    App::ApiRequester()->DoGet(address(), answered);
}

void Bonus::takeStatus(bool available)
{
    // Only a change has an effect, so a repeated yes doesn't open a second popup.
    if (std::exchange(isReadyToCollect, available) == available) return;
    isWithdrawn = !available;
    if (isWithdrawn)
        CloseBonusPopup();
    else if (isOffered())
        startRoutine(offerInLobby());
}

// Due popups are asked for as the app starts and as it comes back, which may be before the server has
// answered and before the lobby stands. A level isn't interrupted: there the bonus waits for the next scene.
Routine Bonus::offerInLobby()
{
    while (!WordApp::DeferredEventHasFired()) co_await nextFrame();
    // Asked after the wait, since the bonus may have been withdrawn or the scene left in the
    // meantime.
    if (CheckAvailable() && SceneDictator::GetActiveSceneType() == SceneType::Lobby)
        HandleDailyBonusDayRollover();
}

void Bonus::reportCollection()
{
    // The body carries a time just for a forced update; an ordinary report sends an empty object.
    const Json time = hackUpdate ? Json::object({{"t", formatted(LastCollectTime(), "dd/MM/yyyy HH:mm:ss")}})
                                 : Json::object();
    isReporting = true;
    App::ApiRequester()->DoPut(address(), time, [manager = Ref(this)](const std::string&, const Json& reply) {
        // Cleared after a failure too, so that a later sync can try again.
        if (manager) manager->isReporting = false;
        if (reply["success"].isNull()) report("Updating daily bonus to server failed.");
        if (!reply["success"].toBool()) return;
        // Reached only when the server has accepted the report. Until then the flag stays set and
        // survives a restart.
        CPlayerPrefs::SetInt(unreportedKey, 0);
        CPlayerPrefs::Save();
        // A failed report returns earlier and leaves hackUpdate set, so the next one still carries
        // the time.
        if (!manager || !manager->hackUpdate) return;
        manager->hackUpdate = false;
        manager->requestStatus();
    });
}

// ----------------------------------------------------------------------------------------------- the popup

bool Bonus::CheckAvailable()
{
    const auto manager = Instance();
    return manager && manager->isReadyToCollect && FacebookPlugin::PluginInitialized();
}

void Bonus::HandleDailyBonusDayRollover()
{
    const auto manager = Instance();
    if (!manager) return;
    // Reset before the popup is refreshed or opened, so that it starts from the default state.
    manager->ResetDailyBonus();
    if (manager->bonusPopup)
        NotificationCenter::DefaultCenter().PostNotification(manager.get(), "UpdateDailyBonusUI");
    else
        ShowDailyBonusPopup(false);
}

void Bonus::ResetDailyBonus()
{
    // What was revealed belongs to the previous bonus and mustn't show up in the new one.
    revealedRewardInfo.reset();
    bonusUIstate = DailyBonusUIState::DEFAULT;
    isDefaultRewardCollected = false; // yesterday's popup may never have been closed
    videoRuns = false;
}

void Bonus::ShowDailyBonusPopup(bool showNext) { showWindow<LVDailyBonusPopup>(showNext); }

void Bonus::CloseBonusPopup()
{
    if (bonusPopup) FBGWindow::CloseWindow(*bonusPopup);
    // Cleared so that HandleDailyBonusDayRollover opens a new popup instead of refreshing a closed
    // one.
    bonusPopup = nullptr;
}

int Bonus::GetReward() const
{
    const GameEcon& economy = App::getGameEcon();
    // Once the default reward is taken, the draw is from the video rewards. If that list is empty,
    // the steps below serve for the video as well.
    if (isDefaultRewardCollected && !economy.dailyBonusVideoRewards.empty())
        return sharedRandom().pick(economy.dailyBonusVideoRewards);
    const std::vector<Json>* rewards = nullptr; // of the first step that is high enough, else of the last one
    for (const auto& [index, tier] : economy.dailyBonusTiers) {
        // With steps at 100 and 500, a balance of 100 stops at the first, 300 at the second, and
        // 900 runs through and keeps the second. This relies on the steps coming in rising order.
        rewards = &tier.rewards;
        if (CurrencyController::GetBalance() <= Json(tier.threshold).toInt()) break;
    }
    return rewards && !rewards->empty() ? sharedRandom().pick(*rewards).toInt() : 0;
}

void Bonus::HandleCollected()
{
    // A second call for the same bonus ends here, so it is recorded once.
    if (!isReadyToCollect) return;
    bonusUIstate = DailyBonusUIState::PICK_ANOTHER;
    isDefaultRewardCollected = true;
    setLastCollectTime(DateTimeCheat::Now());
    // Saved before the request goes out. If the app is killed or the request fails, a sync later
    // that day finds the flag and reports again.
    CPlayerPrefs::SetInt(unreportedKey, 1);
    CPlayerPrefs::Save();
    LVFreeHintPopup::dailyCollected = true;
    isReadyToCollect = false;
    // Makes requestStatus drop replies to questions asked before this collection.
    collections++;
    reportCollection();
    LVGenericNotificationsManager::SendDailyBonusNotification();
    App::Tracker()->track(Events::DAILY_BONUS);
}

void Bonus::HandleCollectingWithNoInternet()
{
    // Not ready any more, so the next sync asks the server again, and a yes then counts as a
    // change that offers the bonus anew.
    isReadyToCollect = false;
    showWindow<LVMessagePopup>(true)->SetupInternetRequired();
    CloseBonusPopup();
}

// ---------------------------------------------------------------------------------------- another by video

void Bonus::ShowVideo(bool connected)
{
    if (connected) {
        videoRuns = true;
        // Drawn before the video starts and copied into the callback, so the amount credited is
        // the one kept in videoGift.
        videoGift = GetReward();
        AdsUIController::Instance()->ShowIncentivizedVideo(rewarded_popup_auto, [coins = videoGift] {
            CurrencyController::CreditBalance(coins, Events::AD_SEEN_REW_VID_PA_DB);
        });
        return;
    }
    showWindow<LVMessagePopup>(true)->SetupInternetRequired([] {
        ShowDailyBonusPopup(true);
        return true;
    });
    // The popup that the message reopens then continues at choosing another reward.
    bonusUIstate = DailyBonusUIState::PICK_ANOTHER;
    CloseBonusPopup();
}

void Bonus::AddVideoObserver() { NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse"); }
void Bonus::RemoveVideoObserver()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

void Bonus::OnVideoResponse(const Notification& notification)
{
    // Other video responses are passed over; just a watched one leads to the extra reward.
    if (!videoWatched(notification)) return;
    revealedRewardInfo.reset();
    bonusUIstate = DailyBonusUIState::EXTRA_REWARD;
    videoRuns = false;
    // Posted last, so that whoever redraws on it already reads the new state.
    NotificationCenter::DefaultCenter().PostNotification(this, "UpdateDailyBonusUI");
}

void Bonus::ShowPostPopups()
{
    const int level = App::getBehavior().metaGameBehavior().PlayerLevel();
    // The free hint video is for players who have bought nothing and whose level meets the
    // setting.
    const bool mayOfferVideo =
        App::Player()->TotalPurchase() <= 0 &&
        GameEcon::IsEnabledAndLevelMet(level, App::getGameEcon().freeHintPostDailyBonus);
    // About half of those get the video offer. The other half, and the players who don't qualify,
    // get the subscription window if its manager exists.
    if (mayOfferVideo && sharedRandom().chance(0.5)) {
        showWindow<LVFreeHintPopup>()->InitWithTag(rewarded_popup_auto, Events::AD_SEEN_REW_VID_FTUX);
    } else if (LVSubscriptionManager::Instance()) {
        // The window may not come up, so the result is tested before use.
        if (const auto subscription = showWindow<LVSubscriptionWindowProxy>())
            subscription->FromAutoPopup(false);
    }
}
