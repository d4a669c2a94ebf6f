#pragma once

#include "engine/base/object.h"
#include "engine/scene/template.h"
#include "presentation/kit/card.h"
#include "presentation/windows/window.h"

#include <string>
#include <typeinfo>

// Where the templates of a kind of window are.
std::string windowFolder(const std::type_info& kind);
void frameWindow(SceneObject& window);

// How a window is built. `showWindow<LVHelpMenuPopup>()` finds it by the class of the window's content:
//
//     static void build(SceneObject& window, LVHelpMenuPopup& popup)
//     {
//         Card card = addWindowCard(window, {"help_upper", "HELP"});
//         …
//     }
//     static const WindowTemplate<LVHelpMenuPopup> help{build, sample};
//
// The window fades in over a darkened scene, unless the function sets its `LVWindowSetting` or transition
// otherwise. The sample fills the content for the gallery. A window that several queues show has a template
// for each, since each queue hears only of its own kind of window.
template <class W, class Kind = LVWindow> class WindowTemplate {
public:
    using Build = void (*)(SceneObject& window, W& content);
    using Sample = void (*)(W& content);

    explicit WindowTemplate(Build build, Sample sample = nullptr)
        : made(
              "game/shared/" + windowFolder(typeid(Kind)) + "/" + typeName<W>(),
              [build](SceneObject& window) {
                  window.add<Kind>();
                  frameWindow(window);
                  build(window, window.add<W>());
              },
              sample ? [sample](SceneObject& copy) { sample(*copy.get<W>()); } : Template::Sample())
    {}

private:
    Template made;
};

// A card whose close button closes the window.
Card addWindowCard(SceneObject& window, const Words& title, float width = 860);
// One that is left only by what stands on it.
Card addLastingCard(SceneObject& window, const Words& title, float width = 860);
