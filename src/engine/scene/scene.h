#pragma once

#include "engine/base/event.h"
#include "engine/scene/scene_object.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

enum class LoadMode { Single, Additive };

// A set of root objects that come and go together.
class Scene : public Object {
public:
    std::string name() const override { return ownName; }
    int buildIndex() const { return index; } // its place among the registered scenes, -1 if it has none
    const std::vector<SceneObject*>& roots() const { return objects; }
    bool loaded() const { return ready; }

private:
    friend class World;
    friend class SceneObject;
    friend class Scenes;
    friend struct WorldSearch;
    Scene(std::string name, int index) : ownName(std::move(name)), index(index) {}
    std::string ownName;
    int index;
    bool ready = false;
    bool closing = false; // nothing in it can be activated any more
    std::vector<SceneObject*> objects;
};

// A load or unload under way: `co_await Scenes::load("Lobby")`.
class SceneLoad {
public:
    bool done() const { return !state || state->done; }
    bool failed() const { return state && state->failed; }
    float progress() const { return done() ? 1.f : 0.f; }

private:
    friend class World;
    struct State {
        bool done = false, failed = false;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};

// The definition of a scene: a function that creates its root objects. Registered as a static object beside
// it:
//     static SceneEntry lobby{"LaunchScene_Neon", 1, buildLobby};
// Scenes of one name can differ by folder: while `folder` is "Tindlebrook", a load of "LaunchScene_Neon"
// takes the entry "Tindlebrook/LaunchScene_Neon", if there is one.
struct SceneEntry {
    using Build = std::function<void()>;
    SceneEntry(std::string name, int buildIndex, Build build);
    ~SceneEntry();
    SceneEntry(const SceneEntry&) = delete;
    static const SceneEntry* find(const std::string& name);
    static std::vector<const SceneEntry*> all();
    static inline std::string folder;

    std::string name;
    int buildIndex;
    Build build;
};

// The scene manager: it loads, unloads and lists scenes. A load never happens inside the call that asks for
// it, but on a later frame.
class Scenes {
public:
    static SceneLoad load(const std::string& name, LoadMode mode = LoadMode::Single);
    static SceneLoad unload(const std::string& name);
    static Scene* active();
    static bool setActive(Scene& scene); // new objects go into it
    static Scene* find(const std::string& name);
    static const std::vector<Scene*>& all();
    static Scene& survivors(); // holds what outlives scene loads

    static Event<Scene&, LoadMode>& loaded();
    static Event<Scene&>& unloaded();
    static Event<Scene*, Scene*>& activeChanged(); // before, now
};
