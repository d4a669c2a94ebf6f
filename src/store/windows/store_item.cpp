/*
 * Builds and fills the store's rows, one kind for coin packs and one for the subscription. The add
 * functions at the end lay out a row and connect its parts; UpdateUI then dresses a coin row for
 * its pack and remembers the pack and the screen. A tap on a coin row goes back to that screen
 * with the remembered pack. The subscription row hands its tap to the subscription button and
 * hears the result from the subscription manager.
 */
#include "store/windows/store_item.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/player.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "store/subscription/subscription_button.h"
#include "store/subscription/subscription_manager.h"
#include "store/windows/game_store_ui.h"

void LVStoreItem::onCreate()
{
    // The builder normally sets the button; a row without one looks for it among its children.
    if (!networkedButton) networkedButton = object().getBelow<UGUINetworkedButton>(true);
    networkedButton->OnConnectionClick = [this](bool connected) { HandleConnectionClick(connected); };
    noAdsIcon->setActive(false);
}

void LVStoreItem::UpdateUI(const PurchaseModel& pack, int index, int total, GameStoreUI& storeUI)
{
    purchasePack = pack;
    storeUIView = storeUI;
    noAdsIcon->setActive(false);
    coinsAmount->setText(formatted(pack.Credits(), App::getGameEcon().numberFormatInt));
    const int pictures = int(coinLevelSprites.size());
    // Counts from the largest picture down, so the last pack gets the last one. With 6 pictures
    // and 4 packs, index 0 takes picture 2 and index 3 takes picture 5; with 8 packs, indexes 0 to
    // 2 share picture 0. The list must not be empty, and index must be below total.
    coinsImg->setPicture(skin(coinLevelSprites[size_t(std::max(index + pictures - total, 0))]));
    showBonus();
    // Has to follow showBonus, because it replaces the bonus text, the amount and the group's
    // visibility set above.
    if (pack.Instruction == toText(PackagesManager::NO_ADS)) showNoAds();
    networkedButton->setText(pack.LocalPrice());
    networkedButton->WaitingStatus(false);
    // The flags hang on the exact price alone, so a pack whose price changes loses its flag unless
    // these numbers change too.
    mostPopular->setActive(pack.SalePrice == 9.99f);
    bestValue->setActive(pack.SalePrice == 49.99f);
    if (mostPopular->active() || bestValue->active()) wearOtherButton();
    // Alone, the amount stands in the middle.
    coinsAmount->transform().setAnchoredPosition(
        {coinsAmount->transform().anchoredPosition().x, bonusGroup->active() ? 22.f : 0.f});
}

void LVStoreItem::wearOtherButton()
{
    networkedButton->kind = "good";
    networkedButton->face->setPicture(skin("button/good_face"));
    networkedButton->lip->setPicture(skin("button/good_lip"));
    networkedButton->ink = Color::fromHex("06200D");
    networkedButton->label->setColor(networkedButton->ink);
}

// By how much a coin is cheaper than in the smallest pack.
void LVStoreItem::showBonus()
{
    const double base = App::getGameEcon().base099CreditPackSize().toDouble() / 0.99;
    // Coins per unit of price, compared with the base pack. If that holds 990 coins, base is
    // 1,000; a pack of 15,000 at 9.99 gives about 1,501.5, so the bonus is about 0.5, half as many
    // again. Neither the price nor the base size may be zero.
    const double bonus = purchasePack.Credits().toDouble() / double(purchasePack.SalePrice) / base - 1;
    const std::string text = App::getBehavior().gameplayBehavior().StoreBonusAmountText(Decimal(bonus));
    // The base pack itself comes out at about zero and therefore shows no bonus.
    bonusGroup->setActive(bonus >= 0.005); // less is shown as nothing
    bonusAmount->setText(text);
}

void LVStoreItem::showNoAds()
{
    // Whoever has already removed the ads does not see this row at all.
    object().setActive(!App::Player()->RemovedAds());
    // This amount comes from the economy's settings and replaces the pack's own credits.
    coinsAmount->setText(
        formatted(App::getGameEcon().NoAdsStarterPackCoinAmount, App::getGameEcon().numberFormatInt));
    bonusAmount->setText(Localization::Localize("no_ads_forever_upper", "NO ADS FOREVER!"));
    bonusGroup->setActive(true);
    noAdsIcon->setActive(true);
    // Without a picture of its own, the pack keeps the one UpdateUI chose by its place.
    if (!noAdsForeverSprite.empty()) coinsImg->setPicture(skin(noAdsForeverSprite));
}

void LVStoreItem::HandleConnectionClick(bool connected)
{
    // Both the screen and the pack come from UpdateUI, which must have run before a tap can be
    // handled.
    if (connected)
        storeUIView->PurchaseItemModel(purchasePack);
    else
        storeUIView->ShowConnectionRequired();
}

// --------------------------------------------------------------------------------------- the golden ticket

void GoldenTicketStoreItem::onCreate()
{
    // LVStoreItem::onCreate is not called, as this row has no noAdsIcon for it to hide. UpdateUI
    // relies on the same parts and does not suit this row either.
    LVSubscriptionManager::Instance()->purchaseResult.add(*this,
                                                          &GoldenTicketStoreItem::OnPurchaseAttemptResult);
}

void GoldenTicketStoreItem::onEnable()
{
    const auto subscriptions = LVSubscriptionManager::Instance();
    coinsPerDayText->setText(
        formatText(Localization::Localize("#_per_day", "{0}/Day"),
                   formatted(subscriptions->promoDailyCoinsAmount(), App::getGameEcon().numberFormatInt)));
    purchaseButton->setInteractable(true);
    // Set at each enabling because onDisable clears it.
    purchaseButton->OnConnectionClick = [this](bool connected) { ClickSubButton(connected); };
}

void GoldenTicketStoreItem::onDisable()
{
    // At shutdown the manager may be gone before the row is.
    if (const auto subscriptions = LVSubscriptionManager::Instance())
        subscriptions->purchaseResult.remove(*this);
    purchaseButton->OnConnectionClick = nullptr;
}

void GoldenTicketStoreItem::ClickSubButton(bool connected)
{
    if (subButton) subButton->onClickButton(connected);
}

void GoldenTicketStoreItem::OnPurchaseAttemptResult(bool)
{
    // Success and failure are treated alike: the button can be used again and the subscription
    // button refreshes itself.
    purchaseButton->setInteractable(true);
    subButton->UpdateUI();
}

// ------------------------------------------------------------------------------------------------ building

namespace {

constexpr float rowHeight = 152;

SceneObject& addStoreRow(SceneObject& parent)
{
    // The parent needs a Layout and its final width beforehand: 1,000 wide with 20 of padding on
    // both sides gives a row of 960.
    const auto& padding = parent.get<Layout>()->padding;
    return addPicture(parent, "panel/row",
                      {middle, {}, {parent.transform().size().x - padding.left - padding.right, rowHeight}})
        .object();
}

Text& addLeft(SceneObject& parent, const Words& words, float height, Color color, Vec2 position, float width)
{
    // The box is 1.3 times as high as the letters, so a height of 56 gets 72.8.
    Text& text = addWords(parent, words, height, color, {leftEdge, position, {width, height * 1.3f}});
    text.setAlign(TextAlign::Left);
    return text;
}

// A small flag in the row's upper margin, before the price.
SceneObject& addFlag(SceneObject& row, const Words& words)
{
    Image& flag = addPicture(row, "shape/pill", {topRight, {-250, -8}, {226, 38}});
    flag.setColor(Color::fromHex("1F7A43"));
    flag.takesInput = false;
    // Wider than the pill before scaling; at 0.86 the 240 become about 206 and fit into its 226.
    Text& text = addWords(flag.object(), words, 30, Color::white(), {middle, {}, {240, 38}});
    text.transform().setScale({0.86f, 1, 1}); // condensed, to stay clear of the amount
    // Stays hidden until UpdateUI finds the matching price.
    flag.object().setActive(false);
    return flag.object();
}

UGUINetworkedButton& addPrice(SceneObject& row, ButtonKind kind)
{
    auto& button = addNetworkedButton(row, "$0.00", kind, {rightEdge, {-24, 6}, {212, 90}});
    button.object().setName("Buy");
    button.label->setFontSize(44);
    return button;
}

} // namespace

LVStoreItem& addStoreItem(SceneObject& parent)
{
    SceneObject& row = addStoreRow(parent);
    LVStoreItem* made = nullptr;
    // onCreate uses noAdsIcon, which is set only further down, so the component and its parts are
    // made as one group.
    buildTogether([&] {
        LVStoreItem& item = row.add<LVStoreItem>();
        made = &item;
        // Smallest first, since UpdateUI picks by position counted from the end.
        for (const char* picture : {"coins_1", "coins_2", "coins_3", "coins_4", "coins_5", "coins_6"})
            item.coinLevelSprites.push_back(std::string("picture/") + picture);
        item.coinsImg = addPicture(row, "picture/coins_1", {leftEdge, {24, 8}, {160, 120}});
        item.coinsImg->keepAspect = true;
        item.coinsImg->takesInput = false;
        // A child of the coin picture, so it is placed relative to that and moves with it.
        Image& disc = addPicture(item.coinsImg->object(), "shape/circle", {middle, {48, -22}, {76, 76}});
        disc.setColor(palette().danger);
        disc.takesInput = false;
        addIcon(disc.object(), "no_ads", 56, Color::white());
        item.noAdsIcon = disc.object();
        item.coinsAmount = addLeft(row, "0", 56, palette().ink, {214, 22}, 360);
        item.coinsAmount->setFont("letter");
        item.bonusGroup = addArea(row, "Bonus", {leftEdge, {214, -34}, {390, 44}});
        // Lies inside the group, so hiding the group hides the text as well.
        item.bonusAmount = addLeft(*item.bonusGroup, "", 32, palette().ink.withAlpha(0.8f), {}, 390);
        item.bonusAmount->setWrapping(false);
        item.networkedButton = addPrice(row, ButtonKind::Primary);
        item.mostPopular = addFlag(row, {"most_popular_upper", "MOST POPULAR"});
        item.bestValue = addFlag(row, {"best_value_upper", "BEST VALUE"});
    });
    return *made;
}

GoldenTicketStoreItem& addGoldenTicketItem(SceneObject& parent)
{
    SceneObject& row = addStoreRow(parent);
    row.setName("GoldenTicket");
    GoldenTicketStoreItem* made = nullptr;
    buildTogether([&] {
        GoldenTicketStoreItem& item = row.add<GoldenTicketStoreItem>();
        made = &item;
        // onEnable writes to the headline and the target button, so these references must be set
        // within the same group.
        auto& button = addGoldenTicketOffer(row, LVSubscriptionButton::SubButtonLocation::coinStore, "");
        item.coinsPerDayText = button.headline;
        item.purchaseButton = button.targetButton;
        item.subButton = button;
    });
    return *made;
}
