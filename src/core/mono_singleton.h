#pragma once

#include "core/client_log.h"
#include "engine/base/log.h"
#include "engine/scene/search.h"

#include <string>

// Most managers are components of which one should be alive at a time. Each of these bases gives its
// subclass T a static `Instance()` and settles what happens when there is none or several. `Instance()` reads
// as none when there is none: test it where that may be.
//
// `MonoSingleton`: found, never created. A second one takes its whole object away.
// `MonoSingletonSelfGenerating`: made on an object of its own at the first use.
// `MonoSingletonInstantiateFromResources`: copied from a template of its name at the first use.
//
// See also DefaultHandler.

namespace detail {
std::string singletonName(const std::type_info& type); // "CoinPile", "Oakumbry.OKBDataParser"
bool mayCreateSingletons();
// One that was destroyed still reads until the end of the frame, so that others can take their leave of it.
// By then another one may have taken its place.
inline bool isLeaving(const Component& singleton)
{
    return singleton.destroyed() || singleton.object().destroyed();
}
template <class T> bool isLive(const Ref<T>& singleton) { return singleton && !isLeaving(*singleton); }
SceneObject* copySingletonTemplate(const std::string& name, bool (*fits)(SceneObject&));
} // namespace detail

// What every MonoSingleton has whatever its class: the hook in which it sets itself up.
class MonoSingletonBase : public Component {
public:
    virtual void InitMonoSingleton() = 0;
};

// Base of a singleton component that a scene or template brings. `Instance()` finds it and never creates it,
// so it may be none. A second one logs a warning and destroys its own object.
template <class T> class MonoSingleton : public MonoSingletonBase {
public:
    static Ref<T> Instance()
    {
        if (!detail::isLive(_Instance))
            if (T* found = findObject<T>()) _Instance = found;
        return _Instance;
    }
    // The place for a subclass to set itself up. One that overrides `onCreate` instead is not registered here
    // and doesn't get this call.
    void InitMonoSingleton() override {}

    void onCreate() override
    {
        if (detail::isLive(_Instance) && _Instance != static_cast<T*>(this)) {
            logWarning(name() + " - Another instance of this MonoSingleton already exists (" +
                           _Instance->name() + ")",
                       _Instance.get());
            object().destroy();
            return;
        }
        _Instance = static_cast<T*>(this);
        _Instance->InitMonoSingleton();
    }

private:
    inline static Ref<T> _Instance;
};

// Base of a lazy singleton component. `Instance()` finds it, or else creates it on an object of its own,
// though not once the app quits. Finding several is logged as an error, and the last one counts.
template <class T> class MonoSingletonSelfGenerating : public Component {
public:
    static Ref<T> Instance()
    {
        if (detail::isLive(_Instance)) return _Instance;
        const std::string type = detail::singletonName(typeid(T));
        auto found = findObjects<T>();
        if (!found.empty()) _Instance = found.back();
        if (found.size() > 1) {
            std::string text = type + " found: " + std::to_string(found.size()) + " (more details below)";
            for (size_t i = 0; i < found.size(); i++)
                text += "\n instances[" + std::to_string(i) + "] = " + found[i]->name();
            D::LogClientError(text, DFilters::DEFAULT, nullptr);
        }
        if (!_Instance && detail::mayCreateSingletons())
            _Instance = &SceneObject::create(type + "_(self-generated)").template add<T>();
        return _Instance;
    }
    // Never searches or creates.
    static bool InstanceExists() { return bool(_Instance); }

private:
    inline static Ref<T> _Instance;
};

// Base of a lazy singleton component that is made from a template. `Instance()` finds it, or else copies the
// template named like its class: the edition's first, then the one below "Prefabs/". Without such a template
// it logs an error and gives none. Nothing in the game uses it.
template <class T> class MonoSingletonInstantiateFromResources : public Component {
public:
    static Ref<T> Instance()
    {
        if (!detail::isLive(_Instance))
            if (T* found = findObject<T>()) _Instance = found;
        if (!_Instance)
            if (auto* copy =
                    detail::copySingletonTemplate(detail::singletonName(typeid(T)), [](SceneObject& o) {
                        return o.template get<T>() != nullptr;
                    }))
                _Instance = copy->template get<T>();
        return _Instance;
    }

private:
    inline static Ref<T> _Instance;
};
