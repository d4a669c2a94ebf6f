#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/ui/selectable.h"
#include "games/crossword_fill/board/grid.h"
#include "levels/tutorial/ftux_demo_window.h"

// The tutorial, which leads a new player through the first levels: one answer after the other and its slot
// stay bright, while a hand drags the one to the other again and again.
class HalvorineFTUXDemoWindow : public FTUXDemoWindow {
public:
    Ref<Image> handCursor;
    Ref<Button> skipTutorialBtn;
    std::vector<Ref<SceneObject>> pushedObjs; // what lies above the dark
    Ref<SceneObject> mask;
    int index = 0; // of the answer that is shown
    Ref<Canvas> parentCanvas, gameUICanvas;
    Vec2 cursorStartPos, cursorEndPos;

    void EnableMask();
    bool GetNextWordAndCheckForComplete();
    void SetupWord();
    void PushToTop(SceneObject& object);
    static Vec2 GetPositionFromAnotherCamera(Vec2 point, const Camera& from, const Camera& to);
    void AnimateCursor();
    void FieldAnswered();
    void ResetBackPushedObjs();
    void CloseWindow();
    void OnSkipTutorialClick();

    void onCreate() override
    {
        skipTutorialBtn->clicked.add(*this, &HalvorineFTUXDemoWindow::OnSkipTutorialClick);
    }
    void onEnable() override;
    void onDisable() override { cleanUp(); }

private:
    Routine NextStep();
    void cleanUp();
};
