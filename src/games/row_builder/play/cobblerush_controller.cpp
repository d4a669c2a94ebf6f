/*
 * Holds the two game modes, makes each when it is first needed and starts, restarts or wins levels
 * through the current one. Both modes stay alive when the type changes, so each keeps its own
 * state.
 */
#include "games/row_builder/play/cobblerush_controller.h"

#include "app/editions/meta_game_behavior.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/chapter_mode.h"
#include "games/row_builder/play/daily_challenge.h"

CRHGameMode& CobblerushController::CurrentGameMode()
{
    const bool chapters = currentType == CRHGameType::ChapterMode;
    // A reference to the member itself, so that the new mode is stored there.
    std::unique_ptr<CRHGameMode>& mode = chapters ? chapterMode : dailyChallenge;
    if (!mode) {
        if (chapters)
            mode = std::make_unique<CRHChapterMode>();
        else
            mode = std::make_unique<CRHDailyChallenge>();
    }
    return *mode;
}

void CobblerushController::Init(CRHGameType type)
{
    // Any other type leaves the current one in place, and its level starts.
    if (type == CRHGameType::ChapterMode || type == CRHGameType::DailyChallenge) currentType = type;
    StartLatestLevel();
}

bool CobblerushController::hasAnotherLevel()
{
    using State = CRHGameMode::LevelState;
    const CRHGameMode& mode = CurrentGameMode();
    const auto& level = mode.ActiveLevel();
    // True if, say, level 12 is on the board while the player is at 15. The state matters because
    // a victory also raises the player's level above the board's.
    return !playsDailyChallenge() && level && level->level != metaGame().PlayerLevel() &&
           (mode.CurrentLevelState == State::Generating || mode.CurrentLevelState == State::Playing);
}

void CobblerushController::StartAnew()
{
    if (auto board = CRHGameUIController::Instance()) board->CleanLevel();
    Reset();
    StartLatestLevel();
}

void CobblerushController::Hack_RestartLevel()
{
    // The save goes first, so that the restart doesn't find it.
    CurrentGameMode().DeleteSaveGame();
    StartAnew();
}

void CobblerushController::Hack_CompleteLevel()
{
    if (CurrentGameMode().CurrentLevelState == CRHGameMode::LevelState::Playing)
        CurrentGameMode().OnVictory();
}
