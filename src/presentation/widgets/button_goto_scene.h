#pragma once

#include "app/scene_type.h"
#include "presentation/widgets/my_button.h"

// A button that leads into another part of the app.
class ButtonGotoScene : public MyButton {
public:
    SceneType sceneIndex = SceneType::Bootstrap;
    bool abortDailyChallenge = false;

    void OnButtonClick() override;
};
