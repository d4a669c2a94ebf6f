#include "presentation/screens/game_screen_window.h"

#include "engine/scene/scene_object.h"
#include "presentation/screens/ui_screen_controller.h"

// An edition with a scene for its game needs no help: the windows end with the scene.
void GameScreenWindow::closeElsewhere()
{
    const auto screens = UIScreenController::Instance();
    if (screens && screens->CurrentScreenId() != UIScreenController::GameScreenId) object().setActive(false);
}
