/*
 * Finds the chapter for the player's level and builds the playable level from its description.
 * Levels up to the last packaged one come from packaged chapters; beyond that a chapter is
 * generated, stored in the preferences and read back until the player leaves it.
 * GetGameLevelForPlayerLevel() first brings currentChapter up to date, then picks the description,
 * from which CreateLevel() lays out the grid, adds dots and stones and derives the goals. The two
 * static number conversions must stay each other's inverse, as generated chapters are numbered by
 * both.
 */
#include "games/block_puzzle/rules/level_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/util/random_set.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/rules/chapter_generator.h"
#include "games/block_puzzle/rules/data_parser.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/game_econ.h"
#include "games/block_puzzle/rules/player.h"

namespace Duskembly {

static int playerLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

// ------------------------------------------------------------------------------------------------ chapters

int LevelManager::GetChapterIdFromPlayerLevel(int level)
{
    const auto packaged = WRFDataParser::Instance();
    const int last = packaged->TotalPredefinedLevels();
    // Beyond the packaged levels chapters have equal length. With 20 packaged levels in 2 chapters
    // and 10 levels per chapter, level 30 gives 9 / 10 + 2 + 1 = 3 and level 31 gives 10 / 10 + 2
    // + 1 = 4.
    if (level > last)
        return (level - last - 1) / WrenfallowGameEcon::Instance()->LevelsPerChapter() +
               packaged->TotalPredefinedChapters() + 1;
    const ChapterRef* chapter = packaged->GetPredefinedChapterDataFromLevel(level);
    // A level that no packaged chapter holds gets 0, the number range of the tutorial.
    return chapter ? chapter->chapterId : 0;
}

int LevelManager::GetLevelIdFromChapterId(int chapter)
{
    const auto packaged = WRFDataParser::Instance();
    const int chapters = packaged->TotalPredefinedChapters();
    // With the same numbers, chapter 4 begins at 20 + 10 * (4 - 2 - 1) + 1 = 31.
    if (chapter > chapters)
        return packaged->TotalPredefinedLevels() +
               WrenfallowGameEcon::Instance()->LevelsPerChapter() * (chapter - chapters - 1) + 1;
    const ChapterRef* found = packaged->GetPredefinedChapterFromChapterId(chapter);
    return found ? found->FirstLevel().levelId : 0;
}

void LevelManager::Initialize()
{
    LoadChapterData();
    object().surviveLoads();
}

void LevelManager::followPlayer()
{
    if (currentChapter.chapterId == GetChapterIdFromPlayerLevel(playerLevel())) return;
    // The stored chapter has to go first, or LoadChapterData() would take it again for a player
    // beyond the packaged levels.
    preferences().remove(PREFKEY_CHAPTER_DATA);
    LoadChapterData();
}

void LevelManager::LoadChapterData()
{
    const int level = playerLevel();
    const auto packaged = WRFDataParser::Instance();
    if (level <= packaged->TotalPredefinedLevels()) {
        const ChapterRef* chapter = packaged->GetPredefinedChapterDataFromLevel(level);
        // Without a packaged chapter for this level, the tutorial's takes its place.
        currentChapter = chapter ? *chapter : WRFFtuxData::FtuxChapter();
        return;
    }
    // Only the text and its layouts are checked here, not whether the chapter fits the player's
    // level; followPlayer() compares that before a level is made.
    if (auto stored = ChapterRef::Parse(preferences().getText(PREFKEY_CHAPTER_DATA));
        stored && WRFDataParser::hasKnownLayouts(*stored)) {
        currentChapter = std::move(*stored);
        return;
    }
    currentChapter = GenerateDynamicChapter();
    // Stored at once, so that the next start finds this chapter instead of generating another.
    preferences().setText(PREFKEY_CHAPTER_DATA, currentChapter.ToString());
    // The chapter and the difficulty it was made with stay together, whatever happens next.
    App::Player()->SaveState();
}

ChapterRef LevelManager::GenerateDynamicChapter()
{
    auto& econ = *WrenfallowGameEcon::Instance();
    // The chapter number comes from the player's level, and the first level number from the
    // chapter, so the new chapter starts at its proper first level even if the player is further
    // on.
    const int chapter = GetChapterIdFromPlayerLevel(playerLevel());
    return ChapterGenerator(econ, econ.gridLayoutDefinitions(), *WrenfallowPlayer::Instance())
        .generate(chapter, GetLevelIdFromChapterId(chapter));
}

// -------------------------------------------------------------------------------------------------- levels

Level LevelManager::GetGameLevelForPlayerLevel()
{
    // Must come before the searches below, which look only in currentChapter.
    followPlayer();
    // If the chapter has no such tutorial level, the search goes on with the player's level.
    if (WrenfallowPlayer::IsFTUXGameLevels())
        if (const LevelRef* level = currentChapter.find(WRFFtuxData::PlayerFtuxLevel()))
            return WRFFtuxData::CreateFtuxLevel(*level);
    const LevelRef* level = currentChapter.find(playerLevel());
    if (!level) logError("No chapter has the level " + toText(playerLevel()));
    // A missing level is logged and the last one of the chapter is played instead, which needs a
    // chapter with at least one level.
    return CreateLevel(level ? *level : currentChapter.LastLevel());
}

Level LevelManager::CreateLevel(const LevelRef& reference)
{
    const auto& layouts = WrenfallowGameEcon::Instance()->gridLayoutDefinitions();
    const auto numbered = [](const std::vector<GridLayout>& list, int number) -> const GridLayout& {
        // Numbers count from 1, so number 1 reads entry 0. For 0 or a number past the end, at()
        // throws.
        return list.at(static_cast<size_t>(number - 1));
    };
    Level level;
    level.levelId = reference.levelId;
    // Works on a fresh copy with empty blocks, so the flags set below do not reach the shared
    // definitions.
    level.gridLayout = numbered(layouts.normalLayouts, reference.layoutId).withoutBlocks();
    if (reference.HasJelly())
        ApplySpecialLayoutToLevel(level, numbered(layouts.jellyLayouts, reference.jellyLayoutId),
                                  GridLayout::Jelly);
    if (reference.HasStone())
        ApplySpecialLayoutToLevel(level, numbered(layouts.stoneLayouts, reference.stoneLayoutId),
                                  GridLayout::Stone);
    // Has to follow the patterns, because the goals for dots and stones are counted from the
    // finished grid.
    AddGoalsToLevel(level, reference.goals);
    return level;
}

void LevelManager::ApplySpecialLayoutToLevel(Level& level, const GridLayout& pattern,
                                             GridLayout::NodeType flag)
{
    // A pattern mark over a hole is left out. Patterns therefore fit boards of different shapes,
    // and a cell may get both flags.
    for (int i = 0; i < static_cast<int>(pattern.gridData.size()); i++)
        if (level.gridLayout.IsFlagSetOnGridDataNode(i, GridLayout::BlankSpace) &&
            pattern.gridData[static_cast<size_t>(i)] == 1)
            level.gridLayout.SetFlagToGridDataNode(i, flag);
}

void LevelManager::AddGoalsToLevel(Level& level, const std::vector<GoalRef>& goals)
{
    level.goals.clear();
    // The target is the number of cells really flagged, so a pattern that falls wholly on holes
    // adds no goal.
    if (int dots = level.gridLayout.GetNodeTypeGridCount(GridLayout::Jelly))
        level.goals.emplace_back(Goal::GoalType::ClearJellies, dots, BlockColorType::None);
    if (int stones = level.gridLayout.GetNodeTypeGridCount(GridLayout::Stone))
        level.goals.emplace_back(Goal::GoalType::ClearStones, stones, BlockColorType::None);
    RandomSet colors;
    colors.addIntRange(static_cast<int>(BlockColorType::Color1), static_cast<int>(BlockColorType::Color6));
    for (const GoalRef& goal : goals) {
        // The chapter stores no colour for a goal; it is rolled each time the level is made.
        const bool colored = GoalExtension::IsGoalColorBased(goal.goalType);
        level.goals.emplace_back(goal.goalType, goal.targetValue,
                                 colored ? BlockColorType(colors.roll()) : BlockColorType::None);
    }
}

} // namespace Duskembly
