/*
 * Reads the scene type off the current screen: whatever is neither the main nor the game screen
 * counts as a minigame, where AdsAllowedByScene says no.
 */
#include "games/shared/single_scene_behavior.h"

#include "presentation/screens/ui_screen_controller.h"

SceneType SingleSceneBehavior::getActiveSceneType()
{
    const auto screens = UIScreenController::Instance();
    const std::string screen = screens ? screens->CurrentScreenId() : "";
    return screen == UIScreenController::MainScreenId   ? SceneType::Lobby
           : screen == UIScreenController::GameScreenId ? SceneType::Game
                                                        : SceneType::Minigame;
}
