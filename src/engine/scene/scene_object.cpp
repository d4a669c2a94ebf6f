/*
 * Builds and changes the tree of objects and ties it to the world. A root stands in its scene's
 * list and a child in its parent's, and a move has to keep these lists in step with `above` and
 * `home`. Activity, hooks and endings are left to the world, which is called once the tree itself
 * has changed. While `world.building` is above 0, new objects and components are only noted in
 * `world.built` and their hooks wait.
 */
#include "engine/scene/scene_object.h"

#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"

#include <algorithm>

namespace {
SceneObject* hostOfNewborn = nullptr;
}

// Remembers the host before it, as adds nest: when a component on A adds one to B in its
// constructor, the host goes from A to B and back to A.
SceneObject::Birth::Birth(SceneObject& host) : before(hostOfNewborn) { hostOfNewborn = &host; }

SceneObject::Birth::~Birth() { hostOfNewborn = before; }

Component::Component() : host(hostOfNewborn)
{
    if (!host) throw std::logic_error("a component is made by SceneObject::add, not by itself");
    hostTransform = &host->transform();
}

SceneObject::SceneObject(const std::string& name, Scene* scene) : ownName(name), home(scene) {}

SceneObject::~SceneObject()
{
    for (auto* child : below) delete child;
    for (auto* part : parts) delete part;
}

SceneObject& SceneObject::create(const std::string& name, SceneObject* parent)
{
    auto& world = World::current();
    auto* made = new SceneObject(name, parent ? nullptr : world.activeScene);
    made->above = parent;
    if (parent) {
        parent->below.push_back(made);
        made->ownLayer = parent->ownLayer;
    } else {
        world.activeScene->objects.push_back(made);
    }
    if (world.building > 0) {
        made->unborn = true;
        // Only the top of a new branch is noted: a "Title" made under an unborn "Panel" is reached
        // through it.
        if (!parent || !parent->unborn) world.built.push_back(made);
    } else {
        world.applyActivity(*made);
    }
    return *made;
}

void SceneObject::adopt(Component& component)
{
    auto& world = World::current();
    parts.push_back(&component);
    world.enlist(component);
    if (world.building > 0) {
        // An object already born isn't waiting, so it is noted for its new component.
        if (!unborn) world.built.push_back(this);
        return;
    }
    // Numbered before its hooks run, so what they add counts as later.
    component.order = ++world.lastOrder;
    world.list(component);
    world.settle(component);
}

Scene* SceneObject::scene() const
{
    const auto* top = this;
    while (top->above) top = top->above;
    return top->home;
}

void SceneObject::setLayer(const std::string& layer, bool withChildren)
{
    ownLayer = layer;
    World::current().needsDrawing = true;
    if (withChildren)
        for (auto* child : below) child->setLayer(layer, true);
}

void SceneObject::setActive(bool active)
{
    if (active == ownActive || gone) return;
    ownActive = active;
    World::current().applyActivity(*this);
}

void SceneObject::destroy() { World::current().end(*this); }

void SceneObject::destroyNow()
{
    auto& world = World::current();
    world.end(*this);
    world.bury(*this);
}

void SceneObject::surviveLoads()
{
    auto& world = World::current();
    if (above) {
        logWarning("Only root objects survive scene loads: " + path(), this);
        return;
    }
    if (home == world.survivors || gone) return;
    // Before `home` changes, as `detach` finds the list through it.
    detach();
    home = world.survivors;
    home->objects.push_back(this);
}

SceneObject* SceneObject::child(std::string_view path) const
{
    auto slash = path.find('/');
    auto first = path.substr(0, slash);
    for (auto* c : below)
        if (c->ownName == first) {
            if (slash == std::string_view::npos) return c;
            // Siblings may share a name: when this "Panel" has no "Title", the next "Panel" is
            // tried.
            if (auto* found = c->child(path.substr(slash + 1))) return found;
        }
    return nullptr;
}

void SceneObject::detach()
{
    auto& siblings = above ? above->below : home->objects;
    std::erase(siblings, this);
}

void SceneObject::setParent(SceneObject* parent, Keep keep)
{
    if (parent == above || gone) return;
    // `isBelow` counts the object itself, so neither it nor anything below it can become its
    // parent; a ring would make `scene` and `path` run without end.
    if (parent && (parent->gone || parent->isBelow(*this))) {
        logError(path() + " can't be moved into " + parent->path(), this);
        return;
    }
    auto& world = World::current();
    Vec3 position = place.position();
    Vec2 scale = place.worldScale(), size = place.size();
    float angle = place.worldAngle();

    Scene* scene = this->scene();
    detach();
    above = parent;
    home = parent ? nullptr : scene->closing ? world.activeScene : scene;
    (parent ? parent->below : home->objects).push_back(this);
    place.changed();
    if (keep == Keep::World) {
        Vec2 outer = parent ? parent->place.worldScale() : Vec2{1, 1};
        float outerAngle = parent ? parent->place.worldAngle() : 0;
        // World scale 2 under a parent of 4 gives 0.5. The old sign is kept, and so is the old
        // value where the parent's scale is 0.
        auto share = [](float whole, float part, float old) {
            return part == 0 ? old : std::copysign(whole / part, old);
        };
        Vec3 own = place.scale();
        place.setScale({share(scale.x, outer.x, own.x), share(scale.y, outer.y, own.y), own.z});
        if (own.x >= 0 && own.y >= 0) place.setAngle(angle - outerAngle);
        place.setSize(size);
        place.setPosition(position);
    }
    // It can no longer be reached through an unborn parent, so it is noted itself.
    if (unborn && (!parent || !parent->unborn)) world.built.push_back(this);
    world.applyActivity(*this);
}

int SceneObject::siblingIndex() const
{
    const auto& siblings = above ? above->below : home->objects;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::setSiblingIndex(int index)
{
    if (gone) return;
    auto& siblings = above ? above->below : home->objects;
    std::erase(siblings, this);
    // Counted without the object itself: B of A, B, C, D set to 2 gives A, C, B, D, and 9 is cut
    // to 3.
    index = std::clamp(index, 0, static_cast<int>(siblings.size()));
    siblings.insert(siblings.begin() + index, this);
    World::current().needsDrawing = true;
}

void SceneObject::moveToFront()
{
    setSiblingIndex(static_cast<int>(above ? above->below.size() : home->objects.size()));
}

void SceneObject::moveToBack() { setSiblingIndex(0); }

bool SceneObject::isBelow(const SceneObject& other) const
{
    for (auto* o = this; o; o = o->above)
        if (o == &other) return true;
    return false;
}

std::string SceneObject::path() const { return above ? above->path() + "/" + ownName : ownName; }

bool SceneObject::deliver(std::string_view method, const std::any& value)
{
    if (!inScene) return false;
    bool heard = false;
    auto receivers = parts; // a receiver may add or remove components
    // A component added meanwhile isn't called, one destroyed meanwhile is skipped, and an answer
    // doesn't stop the rest.
    for (auto* part : receivers)
        if (!part->destroyed()) heard |= part->call(method, value);
    return heard;
}
