/*
 * Checks how a level is read from and written to text with # between its fields, how it is read
 * from JSON, and how words move from the answers to the bonus words. Word lists are joined by bars
 * throughout. Where the choice of words is random, the tests run over several seeds and compare
 * counts, not the words themselves.
 */
#include "levels/content/game_level.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/random.h"

namespace {

GameLevel levelOf(const std::string& word, const std::string& answers)
{
    GameLevel level;
    level.word = word;
    level.answers = answers;
    return level;
}

std::size_t countOf(const std::string& list) { return wordsOf(list).size(); }

}

TEST(GameLevel, ComesBackFromItsText)
{
    GameLevel level = levelOf("C|A|T|S", "CAT|CATS|SAT");
    level.extraWords = "TSK";
    level.levelName = "12";
    level.gridSize = "4|5";
    // The level's own language does not make the round trip: set to es here, it comes back as en.
    level.language = "es";
    const std::optional<GameLevel> back = GameLevel::Deserialize(level.Serialize());
    ASSERT_TRUE(back);
    EXPECT_EQ(back->ToString(), "GameLevel: word: C|A|T|S,\nanswers: CAT|CATS|SAT,\nextraWords: TSK,\n"
                                "levelName: 12,\ncoords: ,\ngrid: 4|5,\nlanguage: en");
}

TEST(GameLevel, ReadsOldAndBrokenTexts)
{
    EXPECT_FALSE(GameLevel::Deserialize(""));
    // Texts that end before the language field are still read and get an empty language; fields
    // after the language are ignored.
    EXPECT_EQ(GameLevel::Deserialize("A|T#AT##3###AT")->language, "");
    EXPECT_EQ(GameLevel::Deserialize("A|T#AT##3###AT#es#later")->language, "es");
    // Started only now, so that the count covers just the text that breaks off after its second
    // field.
    LogCapture log;
    EXPECT_FALSE(GameLevel::Deserialize("A|T#AT#"));
    EXPECT_EQ(log.count(LogLevel::Warning), 1u);
}

TEST(GameLevel, ReadsChapterLevels)
{
    const auto read = [](const char* text) { return GameLevel::fromJson(*Json::parse(text)); };
    // Words under d are appended to the bonus words. Without an s field, the words that may be
    // asked for come from the whole list, here ACT and TAC but not ATS or Tas.
    const auto plain = read(R"({"l": "C|A|T", "r": "CAT|AT", "e": "ACT|ATS|Tas", "n": 7, "d": "TAC"})");
    ASSERT_TRUE(plain);
    EXPECT_EQ(plain->levelName, "7");
    EXPECT_EQ(plain->extraWords, "ACT|ATS|Tas|TAC");
    EXPECT_EQ(plain->availExtraReq, "ACT|TAC");
    const auto starred = read(R"({"l": "C|A|T", "r": "CAT", "e": "ACT|ATS|TAC", "n": 7, "s": "ACT|ATS"})");
    EXPECT_EQ(starred->extraWords, "ACT|ATS|TAC");
    EXPECT_EQ(starred->availExtraReq, "ACT");
    // An s that is present but empty means that no word may be asked for, unlike a missing s.
    EXPECT_EQ(read(R"({"l": "C|A|T", "r": "CAT", "e": "TAC", "n": 7, "s": ""})")->availExtraReq, "");
    // With an empty n the level is named after its letters. Coordinates are kept only together
    // with a grid size, as the case without g shows below.
    const auto grid = read(R"({"l": "A|T", "r": "AT", "e": "", "n": "", "m": "0,0,0", "g": "1|2"})");
    EXPECT_EQ(grid->levelName, "AT");
    EXPECT_EQ(grid->coords, "0,0,0");
    EXPECT_EQ(grid->gridSize, "1|2");
    EXPECT_EQ(read(R"({"l": "A|T", "r": "AT", "e": "", "n": 1, "m": "0,0,0"})")->coords, "");
    EXPECT_FALSE(read(R"({"l": "A|T", "n": 1})"));
    EXPECT_FALSE(read("[]"));
}

TEST(GameLevel, SplitsServerWordsIntoAnswersAndBonusWords)
{
    GameLevel level;
    // The bar at the end makes no fifth, empty word: four words with three wanted as answers leave
    // one bonus word.
    level.SetupActualWords("ONE|TWO|SIX|TEN|", 3);
    EXPECT_EQ(countOf(level.answers), 3u);
    EXPECT_EQ(countOf(level.extraWords), 1u);
    EXPECT_EQ(level.actualWordCount, 3);

    GameLevel all;
    all.extraWords = "OLD";
    all.SetupActualWords("ONE|TWO", 2);
    EXPECT_EQ(countOf(all.answers), 2u);
    // When no word is left over, the earlier bonus words stay as they were.
    EXPECT_EQ(all.extraWords, "OLD");

    all.answers = "ONE|TWO|SIX||";
    all.SetupActualWords(1);
    EXPECT_EQ(all.answers, "ONE|TWO|SIX");
}

TEST(GameLevel, PluralsStepBackBehindTheirStems)
{
    GameLevel level = levelOf("B|O|X|E|S", "BOXES|BOX|CATS|CATCH|DOGS|GAS");
    // A limit of 24 and 0 percent would move nothing, so the flag alone is at work. CATS goes
    // although CAT is no answer, because CATCH begins with it; no other answer begins with DOG or
    // GA.
    level.WordRemoval(24, 0, true);
    EXPECT_EQ(level.answers, "BOXES|BOX|CATCH|DOGS|GAS"); // the level word stays, and so do lone plurals
    EXPECT_EQ(level.extraWords, "CATS");
}

TEST(GameLevel, ThinsOutToTheTargetAndNeverTakesTheLevelWord)
{
    const std::string answers = "TEA|EAT|ATE|TAR|RAT|ART|TEAR|RATE|STAR|RATS|STARE|TEARS|ASTER|RATES|TASTER";
    struct Case {
        int maxCount, percent;
        std::size_t moved;
    };
    // There are 15 answers. 20 percent of them is 3, a limit of 14 moves 1, and a limit of 5 moves
    // 10. The last of these shows that the larger demand counts and not the sum, which would be
    // 13.
    for (const Case& one : {Case{24, 20, 3}, Case{14, 0, 1}, Case{5, 20, 10}, Case{24, 0, 0}}) {
        for (std::uint64_t seed = 0; seed < 20; seed++) {
            seedRandom(seed);
            GameLevel level = levelOf("T|A|S|T|E|R", answers);
            level.WordRemoval(one.maxCount, one.percent, false);
            const std::vector<std::string> kept = wordsOf(level.answers);
            EXPECT_EQ(countOf(level.extraWords), one.moved);
            EXPECT_EQ(kept.size() + one.moved, countOf(answers));
            EXPECT_EQ(std::count(kept.begin(), kept.end(), "TASTER"), 1);
            // When more must go than there are three-letter words, all of these go first.
            const auto ofThree =
                std::count_if(kept.begin(), kept.end(), [](const auto& word) { return word.size() == 3; });
            EXPECT_EQ(ofThree == 0, one.moved == 10);
        }
    }
}

TEST(GameLevel, StopsWhenOnlyLongWordsAreLeft)
{
    GameLevel level = levelOf("T|R|I|A|N|G|L|E", "TRIANGLE|INTEGRAL|ALTERING");
    level.extraWords = "RELATING";
    const std::vector<std::string> rare{"ALTERING"};
    // The limit asks for two words to go, but only the rare ALTERING does, and it does not join
    // the bonus words. INTEGRAL stays although the limit is still exceeded.
    level.WordRemoval(1, 0, false, &rare);
    EXPECT_EQ(level.answers, "TRIANGLE|INTEGRAL");
    EXPECT_EQ(level.extraWords, "RELATING");
}
