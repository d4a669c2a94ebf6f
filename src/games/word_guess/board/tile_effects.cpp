/*
 * Gives a tile a glow that swells and fades, and a burst of sparks with a ring for a hint. The
 * glow is a routine that scales the alpha of a remembered colour, while the particles are set up
 * once and played on demand. addTileEffects has to set backgroundGlow before onCreate runs, which
 * reads its colour and switches it off.
 */
#include "games/word_guess/board/tile_effects.h"

#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

void TileEffects::onCreate()
{
    // Kept as the full strength, since the glow overwrites the image's own colour.
    originalBGGlowColor = backgroundGlow->color();
    backgroundGlow->object().setActive(false);
}

void TileEffects::PlayBackgroundGlow(float delay)
{
    // A glow still running is ended, or two routines would set the same colour.
    stopRoutine(backgroundGlowAnimation);
    backgroundGlowAnimation =
        startRoutine(glow(delay, bgGlowInDuration, bgGlowHoldDuration, bgGlowOutDuration));
}

// The light is added to what lies beneath, so that black is no light at all.
Routine TileEffects::glow(float delay, float in, float hold, float out)
{
    const auto show = [this](float part) {
        backgroundGlow->setColor(originalBGGlowColor.withAlpha(originalBGGlowColor.a * part));
    };
    co_await seconds(delay);
    show(0);
    backgroundGlow->object().setActive(true);
    for (float t = 0; t < 1; co_await nextFrame()) {
        // Clamped, so that the last step lands on full strength however long the frame was.
        t = std::min(t + Time::delta() / in, 1.f);
        show(t);
    }
    // With a hold of 1, a tile delayed by 0.2 holds for 0.8, so its fade starts at the same time
    // as that of a tile without delay.
    co_await seconds(hold - delay); // so that the glows of a row fade together
    for (float t = 1; t > 0; co_await nextFrame()) {
        t = std::max(t - Time::delta() / out, 0.f);
        show(t);
    }
    backgroundGlow->object().setActive(false);
}

void TileEffects::PlayHintEffect()
{
    // The effect is laid out for a tile 200 wide, so one of 100 plays it at half size.
    const float scale = rectTransform->transform().size().x / 200;
    hintEffectTile->sizeFactor = scale;
    hintEffect->transform().setScale(scale);
    hintEffect->play();
    PlayBackgroundGlow(0);
}

TileEffects& addTileEffects(SceneObject& tile)
{
    TileEffects* made = nullptr;
    buildTogether([&] {
        SceneObject& root = addFilling(tile, "Effects");
        root.moveToBack(); // behind the face, before the socket
        made = &root.add<TileEffects>();
        made->rectTransform = root;
        Image& glow = addPicture(root, "shape/glow");
        glow.transform().fillParent(-70, -70, -70, -70);
        glow.setColor(palette().glow);
        glow.takesInput = false;
        made->backgroundGlow = glow;
        const auto sparks = [](SceneObject& parent, const char* name, const char* picture) -> Particles& {
            auto& burst = addArea(parent, name).add<Particles>();
            burst.takesInput = burst.playsAtCreation = burst.loops = false;
            burst.picture = skin(picture);
            // Nothing flows steadily; the particles come from the bursts set below.
            burst.rate = 0;
            burst.duration = 0.1f;
            burst.colors = {palette().accent, palette().glow, Color::white()};
            burst.drag = 2;
            burst.alphaOverLife = [](float t) { return 1 - t; };
            return burst;
        };
        Particles& burst = sparks(root, "Sparks", "fx/spark");
        burst.bursts = {{0, 26}};
        burst.speed = {260, 900};
        burst.size = {26, 70};
        burst.life = {0.5f, 1};
        Particles& ring = sparks(burst.object(), "Ring", "fx/ring");
        ring.bursts = {{0, 1}};
        ring.speed = 0;
        ring.size = 420;
        ring.life = 0.5f;
        // The ring widens from 0.3 of its size to the whole, 126 to 420 before scaling.
        ring.sizeOverLife = [](float t) { return 0.3f + t * 0.7f; };
        made->hintEffect = burst;
        made->hintEffectTile = ring;
    });
    return *made;
}
