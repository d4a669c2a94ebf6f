#pragma once

#include "games/row_builder/rules/game_data_controller.h"

// Short names for the singletons that the source files of this game use most. No header includes this.
static inline CRHGameDataController& model() { return *CRHGameDataController::Instance(); }
