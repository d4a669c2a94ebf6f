#pragma once

#include "engine/scene/scene_object.h"

class Button;
class CanvasGroup;
class InputEventsHandler;

// The UI around the track: the steering input, the pause and the tutorial.
class SnakeBlockUIController : public Component {
public:
    Ref<InputEventsHandler> dragInput;
    Ref<CanvasGroup> mainCanvasGroup;
    Ref<SceneObject> pauseCanvas, FtuxUI;
    Ref<Button> quitCanvasButton, resumeCanvasButton;
    bool showingFtux = false;

    InputEventsHandler& GetDragInput() const;
    void ShowFTUX();
    void HideUIForPopup(bool showingPopup);
    void UpdateUI(bool paused);
    void DragInput_HandleDragAction(float amount);
    void OnClick_Pause();
    void OnClick_Resume();
    void OnClick_Quit();
    void onFirstFrame() override;

    // Nothing in the game uses these.
    void OnClick_Fail();
    void OnClick_Win();
};
