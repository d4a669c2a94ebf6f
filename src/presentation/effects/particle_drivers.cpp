/*
 * Ties moments in an object's life, and messages sent to it, to playing, stopping or clearing
 * particle effects. The effects are held by reference and tested before each use, as they may be
 * unset or already gone. MakeEffect works through a flag instead: the message lowers it, and the
 * next frame builds the copy.
 */
#include "presentation/effects/particle_drivers.h"

#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "presentation/effects/material.h"

void ParticleSortLayer::onFirstFrame()
{
    auto& sorting = object().getOrAdd<Canvas>();
    sorting.ownSorting = true;
    sorting.sortingLayer = "Foreground";
    sorting.order = 2;
}

// ---------------------------------------------------------------------------------------------- on and off

void ParticlePlayOnDisable::onFirstFrame()
{
    if (!unparentParticleSystem || !particleSystem) return;
    // Beside its object instead of below it, the effect isn't hidden along with it. The joined
    // name still tells whose it was.
    auto& effect = particleSystem->object();
    effect.setParent(object().parent());
    effect.setName(object().name() + " - " + effect.name());
}

void ParticlePlayOnDisable::onEnable()
{
    if (playParticlesOnEnable && particleSystem) particleSystem->play();
}

void ParticlePlayOnDisable::onDisable()
{
    if (!particleSystem) return;
    particleSystem->play();
    // A duration of practically zero stops the emission at once, without a delayed call.
    if (stopAfterDuration < 1e-6f)
        StopPlaying();
    else
        callLater(
            stopAfterDuration, [this] { StopPlaying(); }, "StopPlaying");
}

void ParticlePlayOnDisable::StopPlaying()
{
    // The call may come later than onDisable(), so the effect is tested again.
    if (particleSystem) particleSystem->stopEmitting();
}

void ParticleDependentDirectionLight::onLateFrame()
{
    if (particleSystem && lightSource) lightSource->setEnabled(particleSystem->isAlive());
}

void PlayParticlesOnEnable::onCreate()
{
    // This leaves the start to onEnable(), which knows about onlyPlayOnce.
    if (particleSystem) particleSystem->playsAtCreation = false;
}

void PlayParticlesOnEnable::onEnable()
{
    if (particleSystem && !(onlyPlayOnce && enabledAlready)) particleSystem->play();
    // The flag is raised even without an effect, so with onlyPlayOnce one that is assigned later
    // doesn't play.
    enabledAlready = true;
}

void PlayParticlesOnEnable::onDisable()
{
    if (clearParticlesOnDisable && particleSystem) particleSystem->clear();
}

void ClearParticlesOnDisable::onCreate() { particles = object().get<Particles>(); }

void ClearParticlesOnDisable::onEnable()
{
    if (particles) particles->clear();
}

void OnDisableDestroyParticles::onFirstFrame()
{
    // The search replaces whatever the list held. Effects that are added below the object later
    // aren't in it.
    particleSystems.clear();
    for (auto* system : object().allBelow<Particles>(true)) particleSystems.push_back(system);
}

void OnDisableDestroyParticles::onDisable()
{
    for (const auto& system : particleSystems)
        if (system) system->clear();
}

// ---------------------------------------------------------------------------------------------- on request

void ParticleEmissionController::PlayEffects()
{
    if (particles) particles->play();
}

void ParticleEmissionController::StopEffects()
{
    if (particles) particles->stopEmitting();
}

void ParticleEmissionController::receivers(Receivers& on)
{
    on("PlayEffects", &ParticleEmissionController::PlayEffects);
    on("StopEffects", &ParticleEmissionController::StopEffects);
}

void ParticleAnimationEvent::Play()
{
    if (particles) particles->play();
}

void ParticleAnimationEvent::receivers(Receivers& on) { on("Play", &ParticleAnimationEvent::Play); }

void PreloadEffects::onFirstFrame() { startRoutine(leave()); }

Routine PreloadEffects::leave()
{
    // The wait lets the object and what it holds live through a frame before they go.
    co_await nextFrame();
    object().destroy();
}

void MakeEffect::onFrame()
{
    // While reset is true there is nothing to do: the copy for this request has been dealt with.
    if (reset) return;
    reset = true;
    if (previousEffect) previousEffect->destroy();
    const auto* effect = Template::find(effectTemplate);
    previousEffect = nullptr;
    // The flag is already up, so a missing template or place isn't tried again until
    // DestroyEffect().
    if (!effect || !effectPos) return;
    SceneObject& copy = effect->copy(effectPos.get());
    // The copy drops the template's own position, angles and scale, and so stands exactly at
    // effectPos.
    copy.transform().setLocalPosition({});
    copy.transform().setAngles({});
    copy.transform().setScale(1);
    copy.setLayer(effectPos->layer(), true);
    previousEffect = &copy;
}

void MakeEffect::DestroyEffect()
{
    logLine("destroy effect", this);
    // The next onFrame() makes a new copy, so this message replaces the effect as long as the
    // component runs.
    reset = false;
    if (previousEffect) previousEffect->destroy();
    previousEffect = nullptr;
}

void MakeEffect::receivers(Receivers& on) { on("DestroyEffect", &MakeEffect::DestroyEffect); }
