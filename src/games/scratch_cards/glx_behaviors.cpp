/*
 * Registers the edition's gameplay, meta game and hack behaviors under its game name, and answers
 * questions about ads and scene type from the id of the screen now shown.
 */
#include "games/scratch_cards/glx_behaviors.h"

#include "games/scratch_cards/debug_options.h"
#include "presentation/screens/ui_screen_controller.h"

// The behaviors are given as factories, so nothing is made while static objects are still being
// set up.
static const EditionBehaviors glintcard{Lorvanes::GameNames::Glintcard, [] { return std::make_unique<GLXGameplayBehavior>(); },
                                        [] { return std::make_unique<GLXMetaGameBehavior>(); },
                                        [] { return std::make_unique<GLXHackBehavior>(); }};

static std::string currentScreen()
{
    const auto screens = UIScreenController::Instance();
    return screens ? screens->CurrentScreenId() : "";
}

bool GLXMetaGameBehavior::AdsAllowedByScene()
{
    return currentScreen() == UIScreenController::GameScreenId;
}

SceneType GLXMetaGameBehavior::getActiveSceneType()
{
    // Whatever is neither the main nor the game screen counts as a minigame, also when there is no
    // screen controller yet.
    const std::string screen = currentScreen();
    return screen == UIScreenController::MainScreenId   ? SceneType::Lobby
           : screen == UIScreenController::GameScreenId ? SceneType::Game
                                                        : SceneType::Minigame;
}

OptionPage& GLXHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Glintcard::Instance(); }
