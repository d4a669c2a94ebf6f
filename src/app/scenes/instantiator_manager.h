#pragma once

#include "app/scenes/persistent_scene_object.h"

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

// A service locator. It holds one component of each kind by the name of its class: hands it out, makes it on
// an object of its own, or loads it from the edition's templates while the askers wait. Nothing in the game
// uses it.
class InstantiatorManager : public PersistentSceneObject {
public:
    // Copies of one callback are equal, so whoever keeps one can take it back.
    class Callback {
    public:
        Callback() {}
        template <std::invocable<Component&> F>
        Callback(F function) : call(std::make_shared<std::function<void(Component&)>>(std::move(function)))
        {}
        explicit operator bool() const { return call && *call; }
        void operator()(Component& found) const { (*call)(found); }
        bool operator==(const Callback&) const = default;

    private:
        std::shared_ptr<std::function<void(Component&)>> call;
    };
    static inline bool deleteCallbacksAfterUse = true;

    // Lets a class be made by its name.
    template <class T> static void KnowType()
    {
        makers()[typeName<T>()] = [](SceneObject& object) -> Component& { return object.add<T>(); };
    }

    static void RegisterInstance(const std::string& typeId, Component& comp, bool destroyDuplicates = true,
                                 bool parentToInstantiatorRoot = false);
    static Ref<Component> GetInstanceOfType(const std::string& typeId, bool createIfDoesntExist,
                                            Callback callback = {}, bool parentToInstantiatorRoot = true);
    static Ref<Component> GetInstanceOfTypeFromResources(const std::string& typeId, bool createIfDoesntExist,
                                                         Callback callback = {},
                                                         bool parentToInstantiatorRoot = true);
    static void RemoveCallback(const std::string& typeId, const Callback& callback);
    static std::vector<std::string> GetLoadPaths(const std::string& typeId);

    void onFrame() override;

private:
    using Maker = std::function<Component&(SceneObject&)>;
    static std::map<std::string, Maker>& makers();
    static inline std::map<std::string, Ref<Component>> compIdToComponentHash; // none: it is being loaded
    static inline std::map<std::string, std::vector<Callback>> compIdToCallbackHash;
    static inline std::vector<Ref<Component>> delayedParentingList;
    static inline std::vector<std::string> delayedIdsToRoutineLoad;
    static inline std::map<std::string, bool> delayedParentToInstantiatorRootList;

    static void callWaiting(const std::string& typeId, Component& comp);
    Routine load(std::string typeId);
};
