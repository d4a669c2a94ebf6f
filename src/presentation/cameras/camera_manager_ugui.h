#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/canvas.h"

#include <map>

// Stands beside a camera of the interface, so that a feature that fills the screen can switch it off
// meanwhile.
class CameraOperatorUGUI : public Component {
public:
    Ref<Canvas> raycaster; // the canvas that goes off with it; none: the first one below it

    bool IsCameraActive();
    void SetCameraState(bool state); // with the touches of its canvas
    int64_t cameraId();

    void onEnable() override;
    void onDestroy() override;

private:
    Ref<Camera> camera;
    bool looked = false;
    void look();
};

// Remembers which cameras of the interface were on while a feature fills the screen: taken before it opens,
// switched off when it stands, restored when it closes.
class CameraManagerUGUI : public MonoSingletonSelfGenerating<CameraManagerUGUI> {
public:
    void AddCamera(CameraOperatorUGUI* cameraOperator);
    void RemoveCamera(CameraOperatorUGUI* cameraOperator);
    void TakeCameraStateSnapshot();
    void DisableSnapshottedCameras();
    void RestoreCameraStateSnapshot();

    // The first camera makes it, maybe while the scene before its own is still the active one.
    void onCreate() override { object().surviveLoads(); }

private:
    std::map<int64_t, Ref<CameraOperatorUGUI>> cameras;
    std::map<int64_t, bool> snapshot;
    template <class Visit> void forEachLive(Visit visit);
};
