#pragma once

#include "core/mono_singleton.h"
#include "games/row_builder/play/game_mode.h"

#include <memory>

enum class CRHGameType { ChapterMode = 0, DailyChallenge = 1 };

// The row builder's controller: it knows its modes and starts their levels.
class CobblerushController : public MonoSingleton<CobblerushController> {
public:
    CRHGameType currentType = CRHGameType::ChapterMode;

    CRHGameMode& CurrentGameMode();
    bool playsDailyChallenge() const { return currentType == CRHGameType::DailyChallenge; }
    void Init(CRHGameType type);
    void StartLatestLevel() { CurrentGameMode().StartLevel(); }
    void Reset() { CurrentGameMode().Reset(); }
    bool hasAnotherLevel(); // a numbered one, not won yet, that is no longer the player's
    void StartAnew();
    void Hack_RestartLevel();
    void Hack_CompleteLevel();

private:
    std::unique_ptr<CRHGameMode> chapterMode, dailyChallenge; // made at their first use
};
