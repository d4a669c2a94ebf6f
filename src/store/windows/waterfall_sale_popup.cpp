/*
 * Shows the waterfall sale with its price, value and countdown, all taken from the sale's manager,
 * and starts its purchase. The window closes when the time runs out, when the coin animation ends
 * or when a message about the connection takes over. AnimateCoins expects a balance that already
 * includes the bought coins.
 */
#include "store/windows/waterfall_sale_popup.h"

#include "app/scenes/scene_dictator.h"
#include "engine/base/values/format.h"
#include "player/currency_controller.h"
#include "presentation/behaviours/timer_text.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_template.h"
#include "store/offers/waterfall_sale.h"
#include "store/purchase_proxy.h"

void LVWaterfallSalePopup::onFirstFrame()
{
    const auto sale = LVWaterfallSaleManager::Instance();
    descriptionTxt->setText(
        formatText(Localization::Localize("#_coins_for_n_only_#", "{0} Coins for\nOnly {1}"),
                   sale->GetCoins(), sale->GetPrice()));
    valueTxt->setText(sale->GetValue());
    coinsAnimControl->OnCompleteCallback = [this] { close(); };
    BuyBtn->OnConnectionClick = [this](bool connected) { OnBuyClick(connected); };
    const int time = sale->GetSecondsRemainingForOffer();
    timer->showMinute = timer->showSecond = true;
    // Decided once from the time left at opening: 3,600 seconds or more show hours, 3,599 show
    // only minutes and seconds.
    timer->showHour = time >= 3600;
    timer->onCountDownComplete = [this] { close(); };
    // Format and callback are set before the time and the start, so they already apply to the
    // first display and to a very short countdown.
    timer->SetTime(time);
    timer->Run();
}

void LVWaterfallSalePopup::OnBuyClick(bool connected)
{
    const auto sale = LVWaterfallSaleManager::Instance();
    if (connected) {
        // Must be set before the purchase starts, so that it counts for the right place, level or
        // lobby.
        PurchaseProxy::setCurrentPurchasePoint(SceneDictator::IsInGameScene()
                                                   ? TrackerPurchasePoints::Game_Sale
                                                   : TrackerPurchasePoints::Lobby_Sale);
        // The button waits only for a purchase that has really begun; otherwise it can be tapped
        // again.
        if (sale->BuyWaterfallSpecial()) BuyBtn->WaitingStatus(true);
        return;
    }
    // Captures nothing of this window, which is closed by the time the message is answered. The
    // sale is then queued anew, provided its manager still exists.
    showWindow<LVMessagePopup>()->SetupInternetRequired([] {
        if (const auto again = LVWaterfallSaleManager::Instance()) again->queuePopup(false);
        return true;
    });
    close();
}

void LVWaterfallSalePopup::AnimateCoins(const Decimal& coins)
{
    timer->Stop(); // its time may run out while the coins are on their way
    const Decimal balance = CurrencyController::GetBalance();
    // With a balance of 12,000 after buying 5,000, the count runs from 7,000 to 12,000; its end
    // closes the window through OnCompleteCallback.
    coinsAnimControl->Play(balance - coins, balance);
}

static void build(SceneObject& window, LVWaterfallSalePopup& popup)
{
    Card card = addWindowCard(window, {"special_offer_upper", "SPECIAL OFFER"});
    popup.titleTxt = card.title;
    popup.CloseBtn = card.close;
    addPicture(card, "picture/coins_5", {middle, {}, {460, 340}}).keepAspect = true;
    popup.descriptionTxt = addParagraph(card, "", 64);
    SceneObject& value = addRow(card, 56, 14);
    popup.valueTxt2 = addWords(value, {"usual_price", "Usual price"}, 38, palette().ink.withAlpha(0.75f),
                               {middle, {}, {260, 56}});
    popup.valueTxt2->setAlign(TextAlign::Right);
    popup.valueTxt = addWords(value, "", 44, {middle, {}, {190, 56}});
    popup.valueTxt->setAlign(TextAlign::Left);
    SceneObject& time = addRow(card, 56, 14);
    addIcon(time, "clock", 46, palette().ink);
    popup.timer = addWords(time, "00:00", 44, {middle, {}, {160, 56}}).object().add<TimerText>();
    popup.BuyBtn = addNetworkedButton(card, {"get_it_upper", "GET IT"});
    // The button's own label, not a second text.
    popup.buyBtnTxt = popup.BuyBtn->label;
    // Added to the window rather than the card, so the coins can fly across all of it.
    popup.coinsAnimControl = addFilling(window, "Coins").add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<LVWaterfallSalePopup> waterfallSale{
    build, [](LVWaterfallSalePopup&) { LVWaterfallSaleManager::Instance()->GeneratePackages(); }};
