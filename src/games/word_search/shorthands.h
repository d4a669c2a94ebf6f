#pragma once

#include "games/word_search/play/word_search_controller.h"

// Short names for what the behaviours and their tools both ask for. No header includes this.
namespace WordSearch {

// None before the scene is there.
static inline WordSearchController* controller()
{
    return WordSearchController::Exists() ? WordSearchController::Instance().get() : nullptr;
}

static inline const LevelInfo* activeLevel()
{
    return controller() && controller()->ActiveLevel ? &*controller()->ActiveLevel : nullptr;
}

} // namespace WordSearch
