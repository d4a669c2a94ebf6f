/*
 * Tests the packaged word-search levels: their words, their split into chapters, how the grid
 * grows with the player's success, and how old, foreign or damaged copies in the data folder are
 * replaced. The fixture switches the game, empties the preferences and restarts before it fetches
 * the parser, while the copied files stay in the folder from one test to the next. Tests that
 * damage files call LoadData afterwards, so that the parser meets the changed files.
 */
#include "games/word_search/rules/word_search_level_economy.h"

#include "core/storage/c_player_prefs.h"
#include "engine/storage/files.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

#include <map>
#include <set>

namespace WordSearch {
namespace {

class WordSearchLevels : public PlayerTest {
protected:
    Lorvanes::GameNames before = App::Game();
    WordSearchLevels()
    {
        App::setGame(Lorvanes::GameNames::Tindlebrook);
        useDataFolder(testing::TempDir() + "/word-search");
        preferences().removeAll();
        // The exchange returns the old flag, so the first test of a run leaves the key unset and
        // later ones set it to 10. This has to follow removeAll, which would wipe the key again.
        if (std::exchange(copied, true)) preferences().setInt(TDBDataParser::savedDataKey, 10);
        restart();
        levels = TDBDataParser::Instance();
    }
    ~WordSearchLevels() override { App::setGame(before); }
    Ref<TDBDataParser> levels;
    static inline bool copied = false; // the packaged files lie in the folder
};

TEST_F(WordSearchLevels, AreAllThereWithWordsThatFit)
{
    for (int number = 1; number <= 180; number++) {
        const DynamicTDBLevel level = levels->GetLevelDefinition(number);
        EXPECT_EQ(level.LevelIndex, number);
        EXPECT_GE(level.RequiredWords.size(), 3u);
        EXPECT_EQ(std::set<std::string>(level.RequiredWords.begin(), level.RequiredWords.end()).size(),
                  level.RequiredWords.size());
        for (const auto& word : level.RequiredWords)
            EXPECT_LE(int(word.size()), std::min(8, level.GridSize)) << word << " in level " << number;
    }
}

TEST_F(WordSearchLevels, BelongToChapters)
{
    // Levels on both sides of a border show where chapters end: 5 closes chapter 1 and 6 opens
    // chapter 2, while 120 is place 20 of chapter 10 and 121 opens chapter 11.
    struct {
        int level, chapter, place;
    } cases[]{{1, 1, 1},     {5, 1, 5},    {6, 2, 1},     {120, 10, 20}, {121, 11, 1},
              {140, 11, 20}, {141, 12, 1}, {160, 12, 20}, {161, 13, 1}};
    for (const auto& c : cases) {
        const DynamicTDBLevel level = levels->GetLevelDefinition(c.level);
        EXPECT_EQ(level.Chapter, c.chapter) << c.level;
        EXPECT_EQ(level.LevelInChapter, c.place) << c.level;
        EXPECT_EQ(levels->GetChapterForPlayerLevel(c.level), c.chapter);
    }
    EXPECT_EQ(levels->GetLastLevelInChapter(1), 5);
    EXPECT_EQ(levels->GetLastLevelInChapter(11), 140);
    EXPECT_EQ(levels->GetLastLevelInChapter(13), 180);
}

TEST_F(WordSearchLevels, GrowWithTheDesiredSize)
{
    levels->GetNumChapters();
    struct {
        float desired;
        int place, size;
    } cases[]{{10, 1, 9}, {10, 5, 10}, {10, 12, 12}, {11, 12, 12}, {9.75f, 5, 10}};
    for (const auto& c : cases) {
        levels->desiredGridSize = c.desired;
        EXPECT_EQ(levels->GetGridSize(c.place), c.size) << c.desired << " at " << c.place;
    }
}

TEST_F(WordSearchLevels, RewardAChapterWithoutHints)
{
    levels->GetNumChapters();
    // The size rises by 0.25 with level 5, the last of chapter 1; level 4 changes nothing. In
    // chapter 2 the hint used at level 11 still counts at level 12.
    levels->LevelCompleted(0, "Fruit", 1, 4);
    EXPECT_EQ(levels->desiredGridSize, 10);
    levels->LevelCompleted(0, "Fruit", 1, 5);
    EXPECT_EQ(levels->desiredGridSize, 10.25f);
    levels->LevelCompleted(1, "Fruit", 2, 11);
    levels->LevelCompleted(0, "Fruit", 2, 12);
    EXPECT_EQ(levels->desiredGridSize, 10.25f) << "one hint was used";
    // Of C0 to C39 the five oldest fall out, which leaves 35 and puts C5 in front.
    for (int i = 0; i < 40; i++) levels->AddUsedCategory("C" + toText(i));
    EXPECT_EQ(levels->usedCategories.size(), 35u);
    EXPECT_EQ(levels->usedCategories.front(), "C5");
}

TEST_F(WordSearchLevels, ReadOldAndForeignFiles)
{
    levels->GetNumChapters();
    persistentFiles().write("log.txt", "no chapter");
    std::vector<Json> old = levels->Chapters[1];
    old[0] = *Json::parse(R"({"n": "1 ", "g": 5, "l": "Fruit", "r": "3.0"})");
    persistentFiles().write("Chapter_1.txt", Json::object({{"levels", Json::array(old)}}).write());
    levels->LoadData();
    // The capture begins after LoadData, so the warning has to come from the request for the
    // level.
    LogCapture log;
    const DynamicTDBLevel level = levels->GetLevelDefinition(1);
    EXPECT_TRUE(log.has(LogLevel::Warning, "unable to parse mystery word data"));
    EXPECT_EQ(level.Category, "Fruit");
    EXPECT_EQ(level.RequiredWords.size(), 3u);
    EXPECT_THAT(*persistentFiles().read("Chapter_1.txt"), testing::Not(testing::HasSubstr("3.0")))
        << "copied anew";
}

TEST_F(WordSearchLevels, AreCopiedAnewWhenACopyIsDamagedOrGone)
{
    levels->GetNumChapters();
    // Nothing is repaired by hand between the six rounds, so a file that was not copied anew would
    // still be broken in the next one.
    for (const char* file : {"Categories/Fruit.txt", "Chapter_1.txt", "Chapter_0.txt"})
        for (const bool gone : {false, true}) {
            gone ? persistentFiles().remove(file) : persistentFiles().write(file, R"({"3": ["FI)");
            levels->LoadData();
            const DynamicTDBLevel level = levels->GetLevelDefinition(1);
            EXPECT_EQ(level.RequiredWords.size(), 3u) << file;
            EXPECT_EQ(levels->GetLastLevelInChapter(1), 5) << file;
        }
}

TEST(WordSearchNumbers, MayBeWrittenLoosely)
{
    // Whole values such as 5.0 and 1,200 are accepted, but 5.5, empty text and letters give no
    // number at all, neither 0 nor a rounded one.
    const std::map<std::string, std::optional<int>> cases{
        {" 12 ", 12}, {"+3", 3}, {"1,200", 1200}, {"5.0", 5}, {"5.5", {}}, {"", {}}, {"x", {}}};
    for (const auto& [text, number] : cases) EXPECT_EQ(Chaptered::lenientInt(text), number) << text;
}

} // namespace
} // namespace WordSearch
