/*
 * Supplies the tutorial's chapter and boards and keeps its progress in the preferences. Flags live
 * in a map that mirrors one JSON text; each read compares that text with the stored one and
 * reloads on a difference, and each write stores the whole map. Level creation starts from the
 * ordinary level and then lays a fixed board and a single shape over it.
 */
#include "games/block_puzzle/rules/ftux_data.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/rules/data_parser.h"
#include "games/block_puzzle/rules/level_manager.h"

#include <array>

namespace Duskembly {

const ChapterRef& WRFFtuxData::FtuxChapter()
{
    using Type = Goal::GoalType;
    // Chapter id 0 is what makes the parser take this as the tutorial. The level numbers double as
    // indexes into the lessons below, and the goals match what each lesson's shape clears.
    static const ChapterRef chapter{0,
                                    {{0, {{Type::ClearRows, 3}}, 1},
                                     {1, {{Type::ClearColumns, 4}}, 1},
                                     {2, {{Type::ClearColumns, 2}, {Type::ClearRows, 2}}, 1}}};
    return chapter;
}

// --------------------------------------------------------------------------------------------------- flags

// They are read again when the preferences no longer hold what was written last, as after a reset.
static std::map<std::string, int> ftuxFlags;
// The starting text differs from any flags written here, so the first read loads them.
static std::string known = "unread";

void WRFFtuxData::LoadFtuxFlags()
{
    // The text is remembered before it is parsed, so damaged text gives an empty map once instead
    // of being parsed again at each read.
    known = preferences().getText(PREFKEY_FTUXFLAGS);
    ftuxFlags.clear();
    fromJson(Json::parse(known).value_or(Json()), ftuxFlags);
}

int WRFFtuxData::GetFlagValue(const std::string& name, int otherwise)
{
    if (known != preferences().getText(PREFKEY_FTUXFLAGS)) LoadFtuxFlags();
    const auto found = ftuxFlags.find(name);
    return found == ftuxFlags.end() ? otherwise : found->second;
}

void WRFFtuxData::SetFlagValue(const std::string& name, int value)
{
    // Called for its reload: without it, flags from before a reset would be written back along
    // with the new one.
    GetFlagValue(name);
    ftuxFlags[name] = value;
    known = toJson(ftuxFlags).write();
    preferences().setText(PREFKEY_FTUXFLAGS, known);
}

// -------------------------------------------------------------------------------------------------- levels

int WRFFtuxData::PlayerFtuxLevel() { return preferences().getInt(PREFKEY_FTUXLEVEL); }
void WRFFtuxData::setPlayerFtuxLevel(int level) { preferences().setInt(PREFKEY_FTUXLEVEL, level); }

int WRFFtuxData::MaxFtuxLevel()
{
    const ChapterRef* tutorial = WRFDataParser::Instance()->TutorialChapter();
    return tutorial ? tutorial->LastLevel().levelId : -1;
}

namespace {
struct Lesson {
    int shape;
    BlockColorType color;
    const char* board; // "X" is filled, "o" free for the shape; the rest is locked
};
// Nine groups of nine marks, one group per row. In the first board the shape closes the gap in
// rows 3 to 5, counted from 0, which makes the 3 rows of its goal; in the second it completes
// columns 2 to 5, in the third two rows and two columns at once.
const std::array<Lesson, 3> lessons{{
    {6, BlockColorType::Color5,
     "......... ......... ......... "
     "XXXXoXXXX XXXXoXXXX XXXXoXXXX "
     "......... ......... ........."},
    {3, BlockColorType::Color3,
     "..XXXX... ..XXXX... ..XXXX... ..XXXX... ..oooo... ..XXXX... ..XXXX... ..XXXX... ..XXXX..."},
    {9, BlockColorType::Color4,
     "...XX.... ...XX.... ...XX.... XXXooXXXX XXXooXXXX ...XX.... ...XX.... ...XX.... ...XX...."},
}};
} // namespace

Level WRFFtuxData::CreateFtuxLevel(const LevelRef& reference)
{
    Level level = LevelManager::CreateLevel(reference);
    const auto index = static_cast<size_t>(reference.levelId);
    // A negative number turns into a huge index in the cast, so it also ends here with the
    // ordinary level.
    if (index >= lessons.size()) return level;
    const Lesson& lesson = lessons[index];
    const ShapeInfoData blank{-1, BlockColorType::None};
    // Only the middle of the three slots offers a shape; id -1 marks the outer ones as blank.
    level.usableShapeIds = std::vector<ShapeInfoData>{blank, {lesson.shape, lesson.color}, blank};
    size_t cell = 0;
    // Spaces don't advance the cell, they merely separate rows. The second condition stops the
    // marks from running past a smaller grid.
    for (const char* mark = lesson.board; *mark && cell < level.gridLayout.gridBlockData.size(); mark++)
        if (*mark != ' ')
            level.gridLayout.gridBlockData[cell++] = *mark == 'X'   ? BlockData{lesson.color, 0}
                                                     : *mark == 'o' ? BlockData{}
                                                                    : BlockData{BlockColorType::None, -1};
    return level;
}

bool WRFFtuxData::IsFreePowerupAvailable(PowerUpType type)
{
    const auto& econ = *WrenfallowGameEcon::Instance();
    const int level = type == PowerUpType::Shuffle ? econ.PowerupShuffleTutorialLevel()
                      : type == PowerUpType::Fill  ? econ.PowerupFillTutorialLevel()
                      : type == PowerUpType::Break ? econ.PowerupBreakTutorialLevel()
                                                   : -1;
    // The level must match exactly, so the offer is gone once the player moves on, used or not. A
    // flag of -1 is one that was never set.
    return level == App::getBehavior().metaGameBehavior().PlayerLevel() &&
           GetFlagValue(freePowerupFlag(type)) == -1;
}

} // namespace Duskembly
