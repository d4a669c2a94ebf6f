#pragma once

#include "games/shared/screens/popup.h"

class ExtraProgress;
class Text;

namespace WordSearch {

class GridItemAnimation;
class LevelInfo;
class WordTextMessage;

using WSContinueButton = ContinueButton;

// What stands over the board after the last word: "LEVEL COMPLETE", letter by letter, and how far the chapter is.
class LevelCompletePopup : public Popup {
public:
    Ref<GridItemAnimation> levelText, chapterText, completeText;
    Ref<WSContinueButton> continueButton;
    Ref<CanvasGroup> progressCanvasGroup;
    Ref<ExtraProgress> progress;
    Ref<Text> text_progress;

    void Show(bool animate, const LevelInfo& levelInfo);
    bool IsShowing() const { return showing; } // until the player goes on
    void OnContinueButtonClick() { Continue(); }

private:
    bool showing = false;
    void Continue();
    Routine hideWithTitle();
};

LevelCompletePopup& addLevelCompletePopup(SceneObject& screen, WordTextMessage& message);

} // namespace WordSearch
