#pragma once

#include "games/row_builder/play/game_mode.h"

// The game mode that leads through the chapters, level after level.
class CRHChapterMode : public CRHGameMode {
public:
    CRHChapterMode();

    std::vector<Cobblerush::LevelData> levelDatas; // those that ship with the game, by their numbers

    void LoadLevels();
    void SkipToLevel(int level);
    void TrackPlayerLevel() const;

    std::optional<Cobblerush::LevelData> GetLevelData() override;
    void SetUpLevel(const std::optional<Cobblerush::LevelData>& currLevelData) override;
    void OnVictory() override;

    // Nothing in the game uses this.
    std::string GetFirstIncompleteWord() const; // the shortest one

private:
    // The tutorial's board is not saved, but who comes back from the lobby finds it as it was.
    std::shared_ptr<Cobblerush::GameBoardState> tutorialBoard;
    int tutorialLevel = 0;
};
