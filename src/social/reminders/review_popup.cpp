/*
 * Asks the player for a star rating and leads on from it: five stars to the store with a reward,
 * fewer than three to support, the rest to a plain thank-you. The template at the end builds five
 * sections into one card, onCreate wires the buttons, and onEnable starts at the stars; after that
 * show() keeps one section visible at a time. The reward is coins unless the running edition has
 * registered a RatingReward, and the texts, the payment and the closing animation all follow that
 * choice. didReview separates a submitted rating from a window closed without one.
 */
#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/values/format.h"
#include "engine/device/device.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "social/analytics/tracking_component.h"
#include "social/coin_prize.h"
#include "social/reminders/review.h"
#include "social/support.h"

// The map lives inside the function so that it exists as soon as the first RatingReward registers,
// even if that is a global object built before this file's own globals.
static std::map<Lorvanes::GameNames, const RatingReward*>& rewards()
{
    static std::map<Lorvanes::GameNames, const RatingReward*> all;
    return all;
}

// Registers the object by its address, so it has to stay in place for as long as ofEdition can be
// called. A second reward for the same edition replaces the first.
RatingReward::RatingReward(Lorvanes::GameNames edition, std::string picture, std::string (*amount)(),
                           void (*grant)())
    : picture(std::move(picture)), amount(amount), grant(grant)
{
    rewards()[edition] = this;
}

// Null when the running edition has registered nothing, which callers take to mean the ordinary
// coin reward.
const RatingReward* RatingReward::ofEdition() { return rewards()[App::Game()]; }

void LVReviewPopup::onCreate()
{
    closeButton->clicked.add(*this, &LVReviewPopup::Close);
    submitButton->clicked.add(*this, &LVReviewPopup::OnClick_Submit);
    shareButton->clicked.add(*this, &LVReviewPopup::OnClick_Share);
    feedbackGiveButton->clicked.add(*this, &LVReviewPopup::OnClick_Feedback);
    feedbackDeclineButton->clicked.add(*this, &LVReviewPopup::OnClick_Decline);
    collectButton->clicked.add(*this, &LVReviewPopup::OnClick_Collect);
    continueButton->clicked.add(*this, &LVReviewPopup::OnClick_Continue);
}

void LVReviewPopup::onEnable()
{
    // Read once here, so that the amount shown, the amount credited and the start of the coin
    // animation agree while the window is open.
    rateReward = App::getGameEcon().ratingReward;
    const RatingReward* own = RatingReward::ofEdition();
    shareRewardText->setText(own ? own->amount() : formatted(rateReward, App::getGameEcon().numberFormatInt));
    // Copied from the label above, so the promise before the store and the prize after it read the
    // same.
    thanksRewardText->setText(shareRewardText->text());
    closeButton->object().setActive(true);
    SetupReview();
}

void LVReviewPopup::SetupReview()
{
    show(reviewSection.get());
    // -1 means that no star is chosen: all stars are empty and Submit can't be pressed.
    setCurrentStarRating(-1);
}

// Switches all five sections in one go, so the one shown before needs no hiding by the caller.
// Only the review section has the question as its title; the other four share the thanks.
void LVReviewPopup::show(SceneObject* section)
{
    const std::string title = section == reviewSection.get()
                                  ? Localization::Localize("having_fun_q_upper", "HAVING FUN?")
                                  : Localization::Localize("thank_you_e_upper", "THANK YOU!");
    titleBannerText->setText(formatText(App::getGameEcon().titleFormat(), title));
    for (const auto& other : {reviewSection, shareSection, feedbackSection, thanksSection, f_thanksSection})
        other->setActive(other.get() == section);
}

// The index counts from 0 and is included: 2 lights the first three stars, -1 lights none.
static void light(std::vector<Ref<Image>>& stars, int index)
{
    for (int i = 0; i < int(stars.size()); i++)
        stars[size_t(i)]->setPicture(skin(i <= index ? "picture/star" : "picture/star_empty"));
}

void LVReviewPopup::setCurrentStarRating(int index)
{
    // A submitted rating is final, so later clicks on the stars change neither the number nor the
    // pictures.
    if (didReview) return;
    currentStarRating = index;
    light(stars, index);
    submitButton->setInteractable(index >= 0);
}

void LVReviewPopup::OnClick_Submit()
{
    // Set before anything else, because it freezes the rating and keeps onDisable from reporting
    // -1 after a real answer.
    didReview = true;
    if (const auto reviews = LVReviewManager::Instance()) reviews->HandleReviewSelected(CurrentStarRating());
    // 5 goes to the store, 1 and 2 to the support, 3 and 4 straight to the thanks.
    if (CurrentStarRating() == 5)
        SetupShare();
    else if (CurrentStarRating() < 3)
        SetupFeedback();
    else
        SetupThanks(false);
}

void LVReviewPopup::SetupShare()
{
    // Repeats the choice on the second row of stars, which uses the same index from 0 as the first
    // row.
    light(yourStars, currentStarRating);
    show(shareSection.get());
}

// After a visit to the store the thanks hold the prize, and without a close button the player goes
// on through Collect. In the other case there is only the heart and the text, and the window can
// be closed.
void LVReviewPopup::SetupThanks(bool fromRating)
{
    closeButton->object().setActive(!fromRating);
    thanksFeedbackText->setText(
        formatText(Localization::Localize("lvreviewpopup_feedback_rating",
                                          "Your feedback helps make {0} the best game possible!"),
                   App::Configuration()->appConfig->gameName));
    // What was pressed stays in sight while the store or the support opens over it.
    for (const auto& button : {submitButton, shareButton, feedbackGiveButton, feedbackDeclineButton})
        button->setInteractable(false);
    // Delayed, so the section with the disabled buttons is still the visible one when another page
    // opens on top.
    callLater(1, [this, fromRating] { show(fromRating ? thanksSection.get() : f_thanksSection.get()); });
}

// Nobody tells how the visit to the store ends, nor whether the game goes on after it: it is paid for first.
void LVReviewPopup::OnClick_Share()
{
    if (const RatingReward* own = RatingReward::ofEdition())
        own->grant();
    else
        CurrencyController::CreditBalance(rateReward, "Rate Bonus");
    SetupThanks(true);
    // Has to be set before the store opens, since that is what sends the app to the background.
    // The feedback path needs no such line: ShowSupport sets its own intent.
    TrackingComponent::setCurrentIntent(AppPauseIntent::Ratings);
    openAddress(App::Configuration()->appConfig->Free_Android.marketUrl);
}

void LVReviewPopup::OnClick_Feedback()
{
    SetupThanks(false);
    HelpshiftPlugin::ShowSupport("");
}

void LVReviewPopup::OnClick_Collect()
{
    // Guards against collecting twice, which would start the animation again.
    if (!collectButton->interactable()) return;
    collectButton->setInteractable(false);
    if (!coinsAnim) return Close(); // an edition with a reward of its own shows it in a window of its own
    // The coins were credited in OnClick_Share, so the balance already has them and the animation
    // only replays the step. With a balance of 1500 and a reward of 500 it counts from 1000 to
    // 1500.
    const Decimal balance = CurrencyController::GetBalance();
    // Set before Play, so the end of the animation can't come without a listener.
    coinsAnim->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    coinsAnim->Play(balance - rateReward, balance);
}

void LVReviewPopup::Close() { FBGWindow::CloseWindow(object()); }

void LVReviewPopup::onDisable()
{
    // Closing the window without submitting still counts as an answer, and the manager gets -1 for
    // it. After Submit it has already had the rating.
    if (didReview) return;
    if (const auto reviews = LVReviewManager::Instance()) reviews->HandleReviewSelected(-1);
}

// ------------------------------------------------------------------------------------------------ template

static std::vector<Ref<Image>> addStars(SceneObject& parent, LVReviewPopup* popup)
{
    SceneObject& row = addRow(parent, 150, 8);
    std::vector<Ref<Image>> stars;
    for (int i = 0; i < 5; i++) {
        Image& star = addPicture(row, "picture/star", {middle, {}, {136, 136}});
        stars.push_back(star);
        if (popup) {
            star.object().setName("Star " + toText(i + 1));
            // i is captured by value, so each star keeps its own index: "Star 4" passes 3.
            star.object().add<Button>().clicked.add(*popup, [popup, i] { popup->setCurrentStarRating(i); });
        }
    }
    return stars;
}

static CoinPrize addPrize(SceneObject& parent)
{
    const CoinPrize prize = addCoinPrize(parent);
    if (const RatingReward* own = RatingReward::ofEdition()) prize.coins.setPicture(skin(own->picture));
    return prize;
}

static void build(SceneObject& window, LVReviewPopup& popup)
{
    Card card = addCard(window, {"having_fun_q_upper", "HAVING FUN?"});
    popup.titleBannerText = card.title;
    popup.closeButton = card.close;

    SceneObject& review = addGroup(card);
    popup.reviewSection = review;
    addParagraph(review, {"review_question", "How many stars would you give us?"}, 48);
    popup.stars = addStars(review, &popup);
    popup.submitButton = addButton(review, {"submit_upper", "SUBMIT"});

    SceneObject& share = addGroup(card);
    popup.shareSection = share;
    popup.yourStars = addStars(share, nullptr);
    // The coin text ends in "and get" and runs on into the prize below it; the text for an
    // edition's own reward is a full question.
    addParagraph(share,
                 RatingReward::ofEdition()
                     ? Words{"review_share_question", "Can you help us out by rating us on the App Store?"}
                     : Words{"review_share", "Tell others about it in the store and get"},
                 48);
    popup.shareRewardText = addPrize(share).amount;
    popup.shareButton = addButton(share, {"rate_upper", "RATE"});

    SceneObject& feedback = addGroup(card);
    popup.feedbackSection = feedback;
    addIcon(addArea(feedback, "Picture", {middle, {}, {200, 180}}), "help", 160, palette().accent);
    addParagraph(feedback, {"review_feedback", "What can we do better? Our team reads every message."}, 48);
    popup.feedbackGiveButton = addButton(feedback, {"give_feedback_upper", "WRITE TO US"});
    popup.feedbackDeclineButton =
        addButton(feedback, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary);

    SceneObject& thanks = addGroup(card);
    popup.thanksSection = thanks;
    const CoinPrize prize = addPrize(thanks);
    popup.thanksRewardText = prize.amount;
    popup.collectButton = addButton(thanks, {"collect_upper", "COLLECT"});

    SceneObject& heart = addGroup(card);
    popup.f_thanksSection = heart;
    addPicture(heart, "picture/heart", {middle, {}, {210, 210}});
    popup.thanksFeedbackText = addParagraph(heart, "", 48);
    popup.continueButton = addButton(heart, {"continue_upper", "CONTINUE"});

    // coinsAnim stays null for such an edition, and OnClick_Collect takes that as the sign to
    // close at once.
    if (RatingReward::ofEdition()) return; // nothing counts coins there
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = prize.coins.object();
}
// The second function puts the window in a sample state: index 3 lights four of the five stars and
// enables Submit.
static const WindowTemplate<LVReviewPopup> review{
    build, [](LVReviewPopup& popup) { popup.setCurrentStarRating(3); }};
