/*
 * Ties the data of goals, chapters and levels to their JSON names and turns whole chapters and
 * levels into text and back. Both Parse methods refuse what later code could not work with, then
 * put the rest in order: a chapter gets its levels sorted, a level gets one block entry for each
 * node. The checks on a played level are few: whether its goals are met, and which shapes it
 * offers.
 */
#include "games/block_puzzle/rules/level.h"

#include <algorithm>

namespace Duskembly {

void Goal::fields(FieldList<Goal>& field)
{
    field("goalType", &Goal::goalType);
    field("targetValue", &Goal::targetValue);
    field("currentValue", &Goal::currentValue);
    field("goalColorValue", &Goal::goalColorValue);
}

void GoalRef::fields(FieldList<GoalRef>& field)
{
    field("goalType", &GoalRef::goalType);
    field("targetValue", &GoalRef::targetValue);
}

void LevelRef::fields(FieldList<LevelRef>& field)
{
    field("levelId", &LevelRef::levelId);
    field("goals", &LevelRef::goals);
    field("layoutId", &LevelRef::layoutId);
    field("jellyLayoutId", &LevelRef::jellyLayoutId);
    field("stoneLayoutId", &LevelRef::stoneLayoutId);
}

void ChapterRef::fields(FieldList<ChapterRef>& field)
{
    field("chapterId", &ChapterRef::chapterId);
    field("levels", &ChapterRef::levels);
}

void ShapeInfoData::fields(FieldList<ShapeInfoData>& field)
{
    field("shapeId", &ShapeInfoData::shapeId);
    field("shapeColor", &ShapeInfoData::shapeColor);
}

void Level::fields(FieldList<Level>& field)
{
    field("levelId", &Level::levelId);
    field("goals", &Level::goals);
    field("gridLayout", &Level::gridLayout);
    field("usableShapeIds", &Level::usableShapeIds);
}

// ------------------------------------------------------------------------------------------------ chapters

const LevelRef* ChapterRef::find(int levelId) const
{
    const auto found =
        std::find_if(levels.begin(), levels.end(), [&](auto& level) { return level.levelId == levelId; });
    // The pointer leads into levels, so it must not be kept across Sort() or any change of that
    // list.
    return found == levels.end() ? nullptr : &*found;
}

void ChapterRef::Sort()
{
    // FirstLevel(), LastLevel() and endsWith() look only at the ends of the list and rely on this
    // order.
    std::stable_sort(levels.begin(), levels.end(), [](auto& a, auto& b) { return a.levelId < b.levelId; });
}

// Goal types are written by name, so the text does not depend on their order in the enum.
std::string ChapterRef::ToString() const { return toJson(*this, EnumForm::Names).write(); }

std::optional<ChapterRef> ChapterRef::Parse(const std::string& json)
{
    ChapterRef chapter;
    const auto parsed = Json::parse(json);
    // A chapter without levels is refused because FirstLevel() and LastLevel() may not be called
    // on an empty list.
    if (!parsed || !fromJson(*parsed, chapter) || chapter.levels.empty()) return std::nullopt;
    chapter.Sort();
    return chapter;
}

// -------------------------------------------------------------------------------------------------- levels

void Level::SetUsableShapeId(int containerId, int shapeId, BlockColorType shapeColor)
{
    // The first offer makes all three places at once. A list that is already there keeps its
    // length, and a container number outside it is ignored.
    if (!usableShapeIds) usableShapeIds.emplace(3);
    if (containerId >= 0 && containerId < static_cast<int>(usableShapeIds->size()))
        (*usableShapeIds)[static_cast<size_t>(containerId)] = {shapeId, shapeColor};
}

bool Level::won() const
{
    // A level without goals counts as won, since all_of is true for an empty list.
    return std::all_of(goals.begin(), goals.end(), [](auto& goal) { return goal.remaining() == 0; });
}

std::string Level::ToString() const { return toJson(*this).write(); }

std::optional<Level> Level::Parse(const std::string& json)
{
    Level level;
    const auto parsed = Json::parse(json);
    if (!parsed || !fromJson(*parsed, level)) return std::nullopt;
    GridLayout& grid = level.gridLayout;
    // Zero columns would make rowCount() divide by zero; the upper limits are those of a board of
    // 9 by 9.
    if (grid.columnCount < 1 || grid.columnCount > 9 || grid.gridData.empty() || grid.gridData.size() > 81)
        return std::nullopt;
    // The saved blocks may be fewer or more than the nodes. Missing ones become empty blocks, and
    // surplus ones are dropped.
    grid.gridBlockData.resize(grid.gridData.size());
    return level;
}

} // namespace Duskembly
