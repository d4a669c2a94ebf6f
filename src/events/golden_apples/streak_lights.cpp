/*
 * Builds the edge glow, turning rays and dust that accompany a streak, and makes them stronger
 * with each further word. addStreakLights creates the parts invisible and hands them to the
 * controller; PlayEffects and StopEffects then pick a level, and changeTo moves the parts to it.
 * The parts share one group, which is switched off at rest. The controller also hides them while
 * the leagues scene is loaded and fits them to the space that an ad banner leaves.
 */
#include "events/golden_apples/streak_lights.h"

#include "app/scenes/scene_dictator.h"
#include "crossword/wheel/wheel_pieces.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "events/golden_apples/golden_apples_manager.h"
#include "presentation/effects/radial_rays.h"
#include "presentation/kit/pieces.h"
#include "presentation/motion/moving.h"
#include "social/advertising/ads.h"

#include <cmath>

using Lights = GoldenApplesEffectController;

void Lights::InitMonoSingleton()
{
    AdsUIController::Instance()->onAdToggled.add(*this, &Lights::OnCanvasResized);
    effectParent->setActive(false);
    // The leagues lie on top of the level.
    const auto scenes = SceneDictator::Instance();
    // Switches the children and not the controller's own object. When the leagues close, the
    // lights return only for a streak of at least 2, as they are off below that.
    const auto show = [this](bool shown) {
        for (SceneObject* part : object().children())
            part->setActive(shown && GoldenApplesManager::streak > 1);
    };
    scenes->OnSceneLoaded.add(*this, [show](SceneType type) {
        if (type == SceneType::Leagues) show(false);
    });
    scenes->OnSceneUnloaded.add(*this, [show](SceneType type) {
        if (type == SceneType::Leagues) show(true);
    });
}

void Lights::changeTo(size_t level, float starAlpha)
{
    // The running change is stopped first, or two sequences would pull at the same alpha and
    // speed. Stopped halfway, the speed goes on from where it is, because the tween reads it
    // through its getter.
    changing.stop();
    changing = Sequence(*this)
                   .append(fadeTo(*borderGlow, borderAlphaValues[level], tweeningDuration))
                   .join(fadeTo(*starTexture, starAlpha, tweeningDuration))
                   .join(tweenFloat(
                       *starRotation, [turn = starRotation] { return turn->rotateSpeed; },
                       [turn = starRotation](float speed) { turn->rotateSpeed = speed; },
                       starRotationSpeedValues[level], tweeningDuration));
    // The rate jumps to its new value at once, while the glow, the rays and their speed take
    // tweeningDuration.
    borderParticles->rate = static_cast<float>(particleRateOverTimeValues[level]);
}

void Lights::PlayEffects(int streak)
{
    if (streak < 2) return StopEffects();
    // Streak 11 uses index 10, the last one in the tables. Longer streaks leave the effects as
    // they are and so never read past the end.
    if (streak > effectLevelCount) return;
    effectParent->setActive(true);
    // Streak 2 becomes level 1: glow alpha 0.12, 3 for the dust's rate and a rotation speed of 4.
    // Level 0 is kept for rest.
    changeTo(static_cast<size_t>(streak - 1), 0.77f);
}

void Lights::StopEffects()
{
    // With the group already off there is nothing to fade out.
    if (!effectParent->active()) return;
    changeTo(0, 0);
    // This has to follow changeTo, which replaces the sequence that the callback hangs on. The
    // group goes off only after the fade, which would otherwise not be seen.
    changing.onComplete([this] { effectParent->setActive(false); });
}

void Lights::OnCanvasResized()
{
    const auto* ads = AdsUIController::Instance();
    // The banner counts only while its region is active in the scene and its layout exists;
    // otherwise the lights fill the whole height.
    const bool banner = ads->adsRegion && ads->adsRegion->activeInScene() && ads->BannerLayout;
    ResizeParticleSystem(banner ? ads->BannerLayout->minimum.y : 0);
}

void Lights::ResizeParticleSystem(float adsHeight)
{
    transform().fillParent(0, 0, 0, adsHeight);
    // The size is read after fillParent, so that it already reflects the banner. The dust's box is
    // 40 smaller each way: an area of 1000 by 1800 gives 960 by 1760.
    const Vec2 size = transform().size();
    borderParticles->box = {size.x - 40, size.y - 40};
}

// What lies so thinly over the scene mixes with it: there the pale glow of a scene turns grey, the colour of
// its sky doesn't. Neon has a dark sky and a glow that is strong enough.
static Color streakLight()
{
    // A theme counts as neon when its ink has more than half green. The others take the middle
    // entry of their sky, index 2 of five colours.
    const Palette& worn = palette();
    const bool neon = worn.ink.g > 0.5f;
    return neon ? worn.glow : worn.sky[worn.sky.size() / 2];
}

void addStreakLights(SceneObject& canvas)
{
    SceneObject& place = addFilling(canvas, "Streak Lights");
    auto& lights = place.add<Lights>();
    SceneObject& group = addFilling(place, "Effects");
    lights.effectParent = group;

    const Color light = streakLight();
    auto& rays = addArea(group, "Rays", {bottom, {0, wheelHeight}, {1700, 1700}}).add<UIRadialRays>();
    rays.transform().setPivot(middle); // behind the wheel: behind the board they would drown its cells
    rays.takesInput = false;
    rays.innerColor = light.withAlpha(0.28f);
    rays.outerColor = light.withAlpha(0);
    rays.innerGlowColor = light.withAlpha(0.2f);
    // The rays, the glow and the dust all begin at the values of level 0, so the first streak
    // fades in from nothing.
    rays.setAlpha(0);
    lights.starTexture = rays;
    lights.starRotation = rays.object().add<rotate>();
    lights.starRotation->rotateSpeed = 0;

    Image& glow = addPicture(group, "fx/edges");
    glow.transform().fillParent();
    glow.setColor(light.withAlpha(0));
    glow.takesInput = false;
    lights.borderGlow = glow;

    auto& dust = addArea(group, "Dust").add<Particles>();
    dust.takesInput = false;
    dust.shape = Particles::Shape::Box;
    dust.rate = 0;
    dust.picture = skin("fx/spark");
    dust.colors = {palette().glow, Color::white()};
    dust.speed = {10, 50};
    dust.life = {0.8f, 1.6f};
    dust.size = {16, 42};
    // Half a sine wave: 0 at age 0, 1 at 0.5 and 0 again at 1, so a spark neither pops up nor
    // vanishes abruptly.
    dust.alphaOverLife = [](float age) { return std::sin(age * 3.14159f); };
    lights.borderParticles = dust;
}
