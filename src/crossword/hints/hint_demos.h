#pragma once

#include "engine/scene/component.h"

class Button;
class Camera;
class Text;

// The tutorial popup of a hint: a copy of its button, for free, lies exactly over the real one on the
// darkened screen, and pressing it uses the hint once.
class LVHintButtonDemoPopup : public Component {
public:
    Ref<SceneObject> Transform_UseHint; // the copy
    Ref<Button> Button_UseHint;
    Ref<Text> hintCostText;
    Ref<SceneObject> targetButtonObject; // the real one

    static bool CheckAvailable();

    virtual void SetupButton();
    virtual void SetPosition();
    virtual void OnClick_UseHint();
    void RefreshPosition();

    void receivers(Receivers& on) override;
    void onCreate() override;
    void onFirstFrame() override { SetupButton(); }
    void onEnable() override;
    void onDisable() override;
    void onRectChanged() override { layoutChanged(); }

protected:
    bool acceptKeyInput = false; // until the hint is used
    Camera* mainCamera() const;
    void listenTo(SceneObject* target);

private:
    Ref<Camera> canvasCamera;
    RoutineHandle waitSetPosition;

    void layoutChanged();
    Routine place();
    Routine hold();
};

// The tutorial popup of the mega hint: a free copy of its button lies over the real one.
class LVHintMegaDemoPopup : public LVHintButtonDemoPopup {
public:
    void SetupButton() override;
    void OnClick_UseHint() override;
};

// The tutorial popup of the picker hint: a free copy of its button lies over the real one and opens the
// picker. Its text appears after `textDelay` seconds.
class LVHintPickerDemoPopup : public LVHintButtonDemoPopup {
public:
    float textDelay = 0;
    Ref<Text> delayedText;

    void SetupButton() override;
    void OnClick_UseHint() override;
    void onFirstFrame() override;

private:
    Routine start();
};
