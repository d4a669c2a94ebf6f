// The small motions and effects in the gallery, each in a field with its name.
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/motion/animator.h"
#include "engine/scene/template.h"
#include "presentation/effects/flying_particles.h"
#include "presentation/effects/graphic_effects.h"
#include "presentation/effects/material.h"
#include "presentation/effects/particle_drivers.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/scenery.h"
#include "presentation/motion/fading.h"
#include "presentation/motion/moving.h"

namespace {

// Three fields in a row, from the top left on.
class Page {
public:
    explicit Page(SceneObject& root) : root(root)
    {
        root.transform().fillParent();
        addScenery(root);
    }
    SceneObject& field(const std::string& name)
    {
        // Integer division gives the row and the remainder the column: field 0 lies at (-340,
        // 640), field 4 at (0, 280) and field 8, the last of both pages, at (340, -80).
        const Vec2 place{float(count % 3 - 1) * 340, 640 - float(count / 3) * 360};
        count++;
        auto& area = addPicture(root, "panel/card", {middle, place, {310, 320}}).object();
        addWords(area, name, 30, {bottom, {0, 18}, {290, 40}});
        return addArea(area, name, {middle, {0, 24}, {270, 230}});
    }

private:
    SceneObject& root;
    int count = 0;
};

SceneObject& star(SceneObject& field, Vec2 position = {}, float size = 90)
{
    auto& picture = addPicture(field, "fx/star", {middle, position, {size, size}});
    picture.setColor(palette().accent);
    return picture.object();
}

Particles& coins(SceneObject& field, Vec2 position, float rate = 12)
{
    auto& particles = addArea(field, "Coins", {middle, position, {10, 10}}).add<Particles>();
    particles.picture = skin("coin");
    particles.rate = rate;
    particles.speed = {20, 60};
    particles.size = 34;
    particles.life = 1.4f;
    // The positions are then world coordinates, which placeOf and put in flying_particles.cpp pass
    // on as they are instead of converting them from the object's own units.
    particles.inWorld = true;
    return particles;
}

void motions(SceneObject& root)
{
    Page page(root);
    auto& track = addPicture(page.field("Progress"), "progress/track", {middle, {}, {260, 40}}).object();
    auto& bar = addPicture(track, "progress/fill", {leftEdge, {}, {260, 40}});
    auto& fill = bar.object().add<ExtraProgress>();
    fill.target = 10;
    fill.setCurrent(7);
    star(page.field("Turning")).add<rotate>().rotateSpeed = 40;
    auto& swinging = star(page.field("Swaying")).add<sway>();
    swinging.left = {0, 0, 25};
    swinging.right = {0, 0, -25};
    swinging.speed = 50;

    auto& dots = page.field("Loading");
    auto& loading = dots.add<LoadingAnimation>();
    for (int i = -1; i <= 1; i++) {
        auto& dot = addPicture(dots, "fx/dot", {middle, {float(i) * 70, 0}, {40, 40}});
        dot.setColor(palette().lip);
        loading.darkened.push_back(&dot.object());
    }
    // Created after the three dots and larger than they are, 56 against 40, so that it can cover
    // the one it lies on.
    auto& light = addPicture(dots, "fx/dot", {middle, {}, {56, 56}});
    light.setColor(palette().accent);
    loading.lightened = &light.object();

    auto& ground = page.field("On a path");
    auto& moving = star(ground, {-90, -60}, 60).add<TweenMoveTo>();
    // The path takes objects, not positions, so each corner gets a tiny area of its own. The first
    // one lies where the star starts, which spares it a jump.
    for (Vec2 corner : {Vec2{-90, -60}, {0, 70}, {90, -60}})
        moving.path.push_back(&addArea(ground, "Corner", {middle, corner, {2, 2}}));
    moving.loopType = Repeat::ToAndFro;

    auto& shining = star(page.field("Now and then"));
    shining.add<Animator>().state("Shine", {[](SceneObject& o) {
                                                return punchScale(o, {0.4f, 0.4f}, 0.8f);
                                            },
                                            {}});
    shining.add<AnimateIntermittently>().startDelay = 1;
    shining.get<AnimateIntermittently>()->intermittentTime = 2;

    auto& fading = star(page.field("By a curve"));
    fading.add<UGUITweenAlpha>().graphicsToTween = {fading.get<Image>()};
    fading.get<UGUITweenAlpha>()->duration = 2;
    auto& group = star(page.field("Fading in"));
    group.add<CanvasGroup>();
    group.add<UGUIFadeCanvasGroup>().duration = 2;
    star(page.field("Glowing")).add<Glow>().cycleDuraton = 2;
}

void effects(SceneObject& root)
{
    Page page(root);
    auto& sky = page.field("Firework");
    // An object of its own, because FireworkColorChanger switches off the object it sits on when
    // the sparks have burnt out; on the field it would take the whole area along.
    auto& rocket = addArea(sky, "Firework", {middle, {}, {10, 10}});
    auto& sparks = rocket.add<Particles>();
    sparks.picture = skin("fx/spark");
    sparks.rate = 60;
    sparks.speed = {60, 110};
    sparks.size = {14, 30};
    rocket.add<FireworkColorChanger>().PS = &sparks;

    auto& pull = page.field("Attraction");
    // Attract returns at once while endPoint or PS is missing, so the two can be filled in after
    // the component is added.
    auto& attraction = pull.add<ParticleAttraction>();
    attraction.endPoint = &star(pull, {80, 70}, 50);
    attraction.PS = &coins(pull, {-80, -60});
    attraction.destroyWhenReached = true;

    auto& timely = page.field("Timely arrival");
    // The star is about 206 units away, 160 across and 130 up, and a coin lives 1.4 seconds: the
    // pace follows from these two and needs no setting.
    auto& arriving = timely.add<ParticlePositionToPoint>();
    arriving.attractionPoint = &star(timely, {80, 70}, 50);
    arriving.myParticleSystem = &coins(timely, {-80, -60});

    auto& running = page.field("Running texture");
    auto& texture = addArea(running, "Texture", {middle, {}, {230, 160}}).add<RawImage>();
    texture.setPicture(skin("fx/leaf"));
    texture.setColor(palette().accent);
    texture.setWindow({0, 0, 3, 2});
    // Has to be there before TextureScrollUV, which looks for the renderer's material once, at its
    // first enabling, and without it moves nothing.
    texture.object().add<MeshRenderer>();
    texture.object().add<TextureScrollUV>().scrollSpeed = {0.3f, 0.1f};

    auto& tinted = star(page.field("Tinted"));
    tinted.add<MeshRenderer>();
    tinted.add<SetColorPropertyOnEnable>().color = Color::fromHex("FF8FB0");

    auto& around = page.field("Matching alpha");
    // RendererMatchCanvasAlpha looks for a CanvasGroup above itself, so the group goes on the
    // field and the star below takes over its 0.7.
    around.add<CanvasGroup>().setAlpha(0.7f);
    auto& matching = star(around);
    matching.add<MeshRenderer>();
    matching.add<RendererMatchCanvasAlpha>();

    auto& dusk = star(page.field("Dusk"));
    // Ambient light is one value for the scene, so the star needs a lit material to show the
    // change, and other lit things change with it.
    dusk.add<MeshRenderer>().material().lit = true;
    dusk.add<ChangeAmbientLightWhileActive>();

    // Static, so it is made once, when this page is first built, and outlives the call; MakeEffect
    // gets just its path.
    static const Template burst{"effects/Burst", [](SceneObject& copy) { coins(copy, {}); }};
    auto& stand = page.field("Made anew");
    stand.add<MakeEffect>().effectTemplate = burst.path();
    stand.get<MakeEffect>()->effectPos = &addArea(stand, "Place", {middle, {}, {10, 10}});

    auto& shown = page.field("When shown");
    auto& played = coins(shown, {});
    shown.add<PlayParticlesOnEnable>().particleSystem = &played;
}

} // namespace

static const Template motionPage{"effects/Motions", motions, [](SceneObject&) {}};
static const Template effectPage{"effects/Particles and looks", effects, [](SceneObject&) {}};
