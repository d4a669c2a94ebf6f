/*
 * Builds and drives the moving layer behind a board: a glow that flares on a trigger, and drifting
 * specks whose simulation speed can be eased. addBackgroundEffects makes the scene objects, then
 * hands the animator and the specks to the controller. A new speed runs as a routine, which the
 * next request replaces.
 */
#include "games/shared/themes/background_effects_controller.h"

#include "engine/draw/ambient.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace WordSearch {

void BackgroundEffectsController::InitMonoSingleton()
{
    // Read here as the base for later factors, so the specks must be set by then.
    defaultBGParticleSpeed = backgroundParticles->simulationSpeed;
}

void BackgroundEffectsController::Shine() { horizontalGradientAnimator->fire("ShineFromCenter"); }

void BackgroundEffectsController::SetBackgroundParticleSpeed(float speed, float duration)
{
    // A change still running would go on writing its own speed over the new one.
    stopRoutine(change);
    // Factors apply to the base speed, not the present one, so 3 and then 1 ends at the base
    // again.
    const float target = defaultBGParticleSpeed * speed;
    // This also keeps a zero duration out of the division in changeSpeed.
    if (duration < 0.01f)
        backgroundParticles->simulationSpeed = target;
    else
        change = startRoutine(changeSpeed(target, duration));
}

void setParticleSpeed(float speed, float duration)
{
    if (auto effects = BackgroundEffectsController::Instance())
        effects->SetBackgroundParticleSpeed(speed, duration);
}

Routine BackgroundEffectsController::changeSpeed(float target, float duration)
{
    const float start = backgroundParticles->simulationSpeed;
    for (float t = 0; t < 1;) {
        // The cap makes the last step land on the target: with a duration of 1 and frames of 0.4
        // seconds, t runs 0.4, 0.8, 1.
        t = std::min(t + Time::delta() / duration, 1.f);
        backgroundParticles->simulationSpeed = lerp(start, target, t);
        co_await nextFrame();
    }
}

// The light widens until it has left the scene on both sides.
static ::Tween shine(SceneObject& light)
{
    Image* glow = light.get<Image>();
    // The previous run left the light wide, so each run starts narrow again: a picture 1500 wide
    // goes from 450 to 3900.
    light.transform().setScale({0.3f, 1, 1});
    glow->setOpacity(0);
    Sequence run(light);
    run.append(opacityTo(*glow, 0.9f, 0.2f))
        .insert(0, scaleXTo(light, 2.6f, 0.9f))
        .append(opacityTo(*glow, 0, 0.6f));
    return run;
}

Particles& addSpecks(SceneObject& parent)
{
    SceneObject& air = addFilling(parent, "Specks");
    auto& specks = air.add<AmbientParticles>();
    specks.takesInput = false;
    specks.picture = Picture::find("ui/fx/dot");
    specks.shape = Particles::Shape::Box;
    specks.box = {1300, 2000};
    specks.rate = 2.5f;
    specks.most = 60;
    specks.life = {6, 10};
    specks.size = {8, 22};
    specks.speed = {14, 40};
    specks.direction = {70, 110};
    specks.colors = {Color::white().withAlpha(0.55f), palette().glow.withAlpha(0.6f)};
    // Fades in over the first fifth of a life and out over the last third: 0.5 at t = 0.1, 1 in
    // the middle, 0.3 at t = 0.9.
    specks.alphaOverLife = [](float t) { return std::min({t * 5, (1 - t) * 3, 1.f}); };
    return specks;
}

Particles& addSpray(SceneObject& parent, Vec2 position)
{
    auto& spray = addArea(parent, "Spray", {middle, position, {}}).add<Particles>();
    spray.takesInput = spray.loops = spray.playsAtCreation = false;
    spray.picture = skin("fx/spark");
    spray.shape = Particles::Shape::Circle;
    spray.radius = 300;
    spray.bursts = {{0, 36}};
    spray.rate = 0;
    spray.duration = 0.3f;
    spray.life = {0.6f, 1.3f};
    spray.speed = {260, 700};
    spray.size = {20, 52};
    spray.drag = 1.4f;
    spray.colors = {palette().glow, Color::white(), palette().accent};
    spray.sizeOverLife = [](float t) { return 1 - t; };
    return spray;
}

BackgroundEffectsController& addBackgroundEffects(SceneObject& parent)
{
    SceneObject& layer = addFilling(parent, "Background Effects");
    Image& light = addPicture(layer, "shape/glow", {middle, {0, 160}, {1500, 3000}});
    light.takesInput = false;
    auto& tint = light.object().add<ApplyWSColorThemeImage>();
    tint.setting = WSColorTheme::ColorThemeSettings::BackgroundGradient;
    light.setOpacity(0);
    auto& animator = light.object().add<Animator>();
    animator.state("Idle");
    animator.state("Shine", {shine, "Idle"});
    // Shine fires this trigger by name, so the two strings have to match.
    animator.trigger("ShineFromCenter", "Shine");

    auto& effects = layer.add<BackgroundEffectsController>();
    effects.horizontalGradientAnimator = animator;
    effects.backgroundParticles = addSpecks(layer);
    return effects;
}

} // namespace WordSearch
