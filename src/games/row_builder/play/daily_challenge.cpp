#include "games/row_builder/play/daily_challenge.h"

#include "app/app.h"
#include "core/storage/c_player_prefs.h"
#include "core/stored_date.h"
#include "games/row_builder/rules/data_parser.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"

static int today() { return int(DateTimeCheat::Today().serialDays()); }

// A clock that was set back by a day doesn't bring it again.
bool CRHDailyChallenge::isSolvedToday()
{
    DateTime solved = DateTime::fromSerialDays(CPlayerPrefs::GetInt(PP_SOLVED_DAY));
    if (putDateRight(solved, TimeSpan::days(1), DateTimeCheat::Today()))
        CPlayerPrefs::DeleteKey(PP_SOLVED_DAY);
    return CPlayerPrefs::GetInt(PP_SOLVED_DAY) >= today();
}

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
