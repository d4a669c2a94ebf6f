#pragma once

#include "minigames/two_emojis/screen.h"

// Short names for the singletons that the source files of this minigame use most. No header includes this.
static inline Ref<Vudi2ZivodiUIController> screen() { return Vudi2ZivodiUIController::Instance(); }
