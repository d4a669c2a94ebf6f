#pragma once

#include "minigames/word_balloon/grid.h"
#include "minigames/word_balloon/manager.h"

// Short names for the singletons that the source files of this minigame use most. No header includes this.
static inline Ref<WordBalloonManager> game() { return WordBalloonManager::Instance(); }
static inline Ref<WordBalloonGrid> grid() { return WordBalloonGrid::Instance(); }
