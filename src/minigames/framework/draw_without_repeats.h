#pragma once

#include "engine/base/random.h"

#include <vector>

// Draws one at random and holds it back until `restFor` others have been drawn, or nothing else is left.
template <class T> T drawWithoutRepeats(std::vector<T>& available, std::vector<T>& resting, size_t restFor)
{
    const auto place = available.begin() + sharedRandom().range(0, static_cast<int>(available.size()));
    T drawn = *place;
    available.erase(place);
    resting.push_back(drawn);
    if (resting.size() > restFor || available.empty()) {
        available.push_back(resting.front());
        resting.erase(resting.begin());
    }
    return drawn;
}
