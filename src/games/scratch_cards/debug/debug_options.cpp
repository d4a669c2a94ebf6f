/*
 * Fills the scratch cards' debug page when its single instance is built. The unnamed group leads
 * to the shared pages, the Game group holds the money cheats, and the last group shows loading
 * times. The cheats keep no state of their own and pass straight to the SweepstakesController.
 */
#include "games/scratch_cards/debug/debug_options.h"

#include "debug/pages/app/date_time.h"
#include "debug/pages/app/general.h"
#include "debug/pages/common_rows.h"
#include "debug/pages/player/ads.h"
#include "debug/pages/player/player.h"
#include "debug/pages/player/store.h"
#include "games/scratch_cards/behaviors.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"

DebugOptions_Glintcard::DebugOptions_Glintcard()
{
    add("", {{"General", "General", 0, opens<DebugOptions_General>(*this)},
             {"Resets", "Resets", 1, opens<DebugOptions_Resets>(*this)},
             {"PlayerCheats", "Player", 2, opens<DebugOptions_Player>(*this)},
             {"DateTime", "Date & Time", 3, opens<DebugOptions_DateTime>(*this)},
             {"Store", "Store", 4, opens<DebugOptions_Store>(*this)},
             {"Ads", "Ads", 5, opens<DebugOptions_Ads>(*this)},
             {"GenericUIs", "UIs", 6, opens<DebugOptions_UIs>(*this)}});
    // The controller is looked up at the tap, not when the page is built, so the page can exist
    // before it. Without a controller the tap does nothing.
    auto cash = [] {
        if (auto bank = SweepstakesController::Instance()) bank->PerformHack();
    };
    // Makes one action for each amount. The inner function copies dollars, because it is called
    // long after win has returned.
    auto win = [](double dollars) {
        return [dollars] {
            if (auto bank = SweepstakesController::Instance()) bank->RedeemHack(dollars);
        };
    };
    add("Game", {{"Get10ScratchCash", "Get Scratch Cash ($0.10)", 11, cash},
                 {"ForceWin1", "Force Win: $0.01", 12, win(0.01)},
                 {"ForceWin100", "Force Win: $1.00", 13, win(1)},
                 {"ForceWin500", "Force Win: $5.00", 14, win(5)}});
    add("Performance", {loadingTimes(509)});
}

// ------------------------------------------------------------ the edition's tools

OptionPage& GLXHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Glintcard::Instance(); }
