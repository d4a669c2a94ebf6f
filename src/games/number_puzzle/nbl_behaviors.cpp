/*
 * Plugs the number puzzle into what the app asks of an edition: gameplay facts, home and store
 * behaviour, debug tools. Two static objects register the behaviours and the player's facts when
 * the program starts, and their lambdas run later, on demand. The methods keep no state of their
 * own; they look up the running controller or player on each call, and the tracking ones fall back
 * to neutral values when there is none.
 */
#include "games/number_puzzle/nbl_behaviors.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "games/number_puzzle/debug_options.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/numbrelle_player.h"
#include "levels/editions/bonus_text.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/analytics/tracker_manager.h"
#include "store/purchase_model.h"

#include <cmath>

// Each lambda makes a new behaviour and hands its ownership to the caller.
static const EditionBehaviors numbrelle{Lorvanes::GameNames::Numbrelle,
                                        [] { return std::make_unique<NBLGameplayBehavior>(); },
                                        [] { return std::make_unique<NBLMetaGameBehavior>(); },
                                        [] { return std::make_unique<NBLHackBehavior>(); }};

// Adds a level and a star entry for each of three difficulties, six in all. Without a player of
// this puzzle the facts stay as they came.
static const PlayerFacts levels{[](Json& facts) {
    NumbrellePlayer* player = NumbrellePlayer::running();
    if (!player) return;
    for (const Difficulty difficulty : {Difficulty::Apprentice, Difficulty::Scholar, Difficulty::Master})
        facts.set("Level_" + toText(difficulty), player->GetTrackingLevel(difficulty))
            .set("Level_Stars_" + toText(difficulty), player->GetTrackingStar(difficulty));
}};

// Outside a puzzle this gives the text of Difficulty::None.
std::string NBLGameplayBehavior::GetDifficultyForTracking()
{
    const auto controller = NumbrelleController::Instance();
    return toText(controller ? controller->currentDifficulty : Difficulty::None);
}

// The progress is the count of filled cells, as text; "0" when no puzzle is running.
std::string NBLGameplayBehavior::GetProgressForTracking()
{
    const auto controller = NumbrelleController::Instance();
    return toText(controller ? controller->GetTotalFilledCells() : 0);
}

std::string NBLGameplayBehavior::StoreBonusAmountText(const Decimal& rawPercent)
{
    return percentFreeText(rawPercent);
}

void NBLMetaGameBehavior::OnClickHome()
{
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId, true);
}

// Works on a copy, so the caller's list keeps its packs and their order. Packs are dropped by an
// exact price of 0.99 or by their instruction; one at 1.99 with another instruction stays.
std::vector<PurchaseModel>
NBLMetaGameBehavior::FilterStoreCreditPacksPerGame(const std::vector<PurchaseModel>& packs)
{
    std::vector<PurchaseModel> offered = packs;
    std::erase_if(offered, [](const PurchaseModel& pack) {
        // The golden ticket has a row of its own, and is no pack of coins.
        return pack.SalePrice == 0.99f || pack.Instruction == "NO_ADS" || pack.Instruction == "GOLDEN_TICKET";
    });
    // The two packs that this edition adds stand last in the scheme, whatever they cost.
    std::ranges::stable_sort(offered, {}, &PurchaseModel::SalePrice);
    // Cheapest first; packs of equal price keep the order they had in the input.
    return offered;
}

// The present balance is read from the player during the call, while the earlier one has to be
// passed in. Coins may be spent with no puzzle open, which is sent as Difficulty::None and
// progress 0. The difficulty goes out as its number here, not as the text of
// GetDifficultyForTracking.
void NBLMetaGameBehavior::TrackCreditsSpent(const Decimal& amount, const std::string& source,
                                            const Decimal& previousBalance)
{
    const auto controller = NumbrelleController::Instance();
    App::Tracker()->track(
        "Coins Spent",
        Json::object(
            {{"Source", source},
             {"Coins Spent", amount},
             {"Current Coins", App::Player()->credits()},
             {"Current Difficulty", int(controller ? controller->currentDifficulty : Difficulty::None)},
             {"Numbrelle Progress", controller ? controller->GetTotalFilledCells() : 0},
             {"Previous Balance", previousBalance}}));
}

OptionPage& NBLHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Numbrelle::Instance(); }

// Needs both controller and player, as the first half describes the open level and the second the
// saved progress; otherwise nothing is appended.
void NBLHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const auto controller = NumbrelleController::Instance();
    NumbrellePlayer* player = NumbrellePlayer::running();
    if (!controller || !player) return;
    const auto line = [&](const char* format, const auto& value) { info += formatText(format, value); };
    info += "<b>LEVEL DATA</b>\n";
    line("Level Mode: <color=#D5CF01>{0}</color>\n", toText(controller->currentDifficulty));
    line("Given Clues: <color=#D5CF01>{0}</color>\n", controller->HACK_GetModel().numOfGivenClues());
    line("Current Potential Star Award: <color=#F2240D>{0}</color>\n", controller->GetStarCount());
    info += "------------------------------------------\n\n<b>PLAYER DATA</b>\n";
    const auto& levels = player->HACK_GetLevelData();
    for (const auto& [name, data] :
         {std::pair{"easy", levels.easy}, {"medium", levels.medium}, {"hard", levels.hard}}) {
        info += formatText("{0} Level: <color=#77BB66>{1}</color>\n", name, data.level);
        info += formatText("{0} star: <color=#77BB66>{1}</color>\n", name, data.star);
    }
}
