#pragma once

#include "minigames/framework/minigame_manager.h"

// Short names for the singletons that the source files of these windows use most. No header includes this.
static inline Ref<MinigameManager> game() { return MinigameManager::Instance(); }
