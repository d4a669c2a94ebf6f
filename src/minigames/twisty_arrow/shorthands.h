#pragma once

#include "minigames/twisty_arrow/manager.h"
#include "minigames/twisty_arrow/screen.h"

// Short names for the singletons that the source files of this minigame use most. No header includes this.
static inline Ref<TwistyGameManager> game() { return TwistyGameManager::Instance(); }
static inline Ref<TwistyUIController> screen() { return TwistyUIController::Instance(); }
