/*
 * Generates snake tracks from a small word table and examines the rows cell by cell, without a
 * scene. The first test looks for a passable cell in each row over many rounds, the second for
 * repeated words. Fixed seeds make a failure come up again on the next run.
 */
#include "minigames/snake_block/track.h"

#include "engine/base/random.h"

#include <gtest/gtest.h>
#include <set>

using Cell = SnakeGridSpaceType;

// Whatever the dice say, a snake that steers well comes through without losing a segment.
TEST(SnakeTrack, AlwaysLeavesAWay)
{
    seedRandom(7);
    SnakeTrack track;
    // The second entry has numbers for answers, which must be read as well as text.
    track.LoadWordData(
        *Json::parse(R"([["one", "a", "b", "c", "d"], ["two", 1, 2, 3, 4], ["three", "i", "j", "k", "l"]])"));
    for (int round = 0; round < 200; round++) {
        track.GenerateLevelData(4, round % 2 == 0);
        const auto& rows = track.LevelData();
        int words = 0;
        for (const auto& row : rows) {
            const bool word = isWord(row[0]);
            std::set<size_t> free;
            for (size_t i = 0; i < row.size(); i++)
                if (row[i] != Cell::obstacle && row[i] != Cell::wordBlockadeInvalid &&
                    row[i] != Cell::wordBlockadeInvalidFTUX)
                    free.insert(i);
            ASSERT_FALSE(free.empty());
            words += word;
            // A word row has exactly one way through, and it leads over a word. Other rows may
            // also have just one free cell, but then it holds no word.
            EXPECT_EQ(word, free.size() == 1 && isWord(row[*free.begin()]));
        }
        EXPECT_EQ(words, 4);
        EXPECT_EQ(rows.back()[0], Cell::finishLine);
    }
}

TEST(SnakeTrack, RepeatsAWordOnlyWhenAllWereShown)
{
    seedRandom(1);
    SnakeTrack track;
    track.LoadWordData(
        *Json::parse(R"([["one", "a", "b", "c", "d"], ["two", 1, 2, 3, 4], ["three", "i", "j", "k", "l"]])"));
    // As many words are asked for as the table has, so a single repetition would leave fewer than
    // three in the set.
    track.GenerateLevelData(3, false);
    std::set<std::string> seen;
    for (const auto& [row, entry] : track.currentWordRowIndexDict) {
        EXPECT_TRUE(isWord(track.LevelData()[size_t(row)][0]));
        seen.insert(track.GetWordForRowColumnIndex(row, 0));
    }
    EXPECT_EQ(seen.size(), 3u);
    // Even without words a track has rows to cross.
    track.GenerateLevelData(0, false);
    EXPECT_EQ(track.LevelData().size(), 4u);
}
