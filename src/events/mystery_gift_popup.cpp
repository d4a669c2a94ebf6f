/*
 * Slides a reminder line in and out, and takes the gift window from its button to its closing.
 * ShowMessage raises isMessageShowing and the end of the slide lowers it, so messages never
 * overlap. In the window, the button leads to OnCollect, 1.5 seconds later to PlayCoinsAnim and,
 * through the callback set in onCreate, to OnCoinsAnimFinished.
 */
#include "events/mystery_gift_popup.h"

#include "app/app.h"
#include "engine/ui/selectable.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/pieces.h"
#include "presentation/windows/window.h"

// ------------------------------------------------------------------------------------------------- message

static constexpr float inSight = 0, outOfSight = 300; // above its place

void MysteryGiftFlyoutMessage::onFirstFrame()
{
    // A message may have been asked for before the first frame; it must then stay visible.
    if (!isMessageShowing) message_group->setActive(false);
}

bool MysteryGiftFlyoutMessage::ShowMessage(const std::string& message)
{
    if (isMessageShowing) return false;
    isMessageShowing = true;
    message_text->setText(message);
    message_group->setActive(true);
    startRoutine(slide());
    return true;
}

Routine MysteryGiftFlyoutMessage::slide()
{
    SceneObject& group = *message_group;
    const float x = group.transform().anchoredPosition().x;
    co_await seconds(0.5f);
    moveAnchoredTo(group, {x, inSight}, 0.25f);
    // The movement isn't waited for by itself, so this covers its 0.25 seconds and 2.5 more for
    // reading.
    co_await seconds(0.25f + 2.5f);
    moveAnchoredTo(group, {x, outOfSight}, 0.25f).onComplete([this] {
        message_group->setActive(false);
        isMessageShowing = false;
    });
}

void addMysteryGiftMessage(SceneObject& canvas)
{
    // Over the name of the level, where it covers nothing that one plays with.
    SceneObject& place = addArea(canvas, "Mystery Gift Message", {top, {-62, -36}, {600, 120}});
    auto& message = place.add<MysteryGiftFlyoutMessage>();
    // The plate starts 300 above its place; slide keeps its x and changes the height alone.
    Image& plate = addPicture(place, "shape/pill", {middle, {0, outOfSight}, {600, 112}});
    plate.takesInput = false;
    plate.setColor(palette().accent);
    message.message_group = plate.object();
    message.message_text = addWords(plate.object(), "", 38, palette().on);
    message.message_text->transform().fillParent(110, 4, 30, 4); // beside the gift
    addPicture(*message.message_group, "picture/gift", {leftEdge, {-8, 6}, {112, 112}});
}

// --------------------------------------------------------------------------------------------------- popup

void LVMysteryGiftPopup::onCreate()
{
    coinsAnim->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    collectButton->clicked.add(*this, [this] { OnCollect(); });
}

void LVMysteryGiftPopup::onEnable()
{
    logError("Override me, I am virtual", this);
    coinAmountText->setText(toText(App::getGameEcon().mysteryGiftReward));
}

void LVMysteryGiftPopup::OnCollect()
{
    logError("Override me, I am virtual", this);
    callLater(1.5f, [this] { PlayCoinsAnim(); });
}

void LVMysteryGiftPopup::PlayCoinsAnim()
{
    // The gift is in the balance already, so the count starts below it: with 1,000 coins and a
    // gift of 200 it runs from 800 to 1,000.
    const Decimal coins = App::Player()->credits();
    coinsAnim->Play(coins - App::getGameEcon().mysteryGiftReward, coins);
}

void LVMysteryGiftPopup::OnCoinsAnimFinished()
{
    CurrencyController::HandleBalanceChanged();
    FBGWindow::CloseWindow(object());
}
