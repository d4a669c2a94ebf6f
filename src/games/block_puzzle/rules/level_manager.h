#pragma once

#include "core/mono_singleton.h"
#include "games/block_puzzle/rules/level.h"

#include <memory>

namespace Duskembly {

// Knows the chapter that the player is in and makes the level to play of it.
class LevelManager : public MonoSingletonSelfGenerating<LevelManager> {
public:
    static constexpr const char* PREFKEY_CHAPTER_DATA =
        "wrf_chapterdata"; // the chapter that was made up last

    static int GetChapterIdFromPlayerLevel(int playerLevel);
    static int GetLevelIdFromChapterId(int chapterNum);                 // its first level
    const ChapterRef& CurrentChapter() const { return currentChapter; } // of the level begun last
    void followPlayer(); // into the chapter of the level that is due
    Level GetGameLevelForPlayerLevel();
    static Level CreateLevel(const LevelRef& levelRef);

    void Initialize();
    void onCreate() override { Initialize(); }

private:
    ChapterRef currentChapter;

    void LoadChapterData();
    ChapterRef GenerateDynamicChapter();
    static void ApplySpecialLayoutToLevel(Level& level, const GridLayout& pattern, GridLayout::NodeType flag);
    static void AddGoalsToLevel(Level& level, const std::vector<GoalRef>& goals);
};

} // namespace Duskembly
