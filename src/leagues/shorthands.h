#pragma once

#include "leagues/leagues_manager.h"
#include "leagues/server/leagues_data_controller.h"

// Short names for the singletons that the source files of the leagues use most. No header includes this.
static inline LeaguesDataController& data() { return *LeaguesManager::DAO(); }
