#pragma once

#include "games/shared/popup.h"

class Button;
class ExtraProgress;
class Text;

namespace WordSearch {

class GridItemAnimation;
class LevelInfo;
class LevelCompletePopup;
class WordTextMessage;

// Leads on from the popup. It comes late, and only once no message is to be read any more; it may also close the
// popup by itself.
class WSContinueButton : public Component {
public:
    Ref<LevelCompletePopup> popup;
    bool autoContinue = false;
    float autoTime = 0.5f;
    bool allowSkip = true; // a tap counts although it closes by itself
    Ref<CanvasGroup> canvasGroup;
    Ref<Button> button;
    float appearDelay = 1;
    Ref<WordTextMessage> wordTextMessage;

    void SetAutoContinue(float time);
    void ContinueClicked();
    void HideCompletePopup();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    Routine fadeIn();
};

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
