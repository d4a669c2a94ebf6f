#pragma once

#include "core/mono_singleton.h"

class Button;
class CanvasGroup;
class MinigameLivesDisplay;

// The screen around the twisty arrow's wheel: it takes the taps, and shows the hearts, the marks for right
// and wrong, the instruction and the pause.
class TwistyUIController : public MonoSingleton<TwistyUIController> {
public:
    Ref<CanvasGroup> MainCanvas, GameScreen;
    Ref<SceneObject> PauseScreen, InfoText, CheckMark, XMark;
    Ref<Button> TapArea, ButtonContinue, ButtonQuit, ButtonResume;
    Ref<MinigameLivesDisplay> HeartsDisplay;

    void ShowCheck() { showMark(*CheckMark); }
    void ShowX() { showMark(*XMark); }
    void HideFeedbacks();
    void UpdateUIHearts(int hearts);
    void SetActiveInfoText(bool active) { InfoText->setActive(active); }
    void OnTapped();
    void OnPauseClicked() { showPause(true); }
    void OnQuitButtonClicked();
    void OnResumeButtonClicked() { showPause(false); }
    void OnRestartClicked() { showPause(false); }
    void OnContinueButtonClicked();
    void OnPlayingStateChanged(bool isPlaying);
    void TogglePopupWindow(bool showingPopup);

    void InitMonoSingleton() override;

private:
    void showMark(SceneObject& mark);
    void showPause(bool paused);
};
