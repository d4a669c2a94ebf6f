#include "presentation/kit/scenery.h"

#include "engine/draw/ambient.h"
#include "engine/draw/canvas.h"
#include "engine/scene/time.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/stage.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

// The land hangs on the middle of the scene, as most of what stands before it does: in a tall window there is
// more sky above and more ground below, and words keep the ground that they were coloured for.
namespace {
struct Ridge {
    float foot;  // the lower edge of its picture, from the middle of the scene
    float shift; // so that copies don't begin at the same place
};
const Ridge ridges[] = {{-290, -120}, {-450, -40}, {-700, -200}, {-970, -60}};

struct Mote {
    float across; // a part of the scene's width, so that they spread in a wide one
    float height; // from the middle of the scene
    float size;
    int behind; // it hangs behind the ridge of this number
};
constexpr float overlap = 8; // of two copies of a ridge: in a small window the sky would show between them
constexpr float sunHigh = 260, sunLow = -60;

const std::vector<Mote> hanging = {
    {0.125f, 10, 0.75f, 2}, {0.79f, -90, 0.95f, 2}, {0.92f, -370, 1.1f, 4}, {0.09f, -430, 1.2f, 4}};
const std::vector<Mote> floating = {{0.185f, 700, 1, 0}, {0.8f, 540, 0.7f, 0}, {0.52f, 810, 0.5f, 0}};

Image& addPainted(SceneObject& parent, const std::string& picture, Place place = {})
{
    Image& image = addPicture(parent, "scene/" + picture, place);
    image.takesInput = false;
    return image;
}

Image& hang(SceneObject& scene, const std::string& picture, float across, float height)
{
    Image& image = addPainted(scene, picture, {{across, 0.5f}, {}, {}});
    image.transform().setPivot(middle);
    image.transform().setAnchoredPosition({0, height});
    return image;
}

// Goes on below the nearest ridge.
void addGround(SceneObject& scene)
{
    Transform& ground = addPainted(scene, "ground").transform();
    ground.setAnchors({0, 0}, {1, 0.5f});
    ground.setOffsets({-20, -100}, {20, ridges[3].foot + 20});
}
}

Scenery& addScenery(SceneObject& parent)
{
    SceneObject& scene = addFilling(parent, "Scenery");
    scene.moveToBack();
    return scene.add<Scenery>();
}

Scenery& addQuietScenery(SceneObject& parent)
{
    Scenery& scenery = addScenery(parent);
    scenery.setQuiet(true);
    return scenery;
}

void Scenery::setQuiet(bool state)
{
    quiet = state;
    if (!seen) calm = quiet ? 1 : 0;
    if (sun) showCalm();
}

void Scenery::onCreate()
{
    paint();
    onRectChanged();
    showCalm();
}

void Scenery::onFrame()
{
    seen = true;
    if (calm != (quiet ? 1 : 0)) {
        calm = std::clamp(calm + (quiet ? 2 : -2) * Time::delta(), 0.f, 1.f);
        showCalm();
    } else if (quiet) {
        const AmbientChange ambient;
        clearColumn(); // clouds travel, and the window may become narrower
    }
}

void Scenery::paint()
{
    SceneObject& scene = object();
    Image& sky = addPainted(scene, "sky");
    sky.transform().fillParent();
    sky.takesInput = true; // no tap reaches the scene over which this one lies
    sun = hang(scene, "sun", 0.7f, sunHigh);
    SceneObject& night = addFilling(scene, "Night");
    stars = night.add<CanvasGroup>();
    if (palette().skyMotif == "stars") addStars(night);
    for (int i = 0; i < 4; i++) {
        addProps(i);
        SceneObject& ridge =
            addArea(scene, fmt::format("Hills {}", i + 1), {middle, {ridges[i].shift, ridges[i].foot}});
        layers.push_back(ridge);
    }
    addGround(scene);
    addProps(4);
    veil = addPainted(scene, "veil");
    veil->transform().fillParent();
}

void Scenery::addProps(int behind)
{
    const std::string& motif = palette().motif;
    const bool cloud = motif == "cloud", rises = motif == "bubble" || motif == "balloon";
    for (const Mote& mote : cloud ? floating : hanging) {
        if (mote.behind != behind) continue;
        Image& image = hang(object(), motif, mote.across, mote.height);
        image.transform().setSize(image.transform().size() * mote.size);
        Drift& drift = image.object().add<Drift>();
        drift.pace = 1.3f - mote.size * 0.4f;
        if (cloud) drift.travel = {9 * mote.size, 0};
        if (motif == "leaf") drift.sway = {50, 30};
        if (rises) drift.sway = {16, 46};
        props.emplace_back(image);
    }
}

void Scenery::showCalm()
{
    sun->transform().setAnchoredPosition({0, lerp(sunHigh, sunLow, calm)});
    sun->setAlpha(lerp(1.f, 0.6f, calm));
    stars->setAlpha(lerp(1.f, 0.3f, calm));
    veil->setAlpha(calm);
    veil->setEnabled(calm > 0);
    clearColumn();
}

// A prop fades as it nears the column. One that is gone rests, but for clouds that may come out again.
void Scenery::clearColumn()
{
    for (const Ref<Image>& prop : props) {
        const Transform& place = prop->transform();
        const float beside = std::abs(place.localPosition().x) - (place.size().x + columnMost) / 2;
        const float alpha = lerp(1.f, std::clamp(beside / 120, 0.f, 1.f), calm);
        if (alpha != prop->color().a) prop->setAlpha(alpha);
        const bool passing =
            prop->object().get<Drift>()->travel.x != 0 && transform().size().x > 2 * columnMost;
        prop->object().setActive(alpha > 0 || passing);
    }
}

void Scenery::onRectChanged()
{
    const float width = transform().size().x;
    for (size_t i = 0; i < layers.size(); i++) {
        SceneObject& ridge = *layers[i];
        const std::string name = fmt::format("{}_{}", palette().hillShape, i + 1);
        Picture* hills = skin("scene/" + name);
        if (!hills) continue;
        const float period = hills->size().x;
        // Copies 0, 1, -1, 2, -2 … until both sides are covered.
        for (int copy = int(ridge.children().size());; copy++) {
            const float place = period * float(copy % 2 ? (copy + 1) / 2 : -copy / 2);
            if (copy > 0 && std::abs(place) - period / 2 - std::abs(ridges[i].shift) > width / 2) break;
            addPainted(ridge, name, {bottom, {place, 0}, hills->size() + Vec2{overlap, 0}});
        }
    }
}

void Drift::onFirstFrame()
{
    home = transform().anchoredPosition();
    phase = float(object().id() % 63) / 10;
}

void Drift::onFrame()
{
    const AmbientChange ambient;
    time += Time::delta();
    const float angle = phase + time * pace * 0.5f;
    Vec2 place = home + travel * time + Vec2{sway.x * std::sin(angle * 0.7f), sway.y * std::sin(angle)};
    if (travel.x != 0 && object().parent()) {
        const float width = object().parent()->transform().size().x, span = width + transform().size().x;
        const float fromMiddle = place.x + (transform().anchorMin().x - 0.5f) * width;
        place.x -= span * std::round(fromMiddle / span);
    }
    transform().setAnchoredPosition(place);
}
