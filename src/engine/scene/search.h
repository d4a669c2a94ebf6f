#pragma once

#include "engine/scene/scene_object.h"

#include <string_view>
#include <typeindex>
#include <vector>

enum class Include { Active, Inactive };

namespace detail {
using IsA = bool (*)(Component&);
// All components for which `is` holds, in order of creation. `wanted` names the question, so that each
// class of component is asked only once.
std::vector<Component*> search(std::type_index wanted, IsA is, Include include, bool firstOnly);
} // namespace detail

// Searches through all loaded scenes, in order of creation; subclasses count, and T may be an interface.
// Only components of active objects are found unless asked otherwise; what was destroyed never is.
template <class T> std::vector<T*> findObjects(Include include = Include::Active)
{
    std::vector<T*> found;
    auto is = [](Component& c) { return dynamic_cast<T*>(&c) != nullptr; };
    for (auto* c : detail::search(typeid(T), is, include, false)) found.push_back(dynamic_cast<T*>(c));
    return found;
}
template <class T> T* findObject(Include include = Include::Active)
{
    auto is = [](Component& c) { return dynamic_cast<T*>(&c) != nullptr; };
    auto found = detail::search(typeid(T), is, include, true);
    return found.empty() ? nullptr : dynamic_cast<T*>(found[0]);
}

// Active objects only. A path "Canvas/Panel" starts at a root object; a plain name is found anywhere.
SceneObject* findByName(std::string_view name);
SceneObject* findByTag(std::string_view tag);
std::vector<SceneObject*> findAllByTag(std::string_view tag);
