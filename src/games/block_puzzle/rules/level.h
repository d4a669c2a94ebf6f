#pragma once

#include "games/block_puzzle/rules/grid_layout.h"

#include <optional>

namespace Duskembly {

// A goal of a level, and how far the player has got.
struct Goal {
    enum class GoalType { None, EarnStars, ClearColumns, ClearRows, RemoveBlocks, ClearJellies, ClearStones };

    GoalType goalType = GoalType::None;
    int targetValue = 0;
    int currentValue = 0;
    BlockColorType goalColorValue = BlockColorType::None; // of the blocks to remove

    Goal() = default;
    Goal(GoalType type, int target, BlockColorType color)
        : goalType(type), targetValue(target), goalColorValue(color)
    {}
    int remaining() const { return currentValue < targetValue ? targetValue - currentValue : 0; }

    static void fields(FieldList<Goal>& field);
};

// Tells which types of goal count blocks of a colour.
struct GoalExtension {
    static bool IsGoalColorBased(Goal::GoalType type) { return type == Goal::GoalType::RemoveBlocks; }
};

// A goal as its chapter describes it: the type and the value to reach.
struct GoalRef {
    Goal::GoalType goalType = Goal::GoalType::None;
    int targetValue = 0;

    static void fields(FieldList<GoalRef>& field);
};

// A level as its chapter describes it. Layouts are counted from 1; 0 stands for no dots or stones.
struct LevelRef {
    int levelId = 0;
    std::vector<GoalRef> goals;
    int layoutId = 0, jellyLayoutId = 0, stoneLayoutId = 0;

    bool HasJelly() const { return jellyLayoutId > 0; }
    bool HasStone() const { return stoneLayoutId > 0; }

    static void fields(FieldList<LevelRef>& field);
};

// A chapter of the block puzzle: its number and the descriptions of its levels, read from and written as
// JSON.
struct ChapterRef {
    int chapterId = 0; // below 1: the tutorial
    std::vector<LevelRef> levels;

    const LevelRef& FirstLevel() const { return levels.front(); }
    const LevelRef& LastLevel() const { return levels.back(); }
    const LevelRef* find(int levelId) const;
    bool endsWith(int levelId) const
    {
        return chapterId >= 1 && levelId >= LastLevel().levelId;
    } // not the tutorial
    void Sort();
    std::string ToString() const;
    // Levels by their number. None for a text that describes no chapter, or one without levels.
    static std::optional<ChapterRef> Parse(const std::string& json);

    static void fields(FieldList<ChapterRef>& field);
};

// A shape on offer.
struct ShapeInfoData {
    int shapeId = 0; // -1: none, its place is empty
    BlockColorType shapeColor = BlockColorType::None;

    static void fields(FieldList<ShapeInfoData>& field);
    bool operator==(const ShapeInfoData&) const = default;
};

// A level that is being played: what is saved after each move.
class Level {
public:
    int levelId = 0;
    std::vector<Goal> goals;
    GridLayout gridLayout;
    std::optional<std::vector<ShapeInfoData>> usableShapeIds; // none until shapes were offered

    void SetUsableShapeId(int containerId, int shapeId, BlockColorType shapeColor);
    bool won() const;
    std::string ToString() const;
    static std::optional<Level> Parse(const std::string& json); // none for a damaged text

    static void fields(FieldList<Level>& field);
};

} // namespace Duskembly
