#pragma once

#include "games/shared/screens/choose_level_screen.h"

namespace WordSearch {

class TDBChooseLevelScreen : public UIScreenChooseLevel {
public:
    int currentLevel() override;
    int numberOfLevels() override;
    int currentChapter() override;
    int maxLevelsPerChapter() override;
    int GetFirstLevelInChapter(int chapter) override;
    int GetLastLevelInChapter(int chapter) override;
    std::string GetLevelInfo(int level) override;
    int GetLevelSize(int level) override;
    void OnLevelListItemClicked(int index) override;
};

} // namespace WordSearch
