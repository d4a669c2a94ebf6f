#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"

#include <functional>
#include <string>

// Leads from the first scene into the game, and between the game and the minigames: the new scene is loaded
// beside the old one, which goes once the new one stands. Nothing moves before the player's consent is
// settled
// ("UnlockSceneLoading"); until then the latest wish waits.
class Bootstrapper : public MonoSingleton<Bootstrapper> {
public:
    bool IsLoadingScene = false;

    void HandlePlayMinigame(int minigame);
    void HandleLeaveMinigame(bool redirectToGameplay, const std::string& currentGame);
    // Where the link that opened the app leads: into a minigame, nowhere, or straight into the game.
    void HandleDeeplinkIntoMinigame(int minigame);
    void HandleNoDeeplinkMinigame();
    void HandleDeeplinkMainGame();

    int CurrentMinigame(); // the one played last
    void setCurrentMinigame(int minigame);
    // Whether the player has been in the lobby since the last link into a minigame.
    static bool HasEnteredMainGame();
    static void setHasEnteredMainGame(bool entered);
    static int DeeplinkedWhichMinigame();
    static void setDeeplinkedWhichMinigame(int minigame);
    static bool DeeplinkConsumed();
    static void setDeeplinkConsumed(bool consumed);

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override { on("UnlockSceneLoading", &Bootstrapper::UnlockSceneLoading); }

private:
    std::function<void()> SceneLoadQueued;      // waits for the consent
    std::function<void()> unloadAfterAsyncLoad; // once the next change is complete
    bool hasHandled = false;
    bool canLoadScenes = false;
    std::string currentMinigameString;
    int _CurrentMinigame = -1; // not read yet

    void UnlockSceneLoading();
    void whenUnlocked(std::function<void()> change);
    void LoadScene(SceneType sceneToLoad, bool redirectToGameplay);
    Routine LoadSceneAsync(std::string sceneName, std::string lastScene, bool killManagers,
                           bool redirectToGameplay);
    void UnloadMinigameScene();
    void noteLobby();
};
