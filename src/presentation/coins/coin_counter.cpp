// The counters and coins of all editions that have none of their own; see GameSpecificUI.
#include "presentation/coins/coin_counter.h"

#include "app/scenes/scene_dictator.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "presentation/coins/animated_coin.h"
#include "presentation/coins/grid_coin_collect_animation.h"
#include "presentation/coins/one_balance.h"
#include "presentation/kit/stage.h"
#include "presentation/widgets/my_button.h"
#include "store/offers/out_of_coins.h"

// The amount sits on the label's parent, not on the label, so that its object is the whole
// counter. The callers add the balance, the button and the column to that object.
static TweenCoinsText& addAmount(SceneObject& parent, Place place)
{
    Text& label = addCoinLabel(parent, "0", place);
    auto& amount = label.object().parent()->add<TweenCoinsText>();
    amount.coinText = &label;
    amount.disableAfterTween = false;
    return amount;
}

// A small plus on the coin says that there are more.
static void openStoreByClick(SceneObject& counter)
{
    Image& plus = addPicture(counter, "shape/circle", {leftEdge, {52, -26}, {36, 36}});
    plus.setColor(palette().accent);
    // Lets touches on the plus through to the counter, whose own image takes them.
    plus.takesInput = false;
    addIcon(plus.object(), "plus", 26, palette().on);
    counter.get<Image>()->takesInput = true;
    auto& button = counter.add<Button>();
    button.transition = Selectable::Transition::None;
    counter.add<MyButton>();
    button.clicked.add(button, [] {
        // Decided at the click, not when the counter is built, and set before the store opens so
        // that the purchase point is already right by then.
        PurchaseProxy::setCurrentPurchasePoint(SceneDictator::IsInGameScene()
                                                   ? TrackerPurchasePoints::Game_Store
                                                   : TrackerPurchasePoints::Lobby_Store);
        openStore(false);
    });
}

// This counter follows the balance by itself through CurrencyBalance, and a click on it opens the
// store.
TweenCoinsText& addCoinCounter(SceneObject& parent, Place place)
{
    TweenCoinsText& amount = addAmount(parent, place);
    amount.object().add<CurrencyBalance>().text = &amount;
    openStoreByClick(amount.object());
    keepToColumn(amount.object());
    showBalanceOnce(amount.object(), BalanceOf::Screen);
    return amount;
}

// Has no CurrencyBalance, because the component that copies it sets the amount, and no store
// button either.
static void buildStatView(SceneObject& root)
{
    root.transform().place(topRight, {-48, -60}, {232, 88});
    keepToColumn(root);
    showBalanceOnce(root, BalanceOf::Window);
    addAmount(root, {});
}

static Particles& addSparks(SceneObject& parent)
{
    auto& sparks = parent.add("Sparks").add<Particles>();
    sparks.picture = skin("fx/spark");
    // With no steady rate, a single burst of 7 at the start is all that each play gives. Nothing
    // appears until AnimatedCoin plays it.
    sparks.rate = 0;
    sparks.bursts = {{0, 7}};
    sparks.duration = 0.2f;
    sparks.loops = sparks.playsAtCreation = false;
    sparks.takesInput = false;
    sparks.life = {0.3f, 0.6f};
    sparks.speed = {120, 320};
    sparks.size = {18, 44};
    sparks.spin = {-180, 180};
    sparks.drag = 2;
    sparks.colors = {Color::fromHex("FFE58A"), Color::white()};
    // Sparks shrink evenly to nothing: one of 40 units has 20 left halfway through its life.
    sparks.sizeOverLife = [](float t) { return 1 - t; };
    return sparks;
}

// The sparks are a child of the coin and so move along with it. They don't depend on its picture,
// which is switched off when the coin arrives.
static void buildCoin(SceneObject& root)
{
    root.transform().setSize({130, 127});
    auto& picture = root.add<Image>();
    picture.setPicture(skin("coin"));
    picture.keepAspect = true;
    picture.takesInput = false;
    root.add<AnimatedCoin>().particleSystem = &addSparks(root);
}

// The coins rise from one spot, the top of a painted pile for example, and spread out above it.
static void buildPile(SceneObject& root)
{
    root.transform().setAnchoredPosition({0, -40});
    auto& group = root.add<CanvasGroup>();
    group.setAlpha(0); // until it plays
    // The pile lies over the popup, so touches have to pass through it.
    group.blocksInput = false;
    root.add<GridLayout>();
    auto& coins = root.add<GridCoinCollectAnimation>();
    // It waits for an explicit play, which also brings the number of coins. At 4 in a row, 10
    // coins need three rows.
    coins.playOnEnable = false;
    coins.verticalAlignment = bottom;
    coins.coinsPerRow = 4; // narrow enough for a reward at the edge of the screen
    coins.horizontalSpacing = 74;
    coins.verticalSpacing = 66;
}

// An amount with a shower of coins that has to be started from outside. At 12 coins per second
// that live 1.2 seconds each, about 14 are in the air at once.
static void buildGain(SceneObject& root)
{
    addAmount(root, {});
    auto& coins = root.add("Coins").add<Particles>();
    coins.picture = skin("coin");
    coins.rate = 12;
    coins.loops = coins.playsAtCreation = false;
    coins.takesInput = false;
    coins.life = 1.2f;
    coins.speed = {150, 420};
    coins.size = {56, 76};
    coins.spin = {-120, 120};
    coins.drag = 1.5f;
}

// Copies are asked for by these paths, so a path changed here must change wherever it is used.
static const Template statView{"game/shared/coins/StatView", buildStatView};
static const Template coin{"game/shared/coins/AnimatedCoin", buildCoin};
static const Template pile{"game/shared/coins/CoinPile", buildPile};
static const Template gain{"game/shared/coins/CoinsGained", buildGain};
