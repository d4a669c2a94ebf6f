#pragma once

#include "core/mono_singleton.h"
#include "engine/motion/tween.h"
#include "minigames/image_quiz/letters.h"

class CanvasGroup;

// The picture, and the marks that lie over it after an answer.
class ImageQuizClueDisplay : public Component {
public:
    Ref<CanvasGroup> clueGroup;
    Ref<Image> picture, rightOverlay, wrongOverlay;
    void UpdateClueDisplay();
    void SetImage(Picture* image);
    void ToggleResultOverlay(bool isVisible, bool isCorrect);

    // Nothing in the game uses this.
    void FadeDisplay(float alpha, float duration);

private:
    Vec2 preferred;
    Tween fade;
    void ResizeImage();
};

// A loading indicator of hopping dots.
class ImageQuizLoadingIndicator : public Component {
public:
    std::vector<Ref<Image>> dots;
    void Show(bool isVisible);

private:
    std::vector<Tween> hops;
};

// The screen of the image quiz: the picture, the word, the letters and the hint button. It also shows the
// loading indicator, the error when loading fails, the pause and the tutorial.
class ImageQuizUIController : public MonoSingleton<ImageQuizUIController> {
public:
    Ref<CanvasGroup> gameplayGroup;
    Ref<ImageQuizClueDisplay> clueDisplay;
    Ref<ImageQuizDisplayWord> wordInput;
    Ref<ImageQuizLetterButtonGrid> letterGrid;
    Ref<Button> hintButton, resumeButton, quitButton;
    Ref<ImageQuizLoadingIndicator> loadingIndicator;
    Ref<SceneObject> pauseOverlay, ftuxMessage;
    Ref<ImageQuizFTUXPointer> pointer;
    bool IsGameInputAllowed = false;

    void OnMinigameDataLoadBegin();
    void OnMinigameDataLoadComplete(bool success);
    void PlayMinigame();
    void ShowLoadErrorMessage();
    void DisplayLevel();
    void OnLevelComplete();
    void OnMinigameEnd();
    void OnMinigameContinue();
    void OnHintButtonClicked();
    void OnPauseClicked();
    void OnResumeClicked() { pauseOverlay->setActive(false); }
    void OnQuitClicked();
    void TogglePopup(bool showing);

    void StartFTUX();
    void ShowFTUXStep();
    void EndFTUX();

    void InitMonoSingleton() override;

    // Nothing in the game uses these.
    ImageQuizDisplayWord& WordInputDisplay() const { return *wordInput; }
    ImageQuizLetterButtonGrid& LetterButtonGrid() const { return *letterGrid; }

private:
    int previousFtuxStep = -1;
    Routine right();
    Routine wrong();
    Routine showNext();
    void highlight(int position);
};
