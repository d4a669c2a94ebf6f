/*
 * Holds the random source to a fixed sequence for a seed, to its bounds, and to a common seed that
 * reaches all sources.
 */
#include "engine/base/random.h"

#include <numeric>

#include <gtest/gtest.h>

TEST(Random, DrawsTheSameFromOneSeedForEver)
{
    // Levels are laid out with these draws: they must not change between versions.
    Random source(42);
    std::vector<int> items(8);
    std::iota(items.begin(), items.end(), 0);
    source.shuffle(items);
    EXPECT_EQ(items, (std::vector<int>{3, 1, 6, 2, 4, 0, 7, 5}));
    EXPECT_EQ(source.next(), 948607876);
}

TEST(Random, KeepsItsBounds)
{
    Random source(1);
    std::vector<int> seen(3);
    // The upper bound is left out for whole numbers: the draws are -1, 0 and 1, shifted to the
    // indexes 0 to 2, each expected about 1000 times.
    for (int i = 0; i < 3000; i++) seen[std::size_t(source.range(-1, 2) + 1)]++;
    for (const int count : seen) EXPECT_NEAR(count, 1000, 150);
    EXPECT_EQ(source.range(5, 5), 5);
    for (int i = 0; i < 1000; i++) {
        const float value = source.range(-0.5f, 0.5f);
        EXPECT_TRUE(value >= -0.5f && value <= 0.5f);
    }
    EXPECT_EQ(source.range(2.0f, 2.0f), 2.0f);
}

TEST(Random, OneSeedReachesEverySource)
{
    Random early;
    // This source has already drawn before the seed is set, so it must start anew, just like one
    // made afterwards.
    early.next();
    const auto draws = [&] {
        seedRandom(7);
        Random late;
        return std::vector<int>{early.next(), sharedRandom().next(), late.next()};
    };
    const std::vector<int> first = draws();
    // One common seed must still give different sources different draws.
    EXPECT_NE(first[0], first[1]);
    EXPECT_EQ(draws(), first);
}
