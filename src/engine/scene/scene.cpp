/*
 * Keeps the registries of scenes and templates, queues scene loads and searches the living
 * objects. Static `SceneEntry` and `Template` objects enter themselves when constructed. A load or
 * unload only leaves an order with the world and returns a ticket, which is marked done when the
 * order is carried out. Templates are built through `buildTogether`, which nests. Searches for
 * components use the world's buckets and a cached answer for each type; those by name or tag walk
 * the object trees.
 */
#include "engine/scene/scene.h"

#include "engine/base/log.h"
#include "engine/scene/search.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

#include <algorithm>
#include <map>
#include <strings.h>

namespace {

struct IgnoreCase {
    bool operator()(const std::string& a, const std::string& b) const
    {
        return strcasecmp(a.c_str(), b.c_str()) < 0;
    }
};

// Built on first use, since entries are static objects whose constructors may run before those of
// other source files. The list is complete before such an entry is, so it outlives it and the
// destructor can still erase.
std::vector<const SceneEntry*>& sceneEntries()
{
    static std::vector<const SceneEntry*> entries;
    return entries;
}

std::map<std::string, const Template*, IgnoreCase>& templates()
{
    static std::map<std::string, const Template*, IgnoreCase> registered;
    return registered;
}

} // namespace

// -------------------------------------------------------------------------------------------------- scenes

SceneEntry::SceneEntry(std::string name, int buildIndex, Build build)
    : name(std::move(name)), buildIndex(buildIndex), build(std::move(build))
{
    sceneEntries().push_back(this);
}

SceneEntry::~SceneEntry() { std::erase(sceneEntries(), this); }

const SceneEntry* SceneEntry::find(const std::string& name)
{
    for (const std::string& wanted : {folder + "/" + name, name})
        for (auto* entry : sceneEntries())
            if (entry->name == wanted) return entry;
    return nullptr;
}

std::vector<const SceneEntry*> SceneEntry::all() { return sceneEntries(); }

SceneLoad Scenes::load(const std::string& name, LoadMode mode)
{
    SceneLoad ticket;
    // The copy shares its state with the ticket returned, so the caller sees it finish. An unknown
    // name shows up only then, as a failed ticket.
    World::current().orders.push_back({name, mode, false, ticket});
    return ticket;
}

SceneLoad Scenes::unload(const std::string& name)
{
    SceneLoad ticket;
    World::current().orders.push_back({name, LoadMode::Single, true, ticket});
    return ticket;
}

Scene* Scenes::active()
{
    auto* world = World::exists();
    return world ? world->activeScene : nullptr;
}

bool Scenes::setActive(Scene& scene)
{
    if (!scene.ready || scene.closing) return false;
    World::current().makeActive(&scene);
    return true;
}

// Compares with the name the load was asked with: "Tindlebrook/LaunchScene_Neon" loaded as
// "LaunchScene_Neon" is found by the short name.
Scene* Scenes::find(const std::string& name)
{
    for (auto* scene : World::current().scenes)
        if (scene->ownName == name) return scene;
    return nullptr;
}

const std::vector<Scene*>& Scenes::all() { return World::current().scenes; }
Scene& Scenes::survivors() { return *World::current().survivors; }
Event<Scene&, LoadMode>& Scenes::loaded() { return World::current().sceneLoaded; }
Event<Scene&>& Scenes::unloaded() { return World::current().sceneUnloaded; }
Event<Scene*, Scene*>& Scenes::activeChanged() { return World::current().activeSceneChanged; }

// ----------------------------------------------------------------------------------------------- templates

Template::Template(std::string path, Build build, Sample sample)
    : ownPath(std::move(path)), make(std::move(build)), fill(std::move(sample))
{
    if (!templates().emplace(ownPath, this).second) logError("Two templates are registered as " + ownPath);
}

Template::~Template()
{
    auto place = templates().find(ownPath);
    // A refused duplicate has the same path; its end must not remove the template that holds the
    // place.
    if (place != templates().end() && place->second == this) templates().erase(place);
}

const Template* Template::find(const std::string& path)
{
    auto place = templates().find(path);
    return place == templates().end() ? nullptr : place->second;
}

std::vector<const Template*> Template::below(const std::string& folder)
{
    std::vector<const Template*> found;
    // The slash keeps to whole folder names: "UI" becomes "UI/", which fits "ui/Button" but not
    // "UI2/Button". An empty folder compares zero characters and fits every path.
    std::string start = folder.empty() || folder.back() == '/' ? folder : folder + "/";
    for (auto& [path, entry] : templates())
        if (strncasecmp(path.c_str(), start.c_str(), start.size()) == 0) found.push_back(entry);
    return found;
}

std::vector<const Template*> Template::all() { return below(""); }

std::string Template::name() const { return ownPath.substr(ownPath.rfind('/') + 1); }

SceneObject& Template::copy(SceneObject* parent, const std::function<void(SceneObject&)>& prepare) const
{
    SceneObject* made = nullptr;
    // Hooks wait until `prepare` is through, so they see what it set. If `make` throws, `prepare`
    // is skipped and the partly built object is returned.
    buildTogether([&] {
        made = &SceneObject::create(name() + "(Clone)", parent);
        make(*made);
        if (prepare) prepare(*made);
    });
    return *made;
}

void buildTogether(const std::function<void()>& build)
{
    auto& world = World::current();
    world.building++;
    try {
        build();
    } catch (const std::exception& fault) {
        logSwallowed(std::string("An object could not be built whole: ") + fault.what());
    }
    // A template copied inside a scene builder takes the count to 2 and back to 1; only the
    // outermost call reaches 0 and finishes.
    if (--world.building == 0) world.finishBuilding();
}

// ------------------------------------------------------------------------------------------------ searches

struct WorldSearch {
    // One member answers for its whole bucket, so a bucket must hold a single class. `asked`
    // counts the buckets judged for good and the answer keeps indices, so buckets must not change
    // places.
    static std::vector<Component*> components(std::type_index wanted, detail::IsA is, Include include,
                                              bool firstOnly)
    {
        std::vector<Component*> found;
        auto* world = World::exists();
        if (!world) return found;
        auto& answer = world->answers[wanted];
        for (; answer.asked < world->buckets.size(); answer.asked++) {
            auto& members = world->buckets[answer.asked].members;
            if (members.empty()) break; // its class can't be asked now; later ones wait for the next search
            if (is(*members[0])) answer.buckets.push_back(answer.asked);
        }
        auto earlier = [](const Component* a, const Component* b) {
            return a->order != b->order ? a->order < b->order : a->id() < b->id();
        };
        auto look = [&](World::Bucket& bucket) {
            for (auto* c : bucket.members) {
                if (c->gone || c->host->gone || c->host->unborn) continue;
                if (include == Include::Active && !c->host->inScene) continue;
                if (!firstOnly || found.empty())
                    found.push_back(c);
                else if (earlier(c, found[0]))
                    found[0] = c;
            }
        };
        for (size_t i : answer.buckets) look(world->buckets[i]);
        // Buckets behind an empty one are tested afresh each time: of five with the third empty,
        // `asked` stops at 2 and indices 3 and 4 are looked through here.
        for (size_t i = answer.asked; i < world->buckets.size(); i++)
            if (!world->buckets[i].members.empty() && is(*world->buckets[i].members[0]))
                look(world->buckets[i]);
        std::sort(found.begin(), found.end(), earlier);
        return found;
    }

    // Depth first, parents before children; an inactive object hides all below it. With `all` it
    // answers null, so the walk goes on to the end.
    static SceneObject* objectBelow(const std::vector<SceneObject*>& objects,
                                    const std::function<bool(const SceneObject&)>& fits,
                                    std::vector<SceneObject*>* all)
    {
        for (auto* object : objects) {
            if (!object->activeInScene()) continue;
            if (fits(*object)) {
                if (!all) return object;
                all->push_back(object);
            }
            if (auto* found = objectBelow(object->children(), fits, all)) return found;
        }
        return nullptr;
    }

    static SceneObject* object(const std::function<bool(const SceneObject&)>& fits,
                               std::vector<SceneObject*>* all = nullptr)
    {
        auto& world = World::current();
        for (auto* scene : world.scenes)
            if (auto* found = objectBelow(scene->roots(), fits, all)) return found;
        return objectBelow(world.survivors->roots(), fits, all);
    }
};

std::vector<Component*> detail::search(std::type_index wanted, IsA is, Include include, bool firstOnly)
{
    return WorldSearch::components(wanted, is, include, firstOnly);
}

SceneObject* findByName(std::string_view name)
{
    auto slash = name.find('/');
    if (slash == std::string_view::npos)
        return WorldSearch::object([&](const SceneObject& o) { return o.name() == name; });
    SceneObject* found = nullptr;
    // The walk stops at a root "Canvas" with an active "Panel"; if its panel is inactive or
    // absent, the next root of that name is tried. `found` may keep an inactive one, hence the
    // last test.
    WorldSearch::object([&](const SceneObject& o) {
        if (o.parent() || o.name() != name.substr(0, slash)) return false;
        found = o.child(name.substr(slash + 1));
        return found && found->activeInScene();
    });
    return found && found->activeInScene() ? found : nullptr;
}

SceneObject* findByTag(std::string_view tag)
{
    return WorldSearch::object([&](const SceneObject& o) { return o.tag() == tag; });
}

std::vector<SceneObject*> findAllByTag(std::string_view tag)
{
    std::vector<SceneObject*> all;
    WorldSearch::object([&](const SceneObject& o) { return o.tag() == tag; }, &all);
    return all;
}
