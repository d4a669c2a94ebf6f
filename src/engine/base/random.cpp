#include "engine/base/random.h"

#include <atomic>
#include <chrono>

namespace {

// Every source without a seed of its own takes the next one from here at its first draw.
std::atomic<std::uint64_t> nextSeed =
    std::uint64_t(std::chrono::system_clock::now().time_since_epoch().count());
std::atomic<std::uint32_t> rounds = 1;

constexpr std::uint64_t step = 0x9E3779B97F4A7C15;

std::uint64_t mixed(std::uint64_t value)
{
    value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
    value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
    return value ^ (value >> 31);
}

}

std::uint64_t Random::draw()
{
    if (!fixed && round != rounds) {
        round = rounds;
        state = mixed(nextSeed += step);
    }
    return mixed(state += step);
}

// Draws again where the last, incomplete run of `limit` numbers would favour the lower ones.
std::uint64_t Random::below(std::uint64_t limit)
{
    const std::uint64_t incomplete = -limit % limit;
    while (true) {
        const std::uint64_t number = draw();
        if (number >= incomplete) return number % limit;
    }
}

int Random::next() { return int(below(2147483647)); }

int Random::range(int from, int to)
{
    if (to == from) return from;
    if (to < from) std::swap(from, to);
    return int(from + std::int64_t(below(std::uint64_t(std::int64_t(to) - from))));
}

float Random::range(float from, float to)
{
    const double part = double(draw() >> 40) / double((1 << 24) - 1);
    return float(from + (double(to) - from) * part);
}

double Random::unit() { return double(draw() >> 11) * 0x1p-53; }

Random& sharedRandom()
{
    static Random shared;
    return shared;
}

void seedRandom(std::uint64_t seed)
{
    nextSeed = seed;
    rounds++;
}
