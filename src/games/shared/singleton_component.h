#pragma once

#include "core/mono_singleton.h"

namespace WordSearch {

// The singleton base of a game's controller: one component of its scene that everybody reaches through
// `Instance()`. A second one of the same class lives on, but nobody gets to it.
template <class T> class SingletonComponent : public Component {
public:
    static Ref<T> Instance()
    {
        if (!Exists()) {
            if (T* found = findObject<T>())
                instance = found;
            else {
                logWarning("[SingletonComponent] Returning null instance for component of type " +
                           typeName<T>() + ".");
                return nullptr;
            }
        }
        return instance;
    }
    static bool Exists() { return detail::isLive(instance); } // without a search

    bool SetInstance()
    {
        if (Exists() && instance != static_cast<T*>(this)) {
            logWarning("[SingletonComponent] Instance already set for type " + typeName<T>(), this);
            return false;
        }
        instance = static_cast<T*>(this);
        return true;
    }
    void onCreate() override { SetInstance(); }

private:
    inline static Ref<T> instance;
};

} // namespace WordSearch
