#pragma once

#include "core/mono_singleton.h"
#include "presentation/windows/templates_from_folder.h"

#include <map>
#include <string>

// Windows of the developers' tools, each made when it is first asked for from the template named like its
// class.
class DebugWindowManager : public MonoSingletonSelfGenerating<DebugWindowManager> {
public:
    template <class T> static Ref<T> GetWindow()
    {
        auto manager = Instance();
        if (!manager) return nullptr;
        Ref<SceneObject>& known = manager->loadedWindows[typeName<T>()];
        if (!known)
            if (T* made = manager->loader().template LoadStrictlyTypeNamedTemplate<T>())
                known = made->object();
        return known ? known->get<T>() : nullptr;
    }
    template <class T> static Ref<T> ShowWindow()
    {
        auto window = GetWindow<T>();
        if (window) window->object().setActive(true);
        return window;
    }

private:
    Ref<TemplatesFromFolder> TemplatesLoader;
    std::map<std::string, Ref<SceneObject>> loadedWindows;
    TemplatesFromFolder& loader();
};

// Starts a level of the word search that is made of one category of words.
class CategorySelectDebug : public Component {
public:
    Ref<SceneObject> CategoriessGrid; // its buttons are made when it is first seen
    void onEnable() override;
    void CreateNewLevel(const std::string& category);

private:
    bool initialized = false;
};
