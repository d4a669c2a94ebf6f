/*
 * Turns the sweepstakes balances into dollar amounts and puts them on screen. The static
 * ScratchcardUIController calls read from or forward to the SweepstakesController singleton, so no
 * balance is stored there. One display counts up to a new amount and throws sparks, while two
 * plain labels write a balance or a price as text. addBank builds the counting display with its
 * picture, text and sparks, but leaves the amount to a later DisplayBankValue or display.
 */
#include "games/scratch_cards/sweepstakes/bank.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/kit/pieces.h"

std::string moneyText(const Decimal& dollars)
{
    return "$" + formatted(dollars, App::getGameEcon().numberFormatDecimal());
}

// The server counts in entries of one cent, so 250 entries give 2.50 dollars. Real cash needs no
// such step.
Decimal ScratchcardUIController::ScratchCash()
{
    return SweepstakesController::Instance()->Emberlodes() / 100;
}
Decimal ScratchcardUIController::RealCash() { return SweepstakesController::Instance()->BankCash(); }
std::optional<std::vector<Json>> ScratchcardUIController::ScratchCardEntryCostMap()
{
    return SweepstakesController::Instance()->EventMaps();
}
// Stays 0 until the reply to initialize has named the reward.
int ScratchcardUIController::RateReward() { return SweepstakesController::Instance()->RateReward(); }
// Without a configured client, `ended` hears false before this returns.
void ScratchcardUIController::VideoSuccessfullyWatched(std::function<void(bool)> ended)
{
    SweepstakesController::Instance()->VideoWatched(std::move(ended));
}
void ScratchcardUIController::GrantRateReward(std::function<void(bool)> ended)
{
    SweepstakesController::Instance()->RateRewardMethod(std::move(ended));
}

namespace ScratcherGame {

void ScratcherBankController::onEnable()
{
    if (mySystem) mySystem->object().setActive(false);
}

void ScratcherBankController::DisplayBankValue()
{
    const bool real = currencyToShow == ScratchCurrencyTypes::realCash;
    cashTypeImage->setPicture(real ? bankSprite.get() : cashSprite.get());
    display(real ? ScratchcardUIController::RealCash() : ScratchcardUIController::ScratchCash());
}

void ScratcherBankController::display(const Decimal& dollars)
{
    myText->object().setActive(true);
    currentCashValue = dollars;
    myText->Set(currentCashValue);
}

float ScratcherBankController::rateFor(const Decimal& gain)
{
    const auto cents = [](int count) { return Decimal(count) / 100; };
    return gain <= cents(1)     ? 5
           : gain <= cents(10)  ? 10
           : gain <= cents(100) ? 25
           : gain < cents(500)  ? 45
                                : 80;
}

void ScratcherBankController::CollectCash(const Decimal& newCashValue)
{
    myText->Tween(currentCashValue, newCashValue, 0.5f);
    // A loss or an equal amount still moves the text but throws no sparks.
    if (newCashValue <= currentCashValue || !mySystem) return;
    // onEnable switched the sparks' object off, so it has to be on before they can play.
    mySystem->object().setActive(true);
    mySystem->rate = rateFor(newCashValue - currentCashValue);
    mySystem->play();
}

} // namespace ScratcherGame

// The label doesn't listen to the balance, so a change shows only after RefreshCurrency or the
// next enabling.
void GLXCurrencyDisplay::onEnable()
{
    const bool real = myType == CurrencyTypes::RealCash;
    cashAmountLabel->setText(
        moneyText(real ? ScratchcardUIController::RealCash() : ScratchcardUIController::ScratchCash()));
    bankIcon->setActive(real);
    cashIcon->setActive(!real);
}

// Enabling writes 0 here, so the true price has to be set after that.
void GLXEntryCostDisplay::SetCurrentCost(const Decimal& cost)
{
    scratchCardPlayAmount->setText(moneyText(cost));
}

ScratcherGame::ScratcherBankController& addBank(SceneObject& parent,
                                                ScratcherGame::ScratchCurrencyTypes currency, Vec2 position)
{
    Text& amount = addPlate(parent, "", 50, {middle, position, {360, 96}});
    // addPlate hands back the text inside; the picture, the sign and the components go on the
    // plate around it.
    SceneObject& plate = *amount.object().parent();
    plate.setName("Bank");
    amount.transform().fillParent(164, 4, 24, 4);
    amount.setAlign(TextAlign::Left);
    addWords(plate, "$", 50, amount.color(), {leftEdge, {124, 0}, {40, 88}})
        .setAlign(TextAlign::Right); // the counter writes digits only
    auto& bank = plate.add<ScratcherGame::ScratcherBankController>();
    bank.currencyToShow = currency;
    bank.cashTypeImage = addPicture(plate, "coin", {leftEdge, {8, 0}, {78, 78}});
    bank.cashTypeImage->takesInput = false;
    bank.bankSprite = skin("picture/chest");
    bank.cashSprite = skin("coin");
    bank.myText = plate.add<TweenCoinsText>();
    bank.myText->coinText = &amount;
    bank.myText->disableAfterTween = false;
    auto& sparks = addArea(bank.cashTypeImage->object(), "Sparks").add<Particles>();
    sparks.picture = skin("fx/spark");
    sparks.colors = {Color::fromHex("#ffd75e"), Color::white()};
    sparks.duration = 1;
    // No loop and no start at creation: CollectCash starts a burst for each gain.
    sparks.loops = sparks.playsAtCreation = sparks.takesInput = false;
    sparks.speed = {120, 300};
    sparks.size = {20, 50};
    sparks.life = {0.4f, 0.9f};
    sparks.alphaOverLife = [](float t) { return 1 - t; };
    bank.mySystem = sparks;
    sparks.object().setActive(false);
    return bank;
}
