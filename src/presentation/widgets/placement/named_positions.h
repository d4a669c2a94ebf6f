#pragma once

#include "core/mono_singleton.h"

#include <map>
#include <string>
#include <vector>

// Nothing in the game uses the classes of this file.

// The places of a scene that effects and boards ask for by name. A later registration replaces an earlier
// one.
class TransformPositionManager : public MonoSingleton<TransformPositionManager> {
public:
    static constexpr const char* baseCoinStackSpawns = "BASE_COIN_STACK_SPAWNS";
    static constexpr const char* baseCoinStackCenter = "BASE_COIN_STACK_CENTER";
    static constexpr const char* baseCoinDestination = "CoinDestination"; // where coin particles fly

    void RegisterPosition(const std::string& name, SceneObject& transform) { transforms[name] = &transform; }
    void RegisterPositions(const std::string& name, const std::vector<Ref<SceneObject>>& positions)
    {
        multiTransforms[name] = positions;
    }
    Transform* GetPosition(const std::string& name) const;
    std::vector<Ref<SceneObject>> GetPositions(const std::string& name) const;
    SceneObject* GetSceneObject(const std::string& name) const;
    template <class T> T* GetTransformComponent(const std::string& name) const
    {
        auto* object = GetSceneObject(name);
        return object ? object->get<T>() : nullptr;
    }

private:
    std::map<std::string, Ref<SceneObject>> transforms;
    std::map<std::string, std::vector<Ref<SceneObject>>> multiTransforms;
};

// Registers an object under a name with the scene's TransformPositionManager when it is created.
class RegisterTransformPosition : public Component {
public:
    Ref<SceneObject> position; // its own object where none is set
    std::string name;
    void onCreate() override;
};

// Registers a list of objects under one name with the scene's TransformPositionManager when it is created.
class RegisterMultipleTransformPositions : public Component {
public:
    std::vector<Ref<SceneObject>> position;
    std::string name;
    void onCreate() override;
};
