/*
 * Drops a gift into the window, then opens it and shows the coins that were in it. `onEnable`
 * writes the amount, hides the parts and starts `presentGift`; `OnCollect` starts `openGift`,
 * which ends with `PlayCoinsAnim`. Both routines go by fixed waits and not by the end of the
 * animations they start, so a duration and the wait after it have to be changed together. `build`
 * makes the parts and fills the references that the routines use unchecked.
 */
#include "levels/windows/rewards/mrl_mystery_gift_popup.h"

#include "app/app.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/effects/radial_rays.h"
#include "presentation/motion/moving.h"
#include "presentation/windows/window_template.h"

#include <cmath>

// The setup must come before the routine, which counts on finding the parts hidden and scaled to
// 0.
void MRLMysteryGiftPopup::onEnable()
{
    coinAmountText->setText(toText(App::getGameEcon().mysteryGiftReward));
    InitialSetup();
    startRoutine(presentGift());
}

void MRLMysteryGiftPopup::InitialSetup()
{
    raysRotation->setEnabled(true);
    starParticle->stopEmitting();
    glowParticle->stopEmitting();
    giftGroup->setActive(false);
    // Scaled to 0 as well as switched off, so that each can later be switched on unseen and grow
    // from nothing.
    for (const auto& hidden :
         {titleGroup, radialRays, Ref(&collectButton->object()), coinGroup, rewardAmountGroup}) {
        hidden->setActive(false);
        hidden->transform().setScale(0);
    }
}

// Counted from the start: the gift falls at 0.5 s, shakes at 0.8, the rays grow and the sparks
// begin at 1.1, the title comes at 2.4 and the button at 2.7, full size at 3.2.
Routine MRLMysteryGiftPopup::presentGift()
{
    co_await seconds(0.5f);
    SceneObject& gift = *giftGroup;
    // Transparent before it is switched on, or it would flash at its resting place before being
    // moved up.
    gift.get<CanvasGroup>()->setAlpha(0);
    for (const auto& shown : {giftGroup, radialRays, titleGroup, Ref(&collectButton->object())})
        shown->setActive(true);
    // Read before the gift is moved, since this is where it has to land. With the places from
    // `build` it starts at (0, 700) and falls to (0, 0); only the height of `initialPosition`
    // counts.
    const Vec2 place = gift.transform().anchoredPosition();
    gift.transform().setAnchoredPosition(place + Vec2{0, initialPosition->transform().anchoredPosition().y});
    moveAnchoredTo(gift, place, 0.3f).ease(Ease::InQuad);
    fadeTo(*gift.get<CanvasGroup>(), 1, 0.3f);
    // As long as the fall, so that the shaking begins on landing.
    co_await seconds(0.3f);
    shakeScale(gift, 0.3f, 0.4f, 10, 90);
    co_await seconds(0.3f);
    scaleTo(*radialRays, 1, 0.7f);
    starParticle->play();
    glowParticle->play();
    co_await seconds(1);
    raysRotation->setEnabled(true);
    co_await seconds(0.3f);
    scaleTo(*titleGroup, 1, 0.5f).ease(Ease::OutBack);
    co_await seconds(0.3f);
    scaleTo(collectButton->object(), 1, 0.5f).ease(Ease::OutBack);
}

// The button goes first, so that a second tap can't start `openGift` again.
void MRLMysteryGiftPopup::OnCollect()
{
    collectButton->object().setActive(false);
    startRoutine(openGift());
}

// Counted from the tap: the gift shrinks at once, bursts at 0.3 s, the coins appear at 0.8, the
// amount at 1.1, and the coins are collected at 2.6.
Routine MRLMysteryGiftPopup::openGift()
{
    starParticle->stopEmitting();
    glowParticle->stopEmitting();
    scaleTo(*giftGroup, 0, 0.3f);
    co_await seconds(0.3f);
    // Comes when the gift has shrunk to nothing, so the burst seems to be what became of it.
    burstParticle->play();
    co_await seconds(0.5f);
    giftGroup->setActive(false);
    coinGroup->setActive(true);
    scaleTo(*coinGroup, 1, 0.5f).ease(Ease::OutBack);
    co_await seconds(0.3f);
    rewardAmountGroup->setActive(true);
    scaleTo(*rewardAmountGroup, 1, 0.5f).ease(Ease::OutBack);
    // The amount takes 0.5 s to grow, which leaves the player one second to read it.
    co_await seconds(1.5f);
    PlayCoinsAnim();
}

// ------------------------------------------------------------------------------------------------ template

static Particles& addSparks(SceneObject& parent, const char* picture, float radius)
{
    Particles& sparks = addArea(parent, "Sparks", {middle, {}, {}}).add<Particles>();
    sparks.takesInput = false;
    // Each kind of spark waits for its step in the routines, which call `play`.
    sparks.playsAtCreation = false;
    sparks.picture = skin(picture);
    sparks.shape = Particles::Shape::Circle;
    sparks.radius = radius;
    sparks.colors = {palette().glow, Color::white(), Color::fromHex("#ffd257")};
    // Half a sine wave: with age from 0 to 1 a spark starts invisible, is fullest at 0.5 and has
    // faded again at the end.
    sparks.alphaOverLife = [](float age) { return std::sin(age * 3.14159f); };
    return sparks;
}

static void build(SceneObject& window, MRLMysteryGiftPopup& popup)
{
    Image& night = addFilling(window, "Night").add<Image>();
    night.setColor(Color::fromHex("#140c26").withAlpha(0.7f));
    night.takesInput = false;
    SceneObject& stage = addArea(window, "Stage", {middle, {0, 60}, {1000, 1000}});

    auto& rays = addArea(stage, "Rays", {middle, {}, {1500, 1500}}).add<UIRadialRays>();
    rays.takesInput = false;
    rays.innerColor = palette().glow.withAlpha(0.75f);
    // The same colour as inside with no opacity, so the rays fade outwards without changing their
    // hue.
    rays.outerColor = palette().glow.withAlpha(0);
    rays.innerGlowColor = Color::white().withAlpha(0.5f);
    popup.radialRays = rays.object();
    popup.raysRotation = rays.object().add<rotate>();
    popup.raysRotation->rotateSpeed = 12;

    Particles& glow = addSparks(stage, "fx/dot", 210);
    glow.rate = 16;
    glow.speed = {20, 80};
    glow.size = {14, 40};
    glow.life = {1, 2};
    popup.glowParticle = glow;

    SceneObject& gift = addArea(stage, "Gift", {middle, {}, {480, 480}});
    // `presentGift` fades the gift through this group and doesn't check that it is there.
    gift.add<CanvasGroup>();
    addPicture(gift, "picture/gift", {middle, {}, {460, 460}});
    popup.giftGroup = gift;
    popup.initialPosition = addArea(stage, "Drop", {middle, {0, 700}, {}});

    Particles& stars = addSparks(stage, "fx/spark", 270);
    stars.rate = 9;
    stars.speed = {10, 40};
    stars.size = {30, 70};
    stars.life = {0.7f, 1.4f};
    popup.starParticle = stars;

    Particles& burst = addSparks(stage, "fx/star", 40);
    // Without a rate and without looping, sparks come only from the listed burst: one shower for
    // each `play`.
    burst.rate = 0;
    burst.loops = false;
    burst.bursts = {{0, 60}};
    burst.speed = {350, 1300};
    burst.drag = 1.6f;
    burst.gravity = {0, -500};
    burst.size = {26, 64};
    burst.life = {0.7f, 1.5f};
    popup.burstParticle = burst;

    SceneObject& pile = addArea(stage, "Coins", {middle, {0, 20}, {480, 480}});
    Image& coins = addPicture(pile, "picture/coins", {middle, {}, {440, 440}});
    popup.coinGroup = pile;
    Text& amount = addPlate(stage, "", 96, {middle, {0, -310}, {380, 140}});
    popup.coinAmountText = amount;
    // The plate around the number, so that both grow together.
    popup.rewardAmountGroup = amount.object().parent();

    SceneObject& title = addPicture(window, "panel/title", {middle, {0, 590}, {760, 130}}).object();
    addWords(title, {"mystery_gift_upper", "MYSTERY GIFT"}, 68, palette().on, {middle, {}, {680, 100}});
    popup.titleGroup = title;
    popup.collectButton =
        addButton(window, {"collect_upper", "COLLECT"}, ButtonKind::Primary, {middle, {0, -480}, {560, 150}});

    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = coins.object();
}

static void buildWindow(SceneObject& window)
{
    window.add<LVWindow>();
    frameWindow(window);
    build(window, window.add<MRLMysteryGiftPopup>());
}
// Found by the class that the mystery gift asks for.
static const Template gift{"game/shared/" + windowFolder(typeid(LVWindow)) + "/LVMysteryGiftPopup",
                           buildWindow, [](SceneObject&) {}};
