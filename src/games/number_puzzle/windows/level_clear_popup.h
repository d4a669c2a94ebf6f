#pragma once

#include "games/number_puzzle/rules/difficulty.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/buttons.h"

// The level-clear popup, with what a solved puzzle gave: the stars one by one, the level that they fill, the
// coins of each level gained. All of it is recorded already; the window counts up from how it was before.
// Then the next puzzle, or home.
class NumbrelleLevelClearPopup : public Component {
public:
    Ref<Image> paper;
    Ref<CanvasGroup> titleGroup, infoGroup, starStreakGroup, homeButtonGroup, newNumbrelleGroup;
    std::vector<Ref<Image>> backgroundHexagons;
    Ref<Text> timerText, difficulty;
    std::vector<Ref<SceneObject>> stars;
    Ref<Text> currentLevelText, levelProgressPercentage;
    Ref<ProgressBar> levelProgress;
    Ref<KitButton> sameDifficultyButton, higherDifficultyButton, homeButton;
    Ref<Text> sameDifficultyText, higherDifficultyText;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    float starIntervalDuration = 0.5f;

    void OnClick_SameDifficulty();
    void OnClick_HigherDifficulty();
    void OnClick_Home();
    void Continue(Difficulty next);

    void onCreate() override;
    void onEnable() override;

private:
    int currentLevel = 0, currentStar = 0, starsRequired = 1;
    bool levelUpAnimationInProgress = false;

    void InitialSetup();
    void showProgress();
    Routine UpdateUI();
    Routine FanOut();
    Routine AddStar();
    Routine DoLevelUpAnimation();
    void FlashAndRotate(Image& hexagon);
};
