#pragma once

#include "minigames/word_drop/manager.h"
#include "minigames/word_drop/screen.h"

// Short names for the singletons that the source files of this minigame use most. No header includes this.
static inline Ref<WordDropManager> game() { return WordDropManager::Instance(); }
static inline Ref<WordDropUIController> screen() { return WordDropUIController::Instance(); }
