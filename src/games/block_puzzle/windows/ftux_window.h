#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"
#include "engine/ui/selectable.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "levels/tutorial/ftux_demo_window.h"

#include <optional>

namespace Duskembly {

// Shows one step of the tutorial: it dims the game but for what the step is about, and lets a hand drag the
// shape to its place, or says a word in a bubble.
class WRFFTUXDemoWindow : public FTUXDemoWindow {
public:
    Ref<Image> handCursor;
    Ref<SceneObject> bubbleObject;
    Ref<Image> bubbleTipImageDown, bubbleTipImageUp;
    Ref<Text> bubbleHeader;
    std::vector<Ref<Text>> bubbleLabel;
    Ref<Button> bubbleButton;
    Ref<SceneObject> groupButton, groupNoButton;
    Ref<SceneObject> skipButton;
    FtuxId currentFtuxFlag = FtuxId::NONE;

    void ShowFTUXStep(FtuxId step); // at the end of the frame
    void DisplayFTUXStep(FtuxId step);
    void ShowSpeechBubble(const std::string& header, const std::string& body, std::optional<Vec3> position,
                          bool noButton);
    void HideSpeechBubble() { bubbleObject->setActive(false); }
    void MovePointerAlong(Vec2 start, Vec2 end, float duration, Repeat loopType, Ease ease);
    static Vec2 WorldToCanvasPosition(const SceneObject& canvas, Vec2 world);
    void CloseWindow(bool immediate);
    void OnSkipTutorialClick();

    void onCreate() override;
    void onDestroy() override;

    // Nothing in the game uses this.
    void CloseWindow() { CloseWindow(false); }

private:
    Tween pointerMoveSeq;
    bool isLifted = false; // what the step is about; showing it again only places hand and bubble

    void OnPowerupUsed(PowerUpType) { CloseWindow(false); }
    void OnPowerupMode(bool) { CloseWindow(true); }
    Routine displayLater(FtuxId step);
    void lift(const std::vector<Ref<SceneObject>>& content);
    void showMove(FtuxId step);
    void showPowerup(FtuxId step);
    void showBlocks(FtuxId step);
    void showGoal(FtuxId step);
};

} // namespace Duskembly
