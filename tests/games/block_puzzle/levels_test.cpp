/*
 * Checks that packaged, tutorial and generated levels are well formed and can be won, and that a
 * generated chapter is stored, reused and replaced at the right time. Winnability is measured by
 * simulation: shapes are dealt in threes, the move finder plans them and the board plays them
 * until the goals are met. The storage tests instead change the player's level or the stored text,
 * and destroy a singleton's object so that the next call to Instance has to load again.
 */
#include "engine/storage/files.h"
#include "games/block_puzzle/play/block_colors.h"
#include "games/block_puzzle/play/shape_pool.h"
#include "games/block_puzzle/rules/chapter_generator.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/level_manager.h"
#include "games/block_puzzle/rules/move_finder.h"
#include "games/block_puzzle/rules/preset_level_definitions.h"
#include "tests/games/block_puzzle/fixture.h"

#include <set>

using namespace Duskembly;
using testing::ElementsAre;
using Type = Goal::GoalType;

namespace {

// Plays with the shapes that come, as a patient player would. The moves it took, or none if it got stuck.
std::optional<int> movesToWin(Level level)
{
    std::vector<int> ids;
    for (const auto& entry : ShapeBlockList::standard().ShapeBlocks) ids.push_back(entry.BlockID);
    std::vector<BlockColorType> types;
    for (const auto& color : possibleBlockColors()) types.push_back(color.blockColor);
    ShapePool<int> shapes(ids);
    ShapePool<BlockColorType> colors(types);
    // The board and the move finder share this one level, so each plan starts from the grid the
    // earlier moves left. The caller's level was passed by value and stays as it was.
    const auto played = std::make_shared<Level>(std::move(level));
    Board board(played);
    // Full rounds add three moves each, so the limit ends the game after 50 rounds without a win.
    for (int moves = 0; moves < 150;) {
        std::vector<OfferedShape> offered;
        for (int slot = 0; slot < 3; slot++)
            offered.push_back(
                {slot, colors.draw(), ShapeBlockList::standard().find(shapes.draw())->shapeBlock});
        const auto plan = findMoves(*played, offered);
        for (const Move& move : plan) {
            play(board, move.cells, offered[static_cast<size_t>(move.slot)].color);
            moves++;
            // Checked after each move, since a win can come in the middle of a plan; the shapes
            // left over are not counted.
            if (played->won()) return moves;
        }
        // A plan shorter than the offer means that some shape found no place, which ends the game.
        if (plan.size() < offered.size()) return std::nullopt;
    }
    return std::nullopt;
}

// A player may need a second or third try.
bool canBeWon(const LevelRef& level)
{
    // Each try starts from a newly created level and newly drawn shapes. A stuck game becomes 1000
    // moves and so fails the limit, as does a win that takes 80 or more.
    for (int tries = 0; tries < 3; tries++)
        if (movesToWin(LevelManager::CreateLevel(level)).value_or(1000) < 80) return true;
    return false;
}

} // namespace

TEST_F(BlockPuzzleTest, PackagedLevelsFollowTheirSheetAndCanBeWon)
{
    seedRandom(11);
    const auto packaged = WRFDataParser::Instance();
    const auto sheet = PresetLevelDefinitions(contentFolder().parent_path()).ParseCSV();
    ASSERT_EQ(packaged->TotalPredefinedChapters(), static_cast<int>(sheet.size()));
    // Level ids must run on from 1 across chapters without a gap, so at the end this is one more
    // than the number of levels.
    int expected = 1;
    for (const auto& [id, chapter] : sheet) {
        EXPECT_EQ(packaged->GetPredefinedChapterFromChapterId(id)->ToString(), chapter.ToString())
            << "export the levels again";
        for (const LevelRef& level : chapter.levels) {
            EXPECT_EQ(level.levelId, expected++);
            EXPECT_TRUE(canBeWon(level)) << level.levelId;
        }
    }
    EXPECT_EQ(packaged->TotalPredefinedLevels(), expected - 1);
    EXPECT_EQ(packaged->TutorialChapter()->ToString(), WRFFtuxData::FtuxChapter().ToString());
}

TEST_F(BlockPuzzleTest, EachTutorialLevelIsWonWithItsShape)
{
    for (const LevelRef& lesson : WRFFtuxData::FtuxChapter().levels) {
        const auto level = std::make_shared<Level>(WRFFtuxData::CreateFtuxLevel(lesson));
        Board board(level);
        // A breaksRequired of -1 marks a cell the lesson keeps closed. Locking those cells leaves
        // fitAnywhere only the places the lesson allows, and the single move made there has to
        // win.
        for (size_t cell = 0; cell < board.cells.size(); cell++)
            board.cells[cell].isInteractable = level->gridLayout.gridBlockData[cell].breaksRequired != -1;
        const ShapeInfoData& shape = level->usableShapeIds->at(1);
        const auto gap = board.fitAnywhere(ShapeBlockList::standard().find(shape.shapeId)->shapeBlock);
        ASSERT_FALSE(gap.empty()) << lesson.levelId;
        play(board, gap, shape.shapeColor);
        EXPECT_TRUE(level->won()) << lesson.levelId;
    }
}

TEST_F(BlockPuzzleTest, ChaptersGrowHarderUnlessPowerupsWereNeeded)
{
    seedRandom(5);
    const auto& layouts = econ().gridLayoutDefinitions();
    ChapterGenerator generator(econ(), layouts, *player);
    // Three power-ups are enough to hold the difficulty back, while the two set below let it rise
    // with each chapter.
    player->chapterPowerupUsed = 3;
    generator.generate(3, 21);
    EXPECT_EQ(player->levelGenJellyLevelsIncrementCount, 0);
    EXPECT_EQ(player->chapterPowerupUsed, 3);
    player->chapterPowerupUsed = 2;
    int won = 0;
    for (int chapter = 3; chapter < 23; chapter++) {
        // Chapters hold ten levels, so chapter 3 starts at 3 * 10 - 9 = 21.
        const ChapterRef made = generator.generate(chapter, chapter * 10 - 9);
        std::multiset<int> boards;
        int jellies = 0, stones = 0;
        for (const LevelRef& level : made.levels) {
            boards.insert(level.layoutId);
            jellies += level.HasJelly();
            stones += level.HasStone();
            EXPECT_TRUE(!level.HasStone() || generator.CheckEntireRowColumnCompatible(
                                                 level.layoutId, level.stoneLayoutId, GridLayout::Stone));
            // Only chapters 5, 10, 15 and 20 are played, which gives the 40 levels behind the
            // limit of 36 below.
            if (chapter % 5 == 0) won += canBeWon(level);
        }
        EXPECT_EQ(boards.count(1), 3u); // the others are all different
        // Layout 1 comes three times and seven others once each: ten levels, eight different
        // boards.
        EXPECT_EQ(std::set<int>(boards.begin(), boards.end()).size(), 8u);
        // Read after generating, so it already includes the raise made for this chapter.
        const int raises = player->levelGenJellyLevelsIncrementCount;
        EXPECT_EQ(jellies, std::min(10, ChapterGenerator::specialLevels(4, 0.5f, raises)));
        EXPECT_EQ(stones, jellies);
    }
    EXPECT_GE(won, 36); // of 40 without any power-up
    EXPECT_EQ(player->levelGenJellyLevelsIncrementCount, 20);
    EXPECT_THAT(player->computedGoalQuantity, testing::Each(4));
}

TEST_F(BlockPuzzleTest, GeneratedChaptersStayUntilTheirEnd)
{
    player->setLevel(21);
    const auto levels = LevelManager::Instance();
    const Level first = levels->GetGameLevelForPlayerLevel();
    EXPECT_EQ(first.levelId, 21);
    const std::string stored = preferences().getText(LevelManager::PREFKEY_CHAPTER_DATA);
    EXPECT_EQ(stored, levels->CurrentChapter().ToString());
    // Level 30 is the last of chapter 3, so the stored text must not change; 31 opens chapter 4
    // and replaces it.
    player->setLevel(30);
    levels->GetGameLevelForPlayerLevel();
    EXPECT_EQ(preferences().getText(LevelManager::PREFKEY_CHAPTER_DATA), stored);
    player->setLevel(31);
    EXPECT_EQ(levels->GetGameLevelForPlayerLevel().levelId, 31);
    EXPECT_EQ(levels->CurrentChapter().chapterId, 4);
    EXPECT_NE(preferences().getText(LevelManager::PREFKEY_CHAPTER_DATA), stored);
    EXPECT_EQ(LevelManager::GetLevelIdFromChapterId(4), 31);
    EXPECT_EQ(LevelManager::GetLevelIdFromChapterId(2), 11);
}

TEST_F(BlockPuzzleTest, AStoredChapterWithAnUnknownLayoutIsMadeAnew)
{
    player->setLevel(21);
    for (const std::string layouts :
         {R"("layoutId":99)", R"("layoutId":0)", R"("layoutId":1,"jellyLayoutId":99)"}) {
        // The chapter matches the player's level, so only its layout ids can rule it out. No goals
        // are written, which means that goals found afterwards come from a newly made level.
        preferences().setText(LevelManager::PREFKEY_CHAPTER_DATA,
                              R"({"chapterId":3,"levels":[{"levelId":21,)" + layouts + "}]}");
        LevelManager::Instance()->object().destroyNow(); // the next one reads what is stored
        EXPECT_FALSE(LevelManager::Instance()->GetGameLevelForPlayerLevel().goals.empty()) << layouts;
    }
}

TEST_F(BlockPuzzleTest, ChaptersAreCopiedAgainWhenAFileIsDamaged)
{
    // With the old parser gone, the lookup below has to read the files again and meets the broken
    // one. Level 3 must still be found in chapter 1.
    WRFDataParser::Instance()->object().destroyNow();
    persistentFiles().write("Chapter_1.txt", "{");
    EXPECT_EQ(LevelManager::GetChapterIdFromPlayerLevel(3), 1);
}
