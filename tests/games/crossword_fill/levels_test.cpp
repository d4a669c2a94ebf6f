/*
 * Follows the levels beyond the shipped ones from their numbers to a finished grid. The player
 * variables set how hard a place in a chapter is, the parser turns a level number into chapter,
 * place and word count, and the maker lays the words out. Levels and variables are both kept as
 * text, so each is written, read back and compared, and damaged text must be refused.
 */
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/crossword_fill/rules/level_maker.h"
#include "games/crossword_fill/rules/player_vars.h"
#include "player/economy/game_econ.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

#include <set>

TEST(FillInLevel, IsKeptAsOneText)
{
    HVRLevel level = HVRLevel::DynamicLevel(11, 121, 1, 3, 2, 1);
    level.FixedRequiredWords = {"CAT", "CAR"};
    level.FixedWordPositions = {"0,0,0", "0,0,1"};
    level.GridWidth = level.GridHeight = 3;
    const std::string kept = level.Serialize();
    EXPECT_EQ(kept, "11#121#1#CAT|CAR#0,0,0|0,0,1#3#3#3#2#1#");
    EXPECT_EQ(HVRLevel::Deserialize(kept), level);
    // Among these are a text that ends too early and one with two words but a single position; the
    // result must then test as false.
    for (const char* damaged : {"", "11#121", "11#121#1#CAT|CAR#0,0,0#3#3#3#2#1#",
                                "11#121#1#CAT#0,1,0#3#3#3#2#1#", "x#1#1###3#3#3#2#1#"})
        EXPECT_FALSE(HVRLevel::Deserialize(damaged)) << damaged;
}

using FillInPlayerVars = PlayerTest;

TEST_F(FillInPlayerVars, GrowABitAtATime)
{
    HVRPlayerVars vars;
    const HVRPlayerVars before = vars;
    vars.PowerUpPlayerVars(App::getGameEcon());
    EXPECT_EQ(vars.plv_desiredNumReqWords, 7);
    EXPECT_EQ(vars.plv_chapterNumWordLengths[0], before.plv_chapterNumWordLengths[0] - 1)
        << "the easiest place becomes harder";
    int added = 0;
    // The extra word may land at any of the 20 places, so the differences are summed instead of
    // looking at one place.
    for (size_t i = 0; i < 20; i++) added += vars.plv_chapterExtraWords[i] - before.plv_chapterExtraWords[i];
    EXPECT_EQ(added, 1);
    const auto read = HVRPlayerVars::read(vars.toText());
    ASSERT_TRUE(read);
    EXPECT_EQ(read->toText(), vars.toText());
    EXPECT_TRUE(vars.toText().starts_with("7|"));
    EXPECT_FALSE(HVRPlayerVars::read("7|1,2,3"));
}

TEST_F(FillInPlayerVars, DecideTheLevelsAfterTheShippedOnes)
{
    HVRDataParser& levels = SceneObject::create("Levels").add<HVRDataParser>();
    struct Case {
        int level, chapter, place, words;
    };
    // Chapter 11 starts at 121 and a chapter has 20 levels: 140 is 19 further and still place 20
    // of chapter 11, while 141 is 20 further and opens chapter 12. The word count climbs within a
    // chapter and falls back to 5 at the next.
    for (const auto& [number, chapter, place, words] : {Case{121, 11, 1, 5},
                                                        {124, 11, 4, 6},
                                                        {125, 11, 5, 6},
                                                        {140, 11, 20, 9},
                                                        {141, 12, 1, 5},
                                                        {161, 13, 1, 5}}) {
        const HVRLevel level = levels.GetDynamicallyGeneratedLevel(number);
        EXPECT_EQ(level.Chapter, chapter) << number;
        EXPECT_EQ(level.LevelInChapter, place) << number;
        EXPECT_EQ(level.NumRequiredWords, words) << number;
    }
}

TEST(FillInLevelMaker, LaysOutAsManyWordsAsAreAskedFor)
{
    const std::map<int, std::vector<std::string>> words{
        {3, {"tea", "ant", "net", "tan", "eat", "ten", "ate", "tee"}},
        {4, {"neat", "tent", "teen", "meat", "team", "mate", "meet", "ante"}},
        {5, {"eaten", "meant", "tenet", "enter", "eater", "tease", "tamer", "metal"}},
        {6, {"neaten", "tenant", "matter", "mentee", "entree", "manner", "entomb", "tartan"}}};
    // The return type is spelled out so that the lambda hands back the list itself and not a copy.
    // Lengths outside 3 to 6 would make at() throw.
    const auto ofLength = [&](int length) -> const std::vector<std::string>& { return words.at(length); };
    for (const int lengths : {1, 2, 4}) {
        HVRLevel level = HVRLevel::DynamicLevel(11, 121, 1, lengths, 5, 2);
        CrosswordGenerator generator;
        HVRLevelMaker maker(level, generator, ofLength);
        // A try can fail to place the words, so it is repeated until one succeeds.
        while (!maker.tryOnce()) {}
        // Extra words come after the layout, since they must differ from the required ones.
        HVRLevelMaker::addExtraWords(level, ofLength);
        EXPECT_TRUE(level.fitsItsGrid());
        std::set<size_t> used;
        std::set<std::string> all(level.ExtraWords.begin(), level.ExtraWords.end());
        for (const std::string& word : level.FixedRequiredWords) {
            used.insert(word.size());
            all.insert(word);
        }
        // With four lengths asked for and four on offer, each has to appear among just five words.
        EXPECT_EQ(used.size(), size_t(lengths));
        // Five required and two extra words make seven; a repeated one would vanish in the set and
        // leave fewer.
        EXPECT_EQ(all.size(), 7u) << "no word comes twice";
    }
}
