#pragma once

#include "engine/motion/tween.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/buttons.h"

class CanvasGroup;

// The level-complete popup: it tells how far the player is through the chapter, and what its end brings. A
// panel of the game screen, not a window: the screen waits until it isn't showing any more. The coins have
// been credited by then.
class LevelCompletePopup_Halvorine : public Component {
public:
    Ref<CanvasGroup> mainGroup, levelClearGroup, progressCanvasGroup, rewardCanvasGroup, tapToContinue,
        collectGroup;
    Ref<Text> titleText, chapterNumber, chapterProgress, rewardAmount;
    Ref<ProgressBar> progressBar;
    Ref<GridCoinCollectAnimationInstantiator> coinAnimation;
    Ref<Image> hexRingImage;
    Ref<CanvasGroup> hexRingCanvasGroup;
    std::vector<Ref<Image>> hexRings;
    bool isShowing = false;
    float fadeDuration = 0.8f, progressAnimationDuration = 1;
    std::string chapterNumberFormat = "CHAPTER {0}", chapterProgressFormat = "{0}%";

    void Show(int level, int chapter, int firstLevelInChapter, int lastLevelInChapter);
    void OnContinueButtonClick();
    void OnCollectButtonClick();

private:
    Tween introSeq;

    void reset();
    Sequence CreateEndFlowSequence(bool chapterClear);
};
LevelCompletePopup_Halvorine& addLevelCompletePopup(SceneObject& screen);
