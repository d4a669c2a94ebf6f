/*
 * Sends a small sun or moon flying from its own place to a destination, with a burst of sparks at
 * both ends and a trail between. addChallengeParticles builds the emitters and the light and wires
 * them up; PlayParticles then starts a flight and can be called again for the next one. The two
 * marker templates at the end share one builder and differ only in their picture.
 */
#include "daily/board/challenge_particles.h"

#include "core/c_utils.h"
#include "engine/draw/particles.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "presentation/kit/pieces.h"

// Shared by the move and the shrinking, so the light is smallest just as it arrives.
static constexpr float flight = 0.75f; // seconds

void LVDailyChallengeParticles::PlayParticles(Vec3 destination)
{
    const Vec3 start = transform().position();
    trailDestination->transform().setPosition(destination);
    burstParticles->transform().setPosition(start);
    burstParticles->play();

    // Comes before the trail starts, because the trail's emitter is a child of the light.
    light->setActive(true);
    light->transform().setPosition(start);
    light->transform().setScale(1.2f);
    trailParticles->play();
    // A flight still under way is dropped, or two moves would pull at the same light.
    stopTweens(*light);
    scaleTo(*light, 0.55f, flight).ease(Ease::InQuad);
    moveAlong(*light, {CUtils::GetMiddlePoint(start, destination, 0.6f), destination}, flight)
        .ease(Ease::InOutSine)
        .onComplete([this] {
            trailParticles->stopEmitting();
            // The one burst emitter serves both ends. The place is read from the destination
            // object, so it follows if that has moved during the flight.
            burstParticles->transform().setPosition(trailDestination->transform().position());
            burstParticles->play();
            light->setActive(false);
        });
}

// The look that burst and trail have in common; how many sparks there are and how fast they fly is
// up to the caller.
static Particles& addSparks(SceneObject& parent, Color color)
{
    Particles& sparks = addArea(parent, "Sparks").add<Particles>();
    sparks.takesInput = sparks.playsAtCreation = false;
    sparks.variants = {skin("fx/spark"), skin("fx/star"), skin("fx/dot")};
    sparks.colors = {color, Color::white(), palette().glow};
    sparks.size = {12, 34};
    sparks.spin = {-180, 180};
    sparks.alphaOverLife = [](float age) { return 1 - age * age; };
    return sparks;
}

LVDailyChallengeParticles& addChallengeParticles(SceneObject& parent, bool morning)
{
    SceneObject& object = addArea(parent, morning ? "Sun Particles" : "Moon Particles");
    auto& made = object.add<LVDailyChallengeParticles>();
    const Color color = Color::fromHex(morning ? "#ffc933" : "#a9b8ff");
    made.trailDestination = addArea(object, "Destination");

    Particles& burst = addSparks(object, color);
    burst.loops = false;
    burst.rate = 0;
    // All 16 sparks come at the start of each play, as the steady rate is zero.
    burst.bursts = {{0, 16}};
    burst.duration = 0.2f;
    burst.speed = {120, 360};
    burst.drag = 2;
    burst.life = {0.4f, 0.8f};
    made.burstParticles = burst;

    Particles& trail = addSparks(object, color);
    // The sparks stay where they were born while the emitter moves on, which is what draws the
    // trail. At 60 a second a flight leaves about 45.
    trail.inWorld = true;
    trail.rate = 60;
    trail.speed = 0.1f; // in the world's units
    trail.life = {0.25f, 0.6f};
    made.trailParticles = trail;

    made.light =
        addPicture(object, morning ? "picture/sun" : "picture/moon", {middle, {}, {96, 96}}).object();
    made.light->get<Image>()->takesInput = false;
    // Done only now because the light is made after the trail; from here the emitter travels with
    // it.
    trail.object().setParent(made.light.get());
    made.light->setActive(false);
    return made;
}

static void dressMarker(SceneObject& marker, const char* picture)
{
    Image& light = addPicture(marker, "shape/glow");
    // Negative margins let the glow reach 16 beyond the marker on each side.
    light.transform().fillParent(-16, -16, -16, -16);
    light.setColor(palette().glow.withAlpha(0.75f));
    Image& image = addPicture(marker, picture);
    // Anchored from 10 to 90 percent with no offsets, the picture keeps to 80 percent of the
    // marker at whatever size.
    image.transform().setAnchors({0.1f, 0.1f}, {0.9f, 0.9f});
    image.transform().setOffsets({}, {});
    light.takesInput = image.takesInput = false;
    // Only the picture pulses, without end, 0.9 s each way; the glow keeps its size.
    scaleTo(image.object(), 0.86f, 0.9f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
}
static const Template sun{"game/shared/tiles/SunMarker",
                          [](SceneObject& marker) { dressMarker(marker, "picture/sun"); }};
static const Template moon{"game/shared/tiles/MoonMarker",
                           [](SceneObject& marker) { dressMarker(marker, "picture/moon"); }};
