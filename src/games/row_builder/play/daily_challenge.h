#pragma once

#include "games/row_builder/play/game_mode.h"

// The daily challenge: one larger board a day, with the same words for every player. It is saved apart from
// the chapters' level, which waits meanwhile, and pays as much as a chapter.
class CRHDailyChallenge : public CRHGameMode {
public:
    static constexpr const char* PP_SOLVED_DAY = "PP_CRH_DailySolved";

    static bool isSolvedToday();

    std::optional<Cobblerush::LevelData> GetLevelData() override;
    void OnVictory() override;
    void TrackLevelStart() const override {} // it is none of the numbered levels
    std::string savedAs(const char* key) const override { return std::string(key) + "_Daily"; }
};
