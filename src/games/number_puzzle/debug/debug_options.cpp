/*
 * Fills the number puzzle's debug page and writes the level report. The constructor finds the
 * player once and builds a page for the running puzzle and one for each of three difficulties,
 * whose rows come from LevelTools. The rows keep closures that run on a press: those for the
 * puzzle look up the controller at that moment, those for levels use the player found at the
 * start.
 */
#include "games/number_puzzle/debug/debug_options.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "debug/pages/common_rows.h"
#include "engine/base/values/format.h"
#include "games/number_puzzle/behaviors.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/numbrelle_player.h"
#include "games/shared/screens/background_controller.h"

#include <algorithm>

namespace {
// Wraps a controller method as a press. The controller is looked up on the press, not when the
// page is built, so without a running puzzle the press does nothing.
Press onPuzzle(void (NumbrelleController::*tool)())
{
    return [tool] {
        if (auto game = NumbrelleController::Instance()) (*game.*tool)();
    };
}

// The tools for the level and the stars of one difficulty.
struct LevelTools {
    // Null when the app's player is of another kind; the closures test it before use.
    NumbrellePlayer* player;
    Difficulty difficulty;
    std::string name; // "Master"

    // Copies the whole struct into the closure, because the constructor calls rows() on
    // temporaries that are gone by the time a row is pressed.
    Press change(std::function<void(NumbrellePlayer&, Difficulty)> change) const
    {
        return [*this, change] {
            if (!player) return;
            change(*player, difficulty);
            // Must match the name of the Info row in rows(), for example "LevelMaster", or the
            // notice names another property.
            DebugOptions_Numbrelle::NotifyPropertyChanged("Level" + name);
            NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnDeferredReady");
        };
    }
    // Levels stop at 0: from level 4, a step of -10 gives 0, not -6. The stars go back to 0 on
    // each press, even if the level could not move.
    Press level(int step) const
    {
        return change([step](NumbrellePlayer& player, Difficulty difficulty) {
            player.SetLevel(difficulty, std::max(player.GetLevel(difficulty) + step, 0));
            player.SetStar(difficulty, 0);
        });
    }
    std::vector<OptionRow> rows() const
    {
        // Stops at 0, so taking a star from none leaves none.
        auto takeStar = [](NumbrellePlayer& player, Difficulty difficulty) {
            player.SetStar(difficulty, std::max(player.GetStar(difficulty) - 1, 0));
        };
        auto addStar = [](NumbrellePlayer& player, Difficulty difficulty) { player.AddStar(difficulty, 1); };
        // Copies the two fields rather than the struct's address, for the same reason as in
        // change(), and reads the level anew on each call.
        auto info = [player = player, difficulty = difficulty] {
            if (!player) return std::string();
            const auto now = player->GetLevelData(difficulty);
            return formatText("Level: {0}\nStars: {1}", now.level, now.star);
        };
        return {{name + "LevelDown10", "-10", -3, level(-10)},
                {name + "LevelDown1", "-1", -2, level(-1)},
                {name + "StarDown1", "-1 star", -1, change(takeStar)},
                {"Level" + name, "Info", 0, Shows{info}},
                {name + "StarUp1", "+1 star", 1, change(addStar)},
                {name + "LevelUp1", "+1", 2, level(1)},
                {name + "LevelUp10", "+10", 3, level(10)}};
    }
};
}

DebugOptions_Numbrelle::DebugOptions_Numbrelle() : player(dynamic_cast<NumbrellePlayer*>(App::Player().get()))
{
    add("", navigation(*this));
    using Game = NumbrelleController;
    auto nextBackground = [] { HalvorineBackgroundController::Instance()->ChangeRandomBackground(); };
    add("Game", {{"GiveHint", "Give Hint", 100, onPuzzle(&Game::HintHack)},
                 {"GiveCHeckHint", "Give Check Hint", 101, onPuzzle(&Game::CheckHack)},
                 {"CompleteLevel", "Complete Level", 105, onPuzzle(&Game::CompleteLevel)},
                 {"RestartLevel", "Restart Level", 107, onPuzzle(&Game::ResetLevel)},
                 levelInfo(110),
                 {"TimerPlusFive", "Numbrelle timer +5min", 110, onPuzzle(&Game::TimerPlusFive)},
                 {"TimerMinusFive", "Numbrelle timer -5min", 110, onPuzzle(&Game::TimerMinusFive)},
                 {"ToggleRandomBackground", "Toggle Random Background", 111, nextBackground}});
    // The difficulty's name goes into the row names, which keeps the same seven rows distinct on
    // the three pages.
    add("Apprentice Level", LevelTools{player, Difficulty::Apprentice, "Apprentice"}.rows());
    add("Scholar Level", LevelTools{player, Difficulty::Scholar, "Scholar"}.rows());
    add("Master Level", LevelTools{player, Difficulty::Master, "Master"}.rows());
}

// ------------------------------------------------------------ the edition's tools

OptionPage& NBLHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Numbrelle::Instance(); }

// Appends to what info already holds, and leaves it untouched unless both a controller and a
// player of this puzzle are there.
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
    // The first pair is spelled out so that the list has an element type; the braces after it are
    // converted to that.
    for (const auto& [name, data] :
         {std::pair{"easy", levels.easy}, {"medium", levels.medium}, {"hard", levels.hard}}) {
        info += formatText("{0} Level: <color=#77BB66>{1}</color>\n", name, data.level);
        info += formatText("{0} star: <color=#77BB66>{1}</color>\n", name, data.star);
    }
}
