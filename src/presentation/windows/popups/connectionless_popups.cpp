/*
 * Keeps popups on a root object that outlives scene loads, and lifts tutorial elements onto a
 * stage. Monolith::Instance makes an instantiator object, whose load copies a template that
 * carries the canvas, the window loader and the popup manager. EnableWindow then has LoadTemplate
 * make a missing window and DoGetWindow look it up by class name. The highlights work apart from
 * this: UnhighlightCurrent relies on the place that HighlightByIndex saved.
 */
#include "presentation/windows/popups/connectionless_popups.h"

#include "core/client_log.h"
#include "engine/base/clock.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "presentation/behaviours/destroying.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/templates_from_folder.h"
#include "presentation/windows/window_template.h"

// ------------------------------------------------------------------------------------------------ monolith

Ref<Monolith> Monolith::Instance()
{
    // While singletons may not be created, the caller gets an empty Ref and has to check for it.
    if (!_instance && detail::mayCreateSingletons())
        _instance = &SceneObject::create("MonolithInstantiator (self-instantiated)").add<Monolith>();
    return _instance;
}

void Monolith::onCreate()
{
    object().surviveLoads();
    start_time = systemUtcNow();
    if (!loaded) load();
}

void Monolith::load()
{
    // The copy is an object of its own, so it has to survive loads by itself. Without the template
    // nothing is made, yet loaded is set all the same.
    if (const Template* made = Template::find("prefabs/Monolith")) {
        SceneObject& copy = made->copy();
        copy.setName("Monolith Singleton (self-instantiated)");
        copy.surviveLoads();
    }
    loaded = true;
    setEnabled(false);
}

static const Template monolith{"prefabs/Monolith", [](SceneObject& root) {
                                   auto& canvas = root.add<Canvas>();
                                   canvas.sortingLayer = "Immediate";
                                   canvas.order = 10;
                                   auto& windows = root.add<TemplatesFromFolder>();
                                   windows.folder = windowFolder(typeid(LVWindow));
                                   // Windows are born inactive, so EnableWindow can hand one out
                                   // that still waits for its turn.
                                   windows.disableByDefault = true;
                                   root.add<ConnectionlessPopupManager>();
                               }};

// ------------------------------------------------------------------------------------------------- manager

Component* ConnectionlessPopupManager::EnableWindow(const std::string& typeName, int, bool doQueue)
{
    if (!Monolith::Instance())
        D::LogClientError(DFilters::dev::NA, DFilters::DEFAULT, this, "Monolith is missing");
    if (!FindTemplate(typeName)) LoadTemplate(typeName);
    Component* window = DoGetWindow(typeName);
    if (window && !doQueue) window->object().setActive(true);
    return window;
}

void ConnectionlessPopupManager::LoadTemplate(const std::string& typeName)
{
    if (!slotsLoader) slotsLoader = object().get<TemplatesFromFolder>();
    Component* window = slotsLoader->FindStricklyTypeNamedTemplate(typeName);
    const bool isNew = !window;
    if (isNew) window = slotsLoader->LoadStrictlyTypeNamedTemplate(typeName);
    if (!window) {
        D::LogClientError(
            DFilters::dev::NA, DFilters::DEFAULT, this, "No template named ", typeName,
            " could be loaded from the folder of the connectionless windows. It must carry a component "
            "of the same name");
        return;
    }
    if (isNew && window->object().active())
        D::LogClientError(DFilters::dev::NA, DFilters::DEFAULT, this, "The template of ", typeName,
                          " is switched on, so it doesn't wait for its turn");
    // A window with one of the destroying components may be gone by the next request. Its name
    // isn't kept, so that request passes through LoadTemplate again instead of going straight to
    // DoGetWindow.
    if (!IsTransient(window->object())) templateNames[typeName] = typeName;
}

Component* ConnectionlessPopupManager::DoGetWindow(const std::string& wanted) const
{
    for (Component* part : object().allBelow<Component>(true))
        if (typeName(typeid(*part)) == wanted) return part;
    D::LogClientError("ConnectionlessPopupManager: Unable to load Component type " + wanted,
                      DFilters::DEFAULT, nullptr);
    return nullptr;
}

bool ConnectionlessPopupManager::IsTransient(const SceneObject& window)
{
    return window.get<DestroyOnDisable>() || window.get<DestroyOnLevelWasLoaded>();
}

// ---------------------------------------------------------------------------------------------- highlights

static Camera* cameraOf(SceneObject& object)
{
    // A camera below the topmost ancestor wins over the one that shows the canvas; the main camera
    // counts only where there is no canvas.
    SceneObject* root = &object;
    while (root->parent()) root = root->parent();
    if (auto* own = root->getBelow<Camera>()) return own;
    auto* canvas = Canvas::of(object);
    return canvas ? canvas->shownBy() : Camera::main();
}

SceneObject* UGUIMonolithTutorialHighlights::HighlightByIndex(int index, SceneObject& stage, bool)
{
    // The index must lie within Highlights. There is one set of saved values, so a lifted element
    // has to be put back before the next is lifted.
    SceneObject& element = *Highlights[static_cast<size_t>(index)];
    currentHighlightIndex = index;
    currentParent = element.parent();
    currentPos = element.transform().localPosition();
    currentLayer = element.layer();
    currentSiblingIndex = element.siblingIndex();
    // The others stay where they are.
    if (auto* layout = currentParent ? currentParent->get<LineLayout>() : nullptr) layout->setEnabled(false);

    // Looked up before the move: cameraOf climbs to the element's root, which after setParent
    // would be that of the stage.
    const Ref<Camera> from = cameraOf(element), to = cameraOf(stage);
    element.setParent(&stage);
    // The place is worked out from the old parent at each run, so the element follows when that
    // parent moves. With both cameras known, the point passes through screen coordinates from one
    // camera's world to the other's.
    keepPlaced(stage, [me = Ref(this), lifted = Ref(element), from, to] {
        if (!me || me->currentHighlightIndex < 0 || !me->currentParent) return;
        Vec2 place = me->currentParent->transform().toWorld(me->currentPos.xy());
        if (from && to) place = to->screenToWorld(from->worldToScreen(place));
        lifted->transform().setPosition({place, lifted->transform().position().z});
    });
    element.setLayer(stage.layer());
    return &element;
}

void UGUIMonolithTutorialHighlights::UnhighlightCurrent()
{
    if (currentHighlightIndex < 0) return;
    // The index of -1 makes a second call return early and stops the placing function of
    // HighlightByIndex.
    SceneObject& element = *Highlights[static_cast<size_t>(std::exchange(currentHighlightIndex, -1))];
    // The parent comes first, because the local position and the sibling index count within it.
    // The layout is switched on last, when the old order stands again.
    element.setParent(currentParent.get());
    element.transform().setLocalPosition(currentPos);
    element.setLayer(currentLayer);
    element.setSiblingIndex(currentSiblingIndex);
    if (auto* layout = currentParent ? currentParent->get<LineLayout>() : nullptr) layout->setEnabled(true);
}
