// The live events that the companion of ./play runs by itself. The types that an edition can play take turns
// in rounds, one from Monday to Thursday and one from Friday to Sunday, so the date alone says which runs.
#pragma once

#include "json.h"

namespace game_server {

// The event of this moment, with its times in seconds from it. `time` counts from 1970 on the player's clock.
Json eventOfTheDay(long long time, const std::string& edition);

// A live event as the app is told of it; it runs for a day from now.
Json eventOf(const std::string& type, const Json& data);

}
