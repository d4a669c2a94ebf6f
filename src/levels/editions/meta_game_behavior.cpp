/*
 * Holds the default behaviour around the game: moving between scenes, the player's level, the
 * packs on offer and the tracking of spent coins. Methods that an edition should supply log a
 * message and return a harmless value or nothing. Scene changes go one of two ways: where a
 * UIScreenController exists they switch screens, otherwise they load a scene whose name is built
 * from the type and the theme. Other methods ask getActiveSceneType() where the player is, so an
 * edition has to override it for them to work.
 */
#include "app/editions/meta_game_behavior.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/c_utils.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "player/economy/purchase_model.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/themes/themes_handler.h"
#include "social/analytics/tracker_manager.h"

void MetaGameBehavior::WildWeekedOnContinue()
{
    logError("Continue wild weekend but no behavior has been declared");
}

void MetaGameBehavior::SaveLevelsFromChaptersCurrentGame(const std::vector<Json>&, const std::string&)
{
    // The chapters are dropped; nothing is stored.
    logWarning("Trying to save levels from chapter for current game but not behavior has been specified for "
               "this game");
}

std::string MetaGameBehavior::GetUrlSharePrefix()
{
    logError("URL share prefix has not been set, check other games behavior classes for explamples");
    return "Game Url Not Set";
}

void MetaGameBehavior::OnClickHome()
{
    logError("no behavior set for OnClickHome in " + toText(App::Game()));
}

void MetaGameBehavior::SaveAllLevelsForCurrentGame(const std::vector<Json>&)
{
    logError("No behavior set for SaveAllLevelsForCurrentGame in " + toText(App::Game()));
}

SceneType MetaGameBehavior::getActiveSceneType()
{
    logError("Requesting scene type for " + toText(App::Game()) +
             " but behavior logic has not been set up, please overload this method for proper interactions");
    // Without an override the answer is not Game, so PlayChangedLevel() returns false.
    return SceneType::Minigame;
}

int MetaGameBehavior::PlayerLevel() { return App::Player()->level(); }
void MetaGameBehavior::setPlayerLevel(int level) { App::Player()->setLevel(level); }
// This is the current level too, so it falls again if setPlayerLevel() lowers it.
int MetaGameBehavior::PlayerLevelHighest() { return App::Player()->level(); }

std::vector<PurchaseModel>
MetaGameBehavior::FilterStoreCreditPacksPerGame(const std::vector<PurchaseModel>& packs)
{
    std::vector<PurchaseModel> offered;
    for (const auto& pack : packs) {
        // The prices are compared exactly: a pack at 1.99 is left out, one at 2.99 stays. A pack
        // whose price changes has to be changed here too. The packs that stay keep their order.
        const bool onlyInSales =
            pack.SalePrice == 1.99f || pack.SalePrice == 29.99f || pack.SalePrice == 74.99f;
        if (!onlyInSales && pack.Instruction != "GOLDEN_TICKET") offered.push_back(pack);
    }
    return offered;
}

// -------------------------------------------------------------------------------------------------- scenes

void MetaGameBehavior::ReloadScene(bool fade) { CUtils::ReloadScene(fade); }

bool MetaGameBehavior::IsLoadingScene() { return CUtils::IsLoadingScene(); }

void MetaGameBehavior::LoadScene(SceneType type)
{
    if (auto screens = UIScreenController::Instance()) {
        // There are only two targets here: a type other than Game, such as Store, leads to the
        // main screen.
        const char* id =
            type == SceneType::Game ? UIScreenController::GameScreenId : UIScreenController::MainScreenId;
        // The pointer is captured by value, as the callback may run after this method has
        // returned.
        screens->whenStill(*screens, [screens, id] { screens->Show(id); });
        return;
    }
    const std::string theme = App::ThemesHandler() ? App::ThemesHandler()->CurrentThemeName() : "";
    // With the theme "Neon" the lobby becomes "LaunchScene_Neon"; without a theme the plain name
    // is used.
    const std::string suffix = theme.empty() ? "" : "_" + theme;
    if (type == SceneType::Minigame)
        CUtils::LoadSceneImmediate(toText(type) + suffix);
    else
        CUtils::FadeAndLoadScene(GetSceneNameFromSceneType(type) + suffix);
}

std::string MetaGameBehavior::GetSceneNameFromSceneType(SceneType type)
{
    // With screens the types share one scene, so the name doesn't tell them apart.
    if (UIScreenController::Instance()) return "Main";
    switch (type) {
    case SceneType::Lobby:
        return "LaunchScene";
    case SceneType::Game:
        return "Game";
    case SceneType::Minigame:
        return "minigame_framework";
    case SceneType::Leagues:
        return "Leagues";
    case SceneType::Store:
        return "GameStoreScene";
    default:
        return toText(type);
    }
}

SceneType MetaGameBehavior::GetSceneTypeFromSceneName(const std::string& name)
{
    if (UIScreenController::Instance())
        return name == "main" ? SceneType::Lobby : name == "game" ? SceneType::Game : SceneType::Minigame;
    // "GameStoreScene_Neon" holds two of these: the first one counts.
    constexpr std::pair<const char*, SceneType> parts[] = {
        {"Store", SceneType::Store},   {"Boot", SceneType::Bootstrap}, {"Launch", SceneType::Lobby},
        {"Mini", SceneType::Minigame}, {"Game", SceneType::Game},      {"League", SceneType::Leagues}};
    // The search is for a part of the name, so a theme's suffix does no harm: "Leagues_Neon" holds
    // none of the first five parts and matches "League". A new part has to stand before a shorter
    // one that its scene names also hold.
    for (const auto& [part, type] : parts)
        if (contains(name, part)) return type;
    return SceneType::Minigame;
}

// ---------------------------------------------------------------------------------------------- statistics

int MetaGameBehavior::GetHintsUsed()
{
    const auto* controller = MainController::instance();
    // Without a main controller there is no count to read, and 0 stands for it.
    return controller ? controller->HintsUsed() : 0;
}

void MetaGameBehavior::TrackCreditsSpent(const Decimal& amount, const std::string& source,
                                         const Decimal& previousBalance)
{
    // Callers pass this source to keep a spending out of the statistics.
    if (source == "Not Tracked") return;
    // The current coins are read at this moment, while the previous balance comes from the caller.
    // To show the spending, the call has to come after the coins are taken.
    Json properties = Json::object({{"Source", source},
                                    {"Coins Spent", amount},
                                    {"Current Coins", App::Player()->credits()},
                                    {"Previous Balance", previousBalance},
                                    {"Current Lvl", GetLevelForTracking()},
                                    {"Current Lvl Name", GetLevelNameForTracking()}});
    // The two challenge properties are added only for editions that support them, so their absence
    // differs from a false.
    auto& edition = App::getBehavior().metaGameBehavior();
    if (edition.DailyChallengeSupported())
        properties.set("Daily Challenge", LVDailyChallengeManager::PlayingChallenge());
    if (edition.SpeedChallengeSupported())
        properties.set("Speed Challenge", SpeedChallengeHandler::PlayingSpeedChallenge());
    App::Tracker()->track("Coins Spent", properties);
}

// Moves the game to the level the player now has, so setPlayerLevel() has to come first. It
// returns false outside the game scene or when the running controller has no other level. Without
// a controller it loads the game scene and returns true before that has finished.
bool MetaGameBehavior::PlayChangedLevel()
{
    if (getActiveSceneType() != SceneType::Game) return false;
    if (auto* level = MainController::instance()) {
        if (!level->hasAnotherLevel()) return false;
        level->SkipToLevel(PlayerLevel());
    } else {
        LoadScene(SceneType::Game);
    }
    return true;
}

MetaGameBehavior& metaGame() { return App::getBehavior().metaGameBehavior(); }
