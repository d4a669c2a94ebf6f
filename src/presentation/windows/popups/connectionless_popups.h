#pragma once

#include "core/mono_singleton.h"
#include "engine/base/object.h"
#include "engine/base/values/date_time.h"

#include <map>
#include <string>
#include <vector>

class TemplatesFromFolder;

// The root object of popups that belong to no scene. Made at the first use, with all that is in its template.
class Monolith : public Component {
public:
    static Ref<Monolith> Instance();
    DateTime start_time;
    bool loaded = false;
    void onCreate() override;

private:
    static inline Ref<Monolith> _instance;
    void load();
};

// Finds windows in the Monolith by the names of their classes, and has them made at the first use.
class ConnectionlessPopupManager : public MonoSingleton<ConnectionlessPopupManager> {
public:
    template <class T> static std::string TemplateName() { return typeName<T>(); }
    template <class T> Ref<T> GetWindow() { return dynamic_cast<T*>(EnableWindow(TemplateName<T>())); }
    // Made, but only switched on where it isn't meant to wait for its turn. The priority plays no part.
    template <class T> Ref<T> EnableWindow(int priority = 128, bool doQueue = true)
    {
        return dynamic_cast<T*>(EnableWindow(TemplateName<T>(), priority, doQueue));
    }
    Component* EnableWindow(const std::string& typeName, int priority = 128, bool doQueue = true);

private:
    std::map<std::string, std::string> templateNames; // of the windows that stay
    Ref<TemplatesFromFolder> slotsLoader;

    bool FindTemplate(const std::string& typeName) const { return templateNames.contains(typeName); }
    void LoadTemplate(const std::string& typeName);
    Component* DoGetWindow(const std::string& typeName) const;
    static bool IsTransient(const SceneObject& window);
};

// Lifts one of its elements onto the stage of a tutorial, where it stays at its place on the screen, and puts
// it back.
class UGUIMonolithTutorialHighlights : public Component {
public:
    std::vector<Ref<SceneObject>> Highlights;

    SceneObject* HighlightByIndex(int index, SceneObject& stage, bool = false);
    void UnhighlightCurrent();

private:
    int currentHighlightIndex = -1, currentSiblingIndex = -1;
    Ref<SceneObject> currentParent;
    Vec3 currentPos; // in its parent
    std::string currentLayer;
};
