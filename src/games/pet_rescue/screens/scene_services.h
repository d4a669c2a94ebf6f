#pragma once

#include <string>
#include <vector>

namespace Oakumbry {

// What every scene of the game needs and has nothing to see: the controller, the shelter, sound.
void addSceneServices();
// The word lists of the player's language, from three letters on.
std::vector<std::string> wordResources();

} // namespace Oakumbry
