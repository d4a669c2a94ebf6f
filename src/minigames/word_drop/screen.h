#pragma once

#include "core/mono_singleton.h"

class BlurCanvas;
class Button;
class InputEventsHandler;
class MinigameLivesDisplay;
class Text;

// The HUD of the word drop: the count of scoops, the lives and the pause menu. It also holds the input
// handler.
class WordDropUIController : public MonoSingleton<WordDropUIController> {
public:
    Ref<SceneObject> canvas, pauseCanvas, blur;
    Ref<BlurCanvas> blurCanvas;
    Ref<Button> pauseButton, resumeButton, quitButton;
    Ref<MinigameLivesDisplay> minigameLivesDisplay;
    Ref<Text> scoopsDisplay;
    Ref<InputEventsHandler> inputEventsHandler;

    void UpdateScoopsDisplay(int scoops);
    void UpdateLivesDisplay(int lives);
    void ToggleUI(bool show) { canvas->setActive(show); }
    void OnClick_Pause() { pause(true); }
    void OnClick_Resume() { pause(false); }
    void OnClick_Quit();

    void onFirstFrame() override;

    // Nothing in the game uses this.
    InputEventsHandler& GetInputEventsHandler() const;

private:
    void pause(bool paused);
};
