#pragma once

#include "minigames/image_quiz/game.h"

// Short names for the singletons that the source files of this minigame use most. No header includes this.
static inline Ref<ImageQuizMinigameManager> game() { return ImageQuizMinigameManager::Instance(); }
