#pragma once

#include "engine/base/object.h"
#include "engine/scene/template.h"
#include "presentation/kit/card.h"
#include "presentation/windows/window.h"

// The template of a window, found by the class of its content, that dresses the window and its content:
//
//     static void build(SceneObject& window, LVHelpMenuPopup& popup)
//     {
//         Card card = addWindowCard(window, {"help_upper", "HELP"});
//         …
//     }
//     static const WindowTemplate<LVHelpMenuPopup> help{build};
//
// It fades in over a darkened scene, unless the function gives the window another `LVWindowSetting` or transition.
void frameWindow(SceneObject& window);

template <class W> class WindowTemplate {
public:
    using Build = void (*)(SceneObject& window, W& content);
    using Sample = void (*)(W& content); // fills it for the gallery

    explicit WindowTemplate(Build build, Sample sample = [](W&) {}, const std::string& folder = "game/shared/ui/windows/")
        : made(
              folder + typeName<W>(),
              [build](SceneObject& window) {
                  frameWindow(window);
                  build(window, window.add<W>());
              },
              [sample](SceneObject& copy) { sample(*copy.get<W>()); })
    {
    }

private:
    Template made;
};

// A card whose close button closes the window.
Card addWindowCard(SceneObject& window, const Words& title, float width = 860);
// One that is left only by what stands on it.
Card addLastingCard(SceneObject& window, const Words& title, float width = 860);
