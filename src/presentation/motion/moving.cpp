/*
 * Moves, turns and resizes objects, partly by hand in onFrame and partly through the tween engine.
 * The hand-made motions scale with Time::delta(), so their speed does not depend on the frame
 * rate. Moves and routines that outlast a frame are stopped when their component is disabled, and
 * begin anew from a known state when it is enabled.
 */
#include "presentation/motion/moving.h"

#include "engine/base/random.h"
#include "engine/motion/animator.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"

#include <algorithm>
#include <cmath>

// ------------------------------------------------------------------------------------------ bars and turns

void ExtraProgress::setCurrent(float value)
{
    _current = value;
    redraw();
}

void ExtraProgress::redraw()
{
    if (!hasInitialized) {
        hasInitialized = true;
        // Measured once, before the first resize: without a sourceTransform the bar reads its own
        // rectangle, which the line below shrinks. A maxWidth set from outside is overwritten
        // here.
        maxWidth = (sourceTransform ? sourceTransform->transform() : transform()).size().x;
    }
    if (target == 0) return;
    // With target 10, maxWidth 200 and minWidth 30, a value of 1 gives 20 and is raised to 30, 12
    // is held at 200, and 0 stays 0, so an empty bar shows nothing.
    const float width = std::clamp(_current / target, 0.f, 1.f) * maxWidth;
    transform().setSize({width > 0 ? std::max(width, minWidth) : 0, transform().size().y});
}

void AnimateIntermittently::playAnimation()
{
    if (auto* animator = object().get<Animator>()) animator->playDefault();
}

void AnimateIntermittently::onFirstFrame()
{
    callRepeatedly(
        startDelay, intermittentTime, [this] { playAnimation(); }, "playAnimation");
}

void rotate::onFrame() { transform().setAngle(transform().angle() + rotateSpeed * Time::delta()); }

void sway::onFirstFrame()
{
    if (!randomizeSeedAndDirection) return;
    // One end, picked at random, is mirrored in place, which changes the public angle itself.
    Vec3& turned = sharedRandom().range(0, 2) == 0 ? left : right;
    turned = -turned;
    speed = sharedRandom().range(randomSpeed.x, randomSpeed.y);
}

void sway::onFrame()
{
    const Vec3 target = playReverse ? left : right, now = transform().angles();
    // Takes the short way round: from 350 to 10 degrees the difference of -340 becomes 20.
    const auto shortest = [](float degrees) { return std::remainder(degrees, 360.f); };
    const Vec3 way{shortest(target.x - now.x), shortest(target.y - now.y), shortest(target.z - now.z)};
    // From here on `left` is the angle still to go and hides the member of that name, so the
    // target has to be chosen above.
    const float left = way.length(), step = speed * Time::delta();
    // Landing exactly on the target keeps the swing from overshooting. The small margin also
    // guarantees that the division below never meets a zero.
    if (left <= step + 1e-3f) {
        transform().setAngles(target);
        playReverse = !playReverse;
    } else {
        transform().setAngles(now + way * (step / left));
    }
}

// ------------------------------------------------------------------------------------------------- loading

void LoadingAnimation::onEnable()
{
    Cleanup();
    StartCycle();
}

void LoadingAnimation::onDisable()
{
    Cleanup();
    // StartCycle begins a new endless routine at each enabling, so the old one must end here.
    stopAllRoutines();
    cancelCalls();
}

void LoadingAnimation::moveTo(int dot)
{
    if (lightened && dot < int(darkened.size()) && darkened[size_t(dot)])
        lightened->transform().setLocalPosition(darkened[size_t(dot)]->transform().localPosition());
}

void LoadingAnimation::Cleanup()
{
    // The light waits on dot 0, and this random index decides where its first step leads: with
    // four dots, -1 leads to dot 0 and 3 wraps round to dot 0 as well.
    currentIndex = sharedRandom().range(-1, int(darkened.size()));
    if (lightened) lightened->setActive(false);
    moveTo(0);
}

void LoadingAnimation::StartCycle()
{
    if (lightened) lightened->setActive(true);
    startRoutine(UpdateLightened());
}

Routine LoadingAnimation::UpdateLightened()
{
    while (!darkened.empty()) {
        co_await seconds(0.5f);
        currentIndex = (currentIndex + 1) % int(darkened.size());
        moveTo(currentIndex);
    }
}

// --------------------------------------------------------------------------------------------------- paths

static std::vector<Vec3> placesOf(const std::vector<Ref<SceneObject>>& objects)
{
    std::vector<Vec3> places;
    for (const auto& one : objects)
        if (one) places.push_back(one->transform().position());
    return places;
}

void TweenMoveTo::onCreate()
{
    // A path replaces points given by hand; without one they stay.
    if (!path.empty()) points = placesOf(path);
}

void TweenMoveTo::onEnable()
{
    // A move still running would shift the object, so it is stopped before the place to return to
    // is read.
    stopMoves(object());
    startingPosition = transform().localPosition();
    if (moveOnEnable) MoveTo();
}

void TweenMoveTo::MoveTo()
{
    moveAlong(object(), points, time, PathKind::Straight)
        .delay(delay)
        .loops(iterations, loopType)
        .onComplete([this] { OnComplete(); });
}

void TweenMoveTo::OnComplete()
{
    // Switching the object off runs onDisable, which also puts it back at its starting position.
    if (disableAfterComplete) object().setActive(false);
}

// The move ends too: going on unseen, it would spoil the place from which the next one starts.
void TweenMoveTo::onDisable()
{
    stopMoves(object());
    transform().setLocalPosition(startingPosition);
}

void TweenMoveTo::onDestroy() { stopMoves(object()); }

Routine SpawnAndMoveObjects::SpawnAndMove()
{
    const auto* from = Template::find(objectTemplate);
    const auto points = waypoints.empty() ? placesOf(path) : waypoints;
    if (!from || points.empty()) co_return;
    float length = 0;
    // The time comes from the whole length, so the speed holds for any path: legs of 3 and 4 at
    // speed 0.7 take 7 / 0.7 = 10 seconds.
    for (size_t i = 1; i < points.size(); i++) length += (points[i] - points[i - 1]).length();
    for (int i = 0; i < quality; i++) {
        SceneObject& copy = from->copy(&object());
        copy.transform().setPosition(points[0]);
        moveAlong(copy, points, args.speed > 0 ? length / args.speed : 0, PathKind::Straight)
            .ease(args.easeType)
            .loops(args.loops, args.loopType)
            .onComplete([&copy] { copy.send("OnMoveComplete"); });
        co_await seconds(gapTime);
    }
}

// --------------------------------------------------------------------------------------------------- stars

void FiveStarFilledSprite::GoWild()
{
    if (wildActivate) wildActivate->setActive(true);
}

void FiveStarFilledSprite::HideWild()
{
    if (wildActivate) wildActivate->setActive(false);
    // Hides the whole star, not just what it wears; GoWild does not bring the star itself back.
    object().setActive(false);
}

void FiveStarFilledSprite::receivers(Receivers& on)
{
    on("GoWild", &FiveStarFilledSprite::GoWild);
    on("HideWild", &FiveStarFilledSprite::HideWild);
}
