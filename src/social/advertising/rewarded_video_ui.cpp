/*
 * Runs a button that pays coins for a watched video. A click hands the video a callback that
 * credits the coins, and the "OnVideoResponse" notification then turns up the success or the sorry
 * card. Collecting pays nothing more: it plays the coin animation, after which SetUp() restores
 * the start and completeCallback tells the owner. If no video can start, localPopup says why.
 * addRewardedVideoUI() builds the button and the cards.
 */
#include "social/advertising/rewarded_video_ui.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/motion/fades.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/video_outcome.h"

void LVRewardedVideoUI::onCreate()
{
    for (const auto& watch : {Button_FreeHint, Button_WatchAnother})
        watch->OnConnectionClick = [this](bool connected) { OnFreeHintClick(connected); };
    Button_Close_Sorry->clicked.add(*this, &LVRewardedVideoUI::CloseSorry);
    Button_CollectHint->clicked.add(*this, &LVRewardedVideoUI::OnCollectClicked);
}

void LVRewardedVideoUI::onEnable()
{
    // Observed only while enabled, so a response that comes while this is disabled doesn't turn
    // its cards.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
    SetUp();
}

void LVRewardedVideoUI::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

void LVRewardedVideoUI::InitWithTag(HeyZapAdTag tag, const std::string& eventName)
{
    initTag = tag;
    freeCoinEventName = eventName;
}

void LVRewardedVideoUI::SetUp()
{
    CloseSorry();
    // Undoes the fade that OnCollectClicked() may have left at 0.
    message_thankYou->setAlpha(1);
    const GameEcon& econ = App::getGameEcon();
    // Kept in a field so that the label, the credit and the animation all use the same amount.
    reward = econ.videoAdReward;
    const std::string amount = formatted(reward, econ.numberFormatInt);
    desc_text->setText(formatText(Localization::Localize("lvrewardvideo_button", "+{0}"), amount));
    coin_amount->setText(amount);
}

void LVRewardedVideoUI::CloseSorry()
{
    group_start->setActive(true);
    Button_FreeHint->setInteractable(true);
    group_success->setActive(false);
    group_sorry->setActive(false);
    // Hides the dark cover, which is the popup's parent, and the popup with it.
    localPopup->object().parent()->setActive(false);
}

void LVRewardedVideoUI::OnFreeHintClick(bool result)
{
    if (result) {
        // Disabled before the video is asked for, so a second tap can't ask again. It is enabled
        // again below if none could be shown.
        Button_FreeHint->setInteractable(false);
        // Captures copies and not `this`, so the coins can be credited even if this component is
        // gone when the video ends.
        const auto earned = [coins = reward, source = freeCoinEventName, counter = coinsAnim] {
            if (counter) counter->reward = holdBack(coins);
            CurrencyController::CreditBalance(coins, source);
        };
        if (AdsUIController::Instance()->ShowIncentivizedVideo(initTag, earned)) return;
        Button_FreeHint->setInteractable(true);
    }
    // Reached without a connection or without a video; `result` tells the two apart below. The
    // cover has to be activated too, as CloseSorry() hides it.
    localPopup->object().parent()->setActive(true);
    localPopup->object().setActive(true);
    const auto answered = [this] {
        CloseSorry();
        return false; // it is no window that could be closed
    };
    if (result)
        localPopup->SetupNoVideos(answered);
    else
        localPopup->SetupInternetRequired(answered);
}

void LVRewardedVideoUI::OnVideoResponse(const Notification& notif)
{
    const bool success = videoWatched(notif);
    group_start->setActive(false);
    group_success->setActive(success);
    // OnCollectClicked() disables this button, so each success has to enable it again.
    Button_CollectHint->setInteractable(success);
    group_sorry->setActive(!success);
}

void LVRewardedVideoUI::OnCollectClicked()
{
    // Together with the next line this lets one success be collected only once.
    if (!Button_CollectHint->interactable()) return;
    Button_CollectHint->setInteractable(false);
    if (!coinsAnim) {
        DoCompleteCallback();
        return;
    }
    coinsAnim->OnCompleteCallback = [this] { DoCompleteCallback(); };
    const Decimal balance = CurrencyController::GetBalance();
    // The balance already includes the reward. With 500 in the account and a reward of 50, the
    // animation counts from 450 to 500.
    coinsAnim->Play(balance - reward, balance);
    if (!hideTextWhileCollecting) return;
    Text* thanks = message_thankYou.get();
    tweenFloat(
        *thanks, [thanks] { return thanks->color().a; }, [thanks](float a) { thanks->setAlpha(a); }, 0, 1)
        .realTime();
}

void LVRewardedVideoUI::DoCompleteCallback()
{
    // Resets before telling the owner, whose callback then finds the button ready for another
    // video.
    SetUp();
    if (completeCallback) completeCallback();
}

// ------------------------------------------------------------------------------------------------ template

static SceneObject& addCover(SceneObject& window, const std::string& name)
{
    SceneObject& cover = addFilling(window, name);
    cover.add<Image>().setColor(Color::black().withAlpha(0.6f)); // takes the touches too
    cover.setActive(false);
    return cover;
}

static LVMessagePopup& addMessage(SceneObject& cover)
{
    SceneObject& content = addFilling(cover, "Popup");
    auto& popup = content.add<LVMessagePopup>();
    Card card = addLastingCard(content, "MESSAGE");
    popup.title = card.title;
    popup.message = addParagraph(card, "", 48);
    popup.close_button = card.close;
    KitButton& answer = addButton(card, "");
    popup.response_buttons = {answer};
    popup.response_buttons_text = {answer.label};
    return popup;
}

LVRewardedVideoUI& addRewardedVideoUI(SceneObject& place, SceneObject& window)
{
    // onCreate() uses all four buttons unchecked. Only Button_FreeHint is set directly here; the
    // others are left to the two card helpers that are given `video`.
    auto& video = place.add<LVRewardedVideoUI>();
    SceneObject& start = addFilling(place, "Start");
    video.group_start = start;
    auto& watch =
        addNetworkedButton(start, "", ButtonKind::Secondary, {middle, {}, place.transform().size()});
    watch.setIcon("video");
    watch.setSign("coin");
    watch.object().setName("Watch Video");
    video.Button_FreeHint = watch;
    video.desc_text = watch.label;

    const Words title{"free_coins_upper", "FREE COINS"};
    SceneObject& sorry = addCover(window, "Sorry");
    video.group_sorry = sorry;
    addVideoRegrets(addLastingCard(sorry, title), video);

    SceneObject& success = addCover(window, "Success");
    video.group_success = success;
    Image& coins = addVideoThanks(addLastingCard(success, title), video);
    video.coinsAnim = success.add<GridCoinCollectAnimationInstantiator>();
    video.coinsAnim->animParentXfm = coins.object();

    video.localPopup = addMessage(addCover(window, "Message"));
    return video;
}
