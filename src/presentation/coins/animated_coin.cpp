/*
 * Each coin reports to the grid that last reset it, once when its sparkle starts and once when it
 * is hidden on arrival. Both effects use the same particles, so each sets their life and colors
 * anew before it plays. The helpers below play or clear particles on request, or activate an
 * object on a notification.
 */
#include "presentation/coins/animated_coin.h"

#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/scene/search.h"
#include "presentation/coins/grid_coin_collect_animation.h"

void AnimatedCoin::onCreate()
{
    picture = object().get<Image>();
    if (!particleSystem) return;
    restingLife = particleSystem->lifeFactor;
    restingColors = hidingColors = particleSystem->colors;
    // The burst on arrival has the same colors at half their opacity, so an alpha of 1 becomes
    // 0.5.
    for (Color& color : hidingColors) color.a /= 2;
}

void AnimatedCoin::Reset(GridCoinCollectAnimation& grid)
{
    this->grid = &grid;
    if (picture) picture->setEnabled(true);
}

void AnimatedCoin::PlaySparkle(float delay) { startRoutine(sparkle(delay)); }

// Disabling the coin during the delay stops this routine, and the grid then hears nothing. Without
// particles the grid is still told.
Routine AnimatedCoin::sparkle(float delay)
{
    co_await seconds(delay);
    if (particleSystem) {
        particleSystem->lifeFactor = restingLife;
        particleSystem->colors = restingColors;
        particleSystem->play();
    }
    if (grid) grid->OnSparkle();
}

void AnimatedCoin::HideCoin()
{
    // Only the picture goes, since the object must stay active for the burst to be seen.
    if (picture) picture->setEnabled(false);
    if (particleSystem) {
        particleSystem->lifeFactor = restingLife / 2;
        particleSystem->colors = hidingColors;
        particleSystem->play();
    }
    if (grid) grid->OnCoinDeposited();
}

// ------------------------------------------------------------------------------------------------- helpers

void ParticleCoins3D::onFirstFrame() { coins = object().get<Particles>(); }

void ParticleCoins3D::onFrame()
{
    if (!playNow) return;
    // Lowered at once, so that setting the flag gives one throw and not one in every frame.
    playNow = false;
    Clear();
    PlayNow();
}

void ParticleCoins3D::PlayNow()
{
    if (coins) coins->emit(32);
}

void ParticleCoins3D::Clear()
{
    if (coins) coins->clear();
}

// Searches only once. If the tag or its particles are missing, Play just logs a line.
void PlayCoinHighlight::onCreate()
{
    auto* counter = findByTag("CoinDestinationParticle");
    if (!counter) {
        logWarning("CoinDestinationParticle object not found, no object with tag?", this);
        return;
    }
    highlight = counter->get<Particles>();
    if (!highlight) logWarning("CoinDestinationParticle <ParticleSystem> not found", this);
}

void PlayCoinHighlight::Play()
{
    if (highlight)
        highlight->play();
    else
        logLine("ain't no particle", this);
}

void ActivateOnCreditsCountingUp::onCreate()
{
    // The name must be the same as in receivers, which ties it to the method.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnPlayerCreditsCountingUp");
}

void ActivateOnCreditsCountingUp::OnPlayerCreditsCountingUp()
{
    if (sceneObjectToActivate) sceneObjectToActivate->setActive(true);
}

void ActivateOnCreditsCountingUp::receivers(Receivers& on)
{
    on("OnPlayerCreditsCountingUp", &ActivateOnCreditsCountingUp::OnPlayerCreditsCountingUp);
}
