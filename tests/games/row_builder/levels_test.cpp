/*
 * Checks how levels are grouped into chapters, how they are made beyond the packaged ones, and how
 * they adapt to the player. The fixture opens the parser on a data folder of its own with emptied
 * preferences, so each test begins with a new player. Most tests then report finished levels
 * through LevelCompleted and look at what the parser offers next: words, given letters, difficulty
 * and categories. The end of a chapter is where the hints used in it take effect.
 */
#include "games/row_builder/rules/data_parser.h"

#include "core/storage/c_player_prefs.h"
#include "engine/storage/files.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

#include <numeric>
#include <set>

namespace {

class RowLevels : public PlayerTest {
protected:
    // Initialized before the constructor's body runs, so it still holds the game that was active
    // before setGame.
    Lorvanes::GameNames before = App::Game();
    RowLevels()
    {
        App::setGame(Lorvanes::GameNames::Cobblerush);
        useDataFolder(testing::TempDir() + "/row-builder");
        preferences().removeAll();
        // Only the first test lets the parser copy the packaged files. The later ones have just
        // lost the mark along with the other preferences and set it again, so it must come after
        // removeAll.
        if (std::exchange(copied, true)) preferences().setInt(CRHDataParser::PP_SAVED, 1);
        restart();
        levels = CRHDataParser::Instance();
        levels->Initialize();
    }
    ~RowLevels() override { App::setGame(before); }
    // Plays the last two levels of chapter 11. The hints are reported with the first of them, so
    // they have to be remembered until level 132 closes the chapter.
    void finishChapter(int hints)
    {
        levels->LevelCompleted(hints, "Pets", 11, 131);
        levels->LevelCompleted(0, "Farm", 11, 132);
    }
    Ref<CRHDataParser> levels;
    static inline bool copied = false; // the packaged files lie in the folder
};

} // namespace

TEST_F(RowLevels, BelongToChapters)
{
    for (const auto& [level, chapter, place] : {std::tuple{1, 1, 1},
                                                {6, 1, 6},
                                                {7, 2, 1},
                                                {120, 10, 16},
                                                {121, 11, 1},
                                                {132, 11, 12},
                                                {133, 12, 1},
                                                {145, 13, 1}}) {
        const auto definition = levels->GetLevelDefinition(level);
        EXPECT_EQ(definition.level, level);
        EXPECT_EQ(definition.chapter, chapter) << level;
        EXPECT_EQ(definition.levelInChapter, place) << level;
        EXPECT_EQ(levels->GetChapterForPlayerLevel(level), chapter);
    }
    EXPECT_EQ(levels->GetLastLevelInChapter(1), 6);
    // From level 121 on a chapter has 12 levels: chapter 11 ends at 132 and chapter 12 at 144.
    EXPECT_EQ(levels->GetLastLevelInChapter(12), 144);
    EXPECT_EQ(levels->GetNumLevelsPerChapter(2), 8);
    EXPECT_EQ(levels->GetNumLevelsPerChapter(20), 12);
}

TEST_F(RowLevels, GrowWithTheirPlaceAndThePlayer)
{
    const auto letters = [this](int level) {
        size_t count = 0;
        for (const std::string& word : levels->GetLevelDefinition(level).words) count += word.size();
        return count;
    };
    std::vector<size_t> chapter;
    for (int level = 121; level <= 132; level++) chapter.push_back(letters(level));
    // The words are drawn, so for some places two totals are allowed. The growth isn't steady
    // either: the seventh level drops back to 7 letters.
    const auto usual = testing::AnyOf(8u, 9u);
    EXPECT_THAT(chapter, testing::ElementsAre(6u, 7u, 8u, usual, usual, 8u, 7u, 8u, usual, usual,
                                              testing::AnyOf(9u, 10u), testing::AnyOf(9u, 10u)));
    for (int i = 0; i < 40; i++) finishChapter(0);
    // The difficulty is 12 at first, and 40 steps of 0.25 lead to 22. The last level of the
    // chapter then has 15 letters instead of 9 or 10.
    EXPECT_FLOAT_EQ(levels->LevelDifficulty(), 22);
    EXPECT_EQ(letters(132), 15u);
    for (int i = 0; i < 100; i++) {
        const auto level = levels->GetLevelDefinition(133 + i);
        // A set drops duplicates, so equal sizes mean that no word comes twice in a level.
        EXPECT_EQ(std::set(level.words.begin(), level.words.end()).size(), level.words.size());
        EXPECT_EQ(level.givens.size(), level.words.size());
        EXPECT_FALSE(level.category.empty());
    }
}

TEST_F(RowLevels, GiveFewerLettersToWhoNeedsFewHints)
{
    const auto given = [this] {
        const auto& pool = levels->ChapterGivenLetters();
        return std::accumulate(pool.begin(), pool.end(), 0);
    };
    EXPECT_EQ(given(), 18);
    // Six hints in a chapter change nothing; with five, as below, one given letter is taken away
    // and the difficulty rises by a quarter.
    finishChapter(6);
    EXPECT_EQ(given(), 18);
    EXPECT_FLOAT_EQ(levels->LevelDifficulty(), 12);
    finishChapter(5);
    EXPECT_EQ(given(), 17);
    EXPECT_FLOAT_EQ(levels->LevelDifficulty(), 12.25f);
    EXPECT_EQ(levels->ChapterGivenLetters().front(), 2) << "the first of the largest";
    // Saved before the pool is used up, so that loading can bring back the 17.
    levels->SaveData();

    // Each call draws one number per word, so 20 calls ask for 40 and empty the pool. Drawing from
    // an empty pool gives zeros, not an error.
    for (int i = 0; i < 20; i++) levels->GetGivenLetterList({"CAT", "DOG"});
    EXPECT_THAT(levels->GetGivenLetterList({"CAT", "DOG"}), testing::ElementsAre(0, 0)) << "nothing is left";
    levels->LoadData();
    EXPECT_EQ(given(), 17);
}

TEST_F(RowLevels, CategoriesComeBackLate)
{
    std::vector<std::string> latest;
    for (int i = 0; i < 120; i++) {
        const std::string category = levels->GetRandomUnusedCategory();
        // Looks at the latest 35 categories, or at as many as there are: the fourth round checks
        // three, the hundredth entries 64 to 98.
        EXPECT_EQ(std::count(latest.end() - std::min<long>(35, long(latest.size())), latest.end(), category),
                  0);
        latest.push_back(category);
        // Without this report the parser wouldn't know that the category has been used.
        levels->LevelCompleted(0, category, 11, 121);
    }
}

TEST_F(RowLevels, AreCopiedAgainWhenTheFilesAreDamaged)
{
    const auto words = levels->GetLevelDefinition(120).words;
    // Two empty lists would be equal as well and prove nothing.
    ASSERT_FALSE(words.empty());
    // A lone brace can't be parsed. Level 120 lies in this chapter, so its words can return only
    // from a new copy.
    persistentFiles().write("Chapter_10.txt", "{");
    levels->LoadAllData();
    EXPECT_EQ(levels->GetLevelDefinition(120).words, words);
}

TEST_F(RowLevels, OfADayAreTheSameForEveryoneAndDifferFromDayToDay)
{
    std::set<std::string> categories;
    for (int day = 46000; day < 46060; day++) {
        const auto level = levels->levelOfTheDay(day);
        EXPECT_EQ(level.words, levels->levelOfTheDay(day).words);
        EXPECT_EQ(std::set(level.words.begin(), level.words.end()).size(), 4u);
        // insert reports false for a category seen before, so 60 days in a row must bring 60
        // different ones.
        EXPECT_TRUE(categories.insert(level.category).second) << level.category;
    }
    // The level of the day must not draw from the pool of given letters, which belongs to the
    // chapters.
    EXPECT_EQ(levels->ChapterGivenLetters(), CRHDataParser::GIVEN_WORDS_LIST) << "the chapters keep theirs";
}
