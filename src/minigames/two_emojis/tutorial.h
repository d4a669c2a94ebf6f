#pragma once

#include "core/mono_singleton.h"

class Button;

// The tutorial: the first phrase is spelled letter by letter, with a hand that points to the next one.
class Vudi2ZivodiFTUXManager : public MonoSingleton<Vudi2ZivodiFTUXManager> {
public:
    Ref<SceneObject> FTUXText, FTUXHand;
    Ref<Button> hintButton;
    bool ftux = false;        // it runs: only the next letter counts
    bool checkedFTUX = false; // it was completed

    void StartFTUX();
    void HideHand();
    void ResetFTUXTimer() { timer = 0; }
    void EndFTUX();
    void ShowHand(SceneObject* tile);

    void onFirstFrame() override;
    void onFrame() override;

private:
    float timer = 3; // seconds without a tap
    bool counting = false;

    Routine ShowFTUXElements();
    Routine DelayEnablingHintButton();
};
