#pragma once

#include "games/word_guess/play/vorrowick_controller.h"

// Short names for the singletons that the source files of this game use most. No header includes this.
static inline VorrowickController& controller() { return *VorrowickController::Instance(); }
