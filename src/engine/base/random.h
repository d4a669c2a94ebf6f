#pragma once

#include <cstdint>
#include <utility>
#include <vector>

// A random number generator. The same seed gives the same draws on every machine and in every version, since
// levels are shuffled with it.
//
//     Random dice;              // seeded by the clock, or by seedRandom
//     dice.range(1, 7);         // 1 to 6: the upper bound is left out
//     dice.shuffle(letters);
class Random {
public:
    Random() = default;
    explicit Random(std::uint64_t seed) : state(seed), fixed(true) {}

    int next();                        // 0 to 2,147,483,646
    int range(int from, int to);       // without `to`; `from` when both are equal
    float range(float from, float to); // both included
    double unit();                     // 0 to 1, without 1
    bool chance(double probability) { return unit() < probability; }

    // In place, from the last item down.
    template <typename Item> void shuffle(std::vector<Item>& items)
    {
        for (std::size_t count = items.size(); count > 1; count--) {
            std::size_t other = std::size_t(range(0, int(count)));
            if (other != count - 1) std::swap(items[other], items[count - 1]);
        }
    }
    template <typename Item> const Item& pick(const std::vector<Item>& items) // of at least one
    {
        return items[std::size_t(range(0, int(items.size())))];
    }

private:
    std::uint64_t state = 0;
    std::uint32_t round = 0; // of seedRandom, in which `state` was drawn
    bool fixed = false;

    std::uint64_t draw();
    std::uint64_t below(std::uint64_t limit);
};

// The source that all share who don't need one of their own. Main thread only, like every source that isn't
// owned by another thread.
Random& sharedRandom();

// One seed for everything: the shared source and all that were made without a seed, earlier ones too, start
// anew from it.
void seedRandom(std::uint64_t seed);
