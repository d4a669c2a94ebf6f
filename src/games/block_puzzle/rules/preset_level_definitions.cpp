/*
 * Reads the level sheet into chapters keyed by id, then writes each chapter as a text file of its
 * own. ParseCSV gathers rows in memory; the two writing methods turn the chapters into text under
 * the level folder and add the tutorial's chapter, which doesn't come from the sheet.
 */
#include "games/block_puzzle/rules/preset_level_definitions.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/storage/files.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/shared/utilities.h"

namespace Duskembly {

static const char* const levelFolder = "content/game/Duskembly/Levels";

// The columns are: 4 level, 5 chapter, 8 board, 9 columns to clear, 10 rows, 12 to 15 blocks of a colour
// each, 16 dots and 17 stones, both with a letter before their number.
std::map<int, ChapterRef> PresetLevelDefinitions::ParseCSV() const
{
    std::map<int, ChapterRef> chapters;
    auto lines = WordSearch::Utilities::ParseCSVFile(
        readFile(project / "tools/block_puzzle/wrf_leveldata.csv").value_or(""), ',');
    // Starts at 1 to pass over the heading row.
    for (size_t i = 1; i < lines.size(); i++) {
        // Short rows are padded, so that every column up to 17 can be read without a bounds check.
        lines[i].resize(18);
        // The size check comes first because substr throws when it starts beyond the end. With
        // from = 1, "D12" gives 12.
        const auto number = [&](size_t column, size_t from = 0) {
            const std::string& text = lines[i][column];
            return text.size() < from ? std::nullopt : parseInt(trim(text.substr(from)));
        };
        const auto levelId = number(4), chapterId = number(5);
        if (!levelId || !chapterId) continue;
        LevelRef level{
            *levelId, {}, number(8).value_or(1), number(16, 1).value_or(0), number(17, 1).value_or(0)};
        const auto addGoal = [&](size_t column, Goal::GoalType type) {
            if (const auto target = number(column)) level.goals.push_back({type, *target});
        };
        addGoal(9, Goal::GoalType::ClearColumns);
        addGoal(10, Goal::GoalType::ClearRows);
        for (size_t column = 12; column <= 15; column++) addGoal(column, Goal::GoalType::RemoveBlocks);
        // The first row of a chapter creates its entry, so a chapter's rows needn't be adjacent;
        // its levels keep the order of the sheet.
        chapters[*chapterId].chapterId = *chapterId;
        chapters[*chapterId].levels.push_back(std::move(level));
    }
    return chapters;
}

void PresetLevelDefinitions::WriteAllChaptersToDirectory(const std::map<int, ChapterRef>& chapters) const
{
    WriteChapterToDirectory(WRFFtuxData::FtuxChapter());
    for (const auto& [id, chapter] : chapters) WriteChapterToDirectory(chapter);
    logLine("[WRF] Exported all chapter data to " + (project / levelFolder).string());
}

void PresetLevelDefinitions::WriteChapterToDirectory(const ChapterRef& chapter) const
{
    Folder(project / levelFolder).write("Chapter_" + toText(chapter.chapterId) + ".txt", chapter.ToString());
}

} // namespace Duskembly
