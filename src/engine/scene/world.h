#pragma once

#include "engine/scene/routine.h"
#include "engine/scene/scene.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

// The frame loop and all that it runs: the loaded scenes, the running hooks, routines and delayed calls, and
// the order in which a frame calls them. The parts of the engine that read input, move tweens, lay out and
// draw hang themselves into `phases`; tests step a world without any of them.
class World {
public:
    struct Phases {
        std::function<void()> input;
        std::function<void(float step)> physics;                  // before the physics hooks
        std::function<void(float delta, float realDelta)> motion; // tweens
        std::function<void()> layout;
        std::function<void()> draw;
    };

    World();
    ~World(); // unloads all scenes with their hooks
    static World& current();
    static World* exists();

    Phases phases;
    // One frame, `seconds` of real time after the one before.
    void step(float seconds);

    // --- what the platform tells
    void pause(bool paused); // in the background: no game time passes
    void focus(bool focused);
    void quit(); // raises pause, then quit, then unloads the scenes
    bool paused() const { return isPaused; }
    bool quitting() const { return isQuitting; }
    bool quitRequested = false; // the app wants to end: whoever runs the frames calls `quit` after this one

    bool needsDrawing = true; // something to see has changed since the last drawing

    // Runs a piece of game code. What it throws becomes an error line.
    template <class F> static void guarded(const Component& component, std::string_view hook, F&& run)
    {
        try {
            run();
        } catch (const std::exception& fault) {
            report(component, hook, fault.what());
        }
    }

private:
    friend class Component;
    friend class Scene;
    friend class SceneObject;
    friend class Scenes;
    friend class Template;
    friend class Time;
    friend struct WorldSearch;
    friend void buildTogether(const std::function<void()>&);

    struct RunningRoutine {
        Ref<Component> host;
        Routine::Handle top; // owned
        std::shared_ptr<bool> running;
        double due = 0;    // for timed waits
        int64_t since = 0; // the frame in which the wait began
        bool stepping = false;
    };
    struct DelayedCall {
        Ref<Component> host;
        std::string name;
        std::function<void()> call;
        double due = 0; // first the delay, then the time on its clock
        double every = 0;
        bool repeats = false, realTime = false, cancelled = false;
        int64_t since = 0;
    };
    struct Order { // a load or unload to carry out
        std::string scene;
        LoadMode mode;
        bool unload;
        SceneLoad ticket;
    };
    struct Bucket { // all components of one exact class
        std::type_index type;
        std::vector<Component*> members;
    };
    struct Answer { // which buckets a search for one type has to look into
        std::vector<size_t> buckets;
        size_t asked = 0;
    };

    // clocks
    double gameNow = 0, realNow = 0, physicsDebt = 0;
    float gameDelta = 0, realDelta = 0, timeScale = 1, physicsTime = 0.02f;
    int64_t frameNumber = 0;
    bool isPaused = false, isQuitting = false;

    // scenes
    std::vector<Scene*> scenes;
    Scene* activeScene = nullptr;
    Scene* survivors = nullptr; // holds what outlives scene loads
    std::vector<Order> orders;
    Event<Scene&, LoadMode> sceneLoaded;
    Event<Scene&> sceneUnloaded;
    Event<Scene*, Scene*> activeSceneChanged;

    // components in order of creation, for each hook those that override it
    std::vector<Component*> everyone, frameHooks, lateHooks, physicsHooks, rectHooks;
    std::vector<Component*> newcomers; // wait for their first frame
    std::vector<Bucket> buckets;
    std::unordered_map<std::type_index, size_t> bucketOf;
    std::unordered_map<std::type_index, Answer> answers;
    int64_t lastOrder = 0;

    // what is being built, and what is about to be released
    int building = 0;
    std::vector<SceneObject*> built;
    std::vector<SceneObject*> graveyard, corpses;
    std::vector<Component*> deadComponents;

    std::vector<std::shared_ptr<RunningRoutine>> routines;
    std::vector<std::shared_ptr<DelayedCall>> calls;

    void runPhysics();
    void runFirstFrames();
    void runHooks(std::vector<Component*>& hooks, bool Component::*overridden, void (Component::*hook)(),
                  const char* name);
    void runRoutines(const std::function<bool(const RunningRoutine&, const Routine::Wait&)>& due);
    void runDelayedCalls();
    bool runRectHooks();
    void release();
    void runDestroyHooks(SceneObject& object);
    template <class F> void tellAll(const char* name, F hook);

    void carryOutOrders();
    void loadScene(const SceneEntry& entry, const std::string& name, LoadMode mode);
    void unloadScene(Scene& scene);
    void closeScenes(const std::vector<Scene*>& which);
    void forgetScenes(const std::vector<Scene*>& which);
    void makeActive(Scene* scene);

    void enlist(Component& component); // so that searches find it
    void list(Component& component);   // so that its hooks run
    void number(SceneObject& top);
    void finishBuilding();
    void applyActivity(SceneObject& top);
    void collectChanges(SceneObject& object, bool around, std::vector<SceneObject*>& changed);
    void settle(const std::vector<SceneObject*>& changed);
    void settle(Component& component);
    void end(SceneObject& object);
    void markGone(SceneObject& object);
    void bury(SceneObject& object);

    RoutineHandle start(Component& host, Routine routine);
    void advance(RunningRoutine& routine);
    void stop(RunningRoutine& routine);
    void stopRoutines(Component& host);
    void delay(DelayedCall call);

    static void report(const Component& component, std::string_view hook, const char* fault);
};
