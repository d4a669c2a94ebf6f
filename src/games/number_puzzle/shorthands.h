#pragma once

#include "games/number_puzzle/play/numbrelle_controller.h"

// Short names for the singletons that the source files of this game use most. No header includes this.
static inline NumbrelleController& controller() { return *NumbrelleController::Instance(); }
