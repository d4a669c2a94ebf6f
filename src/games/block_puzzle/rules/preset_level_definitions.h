#pragma once

#include "games/block_puzzle/rules/level.h"

#include <filesystem>

namespace Duskembly {

// Makes the packaged chapters out of the sheet in which their levels are designed. The app itself never does:
// the test driver has a command for it, "export-levels".
class PresetLevelDefinitions {
public:
    explicit PresetLevelDefinitions(std::filesystem::path project) : project(std::move(project)) {}

    void GenerateTxtFiles() const { WriteAllChaptersToDirectory(ParseCSV()); }
    std::map<int, ChapterRef> ParseCSV() const;
    void WriteAllChaptersToDirectory(const std::map<int, ChapterRef>& chapters) const;
    void WriteChapterToDirectory(const ChapterRef& chapter) const;

private:
    std::filesystem::path project;
};

} // namespace Duskembly
