#pragma once

#include "engine/base/json/json.h"
#include "games/word_guess/rules/level_info.h"

namespace Vorrowick {

// A level in progress as it stands in its file.
Json toJson(LevelInfo& level);
LevelInfo levelFrom(const Json& saved);

// Whether a restored level can be played to its end. If not, the log says why.
bool LevelDataCheck(LevelInfo& level);

} // namespace Vorrowick
