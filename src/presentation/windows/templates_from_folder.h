#pragma once

#include "app/scenes/load_progress.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "presentation/themes/ui_theme.h"
#include "presentation/windows/window.h"

#include <string>
#include <vector>

enum class SetParentMethod { Standard = 0, LegacyToolkit = 1 };
enum class FilterMode { None = 0, Include = 10, Exclude = 20 };

// Fills a window root with templates: each window is made when it is first asked for, and is found among the
// children from then on. A template is named like its window's class and lies in the edition's folder or in
// the one that all editions share; a theme can have one of its own:
//
//     game/Tindlebrook/ui/windows/Neon/LVMessagePopup    folder "ui/windows", themed
//     game/shared/ui/windows/LVMessagePopup              folder "ui/windows"
class TemplatesFromFolder : public Component, public SceneInitComponent {
public:
    std::string folder;
    std::vector<std::string> allowedSubFolders; // searched in turn for what isn't there
    bool disableByDefault = false;              // what is loaded by type is born inactive
    bool themed = false;
    Themes themeType = Themes::None;
    bool instantiateAllOnAwake = false;
    bool instantiateAsChild = false; // else the whole folder goes to the scene's root
    SetParentMethod parentingMethod = SetParentMethod::Standard;
    FilterMode tagFilterMode = FilterMode::None;
    std::vector<std::string> tagFilter;
    bool initalized = false;

    void LoadAll();

    // The child with this component, else one made of the template of that name; null without one.
    template <class T> T* LoadStrictlyTypeNamedTemplate(bool allowMultiple = false)
    {
        if (!allowMultiple)
            for (SceneObject* child : object().children())
                if (T* found = child->get<T>(); found && !isLeavingWindow(*child)) return found;
        SceneObject* made = loadByType(typeName<T>());
        return made ? made->get<T>() : nullptr;
    }
    // The same for a caller who only knows the name of the class.
    Component* LoadByTypeName(const std::string& typeName);
    // That without a theme.
    Component* LoadStrictlyTypeNamedTemplate(const std::string& typeName);
    Component* FindStricklyTypeNamedTemplate(const std::string& typeName) const;

    SceneObject& InstantiateToParent(SceneObject* parent, const Template& made, bool active = true);
    bool ShouldLoadAsset(const SceneObject& made) const;
    void Notification_OnThemeChanged();

    void onCreate() override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses these.
    void Init() // the whole folder, once
    {
        if (!initalized) LoadAll();
    }
    bool IsComplete() const override { return initalized; }
    void OnSceneSave() {}

private:
    std::string gc_type_to_string; // looked for last

    SceneObject* loadByType(const std::string& name);
    std::string themeFolder() const;
};

// By its path below the edition's folder, else below the shared one.
const Template* findEditionTemplate(const std::string& path);
