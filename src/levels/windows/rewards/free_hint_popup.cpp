/*
 * Offers a reward for watching a video: coins in a window of its own, coins beside other offers,
 * or a letter tile. For coins, `InitWithTag` stores where the offer comes from, `SetUp` picks the
 * amount and a click asks for the video. The outcome arrives as a notification that switches
 * between the pages for start, success and regret. The reward itself is granted by the callback
 * given to the ads controller, so collecting merely shows it arriving. The tile popup has its own
 * versions of these steps and starts its video as soon as it is enabled.
 */
#include "levels/windows/rewards/free_hint_popup.h"

#include "app/app.h"
#include "core/util/timers.h"
#include "daily/daily_bonus_manager.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/level_complete.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "events/alphabet/alphabet2_manager.h"
#include "levels/windows/rewards/level_clear_popup.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/effects/strike_through.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/video_ads.h"
#include "social/advertising/video_outcome.h"
#include "social/analytics/events.h"
#include "store/purchase_proxy.h"

// For an offer inside another window, which makes way for the message without closing.
static Ref<LVMessagePopup> showMessageAtOnce(const SceneObject& offer)
{
    const auto message = LVWindowManager::Instance()->ShowUGUIFlyOut<LVMessagePopup>();
    if (auto* window = offer.getAbove<FBGWindow>()) {
        // A `Ref`, tested at each use, because the window may be gone by the time the message
        // closes.
        const auto show = [group = Ref(&window->object().getOrAdd<CanvasGroup>())](bool shown) {
            if (!group) return;
            group->setAlpha(shown ? 1 : 0);
            // An invisible window would still take clicks, so its input is switched together with
            // its alpha.
            group->blocksInput = shown;
        };
        show(false);
        // Closing the message is what brings the hidden window back.
        closeAction(*message) = [show] { show(true); };
    }
    return message;
}

static void sayWhyNoVideo(LVMessagePopup& message, bool connected)
{
    if (connected)
        message.SetupNoVideos();
    else
        message.SetupInternetRequired();
}

void LVFreeHintPopup::InitWithTag(HeyZapAdTag tag, const std::string& eventName)
{
    logWarning(formatText("Init Rewarded Video Window with: {0} & {1}", toText(tag), eventName));
    initTag = tag;
    initFreeCointEvent = eventName;
    // On an object that also carries the level-clear popup the values are just stored, and `SetUp`
    // has to be called separately.
    if (!object().get<LVLevelClearPopup>()) SetUp();
}

void LVFreeHintPopup::SetUp()
{
    logWarning(
        formatText("Setup Rewarded Video Window with: {0} & {1}", toText(initTag), initFreeCointEvent));
    // Assigned, not added: `SetUp` runs again after each collected reward, and the handler must
    // not pile up.
    Button_FreeHint->OnConnectionClick = [this](bool connected) { OnFreeHintClick(connected); };
    CloseSorry();
    // Undoes the fading that `OnCollectClicked` may have started on this text.
    message_thankYou->setAlpha(1);

    const GameEcon& econ = App::getGameEcon();
    const std::string usual = formatted(econ.videoAdReward, econ.numberFormatInt);
    const std::string better = formatted(econ.videoAdRewardBonusCollect, econ.numberFormatInt);
    // The bonus needs all of these: a line to strike out the usual amount, a larger bonus amount,
    // an offer that came up with the automatic tag, and a daily bonus just collected.
    const bool bonus = strikeoutLine && econ.videoAdRewardBonusCollect > econ.videoAdReward &&
                       initTag == rewarded_popup_auto && dailyCollected;
    if (strikeoutLine) strikeoutLine->setActive(bonus);
    if (bonus) {
        // Used up at once, so the next `SetUp`, such as the one after collecting, goes back to the
        // usual reward.
        dailyCollected = false;
        strikeoutLine->get<StrikeThrough>()->struck = usual;
        currTag = rewarded_popup_db;
        currFreeCoinEvent = Events::AD_SEEN_REW_VID_DB;
        reward = econ.videoAdRewardBonusCollect;
        // Both amounts appear in the text: with 25 and 40 it reads "receive 25 40 FREE COINS!",
        // and the 25 is the one struck through.
        desc_text->setText(
            formatText(Localization::Localize("lvfreehintpopup_explanation_bonus",
                                              "Watch a quick video to receive {0} {1} FREE COINS!"),
                       usual, better));
    } else {
        // The values from `InitWithTag` are copied and stay untouched, so a bonus round does not
        // lose them.
        currTag = initTag;
        currFreeCoinEvent = initFreeCointEvent;
        reward = econ.videoAdReward;
        desc_text->setText(
            formatText(Localization::Localize("lvfreehintpopup_explanation",
                                              "Watch a quick video to receive {0} FREE COINS!"),
                       usual));
    }
    coin_amount->setText(formatted(reward, econ.numberFormatInt));
}

void LVFreeHintPopup::OnFreeHintClick(bool result)
{
    // Once a video has started, the button is disabled against a second click; `onPause` and
    // `CloseSorry` enable it again.
    if (result && startVideo()) return Button_FreeHint->setInteractable(false);
    // Inside another popup, which stays, a message in the queue would never get its turn.
    const auto message =
        object().get<FBGWindow>() ? showWindow<LVMessagePopup>() : showMessageAtOnce(object());
    // Reached with `result` true when the player is online but no video could be started, which is
    // the case for the message about missing videos.
    sayWhyNoVideo(*message, result);
    Close();
}

bool LVFreeHintPopup::startVideo()
{
    // Amount and source are copied when the video is requested, so a later `SetUp` cannot change
    // what this video pays.
    const auto earned = [coins = reward, source = creditSource()] {
        CurrencyController::CreditBalance(coins, source);
    };
    // Windows of the minigames use their own ads controller if there is one, and the general one
    // otherwise.
    if (const auto ads = MinigamesAdsController::Instance(); ads && isMinigameWindow())
        return ads->ShowIncentivizedVideo(static_cast<int>(currTag), earned);
    return AdsUIController::Instance()->ShowIncentivizedVideo(currTag, earned);
}

void LVFreeHintPopup::OnVideoResponse(const Notification& notif)
{
    const bool success = videoWatched(notif);
    group_start->setActive(false);
    // Exactly one of the two result pages shows, and the start page gives way to either.
    group_success->setActive(success);
    group_sorry->setActive(!success);
    Button_CollectHint->setInteractable(success);
    Button_Close_FreeHint->object().setActive(!success); // nobody leaves what they have earned behind
}

std::string LVFreeHintPopup::creditSource()
{
    const TrackerPurchasePoints point = PurchaseProxy::CurrentPurchasePoint();
    // The two retry points of the daily challenge come before everything else, whatever event the
    // offer was set up with.
    if (point == TrackerPurchasePoints::Game_DailyChallengeRetry_OOC) return AD_SEEN_REW_DC_GAME_RETRY_OOC;
    if (point == TrackerPurchasePoints::Menu_DailyChallengeRetry_OOC) return AD_SEEN_REW_DC_MENU_RETRY_OOC;
    // This changes the field, not just the result, and the change lasts until the next `SetUp`.
    if (LVDailyBonusManager::playingVideo()) currFreeCoinEvent = Events::AD_SEEN_REW_VID_DB;
    return currFreeCoinEvent;
}

void LVFreeHintPopup::OnCollectClicked()
{
    // Turns away clicks that come while the coins are still being counted.
    if (!Button_CollectHint->interactable()) return;
    Button_CollectHint->setInteractable(false);
    if (!coinsAnim) {
        Close();
        return;
    }
    const Decimal balance = CurrencyController::GetBalance();
    // The popup does not close after collecting: it returns to its start page and offers the next
    // video.
    coinsAnim->OnCompleteCallback = [this] { SetUp(); };
    // The coins have been credited by now, so a balance of 500 with a reward of 25 is counted up
    // from 475.
    coinsAnim->Play(balance - reward, balance);
    if (!hideTextWhileCollecting) return;
    Text* thanks = message_thankYou.get();
    // Fades the thanks out while the coins fly; `SetUp` makes the text opaque again.
    tweenFloat(
        *thanks, [thanks] { return thanks->color().a; }, [thanks](float a) { thanks->setAlpha(a); }, 0, 1)
        .realTime();
}

// Puts the start page back with its buttons working. Both `SetUp` and the retry button on the
// regrets page rely on it.
void LVFreeHintPopup::CloseSorry()
{
    group_start->setActive(true);
    Button_Close_FreeHint->object().setActive(true);
    Button_FreeHint->setInteractable(true);
    group_success->setActive(false);
    group_sorry->setActive(false);
}

bool LVFreeHintPopup::isMinigameWindow()
{
    // A negative value means not looked up yet; after that 0 or 1 is kept, and the object is not
    // searched again.
    if (_isMinigameWindow < 0) _isMinigameWindow = object().get<MinigamesWindow>() ? 1 : 0;
    return _isMinigameWindow == 1;
}

// Inside another popup, that one decides what happens.
void LVFreeHintPopup::Close()
{
    if (!isMinigameWindow()) AdsUIController::Instance()->SawFreeHint();
    // Closes the object only if it is itself one of these windows.
    if (isMinigameWindow() || object().get<LVWindow>() || object().get<LeaguesWindow>())
        FBGWindow::CloseWindow(object());
}

void LVFreeHintPopup::onEnable()
{
    // Paired with the removal in `onDisable`, so a popup that is not enabled does not react to
    // video results.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
}

void LVFreeHintPopup::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
    // When the offer was made for a retry of the daily challenge and that challenge is finished,
    // leaving the offer leads on to its level-complete window.
    if (PurchaseProxy::CurrentPurchasePoint() == TrackerPurchasePoints::Game_DailyChallengeRetry_OOC &&
        LVDailyChallengeManager::DailyChallengeFinished())
        showWindow<LVDailyChallengeLevelComplete>();
}

void LVFreeHintPopup::onPause(bool paused)
{
    // The button was disabled when the video started. Coming back to the app frees it, so a video
    // without a result does not leave the player stuck.
    if (!paused) Button_FreeHint->setInteractable(true);
}

void LVFreeHintPopup::dress(SceneObject& card)
{
    SceneObject& start = addGroup(card);
    group_start = start;
    addIcon(addArea(start, "Picture", {middle, {}, {240, 190}}), "video", 180, palette().accent);
    desc_text = addParagraph(start, "", 48);
    strikeoutLine = addStrikeThrough(*desc_text).object();
    strikeoutLine->setActive(false);
    auto& watch = addNetworkedButton(start, {"watch_upper", "WATCH"});
    Button_FreeHint = watch;

    SceneObject& sorry = addGroup(card);
    group_sorry = sorry;
    UGUINetworkedButton& again = addVideoRegrets(sorry, *this);
    again.OnConnectionClick = [this](bool connected) {
        // Must come first: it enables the watch button, which `OnFreeHintClick` disables again if
        // a video starts. The other way round, the button would stay open to clicks during the
        // video.
        CloseSorry();
        OnFreeHintClick(connected);
    };
    sorry.setActive(false);

    SceneObject& success = addGroup(card);
    group_success = success;
    Image& coins = addVideoThanks(success, *this);
    Button_CollectHint->clicked.add(*this, &LVFreeHintPopup::OnCollectClicked);
    success.setActive(false);

    coinsAnim = object().add<GridCoinCollectAnimationInstantiator>();
    coinsAnim->animParentXfm = coins.object();
}

template <class P> static void build(SceneObject& window, P& popup)
{
    Card card = addCard(window, {"free_coins_upper", "FREE COINS"});
    // Comes before the loop below, which needs the close button of the regrets page to exist.
    popup.dress(card);
    popup.Button_Close_FreeHint = card.close;
    for (const auto& close : {popup.Button_Close_FreeHint, popup.Button_Close_Sorry})
        close->clicked.add(popup, [&popup] { popup.Close(); });
}
static void sample(LVFreeHintPopup& popup)
{
    // Together with the automatic tag this meets the conditions for the bonus that do not depend
    // on the amounts, so the sample can show the struck-out price.
    LVFreeHintPopup::dailyCollected = true;
    popup.InitWithTag(rewarded_popup_auto, Events::AD_SEEN_REW_VID_FTUX);
}
static const WindowTemplate<LVFreeHintPopup> words{build, sample};
// The same popup again for two other kinds of window; `Close` checks for these types to know that
// it may close the object.
static const WindowTemplate<LVFreeHintPopup, LeaguesWindow> leagues{build};
static const WindowTemplate<LVFreeHintPopup, MinigamesWindow> minigames{build};

// ------------------------------------------------------------------------------------- beside other offers

void LVIncentivizedPopup::SetUp()
{
    watchVideoPopup->setActive(true);
    allIncenvtivesPopup->setActive(false);
    // Has to precede the base `SetUp`, which attaches the click handler to `Button_FreeHint`.
    Button_FreeHint = FreeHintVideoButton;
    LVFreeHintPopup::SetUp();
    // `SetUp` can run more than once, so an existing skipper is reused instead of adding another.
    skipper = object().getOrAdd<FrameSkipper>();
    skipper->setFramesToSkip(15);
    // Whether a video is available can change while the popup is open, so it is asked again from
    // time to time, with 15 frames skipped in between.
    skipper->updateLogic = [this] { CheckUI(); };
}

void LVIncentivizedPopup::CheckUI() { ToggleVideoUI(ApplovinMaxPlugin::IsVideoAvailable()); }

// The overlay is a cover, so it shows exactly when there is no video.
void LVIncentivizedPopup::ToggleVideoUI(bool state) { videoOverlayImage->setActive(!state); }

void LVIncentivizedPopup::onDisable()
{
    AdsUIController::Instance()->SawFreeHint();
    FBGWindow::CloseWindow(object());
    LVFreeHintPopup::onDisable();
}

static void buildIncentives(SceneObject& window, LVIncentivizedPopup& popup)
{
    build(window, popup);
    popup.FreeHintVideoButton = popup.Button_FreeHint;
    popup.watchVideoPopup = popup.group_start->parent();
    popup.allIncenvtivesPopup = window.add("Other Offers");
    // Made a child of the watch button, so that it lies over it and moves with it.
    SceneObject& cover =
        addPicture(popup.Button_FreeHint->object(), "panel/plate", {middle, {}, {560, 136}}).object();
    popup.videoOverlayImage = cover;
    popup.videoNotAvailableText =
        addWords(cover, {"unavailable_upper", "UNAVAILABLE"}, 44, Color::white(), {middle, {}, {500, 70}})
            .object();
}
static const WindowTemplate<LVIncentivizedPopup> incentives{buildIncentives};

// --------------------------------------------------------------------------------------- for a letter tile

void LVFreeTilePopup::onCreate()
{
    Button_WatchAnother->OnConnectionClick = [this](bool connected) { OnFreeHintClick(connected); };
    Button_Close_Sorry->clicked.add(*this, &LVFreeTilePopup::Cancel);
    Button_CollectHint->clicked.add(*this, &LVFreeTilePopup::OnCollectClicked);
}

void LVFreeTilePopup::onEnable()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
    // The entry stays disabled while the offer is open; `Cancel` is what frees it again.
    Button_Entry->setInteractable(false);
    Button_CollectHint->setInteractable(false);
    group_success->setActive(false);
    group_sorry->setActive(false);
    // There is no start page here. Passing true means that a failure to start is reported as a
    // lack of videos, not as a missing connection.
    OnFreeHintClick(true);
}

void LVFreeTilePopup::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

void LVFreeTilePopup::OnFreeHintClick(bool result)
{
    // The tile is won here, when the video has been earned, and not at the click on collect.
    const auto earned = [] {
        if (auto letters = Alphabet2Manager::Instance()) letters->CollectCurrentVideoRewardTile();
    };
    if (result && AdsUIController::Instance()->ShowIncentivizedVideo(currTag, earned)) {
        // Marks the video as unanswered, which `onPause` looks at when the player returns.
        gotVideoResponse = false;
        return;
    }
    sayWhyNoVideo(*showMessageAtOnce(object()), result);
    // Frees the entry button, so the player can try again later.
    Cancel();
}

void LVFreeTilePopup::OnVideoResponse(const Notification& notif)
{
    const bool success = videoWatched(notif);
    group_success->setActive(success);
    group_sorry->setActive(!success);
    Button_CollectHint->setInteractable(success);
    gotVideoResponse = true;
}

void LVFreeTilePopup::OnCollectClicked()
{
    Button_CollectHint->setInteractable(false);
    Button_Entry->setInteractable(false); // anew: a networked button forgets it when it is hidden
    if (auto letters = Alphabet2Manager::Instance()) {
        // The manager gets the tile and drops the letter on offer before it is asked to show the
        // result.
        letters->CurrentAlphabetTileObject = currentAlphabetTileObject;
        letters->currentVideoRewardLetter.clear();
        letters->showInBox();
    }
    // `Close` and not `Cancel`, because after a win the entry has to stay disabled.
    callLater(1, [this] { Close(); });
}

void LVFreeTilePopup::Close()
{
    group_success->setActive(false);
    group_sorry->setActive(false);
    // The object is switched off, not destroyed; enabling it again starts the next video through
    // `onEnable`.
    object().setActive(false);
}

void LVFreeTilePopup::Cancel()
{
    Button_Entry->setInteractable(true);
    Close();
}

void LVFreeTilePopup::onPause(bool paused)
{
    // Back in the app without a result, the popup shows its regrets so that the player has a way
    // on. If a result still comes, `OnVideoResponse` sets both pages anew.
    if (paused || gotVideoResponse) return;
    group_success->setActive(false);
    Button_CollectHint->setInteractable(false);
    group_sorry->setActive(true);
}
