// What a finished puzzle is worth, and what the statistics hear of it.
#include "app/app.h"
#include "engine/base/values/format.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/nbl_game_econ.h"
#include "games/number_puzzle/rules/numbrelle_player.h"
#include "games/number_puzzle/screens/game_screen.h"
#include "player/currency_controller.h"
#include "server/api/json_api_requester.h"
#include "server/sync/server_handler.h"
#include "social/analytics/tracker_manager.h"

// Turns a finished board into stars, coins and tracking events. EndGame is the path for a
// completed puzzle: it removes the saved board and timer, has AddStarAndSave rate the play time
// and store the stars, and then reports the end. The pending star count and the previous level,
// stars and credits are kept as members, taken before the player's progress changes. Level rewards
// in coins are paid separately, through ApplyLevelReward.
int NumbrelleController::GetStarCount() const
{
    const TimeSpan elapsed = TimeSpan::seconds(GetTimerValue());
    // The limits are inclusive. With limits of 10 and 15 minutes, 600 seconds give three stars,
    // 601 give two and 901 give one.
    return elapsed <= econ()->GetThreeStarThreshold(currentDifficulty) ? 3
           : elapsed <= econ()->GetTwoStarThreshold(currentDifficulty) ? 2
                                                                       : 1;
}

// The finished board goes in the same step in which its stars and coins come: none pays twice, or not at all.
void NumbrelleController::EndGame()
{
    const Preferences::Together atOnce(preferences());
    UpdateGameState(State::Completed);
    NumbrelleModel::ClearNumbrelleData(currentDifficulty);
    ClearSavedTimer();
    // Comes before TrackLevelEnd, so the streak that is reported already includes this game. Both
    // read the timer, which is stopped only after them.
    AddStarAndSave();
    TrackLevelEnd(true);
    StopTimer();
    numbrelleView->DoLevelComplete();
    showAdNextLevel = true;
}

void NumbrelleController::AddStarAndSave()
{
    NumbrellePlayer& player = *NumbrellePlayer::running();
    pendingStarCount = GetStarCount();
    const bool three = pendingStarCount == 3;
    // The streak is read before it is set, so the bonus star needs an earlier three-star game. Two
    // such games in a row give 3 and then 4 stars. The flag is taken from the count before the
    // bonus, so the fourth star doesn't break the streak.
    if (three && threeStarStreak()) pendingStarCount++;
    setThreeStarStreak(three);
    // Must be read before AddStar, which changes the progress that these values are to be compared
    // with.
    previousLevel = player.GetLevel(currentDifficulty);
    previousStar = player.GetStar(currentDifficulty);
    previousCredit = player.credits();
    player.AddStar(currentDifficulty, pendingStarCount);
    player.SoftSave();
    if (JsonApiRequester::Reachable())
        if (auto server = ServerHandler::Instance()) server->RequestDataFlush(false, false);
}

void NumbrelleController::ApplyLevelReward(Difficulty difficulty)
{
    const auto controller = Instance();
    const Difficulty played = controller ? controller->currentDifficulty : difficulty;
    // The amount follows the difficulty passed in, while the text names the one being played if a
    // controller exists. Without this game's economy nothing is credited.
    if (const NBLGameEcon* numbers = econ())
        CurrencyController::CreditBalance(numbers->getLevelReward(difficulty),
                                          formatText("Level Up {0}", toText(played)));
}

void NumbrelleController::CompleteLevel()
{
    // Fills in the whole solution and then ends the game the usual way, so it earns stars like a
    // board solved by hand.
    model.Solve();
    numbrelleView->UpdateCells();
    EndGame();
}

// ---------------------------------------------------------------------------------------------- statistics

void NumbrelleController::TrackLevelStart() const
{
    App::Tracker()->track("Level Start", Json::object({{"Coin Balance", App::Player()->credits()},
                                                       {"Difficulty", toText(currentDifficulty)},
                                                       {"Numbrelle Resumed", model.hasSavedData()},
                                                       {"Numbrelle Progress", GetTotalFilledCells()}}));
}

void NumbrelleController::TrackLevelEnd(bool complete) const
{
    Json properties =
        Json::object({{"Difficulty", toText(currentDifficulty)}, {"Numbrelle Complete", complete}});
    // Time and streak are sent only for a finished board; the progress and the help used are sent
    // for an abandoned one too.
    if (complete) {
        properties.set("Numbrelle Ending Play Time", GetTimerValue());
        properties.set("Numbrelle 3 Star Streak", threeStarStreak());
    }
    properties.set("Numbrelle Progress", GetTotalFilledCells());
    properties.set("Hints Used", model.GetNumOriginalHint());
    properties.set("Hints Used Picker", model.GetNumPickHInt());
    properties.set("Checks Used", model.GetNumCheckHint());
    App::Tracker()->track("Level End", properties);
}
