/*
 * Connects the number puzzle to the shared app through two static objects: one hands over
 * factories for its three behaviours, the other adds the player's levels and stars to the facts.
 * The behaviour methods look up the running controller on each call instead of keeping it. Without
 * one, the tracked values fall back to Difficulty::None and 0, so tracking also works outside a
 * game.
 */
#include "games/number_puzzle/behaviors.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/numbrelle_player.h"
#include "levels/editions/bonus_text.h"
#include "player/economy/purchase_model.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/analytics/tracker_manager.h"

#include <cmath>

static const EditionBehaviors numbrelle{Lorvanes::GameNames::Numbrelle,
                                        [] { return std::make_unique<NBLGameplayBehavior>(); },
                                        [] { return std::make_unique<NBLMetaGameBehavior>(); },
                                        [] { return std::make_unique<NBLHackBehavior>(); }};

// Three difficulties give six facts, a level and a star count each, with the difficulty's text at
// the end of the key. Without a running player the facts stay as they are.
static const PlayerFacts levels{[](Json& facts) {
    NumbrellePlayer* player = NumbrellePlayer::running();
    if (!player) return;
    for (const Difficulty difficulty : {Difficulty::Apprentice, Difficulty::Scholar, Difficulty::Master})
        facts.set("Level_" + toText(difficulty), player->GetTrackingLevel(difficulty))
            .set("Level_Stars_" + toText(difficulty), player->GetTrackingStar(difficulty));
}};

std::string NBLGameplayBehavior::GetDifficultyForTracking()
{
    const auto controller = NumbrelleController::Instance();
    return toText(controller ? controller->currentDifficulty : Difficulty::None);
}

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
    // Without a screen controller the click does nothing.
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId, true);
}

// Works on a copy, so the caller's list stays whole. The price test is exact: a pack at 0.99 goes,
// one at 1.99 stays. The stable sort then runs from cheap to dear and keeps the given order among
// equal prices: A at 4.99, B at 1.99 and C at 4.99 become B, A, C.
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
    return offered;
}

void NBLMetaGameBehavior::TrackCreditsSpent(const Decimal& amount, const std::string& source,
                                            const Decimal& previousBalance)
{
    // The current balance is read from the player at this moment, while the earlier one must come
    // from the caller. The difficulty is sent as a number here, unlike the text of
    // GetDifficultyForTracking.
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
