/*
 * Follows the picture quiz from its table to the finished lesson. The data tests parse small
 * tables written here, then look up a picture for each word the game files mention. The last test
 * puts its own word in as the first level and plays it through the letter buttons, with pauses for
 * the lesson to move on.
 */
#include "minigames/image_quiz/data.h"

#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/image_quiz/game.h"
#include "minigames/image_quiz/screen.h"
#include "tests/minigames/minigame_scene.h"

#include <gmock/gmock.h>
#include <set>

using testing::ElementsAre;

TEST(ImageQuizData, ReadsTheTableLineByLine)
{
    EXPECT_THAT(ImageQuizDataParser::CSVLineParser("bee,\"a,b.png\",x\r"),
                ElementsAre("bee", "a,b.png", "x"));
    // Two commas make three fields, the empty last one included. A quote at the end goes only if
    // it is the last character, so with a space behind it, it stays.
    EXPECT_THAT(ImageQuizDataParser::CSVLineParser(" \"ant\" ,,"), ElementsAre("ant\" ", "", ""));
    // The heading, the line with four fields and the empty line are dropped. The cat has an empty
    // third field, which still counts as one.
    const auto levels = ImageQuizDataParser::LoadDataInMemory(
        "word,picture,source\nbee,1.png,x\r\nfour,fields,are,wrong\ncat,2.png,\n\n");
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
    // Nine letters are more than the eight buttons to fill, so nothing is added.
    longer.word = "CROCODILE";
    EXPECT_EQ(longer.LetterPool(), "CROCODILE");
}

// No word waits for a download, and no phrase for a drawing.
TEST(ImageQuizData, EveryWordHasAPictureOfItsOwn)
{
    const Json table = *loadJson("minigames/emojis"),
               phrases = *loadJson("minigames/Vudi2Zivodi/emojis_levels");
    std::set<std::string> words;
    for (const auto& level :
         ImageQuizDataParser::LoadDataInMemory(*loadText("minigames/ImageQuiz/image_quiz_data")))
        words.insert(toUpper(level.word));
    // Words from both games go into one set, so a word they share is looked up once. Those of the
    // quiz are put in capitals first, those of the phrases are used as written.
    for (const Json& phrase : phrases.items())
        for (const Json& emoji : phrase["emojis"].items()) words.insert(emoji.toText());
    EXPECT_GT(words.size(), 300u);
    for (const std::string& word : words) EXPECT_TRUE(emojiPicture(table[word].toText())) << word;
}

// Its lesson offers one letter after the other, and must not point at the one that has just been used.
TEST_F(MinigameSceneTest, ThePictureQuizTeachesWordsWithDoubleLetters)
{
    open("ImageQuiz");
    const auto game = ImageQuizMinigameManager::Instance();
    const auto screen = ImageQuizUIController::Instance();
    ImageQuizLevelInfo level;
    level.word = "FOOTBALL";
    ImageQuizDataManager::Instance()->QuizLevels().front() = level;
    screen->DisplayLevel();
    pass(0.5f);
    // The first button that can be pressed must carry the next letter. After the first O of
    // FOOTBALL, that has to be the other O. If no button is free nothing is pressed, and the level
    // checked at the end shows it.
    for (const char letter : level.word) {
        for (const auto& key : screen->letterGrid->LetterButtons)
            if (key->button->interactable()) {
                EXPECT_EQ(key->Letter, std::string(1, letter));
                key->button->clicked();
                break;
            }
        pass(0.3f);
    }
    pass(1);
    EXPECT_EQ(game->currentPlayerLevel, 1);
}
