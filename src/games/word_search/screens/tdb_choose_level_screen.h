#pragma once

#include "games/shared/screens/choose_level_screen.h"

namespace WordSearch {

// The level selection screen. Any level that the player has reached in this chapter, or among the last of the
// one before, can be played.
class TDBChooseLevelScreen : public UIScreenChooseLevel {
public:
    int numberOfLevels() override;
    int currentChapter() override;
    int GetLastLevelInChapter(int chapter) override;
    int GetLevelSize(int level) override;
    void OnLevelListItemClicked(int index) override;
};

} // namespace WordSearch
