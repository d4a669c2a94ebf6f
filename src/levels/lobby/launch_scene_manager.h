#pragma once

#include "engine/scene/component.h"

// Sits in the lobby. It starts the menu's music and, once the first screen stands, has the running edition's
// levels made ready.
class LVLaunchSceneManager : public Component {
public:
    void DoLevelsDataRequest();

    void onCreate() override;
    void onFirstFrame() override;
    void receivers(Receivers& on) override { on("OnDeferredReady", &LVLaunchSceneManager::OnDeferredReady); }

private:
    bool doneThisBefore = false;
    void OnDeferredReady();
};
