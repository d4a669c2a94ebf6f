#pragma once

#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

class Button;
class Text;

// The popup that tells what the extra chapter event brings, and how long it lasts.
class LVExtraChapterRewardsPopup : public Component {
public:
    Ref<Button> CloseButton, PlayButton;
    Ref<Text> descriptionText, timeRemainingText;

    void Init(bool particpating);
    void UpdateTimeRemaining();
    void PressCloseButton();
    void PressPlayButton();
    void onCreate() override;
    void onEnable() override;
};

// After a level, once its window is there: reminds of the factor and the time that is left. A touch beside it
// takes it away.
class LVExtraChapterEventProgressPopup : public Component, public PressHandler, public EnterHandler {
public:
    Ref<Text> timeRemainingText, currentMultiplierText;
    Ref<SceneObject> banner;
    bool canClick = false;
    int frameSkips = 0;

    void onFirstFrame() override;
    void onFrame() override;
    void onPress(PointerEvent&) override { holdOn(); }
    void onEnter(PointerEvent&) override { holdOn(); }
    void onExit(PointerEvent&) override { canClick = true; }

private:
    Routine show();
    void holdOn();
};
