/*
 * Plays the flight of gained coins into a counter, in two variants that differ in who drives the
 * count. The first copies a particle template for each play, then either adds one for each
 * particle that hits the attractor or starts a timed count, and its conclusion removes the
 * particles and calls back. The second takes counter and particles from the edition's template,
 * keeps them between plays and counts by time; its Play schedules no conclusion.
 */
#include "presentation/coins/coins_gained.h"

#include "engine/base/log.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/coins/game_specific_ui.h"
#include "presentation/effects/flying_particles.h"

#include <algorithm>

void UGUIGenericCoinsGainedAnim::setUp()
{
    // ConcludeAnimation clears this flag and destroys the particles, so the next Play or Set makes
    // a new copy.
    if (isSetUp) return;
    isSetUp = true;
    if (!ParticleStartPos) ParticleStartPos = &object();
    if (auto* copy = copyTemplate(particlesTemplate, object())) particles = copy->getBelow<Particles>(true);
    if (!particleAttractor) return;
    particleAttractor->PS = particles;
    if (!particleAttractor->endPoint) particleAttractor->endPoint = &object();
    // The attractor may outlive this component, hence the check of the reference.
    particleAttractor->OnParticleHitCallback = [self = Ref(this)] {
        if (self) self->OnParticleHit();
    };
}

void UGUIGenericCoinsGainedAnim::Play(const Decimal& startCoins, const Decimal& finalCoins,
                                      SceneObject* startPoint)
{
    setUp();
    if (startPoint) ParticleStartPos = startPoint;
    counted = startCoins;
    goal = finalCoins;
    if (textTween) textTween->Set(startCoins);
    // Whole coins only: from 10.5 to 13.2 makes 3 particles. A loss makes as many as a gain of the
    // same size.
    const int count = std::abs((truncated(finalCoins) - truncated(startCoins)).toInt());
    if (particles) {
        particles->transform().setPosition(ParticleStartPos->transform().position());
        particles->rate = 0;
        particles->loops = false;
        particles->duration = std::max(particles->duration, burstsTime);
        particles->bursts.clear();
        // Spaced by the full count even where the number is capped: 200 coins with at most 50
        // particles leave 0.005 s apart, all within the first quarter of `burstsTime`. A count of
        // 0 skips the loop and its division.
        for (int i = 0; i < std::min(count, particles->most); i++)
            particles->bursts.push_back({float(i) * burstsTime / float(count), 1});
    }
    object().setActive(true);
    if (particles) particles->play();
    counts = !useTweenCounter;
    if (useTweenCounter) {
        // With the defaults the count starts after 2 s and lasts 4 * (1.5 - 0.5) = 4 s, while the
        // conclusion comes at 4 s.
        const float countTime = totalTime * (lastCoinPercent - firstCoinPercent);
        callLater(firstCoinPercent * totalTime, [=, this] {
            if (textTween) textTween->Tween(startCoins, finalCoins, countTime);
        });
        callLater(totalTime, [this] { ConcludeAnimation(); });
    }
}

void UGUIGenericCoinsGainedAnim::OnParticleHit()
{
    if (!counts) return;
    counted += 1;
    if (textTween) textTween->Set(counted);
    // Steps of one can miss the goal: from 10 to 12.5 they reach 12 and stop. Then onFrame
    // concludes when the particles have died, and the goal is set there.
    if (counted == goal) ConcludeAnimation();
}

void UGUIGenericCoinsGainedAnim::onFrame()
{
    if (counts && (!particles || !particles->isAlive())) ConcludeAnimation();
}

void UGUIGenericCoinsGainedAnim::Set(const Decimal& value)
{
    setUp();
    if (textTween) textTween->Set(value);
}

void UGUIGenericCoinsGainedAnim::ConcludeAnimation()
{
    if (counts && textTween) textTween->Set(goal); // a large gain has more coins than particles
    // Cleared before the callback, so that neither a late hit nor the next frame concludes a
    // second time.
    isSetUp = counts = false;
    if (particleAttractor) particleAttractor->OnParticleHitCallback = {};
    if (particles) {
        particles->object().destroy();
        particles = nullptr;
    }
    // Called through a copy, so the callback may replace or clear `OnClosedCallback` while it
    // runs.
    if (auto callback = OnClosedCallback) callback();
    if (disableWhenComplete) object().setActive(false);
}

void UGUIGenericCoinsGainedAnim::onDisable()
{
    // In the timed mode this also drops a conclusion still pending, and with it the callback.
    if (stopOnDisable) cancelCalls();
}

// --------------------------------------------------------------------------------------- the edition's own

void UGUIGenericCoinsGainedParticleAnim::setUp()
{
    if (isSetUp) return;
    isSetUp = true;
    if (!ParticleStartPos) ParticleStartPos = &object();
    if (auto* contents = copyTemplate(GameSpecificUI::CoinsGainedAnimContents(), object())) {
        textTween = contents->getBelow<TweenCoinsText>(true);
        particles = contents->getBelow<Particles>(true);
    }
    if (particleAttractor) {
        particleAttractor->PS = particles;
        if (!particleAttractor->endPoint && textTween) particleAttractor->endPoint = &textTween->object();
    }
    if (particles) {
        // Hung below the start point, the particles move along with it. A start point set after
        // this has no effect, as the setup runs once.
        particles->object().setParent(ParticleStartPos.get(), Keep::Local);
        particles->transform().setLocalPosition({});
    }
}

void UGUIGenericCoinsGainedParticleAnim::Play(const Decimal& startCoins, const Decimal& finalCoins)
{
    setUp();
    const float countTime = totalTime * (lastCoinPercent - firstCoinPercent);
    if (textTween) {
        textTween->disableAfterTween = disableStatViewWhenComplete;
        // Before the counter is activated, so that no old amount appears. It also cancels a hiding
        // left over from an earlier play.
        textTween->Set(startCoins);
        textTween->object().setActive(true);
    }
    object().setActive(true);
    if (particles) {
        particles->duration = countTime;
        particles->play();
    }
    callLater(firstCoinPercent * totalTime, [=, this] {
        if (textTween) textTween->Tween(startCoins, finalCoins, countTime);
    });
}

void UGUIGenericCoinsGainedParticleAnim::Set(const Decimal& value)
{
    setUp();
    if (textTween) textTween->Set(value);
}

void UGUIGenericCoinsGainedParticleAnim::ConcludeAnimation()
{
    if (auto callback = OnClosedCallback) callback();
    if (disableWhenComplete) object().setActive(false);
}

void UGUIGenericCoinsGainedParticleAnim::onDisable()
{
    if (stopOnDisable) cancelCalls();
}
