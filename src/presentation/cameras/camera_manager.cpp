/*
 * Opens and closes panels that have a camera of their own, switching the other cameras off
 * meanwhile. A click on a `CameraButtonActivate` reaches a `CameraOperator` by reference or by
 * name, and the operator has the `CameraManager` start a routine. Opening records the cameras, and
 * closing uses that same record to switch them on again, so the order matters. `isRunning` marks a
 * routine in progress and makes closing requests fail.
 */
#include "presentation/cameras/camera_manager.h"

#include "core/company_devices.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "engine/scene/time.h"
#include "engine/ui/selectable.h"

namespace {
constexpr const char* debugOverlay = "DebugOverlay"; // the layer of what developers see above everything
}

Camera* CameraManager::MainCamera()
{
    // Looks for the main camera only while none is held. The result can still be null, so callers
    // have to check it.
    if (!mainCamera) mainCamera = Camera::main();
    if (!mainCamera) logError("CameraManager._MainCamera is null when getting.");
    return mainCamera.get();
}

void CameraManager::refreshCameras()
{
    activeCameras.clear();
    activeDragRigidbodies.clear();
    const bool developer = CompanyDevices::Instance().CompanyDevice();
    for (Camera* camera : Camera::all()) {
        // Left out of the record, the overlay camera is never switched off by a panel.
        if (developer && camera->object().layer() == debugOverlay) continue;
        if (camera->object().tag() == "MainCamera") mainCamera = camera;
        activeCameras.push_back(camera);
        // Added even when it is null, because `switchOthers` relies on the same index meaning the
        // same camera in both lists.
        activeDragRigidbodies.push_back(camera->object().get<DragBody>());
    }
}

void CameraManager::switchOthers(const Camera* camera, bool on)
{
    for (size_t i = 0; i < activeCameras.size(); i++) {
        // A recorded camera may be gone by the time the panel closes.
        if (!activeCameras[i] || activeCameras[i] == camera) continue;
        activeCameras[i]->setEnabled(on);
        if (activeDragRigidbodies[i]) activeDragRigidbodies[i]->setEnabled(on);
    }
}

void CameraManager::DisableCamerasExcept(Camera* camera, float delay, SceneObject& panel)
{
    startRoutine(YieldOperateForward(camera, delay, panel));
}

bool CameraManager::EnableCamerasExcept(Camera* camera, float delay, SceneObject& panel)
{
    // False tells the caller that nothing was started because another switch is still in progress.
    if (isRunning) return false;
    startRoutine(YieldOperateReverse(camera, delay, panel));
    return true;
}

Routine CameraManager::YieldOperateForward(Ref<Camera> camera, float delay, Ref<SceneObject> panel)
{
    isRunning = true;
    panel->setActive(true);
    refreshCameras();
    currentActiveCamera = camera;
    currentActiveSceneObject = panel;
    if (activeCameras.empty()) co_await nextFrame();
    // The panel is already active here while the other cameras stay on for `delay` seconds, so
    // they still draw during its opening.
    co_await seconds(delay);
    switchOthers(camera.get(), false);
    isRunning = false;
}

Routine CameraManager::YieldOperateReverse(Ref<Camera> camera, float delay, Ref<SceneObject> panel)
{
    isRunning = true;
    if (activeCameras.empty()) {
        logError(
            formatText("CameraManager.YieldOperateReverse({0}, {1}, {2}) :: No active cameras were found "
                       "previously...quitting out",
                       camera ? camera->name() : "noCam", delay, panel ? panel->name() : "noGo"));
        refreshCameras();
        isRunning = false;
        co_await nextFrame();
    }
    // Reverses the order of opening: the other cameras come back first, and the panel stays active
    // until the delay is over.
    switchOthers(camera.get(), true);
    co_await seconds(delay);
    if (!isRunning) co_return;
    // The panel may have been destroyed during the wait.
    if (panel) panel->setActive(false);
    currentActiveCamera = nullptr;
    currentActiveSceneObject = nullptr;
    isRunning = false;
}

// -------------------------------------------------------------------------------------------------- panels

CameraManager* CameraOperator::manager(const char* caller) const
{
    const auto manager = CameraManager::Instance();
    if (!manager)
        logError("CameraManager is missing from " +
                 (object().scene() ? object().scene()->name() : std::string()) +
                 ". Please check if it exists and/or add one. :3 [" + caller + "()]");
    return manager.get();
}

void CameraOperator::trace(const char* change) const
{
    if (CompanyDevices::Instance().CompanyDevice())
        CameraManager::cameraDebugTrace += change + toText(Time::frame()) + " " + object().path() + "\n";
}

void CameraOperator::onCreate()
{
    // Subscribed at creation and not at enabling, so that a panel that has since been deactivated
    // can still be opened by name.
    CameraButtonActivate::onOperatorNamed.add(*this, &CameraOperator::onNamed);
}

void CameraOperator::onEnable()
{
    if (!ignoreOnEnable) TurnOn();
}

void CameraOperator::TurnOn()
{
    // Activating the object runs `onEnable`, which calls `TurnOn` again, so going on after it
    // would start the opening twice. With `ignoreOnEnable` that call doesn't come, and the code
    // below activates the object itself.
    if (!object().active() && !ignoreOnEnable && CameraManager::Instance()) {
        object().setActive(true); // comes back here
        return;
    }
    trace("[ccccff]+ ON:[-] ");
    CameraManager* cameras = manager("TurnOn");
    if (!cameras) return;
    object().setActive(true);
    // Kept for closing, where it is again the one camera that `switchOthers` leaves alone.
    camera = object().getBelow<Camera>();
    cameras->DisableCamerasExcept(camera.get(), openDelay, object());
}

bool CameraOperator::TurnOff()
{
    trace("[ffd75f]- OFF:[-] ");
    CameraManager* cameras = manager("TurnOff");
    // False when there is no manager or when it is busy with another switch.
    return cameras && cameras->EnableCamerasExcept(camera.get(), closeDelay, object());
}

bool CameraOperator::TurnOffImmediate()
{
    CameraManager* cameras = manager("TurnOffImmediate");
    return cameras && cameras->EnableCamerasExcept(camera.get(), 0, object());
}

void CameraOperator::onNamed(const std::string& wanted)
{
    // Copies made at run time carry the suffix: "Shop" finds both "Shop" and "Shop(Clone)".
    if (object().name() != wanted && object().name() != wanted + "(Clone)") return;
    if (object().activeInScene())
        TurnOff();
    else
        TurnOn();
}

void CameraButtonActivate::onFirstFrame()
{
    if (auto* button = object().get<Button>()) button->clicked.add(*this, &CameraButtonActivate::OnClick);
}

void CameraButtonActivate::OnClick()
{
    // By name, `state` doesn't count: an operator that matches changes to the opposite of what it
    // is now.
    if (!cameraOperator)
        onOperatorNamed(operatorToMatchName);
    else if (state)
        cameraOperator->TurnOn();
    else
        cameraOperator->TurnOff();
}
