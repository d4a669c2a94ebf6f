// Commands of the test driver.
#include "engine/drive/driver.h"
#include "engine/scene/scene.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "presentation/cameras/camera_manager_ugui.h"

namespace {

// Past the popups of the lobby, and without the wait.
const DriveCommand command{"leagues", "opens the clubs",
                           [](const std::vector<std::string>&, std::ostream&) -> std::string {
                               const auto leagues = LeaguesManager::Instance();
                               // Until the first response has succeeded no scene is loaded, and
                               // the driver gets this text as the reason.
                               if (!leagues || !leagues->InitialResponseSuccess())
                                   return "the server has told nothing of them";
                               // Taken before the load, while the cameras are still as the present
                               // scene set them. That scene stays loaded, since the clubs are
                               // added to it.
                               CameraManagerUGUI::Instance()->TakeCameraStateSnapshot();
                               Scenes::load(leaguesSceneName(), LoadMode::Additive);
                               return {};
                           }};

} // namespace
