#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"

// Switches the screens of editions that play in a single scene.
class UIScreenController : public MonoSingleton<UIScreenController> {
public:
    Event<> OnSceneChangeComplete;
};
