/*
 * Builds the subscription's popup and moves it between its faces: one sells the ticket, one gives
 * the day's coins, one counts down, one explains, and a message can take their place. Init chooses
 * among the first three by what the handler says; a finished purchase, an answered message and a
 * countdown that has run out all lead back to it. Buying and collecting go through the
 * subscription manager, whose results come back by event, sometimes before the call returns, so
 * listeners and button states are set before asking.
 */
#include "store/subscription/subscription_popup.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "core/util/text_extension.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "store/subscription/subscription_handler.h"
#include "store/subscription/subscription_manager.h"
#include "store/windows/store_controller.h"

static std::string dailyCoins()
{
    return formatted(LVSubscriptionManager::Instance()->promoDailyCoinsAmount(),
                     App::getGameEcon().numberFormatInt);
}

static std::string appleName() { return App::getBehavior().metaGameBehavior().GetGoldenAppleNameForGame(); }

// Most editions give no apples, and name what nobody can earn there: the ticket promises none of it.
static std::string withApples(const std::string& text, const std::string& without)
{
    // A template comes back either way, its placeholders still to be filled. The choice hangs on
    // the name alone, so this literal must match what appleName gives.
    return appleName() == "League Points" ? without : text;
}

// Needs the buttons that the build functions below hand to the popup, so it must run after them.
void LVSubscriptionPopup::InitMonoSingleton()
{
    promoCloseButton->clicked.add(*this, &LVSubscriptionPopup::ClosePopup);
    statusInfoButton->clicked.add(*this, &LVSubscriptionPopup::InitInfoPopup);
    infoCloseButton->clicked.add(*this, &LVSubscriptionPopup::CloseInfo);
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
}

// Null hides all the faces. The message is hidden too, so whoever wants it shown has to switch it
// on afterwards, as showMessage does.
void LVSubscriptionPopup::showOnly(SceneObject* face)
{
    for (const auto& each : {promoObject, collectObject, statusObject, infoObject})
        each->setActive(each == face);
    localMessagePopup->object().setActive(false);
}

// Whether the ticket is active is asked before the coins, so one that has run out leads to the
// offer whatever CanCollect would say.
void LVSubscriptionPopup::Init()
{
    const auto handler = SubscriptionHandler::Instance();
    if (!handler->IsActive())
        InitPromoPopup();
    else if (handler->CanCollect())
        InitCollectPopup();
    else
        InitStatusPopup();
}

void LVSubscriptionPopup::setPromoButtons(bool interactable)
{
    promoPurchaseButton->WaitingStatus(!interactable);
    promoCloseButton->setInteractable(interactable);
}

void LVSubscriptionPopup::InitPromoPopup()
{
    const std::string cost = LVSubscriptionManager::Instance()->promoCost;
    promoPurchaseButton->OnConnectionClick = [this](bool connected) { tryClickPurchase(connected); };
    // With 1000 coins a day, {0} becomes 1000 in the game's number format, {1} the price and {2}
    // the apples' name. The default text without apples has no {2}, so the same three arguments
    // serve both.
    promoDescText->setText(formatText(
        withApples(Localization::Localize("golden_ticket_promo_popup_text",
                                          "With Golden Ticket, get {0} free coins everyday, and earn double "
                                          "{2}. Automatically renews each week for {1}"),
                   Localization::Localize("golden_ticket_promo_coins",
                                          "With Golden Ticket, get {0} free coins everyday. Automatically "
                                          "renews each week for {1}")),
        dailyCoins(), cost, appleName()));
    promoPurchaseCostText->setText(cost);
    promoDailyCoins->setText(
        formatText(Localization::Localize("golden_ticket_benefits_1", "{0} Daily Coins"), dailyCoins()));
    secondaryDescText->setText(formatText(
        Localization::Localize(
            "golden_ticket_subscribe_info",
            "You may cancel anytime through your cell phone account settings, at least 24 hours before the "
            "end of your current period, and your benefits continue through the end of your subscription "
            "period. Payments will be charged to your {0} account."),
        Localization::Localize("googlePlayStore", "Google Play")));
    showOnly(promoObject.get());
    setPromoButtons(true);
}

void LVSubscriptionPopup::tryClickPurchase(bool connected)
{
    if (!connected) {
        ShowInternetRequired();
        return;
    }
    // Both listeners are taken off before they are added, since an earlier try may have left one
    // behind: ShowPurchaseFailed removes only its own.
    auto& failed = LVStoreController::Instance()->OnStorePurchaseFailed;
    failed.remove(*this);
    failed.add(*this, &LVSubscriptionPopup::ShowPurchaseFailed);
    // Locked before TryPurchase, which can fail within the call and unlock the buttons again.
    // Locked after it, the purchase button would go on waiting for a result that has already come.
    setPromoButtons(false);
    const auto subscriptions = LVSubscriptionManager::Instance();
    subscriptions->purchaseResult.remove(*this);
    subscriptions->purchaseResult.add(*this, &LVSubscriptionPopup::OnPurchaseAttemptResult);
    subscriptions->TryPurchase();
    // The payment may take days; nobody has to wait here for it.
    promoCloseButton->callLater(5, [this] { promoCloseButton->setInteractable(true); });
}

// Ends the listening that tryClickPurchase began. A failure only frees the buttons, as the offer
// needs no new texts; a success asks the handler anew through Init, which can then turn to the
// coins or the countdown.
void LVSubscriptionPopup::OnPurchaseAttemptResult(bool ok)
{
    LVSubscriptionManager::Instance()->purchaseResult.remove(*this);
    LVStoreController::Instance()->OnStorePurchaseFailed.remove(*this);
    if (!ok) {
        setPromoButtons(true);
        return;
    }
    if (const auto server = ServerHandler::Instance()) server->RequestDataFlush();
    Init();
}

void LVSubscriptionPopup::InitCollectPopup()
{
    coinCollectAmountText->setText(dailyCoins());
    collectButton->OnConnectionClick = [this](bool connected) { OnConnectedCollectClick(connected); };
    showOnly(collectObject.get());
}

void LVSubscriptionPopup::OnConnectedCollectClick(bool connected)
{
    if (connected)
        DoCollect();
    else
        ShowInternetRequired();
}

void LVSubscriptionPopup::DoCollect()
{
    // The button waits before the question is put, because UITryCollect answers false at once when
    // no coins are due, and CollectAttemptResult then ends the waiting.
    collectButton->WaitingStatus(true);
    const auto subscriptions = LVSubscriptionManager::Instance();
    subscriptions->onCollectAttemptResult.remove(*this);
    subscriptions->onCollectAttemptResult.add(*this, &LVSubscriptionPopup::CollectAttemptResult);
    subscriptions->UITryCollect();
}

// Comes after DoCollect, or later, when a lost answer turns up while another face is showing. That
// is why success stops the countdown and sets up the collect face again: the countdown could
// otherwise call Init in the middle of the animation.
void LVSubscriptionPopup::CollectAttemptResult(bool ok)
{
    collectButton->WaitingStatus(false);
    if (!ok) {
        ShowInternetRequired(); // and it goes on listening: the coins may still come with the server's next
                                // word
        return;
    }
    const auto subscriptions = LVSubscriptionManager::Instance();
    subscriptions->onCollectAttemptResult.remove(*this);
    stopRoutine(timer);
    InitCollectPopup();
    collectButton->setInteractable(false);
    // The manager has credited the coins before raising this event. With 1000 coins a day and a
    // balance of 5000 now, the counter starts at 4000 and runs up to 5000.
    const Decimal balance = CurrencyController::GetBalance(),
                  before = balance - subscriptions->promoDailyCoinsAmount();
    collectCoinCollector->OnCompleteCallback = [this] { ClosePopup(); };
    collectCoinCollector->Set(before);
    collectCoinCollector->Play(before, balance);
}

void LVSubscriptionPopup::InitStatusPopup()
{
    statusText->setText(formatText(
        withApples(Localization::Localize("golden_ticket_status_popup_text",
                                          "Your next {0} free daily coins are coming soon! Don't forget you "
                                          "are earning double {1}"),
                   Localization::Localize("golden_ticket_status_coins",
                                          "Your next {0} free daily coins are coming soon!")),
        dailyCoins(), appleName()));
    showOnly(statusObject.get());
    // However often this face is set up, one countdown runs: the old one ends before the new one
    // starts.
    stopRoutine(timer);
    timer = startRoutine(updateStatusTime());
}

// Runs as long as the popup is active, not just its status face. It goes on under the info page
// too, and replaces that page once coins are due or the ticket ends.
Routine LVSubscriptionPopup::updateStatusTime()
{
    while (object().activeInScene()) {
        const auto subscriptions = LVSubscriptionManager::Instance();
        // Init asks the handler the same questions, so it turns to the offer or the coins and not
        // to the status face, which would stop the very routine that called it. Past this test the
        // ticket is active, as getNextCollectTime needs.
        if (subscriptions->canCollectSubscription() || !subscriptions->hasSubscription()) {
            Init();
            co_return;
        }
        const TimeSpan left = subscriptions->getNextCollectTime() - DateTimeCheat::UtcNow();
        // Collected at 10:00 yesterday, with the clock now at 09:59:30, this shows 30 seconds. If
        // the day is over and the handler doesn't yet offer the coins, it stands at zero and
        // doesn't turn negative.
        statusCoinTimer->setText(GenericStringExtentions::ToString(std::max(left, TimeSpan())));
        co_await seconds(1);
    }
}

void LVSubscriptionPopup::InitInfoPopup()
{
    const std::string lines[] = {
        Localization::Localize("golden_ticket_info_1",
                               "Golden Ticket is a weekly, automatically renewing subscription"),
        withApples(
            Localization::Localize(
                "golden_ticket_info_2",
                "While you have a Golden Ticket, you earn double {0} and collect free coins every day"),
            Localization::Localize("golden_ticket_info_coins",
                                   "While you have a Golden Ticket, you collect free coins every day")),
        Localization::Localize("golden_ticket_info_3",
                               "If you miss a day of free coins, unfortunately they go away"),
        Localization::Localize("golden_ticket_info_4",
                               "You may cancel anytime through your cell phone account settings, and your "
                               "benefits continue through the end of your subscription period")};
    // The loop goes by the widgets, so there must be a text here for each of them. Of the default
    // texts only the second has a place for the apples' name.
    for (size_t i = 0; i < infoLines.size(); i++) infoLines[i]->setText(formatText(lines[i], appleName()));
    showOnly(infoObject.get());
}

// The info button sits on the status face, so closing returns there, which also starts the
// countdown afresh.
void LVSubscriptionPopup::CloseInfo() { InitStatusPopup(); }

// Hiding the popup is left to the action. It is taken out before it runs, so a second close, such
// as a click just as the coin animation ends, finds nothing to do, and the action itself may set a
// new one.
void LVSubscriptionPopup::ClosePopup()
{
    if (const auto action = std::exchange(onCloseAction, nullptr)) action();
}

// The answer goes to Init and not back to the face shown before, since the ticket's state may have
// changed while the message was read.
void LVSubscriptionPopup::showMessage(const std::string& title, const std::string& message)
{
    showOnly(nullptr);
    localMessagePopup->object().setActive(true);
    localMessagePopup->SetupMessage(title, message, {true, false}, {Localization::Localize("ok_upper", "OK")},
                                    false, {[this] {
                                        Init();
                                        return false;
                                    }});
}

void LVSubscriptionPopup::ShowInternetRequired()
{
    showMessage(internetRequiredTitle(), internetRequiredText());
}

// Heard once for each try. Answering the message leads through Init, and if the offer comes up
// again, InitPromoPopup unlocks the buttons that the try had locked.
void LVSubscriptionPopup::ShowPurchaseFailed(const std::string& title, const std::string& message)
{
    LVStoreController::Instance()->OnStorePurchaseFailed.remove(*this);
    showMessage(title, message);
}

// A failed collection leaves the popup listening, and so does a purchase without a result yet;
// whatever is still registered is taken off here.
void LVSubscriptionPopup::onDestroy()
{
    if (const auto store = LVStoreController::Instance()) store->OnStorePurchaseFailed.remove(*this);
    if (const auto subscriptions = LVSubscriptionManager::Instance()) {
        subscriptions->onCollectAttemptResult.remove(*this);
        subscriptions->purchaseResult.remove(*this);
    }
}

// ------------------------------------------------------------------------------------------------ building

namespace {

const Words ticketTitle{"golden_ticket_upper", "GOLDEN TICKET"};

// Each face is a card of its own.
Card addFace(SceneObject& root, LVSubscriptionPopup& popup, const char* picture)
{
    Card card = addCard(root, ticketTitle);
    card.close->clicked.add(popup, &LVSubscriptionPopup::ClosePopup);
    if (picture) addPicture(card, picture, {middle, {}, {360, 230}}).keepAspect = true;
    return card;
}

// What the ticket brings: a picture and a few words.
Text& addBenefit(SceneObject& card, const char* picture, const Words& words)
{
    SceneObject& row = addRow(card, 92, 24);
    addPicture(row, picture, {middle, {}, {88, 88}}).keepAspect = true;
    Text& text = addWords(row, words, 46, {middle, {}, {520, 70}});
    text.setAlign(TextAlign::Left);
    return text;
}

void buildPromo(SceneObject& root, LVSubscriptionPopup& popup)
{
    Card card = addFace(root, popup, "picture/golden_ticket");
    popup.promoObject = card.object;
    popup.promoCloseButton = card.close;
    popup.promoDailyCoins = addBenefit(card, "picture/coins_2", "");
    // An empty text marks an edition without apples, and the row is then left out.
    const std::string more = withApples(Localization::Localize("golden_ticket_benefits_2", "Double {0}"), "");
    if (!more.empty()) addBenefit(card, "picture/golden_fruit", formatText(more, appleName()));
    popup.promoDescText = addParagraph(card, "", 38);
    popup.promoPurchaseButton = addNetworkedButton(card, "$0.00");
    popup.promoPurchaseButton->object().setName("Subscribe");
    popup.promoPurchaseCostText = popup.promoPurchaseButton->label;
    popup.secondaryDescText = addParagraph(card, "", 30);
    popup.secondaryDescText->setColor(palette().ink.withAlpha(0.75f));
}

void buildCollect(SceneObject& root, LVSubscriptionPopup& popup)
{
    Card card = addFace(root, popup, "picture/chest");
    popup.collectObject = card.object;
    SceneObject& row = addRow(card, 120, 20);
    addPicture(row, "coin", {middle, {}, {96, 96}});
    popup.coinCollectAmountText = addAmount(row, 92);
    popup.collectButton = addNetworkedButton(card, {"collect_upper", "COLLECT"});
}

void buildStatus(SceneObject& root, LVSubscriptionPopup& popup)
{
    Card card = addFace(root, popup, "picture/golden_ticket");
    popup.statusObject = card.object;
    popup.statusText = addParagraph(card, "", 44);
    popup.statusCoinTimer = addWords(card, "00:00", 88, {middle, {}, {600, 120}});
    popup.statusInfoButton = addButton(card, {"how_it_works_upper", "HOW IT WORKS"}, ButtonKind::Secondary);
}

void buildInfo(SceneObject& root, LVSubscriptionPopup& popup)
{
    // Made without addFace, whose close button would shut the whole popup; this one goes back to
    // the status face through CloseInfo.
    Card card = addCard(root, ticketTitle);
    popup.infoObject = card.object;
    popup.infoCloseButton = card.close;
    for (int i = 0; i < 4; i++) {
        if (i) addGap(card, 4, true);
        popup.infoLines.push_back(addParagraph(card, "", 40));
    }
}

void buildMessage(SceneObject& root, LVSubscriptionPopup& popup)
{
    MessageCard made = addMessageCard(root, "MESSAGE", "", {"OK", ""});
    auto& message = made.card.object.add<LVMessagePopup>();
    message.title = made.card.title;
    message.message = made.message;
    message.close_button = made.card.close;
    // Both lists grow together, so a button and its text have the same index.
    for (KitButton* answer : made.answers) {
        message.response_buttons.push_back(answer);
        message.response_buttons_text.push_back(answer->label);
    }
    popup.localMessagePopup = message;
}

void build(SceneObject& root)
{
    root.transform().fillParent();
    auto& popup = root.add<LVSubscriptionPopup>();
    buildPromo(root, popup);
    buildCollect(root, popup);
    buildStatus(root, popup);
    buildInfo(root, popup);
    buildMessage(root, popup);
    popup.collectCoinCollector = addFilling(root, "Coins").add<GridCoinCollectAnimationInstantiator>();
    // Nothing shows until onFirstFrame calls Init, which picks a face.
    for (const auto& face : {popup.promoObject, popup.collectObject, popup.statusObject, popup.infoObject})
        face->setActive(false);
    popup.localMessagePopup->object().setActive(false);
}

const Template popup{"game/shared/ui/store/LVSubscriptionPopup", build, [](SceneObject&) {}};

} // namespace
