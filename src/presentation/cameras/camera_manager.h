#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/draw/canvas.h"

#include <string>
#include <vector>

// Nothing in the game uses the classes of this file.

// Lets panels that cover everything be drawn alone: a moment after one has opened all other cameras are
// switched off, and they return when it closes.
class CameraManager : public MonoSingleton<CameraManager> {
public:
    // On developer devices each panel that turns on or off leaves a line here.
    inline static std::string cameraDebugTrace;

    std::vector<Ref<Camera>> activeCameras;            // as they were when a panel last opened
    std::vector<Ref<Component>> activeDragRigidbodies; // beside each of them, or none

    void DisableCamerasExcept(Camera* camera, float delay, SceneObject& panel);
    // Refused while another change is under way.
    bool EnableCamerasExcept(Camera* camera, float delay, SceneObject& panel);

    static Camera* MainCamera();
    Camera* CurrentlyActiveCamera() const { return currentActiveCamera.get(); }
    SceneObject* CurrentlyActiveSceneObject() const { return currentActiveSceneObject.get(); }

private:
    inline static Ref<Camera> mainCamera;
    Ref<Camera> currentActiveCamera;
    Ref<SceneObject> currentActiveSceneObject;
    bool isRunning = false;

    Routine YieldOperateForward(Ref<Camera> camera, float delay, Ref<SceneObject> panel);
    Routine YieldOperateReverse(Ref<Camera> camera, float delay, Ref<SceneObject> panel);
    void refreshCameras();
    void switchOthers(const Camera* camera, bool on);
};

// What lets the finger drag a camera about: the scenes' input handling puts it beside the camera.
class DragBody : public Component {};

// A covering panel with a camera of its own.
class CameraOperator : public Component {
public:
    float openDelay = 0.7f, closeDelay = 0.1f;
    Ref<Camera> camera; // the first one below the panel, taken when it turns on
    bool ignoreOnEnable = false;

    void TurnOn();
    bool TurnOff();
    bool TurnOffImmediate();

    void onCreate() override;
    void onEnable() override;

private:
    void onNamed(const std::string& name);
    CameraManager* manager(const char* caller) const;
    void trace(const char* change) const;
};

// A button that turns a panel on or off: the one it knows, or all that have a name.
class CameraButtonActivate : public Component {
public:
    Ref<CameraOperator> cameraOperator;
    bool state = true;
    std::string operatorToMatchName;
    inline static Event<std::string> onOperatorNamed;

    void onFirstFrame() override;
    void OnClick();
};
