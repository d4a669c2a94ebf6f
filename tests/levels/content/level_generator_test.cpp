/*
 * Checks how levels are built from lists of common, uncommon and rare words: which words become
 * answers or bonus words, how the level word is drawn, and what happens when a grid cannot hold
 * them all. Most tests start from small(), whose lists are short enough to work out the results by
 * hand. The tests of drawing set the played words directly and then watch how the choice and that
 * list change.
 */
#include "levels/content/generator/level_generator.h"

#include <algorithm>

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/base/random.h"

using testing::ElementsAre;

namespace {

// SEA is both common and uncommon, and FUZZY spells no listed word but itself; several tests below
// depend on this.
LevelGenerator small()
{
    LevelGenerator generator;
    generator.CommonWordsByLength.set(2, {"AT", "BE"});
    generator.CommonWordsByLength.set(3, {"EAR", "EAT", "RAT", "TEA", "SAT", "SEA"});
    generator.CommonWordsByLength.set(4, {"EARS", "RATE", "SEAT", "STAR", "TEAR"});
    generator.CommonWordsByLength.set(5, {"STARE", "FUZZY"});
    generator.UncommonWordsByLength.set(3, {"ARE", "SEA"});
    generator.UncommonWordsByLength.set(4, {"ARES", "SEAR"});
    generator.UncommonWordsByLength.set(5, {"ASTER"});
    generator.RareWordsByLength.set(3, {"TAR", "SAE"});
    return generator;
}

}

TEST(WordsByLength, FindsWhatLettersSpell)
{
    const WordsByLength words = small().CommonWordsByLength;
    EXPECT_THAT(words.spelledBy("S|T|A|R", 2, 4), ElementsAre("AT", "RAT", "SAT", "STAR"));
    EXPECT_TRUE(CanSpell("TREAT", "TATER"));
    // STATE needs an S that TREAT lacks, and the next line shows that case matters. TATER passes
    // because TREAT has two Ts as well.
    EXPECT_FALSE(CanSpell("TREAT", "STATE"));
    EXPECT_FALSE(CanSpell("TREAT", "tea"));
    WordsByLength spanish;
    spanish.set(4, {"NIÑO", "NINO"});
    // Ñ counts as one letter of its own, so NINO fails: it needs two Ns and the letters hold one.
    EXPECT_THAT(spanish.spelledBy("Ñ|O|N|I", 4, 4), ElementsAre("NIÑO"));
}

TEST(LevelGenerator, SplitsWordsByHowWellTheyAreKnown)
{
    LevelGenerator generator = small();
    const GameLevel level = generator.BuildLevelBasedOnWord("S|T|A|R|E", false, -1, 12);
    EXPECT_EQ(level.word, "S|T|A|R|E");
    // Common words become answers, shortest first, and the level word is among them. AT is left
    // out here, though the level of four letters below does take it.
    EXPECT_EQ(level.answers, "EAR|EAT|RAT|TEA|SAT|SEA|EARS|RATE|SEAT|STAR|TEAR|STARE");
    EXPECT_EQ(level.extraWords, "ARE|SEA|ARES|SEAR|ASTER|TAR|SAE");
    // Neither the rare words nor ARES may be asked for, though all of them are bonus words.
    EXPECT_EQ(level.availExtraReq, "ARE|SEA|SEAR|ASTER");
    EXPECT_EQ(level.levelName, "12");
    EXPECT_EQ(generator.BuildLevelBasedOnWord("R|A|T|E", false, -1, 1).answers,
              "AT|EAR|EAT|RAT|TEA|RATE|TEAR");
}

TEST(LevelGenerator, TakesABonusWordThatIsPartOfAnother)
{
    LevelGenerator generator = small();
    // RES lies inside ARES but is a word of its own and must be added, while ARE is already in the
    // list as a whole word and must not come twice. Searching the joined text would miss RES.
    generator.RareWordsByLength.set(3, {"TAR", "RES", "ARE"});
    EXPECT_EQ(generator.BuildLevelBasedOnWord("STARE", false, -1, 1).extraWords,
              "ARE|SEA|ARES|SEAR|ASTER|TAR|RES");
}

TEST(LevelGenerator, DrawsUnplayedWordsAndThenStartsOver)
{
    LevelGenerator generator = small();
    LogCapture log;
    const auto draw = [&] { return generator.BuildDynamicLevel(5, -1, 1001).word; };
    generator.plv_playedWords = {"FUZZY", "RATE"};
    EXPECT_EQ(draw(), "S|T|A|R|E");
    generator.plv_playedWords = {"FUZZY", "STARE"};
    EXPECT_EQ(draw(), "A|S|T|E|R"); // uncommon words come next
    // Every word of five letters has been played, so those are forgotten, doubles included, and
    // drawing begins again. RATE has another length and stays, and the drawn STARE is added after
    // it.
    generator.plv_playedWords = {"FUZZY", "STARE", "RATE", "ASTER", "STARE"};
    EXPECT_NE(draw(), "");
    EXPECT_THAT(generator.plv_playedWords, ElementsAre("RATE", "STARE"));
}

TEST(LevelGenerator, GivesTheBestThereIsWhenNoWordHasEnoughAnswers)
{
    LevelGenerator generator;
    LogCapture log;
    EXPECT_EQ(generator.BuildDynamicLevel(5, -1, 1).answers, "");
    generator.CommonWordsByLength.set(5, {"FUZZY"});
    // FUZZY has no answer but itself, yet it is used because there is nothing better.
    EXPECT_EQ(generator.BuildDynamicLevel(5, -1, 1).answers, "FUZZY");
}

TEST(LevelGenerator, TestersChooseTheLevelWord)
{
    LevelGenerator generator = small();
    generator.CommonWordsByLength.set(7, {"STRANGE"});
    generator.forcedWord = "stare";
    generator.plv_playedWords = {"STARE"};
    LogCapture log;
    // The forced word wins over the wanted length of 7 and over the list of played words, and it
    // is turned into capitals.
    EXPECT_EQ(generator.BuildDynamicLevel(7, -1, 1).word, "S|T|A|R|E");
}

TEST(LevelGenerator, GivesUpAnswersUntilTheGridHoldsAll)
{
    LevelGenerator generator = small();
    generator.onGrid = true;
    for (std::uint64_t seed = 0; seed < 20; seed++) {
        seedRandom(seed);
        const GameLevel level = generator.BuildLevelBasedOnWord("STARE", false, -1, 1);
        const std::size_t answers = wordsOf(level.answers).size();
        EXPECT_GE(answers, 8u);
        EXPECT_EQ(wordsOf(level.coords).size(), answers);
        // Answers that find no place become bonus words and none is lost, so the 12 answers and 7
        // bonus words always add up to 19.
        EXPECT_EQ(answers + wordsOf(level.extraWords).size(), 12u + 7u);
    }
    // Words without a common letter: only the level word stays.
    GameLevel apart;
    apart.word = "F|U|N|G|I";
    apart.answers = "FUNGI|CRAB|TOES";
    generator.GenerateNewGrid(apart, 3);
    EXPECT_EQ(apart.answers, "FUNGI");
    EXPECT_EQ(apart.coords, "0,0,0");
    // The height comes before the width: FUNGI lies across, one row high and five letters wide.
    EXPECT_EQ(apart.gridSize, "1|5");
}

TEST(LevelGenerator, KeepsItsWordLengthsAsText)
{
    LevelGenerator generator;
    const std::string text = generator.wordLengthsText();
    EXPECT_EQ(text, "5|5|6|6|6|6|6|7|7|7|7|7|7|7|7|7|7|7|7|7");
    // Reversing gives a second valid text that differs from the first, so reading it back proves
    // that the lengths really change.
    std::reverse(generator.plv_chapterWordLengths.begin(), generator.plv_chapterWordLengths.end());
    const std::string reversed = generator.wordLengthsText();
    generator.readWordLengths(text);
    EXPECT_EQ(generator.wordLengthsText(), text);
    LogCapture log;
    // A list that is too short, empty or has a part that is no number is refused as a whole, and
    // the lengths read before stay.
    for (const char* broken : {"5|6", "", "x|5|6|6|6|6|6|7|7|7|7|7|7|7|7|7|7|7|7|7"})
        generator.readWordLengths(broken);
    EXPECT_EQ(generator.wordLengthsText(), text);
    generator.readWordLengths(reversed);
    EXPECT_EQ(generator.wordLengthsText(), reversed);
}
