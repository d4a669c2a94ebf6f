#pragma once

#include "core/mono_singleton.h"
#include "engine/motion/tween.h"

#include <string>
#include <vector>

class Button;
class CanvasGroup;
class Graphic;
class Text;

// The tutorial's hand, which shows the way over some balloons, again and again. It lies on their grid.
class WordBalloonFTUXPointer : public Component {
public:
    Ref<Graphic> pointerGraphic;
    void MoveAlong(Vec2 start, Vec2 end, float moveAlongDuration, Repeat loop = Repeat::Restart,
                   Ease ease = Ease::Linear);
    void Stop();

private:
    Tween pointerMoveSeq;
};

// The screen around the word balloons: the theme, messages, the buttons for a hint and for resetting the
// board, and the pause. It also runs the tutorial.
class WordBalloonUIController : public MonoSingleton<WordBalloonUIController> {
public:
    Ref<Text> categoryLabel, flyoutLabel, ftuxMessageBlurb;
    Ref<CanvasGroup> levelCompleteOverlay, flyoutGroup, pauseOverlayGroup;
    Ref<Button> hintButton, resetBoardButton, newBoardButton, resumeButton, quitButton;
    Ref<WordBalloonFTUXPointer> ftuxPointer;

    void ShowFlyoutStatus(const std::string& message);
    void OnMinigameBegin();
    void OnMinigameEnd();
    void OnLevelComplete();
    void ProceedToNewLevel();
    void OnHintClicked();
    void OnPauseClicked();

    void StartFTUX();
    void ShowFTUXStep();
    void OnFTUXWordProcessed(bool isWordValid, std::string processedWord);
    void FtuxSetGridInteractable(bool blanketState, const std::vector<int>& exclusionList);
    void FtuxHighlightAction();
    void EndFTUX();

    void InitMonoSingleton() override;

private:
    Tween flyoutGroupSeq;
    Routine complete();
};
