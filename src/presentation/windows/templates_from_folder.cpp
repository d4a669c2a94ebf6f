/*
 * Finds window templates by path and copies them into the scene. LoadAll takes a whole folder,
 * loadByType looks for one class name through theme, default theme and further folders, and
 * LoadStrictlyTypeNamedTemplate looks in the plain folder only. They share findEditionTemplate,
 * which prefers the edition's template, and InstantiateToParent, which makes the copy. The theme
 * has to be known before paths are built, so onCreate reads it before LoadAll.
 */
#include "presentation/windows/templates_from_folder.h"

#include "app/app.h"
#include "app/lv_resources.h"
#include "core/client_log.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "presentation/themes/themes_handler.h"

#include <algorithm>

const Template* findEditionTemplate(const std::string& path)
{
    const Template* own = Template::find(LVResources::gameResourcesPath() + path);
    return own ? own : Template::find(LVResources::sharedResourcesPath() + path);
}

void TemplatesFromFolder::onCreate()
{
    StaticSceneLoadProgress::AddInitComponent(*this);
    NotificationCenter::DefaultCenter().AddObserver(*this, "Notification_OnThemeChanged");
    Notification_OnThemeChanged();
    if (instantiateAllOnAwake) LoadAll();
}

void TemplatesFromFolder::receivers(Receivers& on)
{
    on("Notification_OnThemeChanged", &TemplatesFromFolder::Notification_OnThemeChanged);
}

// What is there already stays as it is.
void TemplatesFromFolder::Notification_OnThemeChanged()
{
    const Ref<ThemesHandler> themes = App::ThemesHandler();
    if (themes) themeType = themes->CurrentTheme().themeType;
    // Without a handler or with the theme None, themed goes off, and themeFolder then adds nothing
    // to a path.
    themed = themed && themes && themeType != Themes::None;
}

// Ends in a slash, so it can stand between folder and name: "ui/windows/" + "Neon/" +
// "LVMessagePopup", or without a theme just "ui/windows/LVMessagePopup".
std::string TemplatesFromFolder::themeFolder() const { return themed ? toText(themeType) + "/" : ""; }

void TemplatesFromFolder::LoadAll()
{
    const std::string path = folder + "/" + themeFolder();
    std::vector<std::string> roots{LVResources::gameResourcesPath()};
    if (roots[0] != LVResources::sharedResourcesPath()) roots.push_back(LVResources::sharedResourcesPath());
    for (const std::string& root : roots) {
        for (const Template* each : Template::below(root + path)) {
            // Cutting off the root turns "game/shared/ui/windows/LVMessagePopup" into
            // "ui/windows/LVMessagePopup". If the edition has a template at that path, the lookup
            // returns it instead of the shared one, which is then skipped.
            if (findEditionTemplate(each->path().substr(root.size())) != each)
                continue; // the edition has its own
            if (instantiateAsChild && object().child(each->name())) continue;
            // Its tag is known once it is made; before it is switched on, nothing of it has run.
            SceneObject& made = InstantiateToParent(instantiateAsChild ? &object() : nullptr, *each, false);
            if (ShouldLoadAsset(made))
                made.setActive(true);
            else
                made.destroyNow();
        }
        if (root == "game/shared/") break; // without an edition it is the first one already
    }
    initalized = true;
}

bool TemplatesFromFolder::ShouldLoadAsset(const SceneObject& made) const
{
    // Include loads only listed tags, Exclude only unlisted ones, and None takes everything. With
    // an empty list, Include therefore loads nothing and Exclude everything.
    const bool listed = std::find(tagFilter.begin(), tagFilter.end(), made.tag()) != tagFilter.end();
    return tagFilterMode == FilterMode::Include ? listed : tagFilterMode != FilterMode::Exclude || !listed;
}

SceneObject* TemplatesFromFolder::loadByType(const std::string& name)
{
    gc_type_to_string = name;
    std::string path = folder + "/" + themeFolder() + name;
    const Template* found = findEditionTemplate(path);
    if (!found) logWarning("No template was found for " + name + " at " + path, this);
    // Under the default theme itself this would only repeat the path that has just failed.
    if (!found && themed && themeType != Themes::Skeuomorphic) {
        path = folder + "/" + toText(Themes::Skeuomorphic) + "/" + name;
        logWarning("Trying the template of the default theme instead: " + path, this);
        found = findEditionTemplate(path);
    }
    // These folders are tried with the current theme only. path keeps the last attempt for the
    // error below.
    for (size_t i = 0; !found && i < allowedSubFolders.size(); i++) {
        path = allowedSubFolders[i] + "/" + themeFolder() + name;
        found = findEditionTemplate(path);
    }
    if (!found) {
        logError("No template was found for " + name + "; the last place was " + path, this);
        return nullptr;
    }
    return &InstantiateToParent(&object(), *found, !disableByDefault);
}

Component* TemplatesFromFolder::FindStricklyTypeNamedTemplate(const std::string& wanted) const
{
    // Looks at direct children and compares the actual class, so a derived class doesn't match. A
    // window on its way out is passed over, which lets the callers make a new one.
    for (const SceneObject* child : object().children())
        for (Component* component : child->components())
            if (!component->destroyed() && typeName(typeid(*component)) == wanted && !isLeavingWindow(*child))
                return component;
    return nullptr;
}

Component* TemplatesFromFolder::LoadByTypeName(const std::string& wanted)
{
    if (Component* there = FindStricklyTypeNamedTemplate(wanted)) return there;
    return loadByType(wanted) ? FindStricklyTypeNamedTemplate(wanted) : nullptr;
}

Component* TemplatesFromFolder::LoadStrictlyTypeNamedTemplate(const std::string& wanted)
{
    if (Component* there = FindStricklyTypeNamedTemplate(wanted)) return there;
    const Template* found = findEditionTemplate((folder.empty() ? "" : folder + "/") + wanted);
    if (!found) {
        D::LogClientError(
            DFilters::dev::NA, DFilters::DEFAULT, this, "No template was found for ", wanted,
            ". It is skipped, in the hope that another window root holds it; look for other errors about it");
        return nullptr;
    }
    SceneObject& made = InstantiateToParent(&object(), *found, !disableByDefault);
    // The component must sit on the top object of the template; one deeper inside isn't found, and
    // the result is null although the copy was made.
    for (Component* component : made.components())
        if (typeName(typeid(*component)) == wanted) return component;
    return nullptr;
}

SceneObject& TemplatesFromFolder::InstantiateToParent(SceneObject* parent, const Template& made, bool active)
{
    const std::string layer = object().parent() ? object().parent()->layer() : object().layer();
    // The copy keeps the template's plain name because LoadAll recognises existing children by it.
    // Only a copy with a parent takes over the layer, which comes from the object above this one,
    // if there is one.
    return made.copy(parent, [&](SceneObject& copy) {
        copy.setName(made.name());
        if (parent) copy.setLayer(layer);
        copy.setActive(active);
    });
}
