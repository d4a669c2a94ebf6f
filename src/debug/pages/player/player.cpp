/*
 * Changes the player's coins, bucket, level and apples, and can wipe the stored data. Small
 * factories such as balance, levels and apples turn an amount or a rule into the press of a
 * button. A press changes the player first, then posts notifications for the rest of the game and
 * names the rows of this page that have to be read again. Those names must match the row names
 * given in the constructor, or the old value stays on view.
 */
#include "debug/pages/player/player.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "debug/debug_panel.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "events/events_controller.h"
#include "events/goals/challenge_controller.h"
#include "leagues/leagues_manager.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "server/sync/server_handler.h"

#include <algorithm>
#include <filesystem>

using Page = DebugOptions_Player;

namespace {

void post(const char* message) { NotificationCenter::DefaultCenter().PostNotification(nullptr, message); }

// The new balance for the present one.
Press balance(Decimal (*next)(const Decimal& now))
{
    // The rule is a plain function pointer, so the lambdas handed in cannot capture anything; they
    // ask for the hint cost or the starting coins at the press. The balance is set and saved
    // before the notification goes out, so listeners find the new one.
    return [next] {
        Player& player = *App::Player();
        player.SetCredits(next(player.credits()));
        player.SaveState();
        post("UpdatePlayerStats");
        CurrencyController::HandleBalanceChanged();
        Page::NotifyPropertyChanged("Credits");
        Page::NotifyPropertyChanged("Chapter");
    };
}

Press levels(int count)
{
    return [count] {
        // A negative count goes down; SetPlayerLevel keeps the result at 1 or above.
        Page::SetPlayerLevel(metaGame().PlayerLevel() + count);
        // The events controller may be absent, and then only the player's level changes.
        if (auto events = LorvaneEventsController::Instance()) events->HackAddLevels(count);
        Page::NotifyPropertyChanged("Level");
        Page::NotifyPropertyChanged("Chapter");
        post("OnDeferredReady");
    };
}

void typeLevel(const std::string& text)
{
    const auto level = parseInt(text);
    // Text that is no number is ignored, and so is the present level, so that leaving the field
    // unchanged does not announce a new level.
    if (!level || *level == metaGame().PlayerLevel()) return;
    Page::SetPlayerLevel(*level);
    DebugMessageDisplay::DisplayMessage("Set Player Level to " + toText(*level), 3);
    Page::NotifyPropertyChanged("Level");
    post("OnDeferredReady");
}

Press bucket(const char* name)
{
    // Keeps only the pointer to the name, so callers must pass text that lives as long as the
    // page, as the literals A and B do.
    return [name] {
        App::Player()->playerBucket = name;
        Page::NotifyPropertyChanged("Bucket");
        // The content is read again for the new bucket only if a parser already exists; this
        // avoids asking for the instance before then.
        if (!MRLDataParser::InstanceExists()) return;
        MRLDataParser::Instance()->ReInitialize();
        // A level on screen was built before the switch, so the game scene is loaded anew. In
        // other scenes nothing needs reloading.
        if (SceneDictator::IsInGameScene()) metaGame().LoadScene(SceneType::Game);
    };
}

Press apples(int count)
{
    return [count] {
        Player& player = *App::Player();
        player.setStars(player.stars() + count);
        post("OnStarsChanged");
        // The same count also goes to the league and, if there is a challenge controller, to its
        // goals, so that these move along with the apples.
        LeaguesManager::ContributePointsFromWinnings(count, "HACKS", true);
        if (auto goals = LVChallengeController::Instance()) goals->OnSecondaryCurrencyGained(count);
        player.SaveState();
        post("OnStarsUpdated");
        CurrencyController::HandleBalanceChanged();
        Page::NotifyPropertyChanged("Apples");
    };
}

// Clears the local data before the player is reset and the server is asked for a flush, and ends
// by having the debug panel close the app.
void resetPlayer()
{
    preferences().removeAll();
    preferences().flush();
    for (const char* folder : {"config_files", "scrapbooks"}) {
        std::error_code failure;
        // With the error code this call does not throw: a folder that cannot be deleted is logged
        // and the reset goes on. A folder that does not exist is no error.
        std::filesystem::remove_all(persistentFiles().path() / folder, failure);
        if (failure)
            logError("The folder " + std::string(folder) + " could not be deleted: " + failure.message());
    }
    App::Player()->HardReset();
    ServerHandler::Instance()->RequestDataFlush(false, true);
    if (auto panel = DebugPanelInstantiator::Instance()) panel->StartExitApp(3);
}
}

Page::DebugOptions_Player()
{
    static Object listener; // the page lives as long as the program
    // What the player object reports as changed is passed on as a row name, so rows here also
    // follow changes made elsewhere in the game.
    Player::changed.add(listener, NotifyPropertyChanged);
    addBack("Player");
    add("Support ID", {{"SupportID", "", -2, Shows{[] { return App::Player()->support; }}}});
    // The halves are cut to whole coins: from 101, -50% gives 50 and +50% gives 151. The buttons
    // all have sort value 0 and therefore stay in the order written here.
    add("Credits",
        {{"Credits", "current:", -1,
          Shows{[] { return formatted(App::Player()->credits(), App::getGameEcon().numberFormatInt); }}},
         {"CreditsMinus1Hint", "-1 hint", 0,
          balance([](const Decimal& now) { return now - App::getGameEcon().HintCost(); })},
         {"CreditsMinus50", "-50%", 0, balance([](const Decimal& now) { return truncated(now / 2); })},
         {"CreditsInitial", "initial", 0,
          balance([](const Decimal&) { return App::getGameEcon().InitialPlayerCoins; })},
         {"CreditsPlus50", "+50%", 0, balance([](const Decimal& now) { return truncated(now * 3 / 2); })},
         {"CreditsPlus1Hint", "+1 hint", 0,
          balance([](const Decimal& now) { return now + App::getGameEcon().HintCost(); })},
         {"CreditsPlus10Hint", "+10 hint", 0,
          balance([](const Decimal& now) { return now + App::getGameEcon().HintCost() * 10; })}});
    add("Bucket", {{"Bucket", "current:", -1, Shows{[] { return App::Player()->playerBucket; }}},
                   {"SetBucketA", "A", 1, bucket("A")},
                   {"SetBucketB", "B", 2, bucket("B")}});
    // Shared by the read-only row and the text field, so both start from the same number.
    auto level = [] { return toText(metaGame().PlayerLevel()); };
    add("Level", {{"Level", "current:", -1, Shows{level}},
                  {"PlayerLevelUp1", "+1", 1, levels(1)},
                  {"PlayerLevelUp10", "+10", 2, levels(10)},
                  {"PlayerLevelUp100", "+100", 3, levels(100)},
                  {"PlayerLevelDown1", "-1", 4, levels(-1)},
                  {"PlayerLevelDown10", "-10", 5, levels(-10)},
                  {"PlayerLevelDown100", "-100", 6, levels(-100)},
                  {"SetLevel", "Set Level", 7, Types{level, typeLevel}},
                  {"Chapter", "Chapter", 8,
                   Shows{[] { return App::getBehavior().hackBehavior().Debug_ChapterName(); }}},
                  {"ResetPlayer", "Reset Player", 10, resetPlayer}});
    add("Stars/Apples", {{"Apples", "current:", 14, Shows{[] { return toText(App::Player()->stars()); }}},
                         {"Credit10Apples", "+10 Apples", 15, apples(10)},
                         {"Credit100Apples", "+100 Apples", 16, apples(100)}});
    // Sets the progress straight to its target; no single words are marked as found here.
    add("Game", {{"GrantAllExtraWords", "Grant All Extra Words", 102,
                  [] { Prefs::setExtraProgress(App::getGameEcon().ExtraWordsTarget()); }}});
}

void Page::SetPlayerLevel(int level)
{
    // From level 40, the -100 button asks for -60 and ends at level 1. The level is set and saved
    // before the notifications, so listeners read the new one.
    metaGame().setPlayerLevel(std::max(level, 1));
    App::Player()->SaveState();
    post("OnLevelUp");
    post("OnDeferredReady");
}
