/*
 * Builds the daily bonus popup and carries a choice from the tap to the flying coins. What was
 * found and which state applies are read from the manager, and UpdateDailyBonusUI redraws from
 * them when the popup is enabled and when the notification of that name arrives. A tap takes two
 * steps: OnRewardButtonClick remembers the gift, and OnRewardButtonConnectionClick, told whether
 * there is a connection, reveals and books it. The end of the coins brings up the group that
 * offers another gift.
 */
#include "daily/windows/daily_bonus_popup.h"

#include "core/notification_center.h"
#include "daily/daily_bonus_manager.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "engine/ui/layout.h"
#include "player/currency_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "social/advertising/video_ads.h"
#include "social/analytics/events.h"

using BonusPopup = LVDailyBonusPopup;

static Ref<LVDailyBonusManager> bonus() { return LVDailyBonusManager::Instance(); }

void BonusPopup::onCreate()
{
    // Paired with RemoveVideoObserver in OnClick_CloseButton. ClosePopup alone closes the window
    // but leaves the observer in place.
    if (const auto manager = bonus()) manager->AddVideoObserver();
    NotificationCenter::DefaultCenter().AddObserver(*this, "UpdateDailyBonusUI");
    closeButton->clicked.add(*this, &BonusPopup::OnClick_CloseButton);
    buttonContinue->clicked.add(*this, &BonusPopup::OnClick_ContinueButton);
    pickAnotherButton->OnConnectionClick = [this](bool connected) { OnClick_PickAnotherButton(connected); };
    // Reaches the gifts that are children of rewardsParent at this moment. One added later would
    // still be remembered on a tap, but nothing would open it.
    for (SceneObject* reward : rewardsParent->children())
        reward->get<UGUINetworkedButton>()->OnConnectionClick = [this](bool connected) {
            OnRewardButtonConnectionClick(connected);
        };
}

void BonusPopup::onEnable()
{
    if (const auto manager = bonus()) manager->bonusPopup = object();
    UpdateDailyBonusUI();
}

void BonusPopup::UpdateLogic()
{
    const auto manager = bonus();
    // While coins fly this holds back, because OnCoinsAnimFinished shows the group itself. After
    // that it asks again and again, so the words about tomorrow give way to the video button as
    // soon as a video is ready.
    if (manager && manager->bonusUIstate == DailyBonusUIState::PICK_ANOTHER && !coinsFly)
        ShowPickAnotherGroup();
}

// ------------------------------------------------------------------------------------------- what it shows

void BonusPopup::UpdateDailyBonusUI()
{
    const auto manager = bonus();
    if (!manager) return;
    if (manager->bonusUIstate == DailyBonusUIState::PICK_ANOTHER) {
        ShowPickAnotherGroup();
    } else {
        HidePickAnotherGroup();
        ShowPickRewardText();
    }
    // A null pointer stands for "nothing opened yet" and clears the mark from any gift opened
    // before.
    UpdateReward(manager->revealedRewardInfo ? &*manager->revealedRewardInfo : nullptr);
}

void BonusPopup::ShowPickAnotherGroup()
{
    // Exactly one of the two shows: the video button, or the words to come back tomorrow that
    // stand in loadingVideoAnimation. The continue button shows either way, so the player can
    // leave without a video.
    const bool ready = ApplovinMaxPlugin::IsVideoAvailable();
    loadingVideoAnimation->setActive(!ready);
    watchVideoSprite->setActive(ready);
    pickARewardText->object().setActive(false);
    pickAnotherGroup->setActive(true);
    buttonContinue->object().setActive(true);
}

void BonusPopup::HidePickAnotherGroup()
{
    pickAnotherGroup->setActive(false);
    buttonContinue->object().setActive(false);
}

void BonusPopup::ShowPickRewardText() { pickARewardText->object().setActive(true); }

void BonusPopup::UpdateReward(const DailyBonusRevealedRewardInfo* info)
{
    // The old colour must come back before a new one is noted. Otherwise a second call for the
    // same gift would take the faded colour for the original: alpha 1 becomes 0.5, then 0.25.
    if (currentRevealedReward) currentRevealedReward->setColor(originalRewardCol);
    currentRevealedReward = nullptr;
    // revealedReward is the place among the row's children, counted from 0, so 1 means the second
    // gift. The row must therefore hold nothing but gifts, in a fixed order.
    SceneObject* chosen = info ? rewardsParent->child(static_cast<size_t>(info->revealedReward)) : nullptr;
    rewardDisplay->setActive(chosen != nullptr);
    if (!chosen) return;
    currentRevealedReward = chosen->child("Face/Gift")->get<Image>();
    originalRewardCol = currentRevealedReward->color();
    currentRevealedReward->setAlpha(originalRewardCol.a / 2);
    rewardDiplayText->setText(toText(info->revealedRewardAmount));
    // There is a single prize plate. It moves into the opened gift, and the zero position centres
    // it there.
    rewardDisplay->setParent(chosen, Keep::Local);
    rewardDisplay->transform().setAnchoredPosition({});
}

// ------------------------------------------------------------------------------------------------ choosing

void BonusPopup::OnRewardButtonConnectionClick(bool connected)
{
    const auto manager = bonus();
    if (!manager) return;
    if (!connected) {
        manager->HandleCollectingWithNoInternet();
        return;
    }
    if (manager->isWithdrawn) { // while the popup waited in the queue
        manager->CloseBonusPopup();
        return;
    }
    // One gift for each choice: as long as the manager holds a revealed reward, further taps do
    // nothing.
    if (manager->revealedRewardInfo || !rewardBtn) return;
    // An extra gift takes its amount from videoGift and is not credited here; an ordinary one
    // draws it with GetReward and is credited below.
    const bool extra = manager->bonusUIstate == DailyBonusUIState::EXTRA_REWARD;
    const DailyBonusRevealedRewardInfo found{rewardBtn->siblingIndex(),
                                             extra ? manager->videoGift : manager->GetReward()};
    manager->revealedRewardInfo = found;
    UpdateReward(&found);
    popIn(*rewardDisplay);

    // Lives to the end of the method and so spans both the credit and HandleCollected. The two
    // belong together: a credit without the note could be paid again, a note without the credit
    // would lose the coins.
    const Preferences::Together paidAndNoted(preferences());
    if (!extra) CurrencyController::CreditBalance(found.revealedRewardAmount, "Daily Bonus Reward");
    // Noted at once: whoever closes the popup while the coins still fly has collected all the same.
    manager->HandleCollected();
    if (!coinCollector) {
        OnCoinsAnimFinished();
        return;
    }
    // Set before Play, so that UpdateLogic already waits when the coins start.
    coinsFly = true;
    coinCollector->startAt(*rewardDisplay);
    coinCollector->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    // Read after the credit, so the count ends at the true balance: with a gift of 25 and a
    // balance of 250 it runs from 225 to 250.
    const Decimal balance = CurrencyController::GetBalance();
    coinCollector->Play(balance - found.revealedRewardAmount, balance);
}

void BonusPopup::OnCoinsAnimFinished()
{
    coinsFly = false;
    ShowPickAnotherGroup();
}

void BonusPopup::OnClick_PickAnotherButton(bool connected)
{
    // Asked anew, since a video that was ready when the group was drawn may be gone by the time of
    // the tap.
    if (ApplovinMaxPlugin::IsVideoAvailable()) bonus()->ShowVideo(connected);
}

void BonusPopup::ClosePopup() { FBGWindow::CloseWindow(object()); }

void BonusPopup::OnClick_CloseButton()
{
    // The manager is fetched once and used on both sides of the closing: observer and flag are
    // dealt with first, and the popups that follow come only after this window has been told to
    // close.
    const auto manager = bonus();
    if (manager) {
        manager->RemoveVideoObserver();
        manager->isDefaultRewardCollected = false;
    }
    ClosePopup();
    if (manager) manager->ShowPostPopups();
}

// ----------------------------------------------------------------------------------------------- the looks

// One after the other they hop, so that fingers itch.
static Tween hopping(SceneObject& gift, float delay)
{
    const Vec3 home = gift.transform().localPosition();
    // The waits add up to 2.4 for every gift, so the rounds are equally long and the gifts never
    // drift together. A delay above 2.4 would make the second wait negative.
    return Sequence(gift).wait(delay).append(jumpTo(gift, home, 22, 1, 0.45f)).wait(2.4f - delay).loops(-1);
}

static void addGift(SceneObject& row, BonusPopup& popup, const char* name)
{
    auto& button = addNetworkedButton(row, "", ButtonKind::Secondary, {middle, {}, {216, 264}});
    SceneObject& gift = button.object();
    gift.setName(name);
    // UpdateReward looks the picture up by the path "Face/Gift", so these two names must stay as
    // they are.
    button.face->object().setName("Face");
    Image& picture = addPicture(button.face->object(), "picture/gift", {middle, {}, {190, 190}});
    picture.takesInput = false;
    picture.object().setName("Gift");
    // The gift is in the row by now and counts itself: the delays are 0.25, 0.5 and 0.75.
    hopping(picture.object(), 0.25f * static_cast<float>(row.children().size()));
    button.clicked.add(popup, [&popup, &gift] { popup.OnRewardButtonClick(gift); });
}

static void build(SceneObject& window, BonusPopup& popup)
{
    Card card = addCard(window, {"daily_bonus_upper", "DAILY BONUS"}, 900);
    // It grows downwards, so that the gifts stay where the finger is.
    card.object.transform().setPivot(top);
    card.object.transform().setAnchoredPosition({0, 440});
    popup.closeButton = card.close;
    SceneObject& row = addRow(card, 270, 30);
    popup.rewardsParent = row;
    for (const char* name : {"Gift 1", "Gift 2", "Gift 3"}) addGift(row, popup, name);
    SceneObject& prize = addPicture(card, "panel/plate", {middle, {}, {190, 84}}).object();
    // The plate starts as a child of the card, where it would otherwise take up a place in the
    // layout.
    prize.add<LayoutEntry>().ignored = true;
    prize.setName("Prize");
    popup.rewardDisplay = prize;
    addPicture(prize, "coin", {leftEdge, {14, 0}, {62, 62}}).takesInput = false;
    popup.rewardDiplayText = addWords(prize, "", 52, Color::white(), {rightEdge, {-22, 0}, {92, 66}});
    prize.setActive(false);

    popup.pickARewardText = addParagraph(card, {"pick_a_reward", "Pick a gift!"}, 56);
    SceneObject& another = addGroup(card, 20);
    popup.pickAnotherGroup = another;
    popup.loadingVideoAnimation =
        addParagraph(another, {"come_back_tomorrow", "Come back tomorrow for another gift!"}, 48).object();
    SceneObject& video = addGroup(another, 24);
    popup.watchVideoSprite = video;
    addParagraph(video, {"pick_another_explanation", "Watch a quick video to open another gift."}, 48);
    auto& watch = addNetworkedButton(video, {"pick_another_upper", "PICK ANOTHER"}, ButtonKind::Good);
    watch.setIcon("video");
    popup.pickAnotherButton = watch;
    popup.buttonContinue = addButton(card, {"continue_upper", "CONTINUE"});
    popup.coinCollector = popup.object().add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<LVDailyBonusPopup> bonusPopup{build, [](LVDailyBonusPopup&) {}};
