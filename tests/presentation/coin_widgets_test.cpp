/*
 * Follows coins from a change of the balance to the numbers on screen: counting texts, the balance
 * label, the badge and the popups from which coins fly. The central rule is that a counter waits
 * for its coins, and that a reward held back stays out of the shown amounts until its popup brings
 * it or goes away. Tests step through time in small frames and read the texts shortly before and
 * after an expected moment. Popups in the same scene influence each other, so tests either rely on
 * that or destroy one before making the next.
 */
#include "tests/player/player_fixture.h"

#include "core/notification_center.h"
#include "engine/audio/audio.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "player/currency_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/animated_coin.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/coins/coins_gained.h"
#include "presentation/effects/flying_particles.h"

namespace {

struct CoinWidgetsTest : PlayerTest {
    CoinWidgetsTest()
    {
        // Counting and flying are tweens and the coins are placed by layout, so both have to be
        // part of each step for the times below to hold.
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
    }
    void run(float seconds)
    {
        // Steps are 0.02 s long, 50 to the second, with the count rounded to the nearest whole
        // step.
        for (int i = 0; i < std::lround(seconds * 50); i++) world.step(0.02f);
    }
    TweenCoinsText& counter(const std::string& name = "Counter")
    {
        auto& object = SceneObject::create(name);
        auto& amount = object.add<TweenCoinsText>();
        amount.coinText = &object.add<Text>();
        return amount;
    }
    // A popup with the edition's own counter and pile of coins.
    GridCoinCollectAnimationInstantiator& popup()
    {
        return SceneObject::create("Popup").add<GridCoinCollectAnimationInstantiator>();
    }
    // Coins that are there but switched off are not counted, so a play that needs fewer coins
    // gives a smaller number.
    static int flying(GridCoinCollectAnimationInstantiator& popup)
    {
        int count = 0;
        for (auto* coin : popup.object().allBelow<AnimatedCoin>()) count += coin->object().active();
        return count;
    }
    static std::string amount(GridCoinCollectAnimationInstantiator& popup)
    {
        // The flag lets the text be found in an inactive popup as well, which the test with a
        // hidden counter needs.
        return popup.StatViewObject()->getBelow<Text>(true)->text();
    }
};

} // namespace

TEST_F(CoinWidgetsTest, AmountCountsUpExactlyAndHidesAfterwards)
{
    auto& amount = counter();
    amount.Set(1200);
    EXPECT_EQ(amount.coinText->text(), "1,200");
    // Going down isn't animated, and such a jump doesn't start the hiding either: the object is
    // still active a second later.
    amount.CountUp(900, 1);
    EXPECT_EQ(amount.coinText->text(), "900") << "a lower amount stands there at once";
    run(1);
    EXPECT_TRUE(amount.object().active());

    // Twelve digits are more than a float holds exactly, so the last text shows whether the count
    // ends on the true amount.
    const Decimal large = *Decimal::parse("123456789012");
    amount.CountUp(large, 1);
    run(0.5f);
    EXPECT_GT(amount.currentTextValue(), Decimal(900));
    EXPECT_LT(amount.currentTextValue(), large);
    run(0.6f);
    EXPECT_EQ(amount.coinText->text(), "123,456,789,012");
    EXPECT_TRUE(amount.object().active());
    // The counter stays for a moment after its end: it is still there at 1.1 s and gone at 1.6 s.
    run(0.5f);
    EXPECT_FALSE(amount.object().active());
}

TEST_F(CoinWidgetsTest, BalanceLabelFollowsTheCoins)
{
    player->SetCredits(100);
    auto& amount = counter();
    // A balance label is permanent, so it must not hide itself once a count is over.
    amount.disableAfterTween = false;
    amount.object().add<CurrencyBalance>().text = &amount;
    world.step(0.02f);
    EXPECT_EQ(amount.coinText->text(), "100");
    CurrencyController::CreditBalance(50, "test");
    // A credit isn't shown at once, as a popup may still claim it; the count comes later. A debit
    // shows immediately.
    EXPECT_EQ(amount.coinText->text(), "100");
    run(0.6f);
    EXPECT_EQ(amount.coinText->text(), "150");
    CurrencyController::DebitBalance(30, "test");
    EXPECT_EQ(amount.coinText->text(), "120");
    CurrencyController::CreditBalance(80, "test");
    // The debit cancels a credit that was still waiting, so the label stays at 120 and never
    // passes through 200.
    CurrencyController::DebitBalance(80, "test"); // before the count has begun
    run(0.6f);
    EXPECT_EQ(amount.coinText->text(), "120");
    player->SetCredits(7);
    // Setting the credits alone doesn't tell the label; the notification does, and it then shows
    // the new amount without counting.
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnServerSync");
    EXPECT_EQ(amount.coinText->text(), "7");
    // An invisible label has no count to show, so it takes the new amount, 7 + 50 = 57, at once.
    amount.object().add<CanvasGroup>().setAlpha(0); // beneath the counter of a window
    CurrencyController::CreditBalance(50, "test");
    EXPECT_EQ(amount.coinText->text(), "57");
}

TEST_F(CoinWidgetsTest, BadgeAddsUpWhileItShows)
{
    auto& object = SceneObject::create("Badge");
    auto& partner = SceneObject::create("Partner");
    auto& badge = object.add<PlayerCoinAddedBalance>();
    badge.canvasGroup = &object.add<CanvasGroup>();
    badge.text = &object.add<Text>();
    badge.opposingPartners = {&partner};
    run(0.2f);
    badge.Add(1);
    run(2);
    badge.Add(1);
    badge.Add(1, 0.5f);
    // This is 4.9 s after the first Add but 2.9 s after the last. The badge still shows, as later
    // additions prolong it and join the sum.
    run(2.9f);
    EXPECT_EQ(badge.text->text(), "+3");
    EXPECT_TRUE(badge.IsShowing());
    EXPECT_FALSE(partner.active());
    run(1.2f);
    EXPECT_FALSE(badge.IsShowing());
    EXPECT_TRUE(partner.active());
    EXPECT_EQ(badge.canvasGroup->alpha(), 0);
    // Once the badge has faded out the old sum is forgotten, so this starts at +1 and not at +4.
    badge.Add(1);
    EXPECT_EQ(badge.text->text(), "+1");
}

TEST_F(CoinWidgetsTest, CoinsFlyAndTheCounterFollows)
{
    struct {
        // Small gains get one coin each, 103 - 100 = 3, and larger ones stop at ten. A falling
        // amount sends coins as well.
        int from, to, coins;
    } cases[]{{100, 103, 3}, {100, 350, 10}, {300, 200, 10}};
    for (const auto& c : cases) {
        auto& shown = popup();
        int completed = 0;
        shown.OnCompleteCallback = [&] { completed++; };
        shown.Play(c.from, c.to);
        EXPECT_EQ(flying(shown), c.coins);
        EXPECT_EQ(amount(shown), std::to_string(c.from));
        // For ten coins this is 0.5 + 9 * 0.1 + 0.33 = 1.73 s, for three 1.03 s. The counter must
        // not move before a coin lands.
        run(0.5f + float(c.coins - 1) * 0.1f + 0.33f);
        EXPECT_EQ(amount(shown), std::to_string(c.from)) << "no coin has arrived yet";
        run(0.3f + 2.1f);
        EXPECT_EQ(amount(shown), std::to_string(c.to));
        EXPECT_EQ(completed, 0);
        run(0.3f);
        EXPECT_EQ(completed, 1);
        // A popup left in the scene would count along with the next case's play.
        shown.object().destroy();
        run(0.1f);
    }
}

TEST_F(CoinWidgetsTest, APlayWithoutCoinsConcludesToo)
{
    auto& shown = popup();
    bool completed = false;
    shown.OnCompleteCallback = [&] { completed = true; };
    // With nothing to fly, the end still comes after the two given times, 1 + 0.5 = 1.5 s, which
    // the readings at 1.4 and 1.6 s enclose.
    shown.Play(100, 100, 1, 0.5f);
    EXPECT_EQ(flying(shown), 0);
    run(1.4f);
    EXPECT_FALSE(completed);
    run(0.2f);
    EXPECT_TRUE(completed);
}

TEST_F(CoinWidgetsTest, OtherCountersCountAlongAndHiddenOnesShowTheEnd)
{
    auto &called = popup(), &other = popup(), &hidden = popup();
    hidden.object().setActive(false);
    called.Play(10, 15, 1);
    EXPECT_EQ(flying(called), 5);
    EXPECT_EQ(flying(other), 0);
    // A hidden counter can't show a count, so it takes the final amount immediately.
    EXPECT_EQ(amount(hidden), "15");
    run(1.1f);
    EXPECT_EQ(amount(other), "15");
    // The popup that was called waits for its coins, while the other one has no coins to wait for
    // and is already done.
    EXPECT_EQ(amount(called), "10");
}

TEST_F(CoinWidgetsTest, CoinsRiseFromThePicturesMiddle)
{
    auto& picture = SceneObject::create("Picture");
    picture.transform().place({0, 0.5f}, {30, 10}, {200, 100});
    auto& shown = popup();
    shown.startAt(picture);
    const Vec3 pile = shown.object().getBelow<GridCoinCollectAnimation>(true)->transform().position();
    // The picture's position lies on its left edge, so its middle is half the width of 200 further
    // right.
    EXPECT_FLOAT_EQ(pile.x, picture.transform().position().x + 100);
}

TEST_F(CoinWidgetsTest, ARewardIsSeenOnlyWhenItsPopupBringsIt)
{
    player->SetCredits(100);
    auto& label = counter();
    label.disableAfterTween = false;
    label.object().add<CurrencyBalance>().text = &label;
    world.step(0.02f);
    CurrencyController::CreditBalance(50, "test");
    // The held amount belongs to the returned object. It stays hidden from the counters until that
    // object is given to a popup and played, or is destroyed.
    HeldCoins chapter = holdBack(50);
    CurrencyController::CreditBalance(200, "test");
    HeldCoins gift = holdBack(200);
    run(1);
    // The balance is really 350, but 50 and 200 are held back: 350 - 250 = 100.
    EXPECT_EQ(label.coinText->text(), "100");

    auto& first = popup();
    first.reward = std::move(chapter);
    EXPECT_EQ(amount(first), "100");
    // The arguments are true balances, and what is still held is taken off both: 300 - 200 = 100
    // and 350 - 200 = 150.
    first.Play(300, 350, 0.5f);
    EXPECT_EQ(amount(first), "100");
    run(4);
    EXPECT_EQ(amount(first), "150") << "the gift is still to come";
    EXPECT_EQ(label.coinText->text(), "150");

    auto& second = popup();
    second.reward = std::move(gift);
    // The popup owns the reward by now, so destroying it releases the 200 and the label catches
    // up.
    second.object().destroy(); // it was left without a look
    run(1);
    EXPECT_EQ(label.coinText->text(), "350");
    auto& again = popup();
    // The label has already shown 350, so this play may not start again from 150.
    again.Play(150, 350);
    EXPECT_EQ(amount(again), "350") << "what has been seen isn't taken away";
}

TEST_F(CoinWidgetsTest, ASecondPlayReplacesTheFirstAndSoundsKeepApart)
{
    addAudio();
    auto& shown = popup();
    shown.Play(0, 10);
    run(1);
    // The first ten coins are still in the air after one second; their sounds and arrivals must
    // not add to those of the second play.
    shown.Play(0, 10);
    // Emptying the list here leaves just the sounds of the second play to be counted.
    clipsPlayed();
    run(2.6f);
    int deposits = 0;
    for (const auto& clip : clipsPlayed()) deposits += clip == "coin_deposit";
    EXPECT_EQ(deposits, 4); // one for each column of the pile
    // The flag includes coins whose objects are inactive, so none escapes the check.
    for (auto* coin : shown.object().allBelow<AnimatedCoin>(true))
        EXPECT_FALSE(coin->object().get<Image>()->enabled()) << "every coin has arrived";
}

TEST_F(CoinWidgetsTest, GainedCoinsAreCountedOneByOne)
{
    // Building the template makes it known by its name, which is how the animation finds it below.
    Template coin("test/Coin", [](SceneObject& root) {
        auto& particles = root.add<Particles>();
        particles.playsAtCreation = false;
        particles.inWorld = true;
        // Particles have no motion of their own and live for 5 s, so attraction alone carries
        // them, and none dies on the way.
        particles.speed = 0;
        particles.life = 5;
    });
    auto& target = SceneObject::create("Target");
    target.transform().setPosition({3, 0});
    auto& object = SceneObject::create("Gain");
    auto& gain = object.add<UGUIGenericCoinsGainedAnim>();
    gain.particlesTemplate = "test/Coin";
    gain.textTween = &counter();
    gain.particleAttractor = &object.add<ParticleAttraction>();
    gain.particleAttractor->endPoint = &target;
    // The target is 3 units away, so a coin needs about 0.3 s to arrive.
    gain.particleAttractor->attractionSpeed = 10;
    gain.particleAttractor->destroyWhenReached = true;
    int closed = 0;
    gain.OnClosedCallback = [&] { closed++; };
    gain.Play(100, 125);
    run(0.6f);
    // At 0.6 s some of the 25 coins have landed and others haven't, so the amount must lie
    // strictly in between.
    EXPECT_GT(gain.textTween->currentTextValue(), Decimal(102));
    EXPECT_LT(gain.textTween->currentTextValue(), Decimal(120));
    EXPECT_EQ(closed, 0);
    run(1);
    EXPECT_EQ(gain.textTween->currentTextValue(), Decimal(125));
    EXPECT_EQ(closed, 1);
}
