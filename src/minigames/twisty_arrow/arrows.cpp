/*
 * Flies the arrows and decides what they strike. FireArrow sends one straight up; onFrame measures
 * each against the rim of the wheel, and CheckCollision pins it there and passes the region below
 * to HandleHitRegion. Meeting another arrow comes by the other way, through the physics contact in
 * FlyingArrow, and ends in HandleHitArrow. Both ways report to the game manager, which keeps the
 * hearts and the playing state that these methods ask first. Setup must run before each level, as
 * it clears the arrows and the regions hit.
 */
#include "minigames/twisty_arrow/arrows.h"

#include "core/util/plugin_extension.h"
#include "engine/draw/image.h"
#include "engine/ui/input.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/twisty_arrow/manager.h"
#include "minigames/twisty_arrow/screen.h"
#include "minigames/twisty_arrow/shorthands.h"
#include "minigames/twisty_arrow/wheel.h"

#include <algorithm>

// An arrow bears this tag only from a second after its strike; onContact ignores those without it.
static constexpr const char* stuck = "StuckArrow";

// --------------------------------------------------------------------------------------------------- arrow

void FlyingArrow::onCreate()
{
    arrowimage = object().get<Image>();
    body = object().get<Body>();
    body->kind = Body::Kind::Dynamic;
    // A fast arrow could otherwise skip past a thin shape between two physics steps.
    body->continuous = true;
    body->gravityScale = 0;
    arrowimage->setPicture(normalSprite.get());
    arrowimage->setNativeSize();
    // Just one of the two shapes is on at a time; onContact swaps them when the arrow breaks.
    normalColl->setEnabled(true);
    brokenColl->setEnabled(false);
    hit = false;
}

void FlyingArrow::SetSpeed(float speed) { body->setVelocity({0, speed}); }

// Without its body the arrow is no longer moved by physics, and onContact takes no more notice of
// what it touches.
void FlyingArrow::ClearRigidBody()
{
    if (body) body->destroy();
}

void FlyingArrow::SetNormalColliderActive(bool state)
{
    // A broken arrow keeps its broken shape, whatever is asked here.
    if (!brokenColl->enabled()) normalColl->setEnabled(state);
}

void FlyingArrow::onContact(Shape&, Shape& other)
{
    // hit lets an arrow break, and so cost a heart, only once. One without a body is in the wheel
    // already; there it is the newcomer that breaks.
    if (hit || !body || body->destroyed() || other.object().tag() != stuck) return;
    hit = true;
    body->addForce({0, -1});
    body->gravityScale = 1;
    arrowimage->setPicture(brokenSprite.get());
    arrowimage->setNativeSize();
    normalColl->setEnabled(false);
    brokenColl->setEnabled(true);
    TwistyArrowLogic::Instance()->HandleHitArrow();
}

// --------------------------------------------------------------------------------------------------- level

void TwistyArrowLogic::onCreate()
{
    MonoSingleton::onCreate();
    // Worked out once, so WheelRadius must be set by now. A radius of 200 and a head of 15 give
    // 185: the tip sits 15 inside the rim.
    distanceHit = WheelRadius - ArrowHeadLength;
}

void TwistyArrowLogic::Setup(const std::vector<std::string>& words, float secondsPerRotation)
{
    RegionsHit.clear();
    // The word that doesn't belong comes first in each line of the level text.
    badRegionIndex = 0;
    ClearStuckArrows();
    ClearFlyingArrows();
    Wheel->Setup(words, secondsPerRotation);
    Wheel->transform().setSize({2 * WheelRadius, 2 * WheelRadius});
}

void TwistyArrowLogic::ClearStuckArrows()
{
    MethodExtensionForComponentTransform::DestroyChildren(*StuckArrowsContainer);
}
void TwistyArrowLogic::ClearFlyingArrows()
{
    MethodExtensionForComponentTransform::DestroyChildren(*FlyingArrowsContainer);
}

float TwistyArrowLogic::SpeedMultiplier() const { return Wheel->speedMultiplier; }

void TwistyArrowLogic::onFrame()
{
    if (!game()->IsPlaying()) return;
    // Walks a copy, because a strike moves the arrow to another parent. A strike that ends the
    // level also destroys the arrows still in flight, hence the check for destroyed ones.
    for (SceneObject* object : std::vector(FlyingArrowsContainer->children()))
        if (auto* arrow = object->get<FlyingArrow>(); arrow && !object->destroyed()) CheckCollision(*arrow);
    const bool hidden = minigameCovered() || TwistyUIController::Instance()->PauseScreen->active();
    // Asks again whether the game is on, since a strike in the loop above may have ended it.
    if (game()->IsPlaying() && !hidden && Input::pressed(Key::Space)) FireArrow();
}

void TwistyArrowLogic::FireArrow()
{
    bow->OnFire();
    arrowTemplate(*FlyingArrowsContainer).SetSpeed(FlyingArrowSpeed);
}

// ------------------------------------------------------------------------------------------------- strikes

int TwistyArrowLogic::regionAt(float wheelAngle) const
{
    for (size_t i = 0; i < WordRegionRanges.size(); i++) {
        // Brings the distance to the middle of the word into -180 to 180. At an angle of 80 word 1
        // is 80 - 72 = 8 away and is hit. Each word owns 72 degrees, and a border belongs to one
        // side only: at 36 it is word 1, at -36 away, and no longer word 0.
        const float off = std::remainder(wheelAngle + WordRegionRanges[i], 360.f);
        if (off >= -36 && off < 36) return int(i);
    }
    return -1;
}

void TwistyArrowLogic::CheckCollision(FlyingArrow& arrow)
{
    const Vec3 wheel = Wheel->transform().localPosition(), tip = arrow.transform().localPosition();
    if (WheelRadius < wheel.y - tip.y) return;
    arrow.ClearRigidBody();
    Wheel->PlaySound();
    // A frame may carry the tip past the rim, so it is put at a fixed depth. This must come before
    // the change of parent, which keeps the place in the world and lets the arrow turn with the
    // wheel.
    arrow.transform().setLocalPosition({wheel.x, wheel.y - distanceHit});
    arrow.object().setParent(StuckArrowsContainer.get(), Keep::World);
    arrow.SetNormalColliderActive(false);
    startRoutine(DelayActiveCollider(arrow));
    // Comes last: it may end the level and clear the flying arrows, and this one has left their
    // container by then.
    HandleHitRegion(regionAt(Wheel->transform().angle()));
}

// Nobody can foresee an arrow that has only just struck.
Routine TwistyArrowLogic::DelayActiveCollider(Ref<FlyingArrow> arrow)
{
    co_await seconds(1);
    // The next Setup may have cleared the arrow during the wait.
    if (!arrow) co_return;
    arrow->object().setTag(stuck);
    arrow->SetNormalColliderActive(true);
}

void TwistyArrowLogic::HandleHitRegion(int region)
{
    if (!game()->IsPlaying()) return;
    if (region == badRegionIndex) return HandleFailure(true);
    // A word that was hit before costs nothing and brings nothing.
    if (std::count(RegionsHit.begin(), RegionsHit.end(), region)) return;
    RegionsHit.push_back(region);
    if (const auto audio = MinigameAudioController::Instance())
        audio->PlayGameSpecificSound("CorrectWord", 0, 0.9f);
    TwistyUIController::Instance()->ShowCheck();
    Wheel->IncreSpeed();
    // Four different words are all but the bad one.
    if (RegionsHit.size() > 3) HandleLevelComplete();
}

void TwistyArrowLogic::HandleHitArrow()
{
    if (!game()->IsPlaying()) return;
    playMinigameSound("ArrowHitArrow");
    HandleFailure(false);
}

// On another arrow only a heart is lost, and arrows in flight go on. On the bad word the level is
// over and they are cleared.
void TwistyArrowLogic::HandleFailure(bool hitBadRegion)
{
    if (!hitBadRegion) return game()->HandleSoftFailure();
    game()->HandleFailure();
    playMinigameSound("WrongWord");
    TwistyUIController::Instance()->ShowX();
    ClearFlyingArrows();
}

void TwistyArrowLogic::HandleLevelComplete()
{
    game()->HandleLevelComplete();
    ClearFlyingArrows();
}
