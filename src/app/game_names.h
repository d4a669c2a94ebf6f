#pragma once

#include "engine/base/values/enum_names.h"

// The editions of the family. Their names are also the names of their folders under "game/".
namespace Lorvanes {
enum class GameNames {
    None = 0,
    Marrowlight = 1,
    Tindlebrook = 2,
    Vorrowick = 3,
    Quendle = 4,
    Halvorine = 5,
    Cobblerush = 6,
    Sallowmere = 7,
    Pippinvale = 8,
    Harrowdeen = 9,
    Mirthwell = 10,
    Kettlebrine = 11,
    Oakumbry = 12,
    Numbrelle = 14,
    Glintcard = 15,
    Duskembly = 16,
};
// The edition as the daily challenge reports it: set when the app starts.
extern GameNames currentGame;
} // namespace Lorvanes

namespace GlobalGameNames {
enum class GameNames { Overtarn = 4 };
}
