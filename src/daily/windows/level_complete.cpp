/*
 * Settles a finished stage of the daily challenge. UpdateUIForDay shows one of two groups, by
 * whether the stars reach REQUIRED_STARS, and fills it from the manager. Collect and continue both
 * lead to GrantCompleteReward, which has the manager pay and then lets the coins fly; their end
 * closes the window and brings up the challenge popup. Retry closes the window first and then buys
 * another try, or opens the store when the purchase does not go through.
 */
#include "daily/windows/level_complete.h"

#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/log.h"
#include "engine/draw/particles.h"
#include "player/currency_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/effects.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

#include <algorithm>

using Manager = LVDailyChallengeManager;
using Window = LVDailyChallengeLevelComplete;

void Window::onCreate()
{
    button_retry_less_stars->clicked.add(*this, &Window::OnRetryButtonClicked);
    button_continue_less_stars->clicked.add(*this, &Window::GrantCompleteReward);
    button_continue_completed->clicked.add(*this, &Window::GrantCompleteReward);
    // The way out after a payment hangs on this callback: GrantCompleteReward switches the buttons
    // off, and only the end of the coins closes the window.
    if (coinsAnim) coinsAnim->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
}

void Window::onEnable()
{
    UpdateUIForDay();
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void Window::UpdateUIForDay()
{
    // The check below also covers showStars and GetStarPosition, which fetch the tier again
    // without testing it. Call them only when there is a current tier.
    const DailyChallengeTier* tier = Manager::GetCurrentTier();
    if (!Manager::AnyChallengeAvailable() || !tier) {
        // Too late for a reward. What comes next leads out of the finished level.
        Manager::setWaitingReward(0);
        ShowDailyChallengePopup();
        Close();
        return;
    }
    const bool morning = Manager::MorningChallengeAvailableNow();
    sun->setActive(morning);
    moon->setActive(!morning);
    const bool all = Manager::CompletedStars >= Manager::REQUIRED_STARS;
    lessStarsGroup->setActive(!all);
    fullStarsGroup->setActive(all);
    const auto manager = Manager::Instance();
    // A preview of the payment, doubled when the partner has finished too: a tier reward of 50
    // shows as 100. GrantCompleteReward replaces it with what was really paid.
    reward->setText(toText(tier->GetReward() * (manager && manager->IsPartnerCompletionSuccess() ? 2 : 1)));
    // Undoes the lock from GrantCompleteReward, in case the same window is shown a second time.
    allowClicks(true);
    // Everything from here on fills the group for fewer stars, which is hidden in this case.
    if (all) return;
    description->setText(morning ? Localization::Localize("daily_challenge_morning_description",
                                                          "Collect more Suns to earn 3 Stars!")
                                 : Localization::Localize("daily_challenge_evening_description",
                                                          "Collect more Moons to earn 3 Stars!"));
    retryUnlockAmount->setText(toText(Manager::RetryCost()));
    showStars();
    // Back to empty first, so that the bar runs up to the progress each time the window shows.
    progress->setValue(0);
    progress->slideTo(Manager::CurrentProgressPercentage);
}

// Turns a threshold in percent into an offset from the middle of the bar. On a bar 600 long, 75
// gives 450 - 300 = 150 to the right, 50 gives the middle and 0 the left end. The index must lie
// within starThresholds.
Vec2 Window::GetStarPosition(int index, float parentLength) const
{
    const auto& thresholds = Manager::GetCurrentTier()->starThresholds;
    return {static_cast<float>(thresholds[static_cast<size_t>(index)]) * parentLength / 100 -
                parentLength / 2,
            4};
}

void Window::showStars()
{
    // Stars from an earlier showing go first, or the new ones would pile up on them.
    for (SceneObject* star : progressParent->children()) star->destroy();
    const auto& thresholds = Manager::GetCurrentTier()->starThresholds;
    // The smaller of the two counts is the limit, so a tier with fewer thresholds gets fewer stars
    // and no index runs past the list.
    for (int i = 0; i < std::min<int>(Manager::REQUIRED_STARS, static_cast<int>(thresholds.size())); i++) {
        const bool earned = i < Manager::CompletedStars;
        Image& star =
            addPicture(*progressParent, earned ? "picture/star" : "picture/star_empty",
                       {middle, GetStarPosition(i, progressParent->transform().size().x), {96, 96}});
        // Earned stars pop in one after another, with delays of 0.3, 0.45 and so on; the empty
        // ones just stand there.
        if (earned) popIn(star.object(), 0.3f + 0.15f * static_cast<float>(i));
    }
}

void Window::OnRetryButtonClicked()
{
    if (!Manager::StageIsOfOpenChallenge()) { // it closed while the player thought it over
        GrantCompleteReward();
        return;
    }
    // The window closes before the purchase is tried, and nothing below touches its members. If
    // BuyRetry fails, the store opens and is handed a way to reopen this window, so that the
    // player can try again.
    Close();
    if (Manager::Instance()->BuyRetry()) return;
    PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_DailyChallengeRetry_OOC);
    openStore(true, reopen<LVDailyChallengeLevelComplete>());
}

void Window::GrantCompleteReward()
{
    // Tested before anything is paid, because without the animation no callback would lead on from
    // here.
    if (!coinsAnim) {
        logError("coinsAnim is not properly set up!");
        return;
    }
    // Locked before PayReward, so that a second tap cannot ask for the payment again while the
    // coins fly.
    allowClicks(false);
    Decimal amount = Manager::Instance()->PayReward();
    if (coinsAnim->reward) amount += *coinsAnim->reward; // the word-guessing game has given it
    // Read after the payment, which it therefore contains: with 50 paid and a balance of 350 the
    // coins count from 300 to 350.
    const Decimal balance = CurrencyController::GetBalance();
    // With nothing to count there is no flight to wait for, so the window takes its last step at
    // once.
    if (amount == 0) {
        OnCoinsAnimFinished();
        return;
    }
    reward->setText(toText(amount)); // the server may have told of the partner since the window opened
    coinsAnim->Play(balance - amount, balance);
}

void Window::Continue()
{
    const DailyChallengeTier* tier = Manager::GetLastFinishedTier();
    const Decimal balance = CurrencyController::GetBalance();
    if (coinsAnim && tier)
        coinsAnim->Play(balance - tier->GetReward(), balance);
    else
        OnCoinsAnimFinished();
}

void Window::OnCoinsAnimFinished()
{
    Close();
    ShowDailyChallengePopup();
}

void Window::ShowDailyChallengePopup() { showWindow<LVDailyChallengeV2Popup>(); }
void Window::Close() { FBGWindow::CloseWindow(object()); }

void Window::allowClicks(bool allow)
{
    for (const auto& button :
         {button_continue_less_stars, button_retry_less_stars, button_continue_completed})
        button->setInteractable(allow);
}

// ----------------------------------------------------------------------------------------------- the looks

static void build(SceneObject& window, Window& complete)
{
    Card card = addLastingCard(window, {"stage_complete_upper", "WELL DONE!"});
    SceneObject& sky = addArea(card, "Sky", {middle, {}, {300, 230}});
    Image& light = addPicture(sky, "shape/glow", {middle, {}, {420, 420}});
    light.setColor(palette().glow);
    light.takesInput = false;
    complete.sun = addPicture(sky, "picture/sun", {middle, {}, {230, 230}}).object();
    complete.moon = addPicture(sky, "picture/moon", {middle, {}, {230, 230}}).object();

    SceneObject& less = addGroup(card);
    complete.lessStarsGroup = less;
    complete.description = addParagraph(less, "", 50);
    SceneObject& room = addArea(less, "Progress", {middle, {}, {640, 120}});
    complete.progress = addProgressBar(room);
    // It fills the bar, so its width is the length that GetStarPosition needs to set the stars at
    // their thresholds.
    complete.progressParent = addFilling(complete.progress->object(), "Stars");
    KitButton& retry = addButton(less, {"retry_upper", "RETRY"});
    complete.button_retry_less_stars = retry;
    // The wide margin of 290 keeps the word clear of the price, which takes 26 + 220 = 246 from
    // the right edge.
    retry.label->transform().fillParent(32, 8, 290, 8);
    SceneObject& price =
        addPicture(retry.face->object(), "panel/plate", {rightEdge, {-26, 4}, {220, 84}}).object();
    addPicture(price, "coin", {leftEdge, {14, 0}, {60, 60}}).takesInput = false;
    complete.retryUnlockAmount = addWords(price, "", 46, Color::white(), {rightEdge, {-20, 0}, {120, 60}});
    complete.button_continue_less_stars =
        addButton(less, {"continue_upper", "CONTINUE"}, ButtonKind::Secondary);

    SceneObject& full = addGroup(card);
    complete.fullStarsGroup = full;
    SceneObject& stars = addRow(full, 170, 12);
    // These are drawn as earned without asking for the count, since the group shows only when the
    // required stars are all there.
    for (const float size : {140.f, 170.f, 140.f})
        addPicture(stars, "picture/star", {middle, {}, {size, size}});
    SceneObject& prize = addArea(full, "Prize", {middle, {}, {400, 110}});
    addPicture(prize, "coin", {middle, {-80, 0}, {104, 104}});
    complete.reward = addWords(prize, "", 92, {middle, {70, 0}, {190, 110}});
    complete.button_continue_completed = addButton(full, {"collect_upper", "COLLECT"});

    addConfetti(window);
    complete.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<Window> levelComplete{build};
