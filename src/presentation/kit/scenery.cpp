#include "presentation/kit/scenery.h"

#include "engine/scene/time.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/pieces.h"

#include <fmt/format.h>

namespace {
struct Ridge {
    float foot;  // the lower edge of its picture above the bottom of the scene
    float shift; // so that copies don't begin at the same place
};
const Ridge ridges[] = {{670, -120}, {510, -40}, {260, -200}, {-10, -60}};

struct Mote {
    Vec2 place; // from the middle of the bottom
    float size;
    int behind; // it hangs behind the ridge of this number
};
const std::vector<Mote> hanging = {{{-405, 970}, 0.75f, 2}, {{315, 870}, 0.95f, 2}, {{455, 590}, 1.1f, 4}, {{-445, 530}, 1.2f, 4}};
const std::vector<Mote> floating = {{{-340, 1660}, 1, 0}, {{320, 1500}, 0.7f, 0}, {{20, 1770}, 0.5f, 0}};

void addMotes(SceneObject& scene, int behind)
{
    const std::string& motif = palette().motif;
    const bool cloud = motif == "cloud", rises = motif == "bubble" || motif == "balloon";
    for (const Mote& mote : cloud ? floating : hanging) {
        if (mote.behind != behind) continue;
        Image& image = addPicture(scene, "scene/" + motif, {bottom, mote.place, {}});
        image.transform().setPivot(middle);
        image.transform().setAnchoredPosition(mote.place);
        image.transform().setSize(image.transform().size() * mote.size);
        image.takesInput = false;
        Drift& drift = image.object().add<Drift>();
        drift.pace = 1.3f - mote.size * 0.4f;
        if (cloud) drift.travel = {9 * mote.size, 0};
        if (motif == "leaf") drift.sway = {50, 30};
        if (rises) drift.sway = {16, 46};
    }
}
}

Scenery& addScenery(SceneObject& parent)
{
    SceneObject& scene = addFilling(parent, "Scenery");
    scene.moveToBack();
    return scene.add<Scenery>();
}

void Scenery::onCreate()
{
    paint();
    onRectChanged();
}

void Scenery::paint()
{
    SceneObject& scene = object();
    Image& sky = addPicture(scene, "scene/sky");
    sky.transform().fillParent();
    sky.takesInput = false;
    if (palette().skyMotif == "stars") addStars(scene);
    for (int i = 0; i < 4; i++) {
        addMotes(scene, i);
        SceneObject& ridge = addArea(scene, fmt::format("Hills {}", i + 1), {bottom, {ridges[i].shift, ridges[i].foot}});
        layers.push_back(ridge);
    }
    addMotes(scene, 4);
}

void Scenery::onRectChanged()
{
    const float width = transform().size().x;
    for (size_t i = 0; i < layers.size(); i++) {
        SceneObject& ridge = *layers[i];
        Picture* hills = skin(fmt::format("scene/{}_{}", palette().hillShape, i + 1));
        if (!hills) continue;
        const float period = hills->size().x;
        // Copies 0, 1, -1, 2, -2 … until both sides are covered.
        for (int copy = int(ridge.children().size());; copy++) {
            const float place = period * float(copy % 2 ? (copy + 1) / 2 : -copy / 2);
            if (copy > 0 && std::abs(place) - period / 2 - std::abs(ridges[i].shift) > width / 2) break;
            Image& image = addPicture(ridge, fmt::format("scene/{}_{}", palette().hillShape, i + 1),
                                      {bottom, {place, 0}, hills->size()});
            image.takesInput = false;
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
    time += Time::delta();
    const float angle = phase + time * pace * 0.5f;
    Vec2 place = home + travel * time + Vec2{sway.x * std::sin(angle * 0.7f), sway.y * std::sin(angle)};
    if (travel.x != 0 && object().parent()) {
        const float span = object().parent()->transform().size().x + transform().size().x;
        place.x -= span * std::round(place.x / span);
    }
    transform().setAnchoredPosition(place);
}
