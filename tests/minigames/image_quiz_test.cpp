#include "minigames/image_quiz/data.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(ImageQuizData, ReadsTheTableLineByLine)
{
    EXPECT_THAT(ImageQuizDataParser::CSVLineParser("bee,\"a,b.png\",x\r"), ElementsAre("bee", "a,b.png", "x"));
    EXPECT_THAT(ImageQuizDataParser::CSVLineParser(" \"ant\" ,,"), ElementsAre("ant\" ", "", ""));
    const auto levels = ImageQuizDataParser::read("word,picture,source\nbee,1.png,x\r\nfour,fields,are,wrong\ncat,2.png,\n\n");
    ASSERT_EQ(levels.size(), 2u);
    EXPECT_EQ(levels[1].word, "cat");
}

TEST(ImageQuizData, FillsTheLettersUpToTheButtons)
{
    ImageQuizLevelInfo level;
    level.word = "BEE";
    const std::string pool = level.LetterPool();
    EXPECT_EQ(pool.size(), 8u);
    EXPECT_TRUE(pool.starts_with("BEE"));
    EXPECT_EQ(level.LetterPool(), pool); // drawn once
    ImageQuizLevelInfo longer;
    longer.word = "CROCODILE";
    EXPECT_EQ(longer.LetterPool(), "CROCODILE");
}
