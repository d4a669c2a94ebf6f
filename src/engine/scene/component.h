#pragma once

#include "engine/base/object.h"
#include "engine/scene/message.h"
#include "engine/scene/routine.h"

#include <cstdint>
#include <functional>
#include <string>

class SceneObject;
class Transform;

// Base of all components, the behaviours that make a scene object do something. Override the hooks you need;
// hooks of one kind run in order of creation, parents before children. Give members their first values where
// they are declared, not in `onCreate`: an inactive object gets that only when it is first switched on.
class Component : public Object {
public:
    Component();
    ~Component() override;

    SceneObject& object() const { return *host; }
    Transform& transform() const { return *hostTransform; }
    std::string name() const override; // its object's

    bool enabled() const { return wanted; } // its own flag
    // A switched-off component gets no frame hooks, but its functions still work.
    void setEnabled(bool enabled);
    bool running() const { return on; } // enabled, on an object that is active in the scene
    // Takes the component alone away; its object stays.
    void destroy();
    bool destroyed() const { return gone; }

    // --- hooks
    virtual void onCreate() {}    // once, at the first activation
    virtual void onEnable() {}    // at each change
    virtual void onDisable() {}   //
    virtual void onFirstFrame();  // once, before the first frame
    virtual void onFrame();       //
    virtual void onLateFrame();   // after all frame hooks, routines and tweens
    virtual void onPhysicsStep(); // every 0.02 s of game time
    virtual void onRectChanged(); // the rectangle has got another size; also before its first frame
    virtual void onDestroy() {}   // at the end of its last frame, if it was ever created
    virtual void onPause(bool) {} // the app went to the background or came back
    virtual void onFocus(bool) {} //
    virtual void onQuit() {}      // before the scenes are unloaded
    // Offers methods to calls by name, see Receivers. A derived class calls its base's.
    virtual void receivers(Receivers&) {}

    // Calls the method of this name on this component only.
    bool call(std::string_view method, const std::any& value = {});

    // --- routines: end for good when the object is deactivated or destroyed
    // Runs at once up to its first wait. Refused, with an error line, while the object is inactive.
    RoutineHandle startRoutine(Routine routine);
    void stopRoutine(RoutineHandle& routine);
    void stopAllRoutines();

    // --- delayed calls: go on while the object is inactive, end with it
    void callLater(float seconds, std::function<void()> call, const std::string& name = {});
    void callRepeatedly(float seconds, float every, std::function<void()> call, const std::string& name = {});
    void callLaterRealTime(float seconds, std::function<void()> call, const std::string& name = {});
    void cancelCalls(const std::string& name);
    void cancelCalls(); // all of this component
    bool isCallPending(const std::string& name) const;

    // What drawing and layouts look for among an object's components, thousands of times a frame, without
    // asking each for its class.
    enum class Role : uint8_t { Other, Graphic, Canvas, CanvasGroup, ClipRect, Layout, LayoutEntry };
    Role role() const { return ownRole; }

protected:
    Role ownRole = Role::Other;

private:
    friend class SceneObject;
    friend class World;
    friend struct WorldSearch;
    SceneObject* host;
    Transform* hostTransform;
    int64_t order = 0; // place among all components, in which hooks run
    bool wanted = true, created = false, on = false, started = false, gone = false;
    bool frameHook = true, lateHook = true, physicsHook = true, rectHook = true; // false: not overridden
    float seenWidth = -1, seenHeight = -1;
};

#include "engine/scene/scene_object.h" // so that either header gives both
