/*
 * Each operator enters its camera into a map under the camera's id when it is enabled, and leaves
 * it when it is destroyed. The manager works in three calls that need this order: the snapshot
 * notes which cameras are on, the disabling goes through those noted, and the restoring reads the
 * notes again. All three walk the map through one helper that also drops dead entries.
 */
#include "presentation/cameras/camera_manager_ugui.h"

#include "app/app.h"
#include "engine/base/values/format.h"

// Marks itself as done before it searches, so an object without a camera isn't searched again on
// each call. A canvas set beforehand is kept.
void CameraOperatorUGUI::look()
{
    if (looked) return;
    looked = true;
    camera = object().get<Camera>();
    if (!raycaster) raycaster = object().getBelow<Canvas>(true);
}

int64_t CameraOperatorUGUI::cameraId()
{
    look();
    return camera ? camera->id() : 0;
}

bool CameraOperatorUGUI::IsCameraActive()
{
    look();
    return camera && camera->enabled();
}

void CameraOperatorUGUI::SetCameraState(bool state)
{
    look();
    if (camera) camera->setEnabled(state);
    if (!raycaster) return;
    raycaster->hitTesting = state;
    if (!state && !raycaster->camera) raycaster->camera = camera; // or the next camera would show it
}

void CameraOperatorUGUI::onEnable()
{
    if (auto manager = CameraManagerUGUI::Instance()) manager->AddCamera(this);
}

void CameraOperatorUGUI::onDestroy()
{
    if (CameraManagerUGUI::InstanceExists()) CameraManagerUGUI::Instance()->RemoveCamera(this);
}

void CameraManagerUGUI::AddCamera(CameraOperatorUGUI* cameraOperator)
{
    if (cameraOperator) cameras.emplace(cameraOperator->cameraId(), cameraOperator);
}

// While the app quits the map is left as it is.
void CameraManagerUGUI::RemoveCamera(CameraOperatorUGUI* cameraOperator)
{
    if (cameraOperator && !App::IsQuitting()) cameras.erase(cameraOperator->cameraId());
}

template <class Visit> void CameraManagerUGUI::forEachLive(Visit visit)
{
    // Walks a copy, because erasing a dead entry from the map itself would break the loop.
    const auto registered = cameras;
    for (const auto& [id, camera] : registered) {
        if (camera && !camera->object().destroyed()) {
            visit(id, *camera);
        } else {
            logWarning("Trying to remove " + toText(id) + " because it wasn't properly removed.");
            cameras.erase(id);
        }
    }
}

void CameraManagerUGUI::TakeCameraStateSnapshot()
{
    if (App::IsQuitting()) return;
    snapshot.clear();
    forEachLive([&](int64_t id, CameraOperatorUGUI& camera) { snapshot[id] = camera.IsCameraActive(); });
}

void CameraManagerUGUI::DisableSnapshottedCameras()
{
    forEachLive([&](int64_t id, CameraOperatorUGUI& camera) {
        if (snapshot.contains(id)) camera.SetCameraState(false);
    });
}

// A camera that isn't in the snapshot is switched off too. With 5 on and 7 off in the snapshot and
// 9 added since, only 5 comes on.
void CameraManagerUGUI::RestoreCameraStateSnapshot()
{
    if (App::IsQuitting() || snapshot.empty()) return;
    forEachLive([&](int64_t id, CameraOperatorUGUI& camera) {
        const auto taken = snapshot.find(id);
        camera.SetCameraState(taken != snapshot.end() && taken->second);
    });
}
