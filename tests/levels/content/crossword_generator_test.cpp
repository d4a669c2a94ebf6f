/*
 * Generates crosswords from many seeds and checks them without relying on the generator's own view
 * of what is correct: the placed words are drawn on a separate grid and read back from it. Further
 * cases check which words are reported as dropped and that one generator can be used again and
 * again.
 */
#include "levels/content/generator/crossword_generator.h"

#include <algorithm>
#include <map>

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/base/values/text.h"

namespace {

using Words = std::vector<std::string>;

// Draws the placed words on a grid of their own and reads every run of letters back. Rows and columns may
// only show placed words; anything else means that two words touch.
void expectGoodCrossword(const Crossword& board, const Words& words)
{
    std::map<std::pair<int, int>, char> cells;
    for (const auto& [word, tuple] : board.WordTuples) {
        for (int i = 0; i < int(word.size()); i++) {
            // A dir of 0 lays the word along x and 1 along y, so just one of the two coordinates
            // moves with i.
            const int x = tuple.x + (tuple.dir == 0 ? i : 0), y = tuple.y + (tuple.dir == 1 ? i : 0);
            ASSERT_TRUE(x >= 0 && x < board.Width() && y >= 0 && y < board.Height()) << word;
            // try_emplace leaves a letter that is already there, so where two words cross, the old
            // letter must equal the new one.
            const auto [cell, isNew] = cells.try_emplace({x, y}, word[std::size_t(i)]);
            ASSERT_TRUE(isNew || cell->second == word[std::size_t(i)]) << word;
            EXPECT_EQ(board(x, y), char32_t(word[std::size_t(i)]));
        }
    }
    Words runs;
    for (const auto& [place, letter] : cells) {
        for (const auto& [dx, dy] : {std::pair(1, 0), std::pair(0, 1)}) {
            // A run is read from its first cell alone; starting at later cells too would add its
            // tails, such as TAR after STAR.
            if (cells.contains({place.first - dx, place.second - dy})) continue;
            std::string run;
            for (auto [x, y] = place; cells.contains({x, y}); x += dx, y += dy) run += cells[{x, y}];
            // A letter that no word crosses forms a run of one in the other direction, which is no
            // word.
            if (run.size() > 1) runs.push_back(run);
        }
    }
    Words expected = words;
    std::sort(expected.begin(), expected.end());
    std::sort(runs.begin(), runs.end());
    // Both lists are sorted, because runs come in the order of their cells. Comparing whole lists
    // catches missing, additional and doubled words alike.
    EXPECT_EQ(runs, expected) << board.ToString();
}

}

TEST(CrosswordGenerator, WordsCrossAndNeverTouch)
{
    const Words words{"STARE", "TEARS", "RATES", "STAR", "RATS", "TEAR", "SEAT", "EAST", "EAR", "TEA", "SAT"};
    CrosswordGenerator generator;
    int complete = 0;
    for (std::uint64_t seed = 0; seed < 300; seed++) {
        seedRandom(seed);
        Words shuffled = words;
        generator.Generate(shuffled, 12, 12);
        const Crossword& board = generator.GetBoard();
        EXPECT_LE(board.Width(), 12);
        // Boards are never higher than they are wide.
        EXPECT_LE(board.Height(), board.Width());
        Words placed;
        for (const auto& [word, tuple] : board.WordTuples) placed.push_back(word);
        expectGoodCrossword(board, placed);
        EXPECT_EQ(placed.size() + generator.dropped().size(), words.size());
        complete += generator.usedAllWords();
    }
    // Leaving words out is allowed, but more than 50 of the 300 seeds must place all eleven.
    EXPECT_GT(complete, 50);
}

TEST(CrosswordGenerator, TellsWhichWordsFoundNoPlace)
{
    CrosswordGenerator generator;
    Words one{"ONE"};
    generator.Generate(one, 12, 12);
    EXPECT_TRUE(generator.usedAllWords());
    EXPECT_EQ(generator.GetBoard().ToString(), "ONE");
    EXPECT_EQ(generator.GetBoard().WordTuples.at("ONE").dir, 0);

    // Three reasons to drop a word: no common letter, the same word twice, and 13 letters on a
    // board of 12.
    for (Words words : {Words{"ONE", "FIG"}, Words{"ONE", "ONE"}, Words{"ONE", "THIRTEENTHLYS"}}) {
        generator.Generate(words, 12, 12);
        EXPECT_FALSE(generator.usedAllWords());
        EXPECT_EQ(generator.dropped().size(), 1u);
    }
    Words none;
    generator.Generate(none, 12, 12);
    EXPECT_TRUE(generator.usedAllWords());
}
