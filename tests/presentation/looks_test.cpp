/*
 * Checks particle drivers, materials, scrolling textures, glows and photos by their state after a
 * stretch of simulated time. The fixture offers an object on the stage's canvas, particles that
 * rest until a driver moves them, and points to fly to. Time passes through run in frames of 0.02
 * s, and tweens advance with it because the constructor hooks them into the world's motion phase.
 * Components that act on becoming active are mostly added while their object is switched off, so
 * that they find their fields filled in.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/random.h"
#include "engine/draw/particles.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "presentation/effects/flying_particles.h"
#include "presentation/effects/graphic_effects.h"
#include "presentation/effects/material.h"
#include "presentation/effects/particle_drivers.h"
#include "presentation/widgets/photo.h"
#include "presentation/widgets/placement/named_positions.h"

namespace {

struct LooksTest : testing::Test, Stage {
    SceneObject& object = canvas->object().add("Object");

    LooksTest() { world.phases.motion = advanceTweens; }
    void run(float seconds)
    {
        // Fifty frames make a second; rounding keeps a product just below a whole number from
        // losing a frame.
        for (int i = 0; i < std::lround(seconds * 50); i++) world.step(0.02f);
    }
    // Particles that only move when somebody moves them.
    Particles& resting(SceneObject& on, int count = 0)
    {
        auto& particles = on.add<Particles>();
        particles.inWorld = true;
        particles.playsAtCreation = false;
        // With no rate, particles come only from emit or from a burst.
        particles.rate = 0;
        particles.speed = 0;
        // Ten seconds outlast the tests, so a particle that vanishes earlier was removed by the
        // driver or by the test.
        particles.life = 10;
        if (count > 0) particles.emit(count);
        return particles;
    }
    SceneObject& at(Vec3 world)
    {
        auto& made = canvas->object().add("Point");
        made.transform().setPosition(world);
        return made;
    }
};

} // namespace

// ----------------------------------------------------------------------------------------------- particles

TEST_F(LooksTest, ParticlesFlyToTheCoinCounterAndAreGone)
{
    auto& places = SceneObject::create("Places").add<TransformPositionManager>();
    auto& particles = resting(object, 3);
    auto& flight = object.add<FlyingParticles>();
    flight.destination = &at({});
    flight.camera3D = Camera::main();
    world.step(0.02f);
    // Nothing is registered under baseCoinDestination yet, so the destination has to stay where it
    // is.
    flight.SetCoinDestinationPosition();
    EXPECT_EQ(flight.destination->transform().position().x, 0) << "there is no counter";
    places.RegisterPosition(TransformPositionManager::baseCoinDestination, at({2, 3}));
    // Looks the counter up again before the flight, so a counter registered late is still found.
    flight.FlyToDestination();
    EXPECT_NEAR(flight.destination->transform().position().x, 2, 1e-3);
    const float size = particles.particles()[0].size;
    run(0.2f);
    EXPECT_EQ(particles.particles()[0].size, size) << "they don't shrink at first";
    run(1.6f);
    EXPECT_NEAR(particles.particles()[0].position.x, 2, 0.05f);
    EXPECT_LT(particles.particles()[0].size, size / 10);
    // This makes about 2.1 s in all, far less than the life of 10 s: the flight itself takes the
    // particles away on arrival.
    run(0.3f);
    EXPECT_TRUE(particles.particles().empty());
}

TEST_F(LooksTest, ParticlesArePulledAndNeverPastTheirPoint)
{
    auto& particles = resting(object, 2);
    auto& pull = object.add<ParticleAttraction>();
    pull.PS = &particles;
    // The depth of 5 must not matter with ignoreZ. If it did, the way would be about 5.1 long, and
    // half a unit along it would bring x to only 0.1.
    pull.endPoint = &at({1, 0, 5});
    int hits = 0;
    pull.OnParticleHitCallback = [&] { hits++; };
    pull.ignoreZ = true;
    run(0.5f);
    // The pull covers one unit per second, so half the way is done after 0.5 s.
    EXPECT_NEAR(particles.particles()[0].position.x, 0.5f, 0.03f);
    EXPECT_EQ(hits, 0);
    run(0.6f);
    // The tight tolerance shows that the particles stop on the point instead of swinging around
    // it.
    EXPECT_NEAR(particles.particles()[0].position.x, 1, 1e-5);
    // The point is reached after about 1 s. The remaining 0.1 s is some 5 frames for 2 particles,
    // so about 10 calls are expected.
    EXPECT_GT(hits, 4) << "each of them in each frame";
    pull.destroyWhenReached = true;
    run(0.1f);
    EXPECT_TRUE(particles.particles().empty());
}

TEST_F(LooksTest, ParticlesReachAPointWhenTheirLifeEnds)
{
    auto& particles = resting(object, 1);
    auto& way = object.add<ParticlePositionToPoint>();
    way.myParticleSystem = &particles;
    way.attractionPoint = &at({1, 0});
    // The pace follows from the time left: with 1 s to live, the particle is halfway after 0.5 s.
    particles.particles()[0].left = 1;
    run(0.5f);
    EXPECT_NEAR(particles.particles()[0].position.x, 0.5f, 0.05f);
    run(0.46f);
    EXPECT_GT(particles.particles()[0].position.x, 0.9f);
    // With no time left, a division by the rest of the life would throw the particle past its
    // point or make its place NaN, and both fail the comparison below. The late frame is called
    // directly, so that the particle is still in the list.
    particles.particles()[0].left = 0;
    way.onLateFrame();
    EXPECT_LE(particles.particles()[0].position.x, 1);
}

TEST_F(LooksTest, FireworkChangesColourAndHidesWhenBurntOut)
{
    auto& own = resting(object);
    auto& other = resting(object.add("Other"));
    auto& kept = resting(object.add("Kept"));
    // One second without a loop is the time after which the object may hide: it is still there at
    // 0.9 s and gone at 1.3 s.
    own.duration = 1;
    own.loops = false;
    object.setActive(false);
    auto& colours = object.add<FireworkColorChanger>();
    colours.PS = &own;
    colours.exception = {&kept};
    object.setActive(true);
    const Color first = own.colors[0];
    // One colour is chosen for the whole firework, children included; the exception keeps its
    // white.
    EXPECT_EQ(other.colors[0], first);
    EXPECT_EQ(kept.colors[0], Color::white());
    run(0.9f);
    EXPECT_FALSE(own.colors[0] == first);
    EXPECT_TRUE(object.active()) << "its time has not passed";
    run(0.4f);
    EXPECT_FALSE(object.active());
}

TEST_F(LooksTest, EffectsFollowTheLifeOfTheirObject)
{
    // The played particles sit on an object of their own, so they are not hidden together with the
    // one that is toggled.
    auto& played = resting(canvas->object().add("Played"));
    // One particle at time 0 is enough to tell that the system was started.
    played.bursts = {{0, 1}};
    auto plays = [&] { return !played.particles().empty(); };
    // Clears first, so that particles found afterwards come from this change alone. The two frames
    // give the system time to start and to let its burst out.
    auto toggle = [&](bool active) {
        played.clear();
        object.setActive(active);
        world.step(0.02f);
        world.step(0.02f);
        return plays();
    };
    auto& atEnd = object.add<ParticlePlayOnDisable>();
    atEnd.particleSystem = &played;
    EXPECT_TRUE(toggle(false));
    EXPECT_FALSE(toggle(true));
    atEnd.playParticlesOnEnable = true;
    toggle(false);
    EXPECT_TRUE(toggle(true));
    atEnd.destroy();

    // The next component is added while the object is off, so its first activation falls into the
    // toggle that is checked.
    toggle(false);
    auto& atStart = object.add<PlayParticlesOnEnable>();
    atStart.particleSystem = &played;
    atStart.onlyPlayOnce = true;
    EXPECT_TRUE(toggle(true));
    toggle(false);
    EXPECT_FALSE(toggle(true));
    played.emit(1);
    object.setActive(false);
    EXPECT_FALSE(plays()) << "cleared when hidden";
    // The one permitted play is used up, so the particles seen after PlayEffects come from the
    // controller.
    object.setActive(true);

    auto& control = object.add<ParticleEmissionController>();
    control.particles = &played;
    object.send("PlayEffects");
    world.step(0.02f);
    EXPECT_TRUE(plays());

    auto& below = resting(object.add("Below"), 5);
    object.add<OnDisableDestroyParticles>();
    world.step(0.02f);
    object.setActive(false);
    // Read without a step in between: the particles of a child are gone as soon as its parent is
    // switched off.
    EXPECT_TRUE(below.particles().empty());
}

TEST_F(LooksTest, EffectsAreMadeOnceAndAnewOnRequest)
{
    Template effect("test/Effect", [](SceneObject& root) { root.add("Part"); });
    auto& make = object.add<MakeEffect>();
    make.effectTemplate = "test/Effect";
    make.effectPos = &at({});
    run(0.1f);
    // A Ref turns empty when its object is destroyed, which a plain pointer could not tell.
    Ref<SceneObject> first = make.previousEffect;
    EXPECT_EQ(make.effectPos->children().size(), 1u);
    object.send("DestroyEffect");
    run(0.1f);
    EXPECT_FALSE(first);
    // The old effect is gone, yet there is one child again: the request also made a new effect.
    EXPECT_EQ(make.effectPos->children().size(), 1u);

    Ref<SceneObject> held = &canvas->object().add("Preload");
    held->add<PreloadEffects>();
    world.step(0.02f);
    // The preloading object lives through its first frame and is gone within the next 0.1 s.
    EXPECT_TRUE(held);
    run(0.1f);
    EXPECT_FALSE(held);
}

// --------------------------------------------------------------------------------------------------- looks

TEST_F(LooksTest, GlowsDownAndUp)
{
    auto& glow = object.add<Glow>();
    run(2.5f);
    // The glow takes 2.5 s down to half and 2.5 s back up.
    EXPECT_NEAR(glow.canvasGroup->alpha(), 0.5f, 0.01f);
    run(2.5f);
    EXPECT_NEAR(glow.canvasGroup->alpha(), 1, 0.01f);
}

TEST_F(LooksTest, MaterialsAreSharedOrOwn)
{
    // Reads the first vertex, where the material's colours are already multiplied in.
    auto colorOf = [](SceneObject& o) { return o.get<Image>()->mesh().vertices.at(0).color; };
    auto& twin = canvas->object().add("Twin");
    for (auto* one : {&object, &twin}) {
        one->transform().setSize({10, 10});
        one->add<Image>();
        one->add<MeshRenderer>();
    }
    auto& renderer = *object.get<MeshRenderer>();
    // From here on both renderers use one material, so a change to the shared one shows on the
    // twin as well.
    twin.get<MeshRenderer>()->setSharedMaterial(renderer.sharedMaterial());

    object.setActive(false);
    auto& shared = object.add<SetMaterialColorOnEnable>();
    shared.useSharedMaterial = true;
    shared.color = {1, 0, 0, 1};
    object.setActive(true);
    EXPECT_EQ(colorOf(twin), (Color{1, 0, 0, 1}));

    object.setActive(false);
    auto& own = object.add<SetColorPropertyOnEnable>();
    own.onlyRunOnce = true;
    own.colorProperty = "_TintColor";
    own.color = {0.5f, 1, 1, 1};
    object.setActive(true);
    // The tint multiplies the red that is already there: 1 × 0.5, while green and blue stay 0.
    EXPECT_EQ(colorOf(object), (Color{0.5f, 0, 0, 1}));
    // Black would turn the object black if the component ran a second time.
    own.color = Color::black();
    object.setActive(false);
    object.setActive(true);
    EXPECT_EQ(colorOf(object), (Color{0.5f, 0, 0, 1})) << "it runs once";
    // The tint went into a material of the object's own, so the twin keeps its full red.
    EXPECT_EQ(colorOf(twin), (Color{1, 0, 0, 1}));

    renderer.material().lit = true;
    auto& dusk = canvas->object().add("Dusk");
    dusk.add<ChangeAmbientLightWhileActive>();
    // The ambient light set by the active object halves a lit material, 0.5 × 0.5, and is put back
    // when that object is switched off.
    EXPECT_EQ(colorOf(object), (Color{0.25f, 0, 0, 1}));
    dusk.setActive(false);
    EXPECT_EQ(colorOf(object), (Color{0.5f, 0, 0, 1}));

    auto& around = canvas->object().getOrAdd<CanvasGroup>();
    around.setAlpha(0.5f);
    // This alpha has to be set before the matching component is added, as it is the original one:
    // 0.6 × 0.5 of the group gives 0.3.
    renderer.material().setColor("_TintColor", {1, 1, 1, 0.6f});
    object.add<RendererMatchCanvasAlpha>().mapToOriginalAlpha = true;
    world.step(0.02f);
    EXPECT_FLOAT_EQ(colorOf(object).a, 0.3f);
}

TEST_F(LooksTest, TexturesRunPastAndStartOver)
{
    object.add<RawImage>();
    object.add<MeshRenderer>();
    auto& scroll = object.add<TextureScrollUV>();
    scroll.scrollSpeed = {0.5f, 0};
    run(1);
    EXPECT_NEAR(object.get<RawImage>()->window().x, 0.5f, 0.02f);
    // After 2.02 s the texture has moved by 1.01, which wraps to about 0.01.
    run(1.02f);
    EXPECT_LT(object.get<RawImage>()->window().x, 0.05f);
}

TEST_F(LooksTest, CanvasTakesTouchesWhileItsCameraIsOn)
{
    auto& switches = object.add<RaycasterToggleBasedOnCamera>();
    switches.camera = Camera::main();
    switches.raycaster = canvas;
    switches.camera->setEnabled(false);
    // The switch looks at its camera once per frame, so a step has to pass before the canvas is
    // read.
    world.step(0.02f);
    EXPECT_FALSE(canvas->hitTesting);
    switches.camera->setEnabled(true);
    world.step(0.02f);
    EXPECT_TRUE(canvas->hitTesting);
}

TEST_F(LooksTest, PhotoShowsWhatItGotAndKeepsIt)
{
    auto& image = object.add<Image>();
    auto& photo = object.add<Photo>();
    photo.SetSize(100, 100);
    photo.SetRealSize(2, 2);
    int loaded = 0;
    photo.onPhotoLoaded = [&](Ref<Picture>) { loaded++; };
    // Stands in for the answer of a download: 4 × 4 pixels with 4 bytes each are the 64 bytes
    // given.
    photo.MyPictureCallback(Picture::fromPixels(4, 4, std::vector<uint8_t>(64, 255), "face"));
    EXPECT_EQ(loaded, 1);
    // The picture's own size does not change the size asked for with SetSize.
    EXPECT_EQ(object.transform().size(), (Vec2{100, 100}));
    Picture* shown = image.picture();
    ASSERT_TRUE(shown);
    image.setPicture(nullptr);
    // The photo keeps its picture, so loading again brings back the same one even though the image
    // had lost it.
    photo.Load();
    EXPECT_EQ(image.picture(), shown);
}
