#include "games/row_builder/play/daily_challenge.h"

#include "app/app.h"
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "games/row_builder/rules/data_parser.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"

static int today() { return int(DateTimeCheat::Today().serialDays()); }

// A clock that was set back doesn't bring a day again.
bool CRHDailyChallenge::isSolvedToday() { return CPlayerPrefs::GetInt(PP_SOLVED_DAY) >= today(); }

std::optional<Cobblerush::LevelData> CRHDailyChallenge::GetLevelData()
{
    return CRHDataParser::Instance()->levelOfTheDay(today());
}

// The day and its reward reach the disk together.
void CRHDailyChallenge::OnVictory()
{
    DeleteSave();
    CPlayerPrefs::SetInt(PP_SOLVED_DAY, levelData->level);
    CurrencyController::CreditBalance(App::getGameEcon().ChapterClearedReward(), "Daily Challenge");
    CRHGameMode::OnVictory();
}
