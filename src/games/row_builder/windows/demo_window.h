#pragma once

#include "engine/draw/image.h"
#include "levels/tutorial/ftux_demo_window.h"

#include <array>

namespace Cobblerush {
class TileSlot;
}

// The tutorial, which shows a new player which two tiles to swap: a hand drags from one to the other, over
// and over.
class CobblerushFTUXDemoWindow : public FTUXDemoWindow {
public:
    Ref<Image> handCursor, background;
    std::array<Ref<Image>, 3> masks; // frames around the tile to move, one for each step
    Ref<SceneObject> SkipTutorialBtn;
    std::array<Ref<SceneObject>, 3> startPoints, endPoints; // of the hand

    void OnSkipTutorialClick();
    void CloseWindow();
    void onCreate() override;
    void onEnable() override;

private:
    Ref<SceneObject> start, end;
    int state = 5; // 0 to 2: the first level; 3 and 4: the second one; from 5 on there is nothing to show
    RoutineHandle progressing;

    void ProgressSoon();
    Routine Progress();
    void showFirstStep(size_t i);
    void showSecondStep();
    void close();
    void PlaceMask(const Cobblerush::TileSlot* slot, SceneObject& mask);
    void AnimateCursor();
};
