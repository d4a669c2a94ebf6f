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
#include "social/analytics/tracking.h"
#include "social/reminders/review.h"
#include "social/support.h"

void LVReviewPopup::onCreate()
{
    closeButton->clicked.add(*this, &LVReviewPopup::Close);
    submitButton->clicked.add(*this, &LVReviewPopup::OnClick_Submit);
    shareButton->clicked.add(*this, &LVReviewPopup::OnClick_Share);
    feedbackGiveButton->clicked.add(*this, &LVReviewPopup::OnClick_Feedback);
    feedbackDeclineButton->clicked.add(*this, &LVReviewPopup::Close);
    collectButton->clicked.add(*this, &LVReviewPopup::OnClick_Collect);
    continueButton->clicked.add(*this, &LVReviewPopup::Close);
}

void LVReviewPopup::onEnable()
{
    rateReward = App::getGameEcon().ratingReward;
    shareRewardText->setText(formatted(rateReward, App::getGameEcon().numberFormatInt));
    thanksRewardText->setText(shareRewardText->text());
    closeButton->object().setActive(true);
    show(reviewSection.get(), "having_fun_q_upper", "HAVING FUN?");
    setCurrentStarRating(-1);
}

void LVReviewPopup::show(SceneObject* section, const char* key, const char* title)
{
    titleBannerText->setText(formatText(App::getGameEcon().titleFormat(), Localization::Localize(key, title)));
    for (const auto& other : {reviewSection, shareSection, feedbackSection, thanksSection, f_thanksSection})
        other->setActive(other.get() == section);
}

static void light(std::vector<Ref<Image>>& stars, int index)
{
    for (int i = 0; i < int(stars.size()); i++) stars[size_t(i)]->setPicture(skin(i <= index ? "picture/star" : "picture/star_empty"));
}

void LVReviewPopup::setCurrentStarRating(int index)
{
    currentStarRating = index;
    light(stars, index);
    submitButton->setInteractable(index >= 0);
}

void LVReviewPopup::OnClick_Submit()
{
    didReview = true;
    if (const auto reviews = LVReviewManager::Instance()) reviews->HandleReviewSelected(CurrentStarRating());
    if (CurrentStarRating() == 5) {
        light(yourStars, currentStarRating);
        show(shareSection.get(), "thank_you_e_upper", "THANK YOU!");
    } else if (CurrentStarRating() < 3) {
        show(feedbackSection.get(), "thank_you_e_upper", "THANK YOU!");
    } else {
        SetupThanks(false);
    }
}

void LVReviewPopup::SetupThanks(bool fromRating)
{
    closeButton->object().setActive(!fromRating);
    thanksFeedbackText->setText(
        formatText(Localization::Localize("lvreviewpopup_feedback_rating", "Your feedback helps make {0} the best game possible!"),
                   App::Configuration()->appConfig->gameName));
    show(fromRating ? thanksSection.get() : f_thanksSection.get(), "thank_you_e_upper", "THANK YOU!");
}

void LVReviewPopup::OnClick_Share()
{
    SetupThanks(true);
    TrackingComponentBase::setCurrentIntent(AppPauseIntent::Ratings);
    openAddress(App::Configuration()->appConfig->Free_Android.marketUrl);
}

void LVReviewPopup::OnClick_Feedback()
{
    SetupThanks(false);
    HelpshiftPlugin::ShowSupport("");
}

void LVReviewPopup::OnClick_Collect()
{
    if (!collectButton->interactable()) return;
    collectButton->setInteractable(false);
    const Decimal before = CurrencyController::GetBalance();
    CurrencyController::CreditBalance(rateReward, "Rate Bonus");
    coinsAnim->OnCompleteCallback = [this] { Close(); };
    coinsAnim->Play(before, CurrencyController::GetBalance());
}

void LVReviewPopup::Close()
{
    FBGWindow::CloseWindow(object());
}

void LVReviewPopup::onDisable()
{
    if (didReview) return;
    if (const auto reviews = LVReviewManager::Instance()) reviews->HandleReviewSelected(-1);
}

// ---------------------------------------------------------------------------------------------------------- template

static std::vector<Ref<Image>> addStars(SceneObject& parent, LVReviewPopup* popup)
{
    SceneObject& row = addRow(parent, 150, 8);
    std::vector<Ref<Image>> stars;
    for (int i = 0; i < 5; i++) {
        Image& star = addPicture(row, "picture/star", {middle, {}, {136, 136}});
        stars.push_back(star);
        if (popup) {
            star.object().setName("Star " + toText(i + 1));
            star.object().add<Button>().clicked.add(*popup, [popup, i] { popup->setCurrentStarRating(i); });
        }
    }
    return stars;
}

static Text& addPrize(SceneObject& parent, Ref<SceneObject>* coins = nullptr)
{
    SceneObject& prize = addArea(parent, "Prize", {middle, {}, {420, 180}});
    Image& picture = addPicture(prize, "picture/coins", {middle, {-110, 0}, {170, 170}});
    if (coins) *coins = picture.object();
    return addWords(prize, "", 84, {middle, {100, 0}, {220, 120}});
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
    addParagraph(share, {"review_share", "Tell others about it in the store and get"}, 48);
    popup.shareRewardText = addPrize(share);
    popup.shareButton = addButton(share, {"rate_upper", "RATE"});

    SceneObject& feedback = addGroup(card);
    popup.feedbackSection = feedback;
    addIcon(addArea(feedback, "Picture", {middle, {}, {200, 180}}), "help", 160, palette().accent);
    addParagraph(feedback, {"review_feedback", "What can we do better? Our team reads every message."}, 48);
    popup.feedbackGiveButton = addButton(feedback, {"give_feedback_upper", "WRITE TO US"});
    popup.feedbackDeclineButton = addButton(feedback, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary);

    SceneObject& thanks = addGroup(card);
    popup.thanksSection = thanks;
    Ref<SceneObject> coins;
    popup.thanksRewardText = addPrize(thanks, &coins);
    popup.collectButton = addButton(thanks, {"collect_upper", "COLLECT"});

    SceneObject& heart = addGroup(card);
    popup.f_thanksSection = heart;
    addPicture(heart, "picture/heart", {middle, {}, {210, 210}});
    popup.thanksFeedbackText = addParagraph(heart, "", 48);
    popup.continueButton = addButton(heart, {"continue_upper", "CONTINUE"});

    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = coins;
}
static const WindowTemplate<LVReviewPopup> review{build, [](LVReviewPopup& popup) { popup.setCurrentStarRating(3); }};
