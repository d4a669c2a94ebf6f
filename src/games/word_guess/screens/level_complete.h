#pragma once

#include "engine/scene/component.h"
#include "games/shared/screens/titles_popup.h"

class Button;
class Canvas;
class Image;
class LVRewardedVideoUI;
class Particles;
class ProgressBar;
class Text;

using VRKContinueButton = WordSearch::ContinueButton;

// The level-complete window, which celebrates a found word. The guess row comes over from the game's screen
// and stays in sight, enlarged, between the title and how far the chapter is; the last level of a chapter
// shows the reward instead.
class VRKLevelComplete : public Component {
public:
    Ref<Canvas> canvasOnTop; // holds the word
    Ref<Particles> particles;
    Ref<CanvasGroup> titleCanvasGroup;
    Ref<SceneObject> titleScaleCenter;
    float titleShowDelay = 0.8f;
    Ref<CanvasGroup> chapterProgressCanvasGroup;
    Ref<Image> levelTitle, chapterTitle;
    Ref<SceneObject> raysAndGraphicsGroup, levelGroup, chapterGroup;
    Ref<Text> currentChapterText, chapterProgressText, chapterCompleteRewardText;
    Ref<ProgressBar> chapterProgressSlider;
    Ref<Button> collectButton;
    Ref<VRKContinueButton> continueButton;
    Ref<SceneObject> overallSizeContainer, titleObjectsRoot;
    Ref<SceneObject> CoinRewardGroup;
    Ref<SceneObject> postLevelRewardedButton;
    Ref<LVRewardedVideoUI> rewardedVideoUI;
    bool isQuitting = false;

    void SetDisplay(int chapterNumber, float chapterProgress, bool isLastLevelInChapter);
    void OnContinueButtonClick() { Continue(); }
    void OnCollectClicked() { Continue(); }
    void Continue();
    void CloseWindow();
    void AdjustUIScaling();
    void ReparentInputWord();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onQuit() override { isQuitting = true; }

    // Nothing in the game uses this.
    bool IsShowing() const { return isShowing; }

private:
    bool isShowing = false;

    void borrowInputWord();
    void offerVideo(bool possible);
    Routine celebrate();
};

// A lighter form of the level-complete message, for a screen that goes on below it.
class LevelCompletePopup_Vorrowick : public WordSearch::TitlesPopup {
public:
    using Popup::SetDisplay;
    void Show(bool animate, bool isLastLevelInChapter)
    {
        SetDisplay(true, animate, false, isLastLevelInChapter);
    }
    void SetDisplay(bool display, bool animate, bool force, bool isLastLevelInChapter);
};
