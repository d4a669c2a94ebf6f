#pragma once

#include "engine/base/random.h"

#include <map>
#include <vector>

namespace Duskembly {

// The random pool of shapes: it draws by lot, but nothing more than three times before the pool starts anew.
template <class T> class ShapePool {
public:
    static constexpr int limit = 3;

    explicit ShapePool(std::vector<T> all = {}) : all(std::move(all)) { reset(); }
    void reset()
    {
        left = all;
        picks.clear();
    }
    T draw() // of at least one
    {
        if (left.empty()) reset();
        const auto place = left.begin() + sharedRandom().range(0, static_cast<int>(left.size()));
        const T drawn = *place;
        if (++picks[drawn] == limit) left.erase(place);
        return drawn;
    }

private:
    std::vector<T> all, left;
    std::map<T, int> picks;
};

} // namespace Duskembly
