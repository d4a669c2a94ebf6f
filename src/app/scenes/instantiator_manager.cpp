/*
 * Keeps components by type name and answers requests from that table, through a registered maker
 * or by loading a template. Requests come through static functions, while work that needs the
 * manager's own object is queued until `onFrame`, which starts the loads and parents new objects
 * under it. Whoever can't be answered at once may leave a callback, which `callWaiting` runs when
 * the component is registered, made or loaded.
 */
#include "app/scenes/instantiator_manager.h"

#include "app/word_app.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"

#include <algorithm>

std::map<std::string, InstantiatorManager::Maker>& InstantiatorManager::makers()
{
    // A local static, so KnowType can add makers even before main.
    static std::map<std::string, Maker> known;
    return known;
}

void InstantiatorManager::callWaiting(const std::string& typeId, Component& comp)
{
    // A copy, since callbacks may ask for components themselves and change the stored list. It is
    // erased before the calls, so what a callback queues meanwhile waits for the next time.
    auto waiting = compIdToCallbackHash[typeId];
    if (deleteCallbacksAfterUse) compIdToCallbackHash.erase(typeId);
    for (auto& callback : waiting)
        if (callback) callback(comp);
}

void InstantiatorManager::RegisterInstance(const std::string& typeId, Component& comp, bool destroyDuplicates,
                                           bool parentToInstantiatorRoot)
{
    if (compIdToComponentHash[typeId]) {
        logWarning("InstantiatorManager: Tried to Register Instance of " + typeId +
                   " , but instance is already registered !");
        if (destroyDuplicates) {
            logWarning("InstantiatorManager: Deleting duplicate of " + typeId + " !");
            comp.object().destroy();
        }
        return;
    }
    // Stored before the callbacks run, so one that asks for this type finds it.
    compIdToComponentHash[typeId] = &comp;
    if (parentToInstantiatorRoot) delayedParentingList.push_back(&comp);
    callWaiting(typeId, comp);
}

Ref<Component> InstantiatorManager::GetInstanceOfType(const std::string& typeId, bool createIfDoesntExist,
                                                      Callback callback, bool parentToInstantiatorRoot)
{
    // An existing instance is the whole answer: the callback is neither called nor kept.
    if (Ref<Component> there = compIdToComponentHash[typeId]) return there;
    if (!createIfDoesntExist) {
        if (callback) compIdToCallbackHash[typeId].push_back(std::move(callback));
        return nullptr;
    }
    auto maker = makers().find(typeId);
    if (maker == makers().end()) {
        logError("InstantiatorManager: There is no type " + typeId);
        return nullptr;
    }
    Component& made = maker->second(SceneObject::create(typeId + "(InstantiatorManager Createad)"));
    compIdToComponentHash[typeId] = &made;
    if (parentToInstantiatorRoot) delayedParentingList.push_back(&made);
    callWaiting(typeId, made);
    return &made;
}

Ref<Component> InstantiatorManager::GetInstanceOfTypeFromResources(const std::string& typeId,
                                                                   bool createIfDoesntExist,
                                                                   Callback callback,
                                                                   bool parentToInstantiatorRoot)
{
    auto entry = compIdToComponentHash.find(typeId);
    if (entry != compIdToComponentHash.end() && entry->second) return entry->second;
    if (callback) compIdToCallbackHash[typeId].push_back(std::move(callback));
    // Only an id without an entry starts a load. The empty entry made here marks the load as
    // begun, so further requests just add their callbacks.
    if (entry == compIdToComponentHash.end() && createIfDoesntExist) {
        compIdToComponentHash[typeId] = nullptr;
        // Remembered by id, because the load reads it some frames after this call has returned.
        delayedParentToInstantiatorRootList[typeId] = parentToInstantiatorRoot;
        delayedIdsToRoutineLoad.push_back(typeId);
    }
    return nullptr;
}

void InstantiatorManager::RemoveCallback(const std::string& typeId, const Callback& callback)
{
    auto& waiting = compIdToCallbackHash[typeId];
    // Takes out one equal copy at most. Equality is that of the shared pointer, so a callback
    // built anew from the same function doesn't match.
    if (const auto found = std::ranges::find(waiting, callback); found != waiting.end()) waiting.erase(found);
}

std::vector<std::string> InstantiatorManager::GetLoadPaths(const std::string& typeId)
{
    const std::string game = WordApp::GamePathName();
    // Tried in this order, the edition's folder first. For "Shop" in Quendle: "game/Quendle/Shop",
    // "game/Quendle/Shop_Quendle", "Shop", "Shop_Quendle", "Prefabs/Shop" and, without an
    // underscore, "Prefabs/ShopQuendle".
    return {"game/" + game + "/" + typeId,
            "game/" + game + "/" + typeId + "_" + game,
            typeId,
            typeId + "_" + game,
            "Prefabs/" + typeId,
            "Prefabs/" + typeId + game};
}

void InstantiatorManager::onFrame()
{
    // The lists are swapped out before the loops, so whatever gets queued during them can't
    // disturb the iteration. Both run from the back, the latest request first.
    auto ids = std::exchange(delayedIdsToRoutineLoad, {});
    for (size_t i = ids.size(); i-- > 0;) startRoutine(load(ids[i]));
    auto made = std::exchange(delayedParentingList, {});
    for (size_t i = made.size(); i-- > 0;) {
        if (!made[i]) {
            logWarning("InstantiatorManager: a component was deleted before its object could be parented");
            continue;
        }
        SceneObject& child = made[i]->object();
        child.setParent(&object());
        // Reset after the change of parent, so that these values are relative to the manager.
        child.transform().setLocalPosition({});
        child.transform().setAngles({});
        child.transform().setScale(1);
    }
}

// Takes the id by value: the routine goes on over several frames, when the caller's list of ids is
// gone.
Routine InstantiatorManager::load(std::string typeId)
{
    std::string loadAttemptsStrings;
    for (const std::string& path : GetLoadPaths(typeId)) {
        // Each path costs a frame, so the sixth is tried after six waits.
        co_await nextFrame();
        const Template* found = Template::find(path);
        if (!found) {
            loadAttemptsStrings += "InstantiatorManager: Could not find resource at path: " + path + "\n";
            continue;
        }
        SceneObject& copy = found->copy();
        copy.setName(copy.name() + "(InstantiatorManager Loaded)");
        for (Component* component : copy.components()) {
            // Compares the exact class of the component, so one derived from the wanted type
            // doesn't match.
            if (typeName(typeid(*component)) != typeId) continue;
            if (delayedParentToInstantiatorRootList[typeId]) delayedParentingList.push_back(component);
            callWaiting(typeId, *component);
            break;
        }
        co_return;
    }
    logWarning(loadAttemptsStrings + "\n InstantiatorManager: Could not find resource: " + typeId +
               " from paths given!");
}
