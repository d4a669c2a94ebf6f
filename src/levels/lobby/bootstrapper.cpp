/*
 * Decides which scene the app enters first and moves it between lobby, game and minigames. The
 * Handle methods choose the target, which waits in SceneLoadQueued until UnlockSceneLoading() has
 * been called. LoadScene() then works out the scene's name and LoadSceneAsync() swaps the scenes,
 * one change at a time. The preferences remember the minigame and whether the lobby has been
 * reached, so the next start can go back to the same place.
 */
#include "levels/lobby/bootstrapper.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "app/start/manager_loader.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "levels/content/mrl_data_parser.h"
#include "minigames/framework/minigames_popup.h"
#include "player/player.h"
#include "presentation/themes/themes_handler.h"

// Its name never depends on the edition's own screens.
static constexpr const char* minigameScene = "minigame_framework";

// Some games begin with a choice that is made in the lobby: of a difficulty, of a card.
static void goOnIntoGame()
{
    using Lorvanes::GameNames;
    if (App::Game() != GameNames::Numbrelle && App::Game() != GameNames::Glintcard) metaGame().PlayGame();
}

// --- what is remembered

int Bootstrapper::CurrentMinigame()
{
    // -1 means that the preference has not been read yet; later calls use the kept value.
    if (_CurrentMinigame == -1) _CurrentMinigame = preferences().getInt("fbg_mini");
    return _CurrentMinigame;
}

void Bootstrapper::setCurrentMinigame(int minigame)
{
    _CurrentMinigame = minigame;
    preferences().setInt("fbg_mini", minigame);
}

bool Bootstrapper::HasEnteredMainGame() { return preferences().getInt("fbg_mini_dplnk") == 1; }
void Bootstrapper::setHasEnteredMainGame(bool entered)
{
    preferences().setInt("fbg_mini_dplnk", entered ? 1 : 0);
}
int Bootstrapper::DeeplinkedWhichMinigame() { return CPlayerPrefs::GetInt("fbg_mini_which_dplnk", -1); }
void Bootstrapper::setDeeplinkedWhichMinigame(int minigame)
{
    CPlayerPrefs::SetInt("fbg_mini_which_dplnk", minigame);
}
bool Bootstrapper::DeeplinkConsumed() { return preferences().has("fbg_deeplink_consumed"); }

void Bootstrapper::setDeeplinkConsumed(bool consumed)
{
    if (consumed)
        preferences().setText("fbg_deeplink_consumed", "consumed");
    else
        preferences().remove("fbg_deeplink_consumed");
}

// --- the way in

void Bootstrapper::InitMonoSingleton()
{
    // The object is detached from its parent before it is marked to survive scene loads.
    object().setParent(nullptr);
    object().surviveLoads();
    NotificationCenter::DefaultCenter().AddObserver(*this, "UnlockSceneLoading");
    // The listener is needed only until the lobby has been seen; noteLobby() takes it off again.
    if (!HasEnteredMainGame()) SceneDictator::Instance()->OnSceneLoaded.add(*this, &Bootstrapper::noteLobby);
}

void Bootstrapper::noteLobby()
{
    if (metaGame().getActiveSceneType() != SceneType::Lobby) return;
    setHasEnteredMainGame(true);
    // Written at once, so that the next start goes to the lobby even if the app is killed soon
    // after.
    preferences().flush();
    SceneDictator::Instance()->OnSceneLoaded.remove(*this, &Bootstrapper::noteLobby);
}

void Bootstrapper::UnlockSceneLoading()
{
    canLoadScenes = true;
    // The slot is emptied before the change runs. A change that queues another one therefore keeps
    // it, and the old one can't run twice.
    if (auto change = std::exchange(SceneLoadQueued, {})) change();
}

// The link that started the app is read a few frames after the way to the lobby has been taken; another one
// may come while PLAY leads into the game.
static Routine afterPresentChange(const Bootstrapper& way, std::function<void()> change)
{
    while (way.IsLoadingScene || metaGame().IsLoadingScene()) co_await nextFrame();
    if (Scenes::all().size() > 1) { // the store or the clubs may lie over the scene that is left
        NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnLinkLeadsAway");
        // Gives those who heard the notice a frame to react before the scene changes.
        co_await nextFrame();
    }
    change();
}

void Bootstrapper::HandleDeeplinkIntoMinigame(int minigame)
{
    App::Player()->Properties().InstalledFromMGDeeplink = true;
    // Together these make the minigame the starting place: if minigame 3 is linked and the lobby
    // isn't reached, HandleNoDeeplinkMinigame() opens the minigame scene again at the next start.
    setHasEnteredMainGame(false);
    setCurrentMinigame(minigame);
    setDeeplinkedWhichMinigame(minigame);
    preferences().flush();
    auto change = [this] {
        startRoutine(afterPresentChange(*this, [this] { LoadScene(SceneType::Minigame, false); }));
        hasHandled = true;
    };
    if (canLoadScenes)
        change();
    else
        SceneLoadQueued = change;
}

void Bootstrapper::whenUnlocked(std::function<void()> change)
{
    // There is one slot, so a later change replaces one that still waits. After a first change has
    // been handled, a new one is put in the slot even if loading is unlocked.
    if (!hasHandled && canLoadScenes)
        change();
    else
        SceneLoadQueued = std::move(change);
}

void Bootstrapper::HandleNoDeeplinkMinigame()
{
    whenUnlocked([this] {
        // The minigame is the first scene only if one is stored, with a number of 1 or more, and
        // the lobby has not been reached.
        const bool lobby = CurrentMinigame() < 1 || HasEnteredMainGame();
        LoadScene(lobby ? SceneType::Lobby : SceneType::Minigame, false);
        hasHandled = true;
    });
}

void Bootstrapper::HandleDeeplinkMainGame()
{
    if (hasHandled) { // the app is under way: the player takes the usual steps
        startRoutine(afterPresentChange(*this, [this] {
            // From a minigame the way leads through the lobby into play. In the game scene itself
            // nothing is left to do.
            if (Scenes::find(minigameScene))
                HandleLeaveMinigame(true, {});
            else if (!SceneDictator::IsInGameScene())
                goOnIntoGame();
        }));
        return;
    }
    whenUnlocked([this] {
        if (metaGame().UsesSingleScene()) { // its game is a screen of the lobby's scene
            // The flag makes LoadSceneAsync() go on into play once the lobby stands.
            LoadScene(SceneType::Lobby, true);
            hasHandled = true;
            return;
        }
        auto play = [this] {
            LoadScene(SceneType::Game, false);
            hasHandled = true;
        };
        auto levels = MRLDataParser::Instance();
        if (levels->HasInitialized()) {
            play();
        } else {
            // The game scene has to wait for the parsed levels. The handler takes itself off, so
            // that a later parse doesn't load the scene again.
            levels->OnMRLDataParseInit.add(*this, [this, play] {
                MRLDataParser::Instance()->OnMRLDataParseInit.remove(*this);
                play();
            });
        }
    });
}

// --- between the game and the minigames

void Bootstrapper::HandlePlayMinigame(int minigame)
{
    setCurrentMinigame(minigame);
    LoadScene(SceneType::Minigame, false);
}

void Bootstrapper::HandleLeaveMinigame(bool redirectToGameplay, const std::string& currentGame)
{
    currentMinigameString = currentGame;
    LoadScene(SceneType::Lobby, redirectToGameplay);
    // A load takes time, so setting this after LoadScene() is early enough. If LoadScene() refused
    // because another load is running, that one picks it up at its end.
    if (!unloadAfterAsyncLoad) unloadAfterAsyncLoad = [this] { UnloadMinigameScene(); };
}

void Bootstrapper::UnloadMinigameScene()
{
    // LoadSceneAsync() may have unloaded the scene already as the one it left, hence the check.
    if (Scenes::find(minigameScene)) Scenes::unload(minigameScene);
    currentMinigameString.clear();
    unloadAfterAsyncLoad = {};
}

void Bootstrapper::LoadScene(SceneType sceneToLoad, bool redirectToGameplay)
{
    // A request during a load is dropped, not queued; a caller that must not lose it waits first,
    // as afterPresentChange() does.
    if (IsLoadingScene) return;
    if (sceneToLoad == SceneType::Minigame) unloadAfterAsyncLoad = {}; // it would be this one
    // Noted before the load begins, since this is the scene that has to go afterwards.
    const std::string lastScene = Scenes::active()->name();
    std::string name = sceneToLoad == SceneType::Minigame ? minigameScene
                                                          : metaGame().GetSceneNameFromSceneType(sceneToLoad);
    if (auto themes = App::ThemesHandler(); themes && sceneToLoad != SceneType::Minigame)
        if (auto theme = themes->CurrentThemeName(); !theme.empty()) name += "_" + theme;
    startRoutine(LoadSceneAsync(name, lastScene, sceneToLoad == SceneType::Minigame, redirectToGameplay));
}

Routine Bootstrapper::LoadSceneAsync(std::string sceneName, std::string lastScene, bool killManagers,
                                     bool redirectToGameplay)
{
    IsLoadingScene = true;
    // Both are asked before loading, while the old scenes still stand.
    const bool leavesMinigame = Scenes::find(minigameScene) && sceneName != minigameScene;
    // A link can lead from one minigame into another, whose hosts can't stand side by side.
    const bool replaces = sceneName == minigameScene && Scenes::find(minigameScene);
    // Additive keeps the old scene until the new one is there, so a failed load leaves something
    // to show. Single takes the old scenes away itself, which is why the unload below is skipped.
    SceneLoad load = Scenes::load(sceneName, replaces ? LoadMode::Single : LoadMode::Additive);
    co_await load;
    if (load.failed()) {
        logError("The scene " + sceneName + " could not be loaded. " + lastScene + " stays.");
        // The flag has to be cleared on this way out too, or LoadScene() would refuse from then
        // on.
        IsLoadingScene = false;
        co_return;
    }
    co_await seconds(0.25f);
    if (!replaces) {
        SceneLoad unload = Scenes::unload(lastScene);
        co_await unload;
    }
    if (killManagers)
        for (auto* loader : findObjects<LVManagerLoader>()) loader->KillYourself();
    if (redirectToGameplay)
        goOnIntoGame();
    else if (leavesMinigame)
        MinigamesPopup::Queue();
    IsLoadingScene = false;
    if (unloadAfterAsyncLoad) {
        co_await seconds(0.5f);
        // Asked again after the wait: if a minigame was requested in that half second, LoadScene()
        // has cleared the callback, and running it would unload the new minigame.
        if (unloadAfterAsyncLoad) unloadAfterAsyncLoad();
    }
}
