#pragma once

#include "engine/base/values/decimal.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"

enum class SceneType;
class Button;
class ExtraProgress;
class GridCoinCollectAnimationInstantiator;

// The popup after a level: how far the chapter is.
class CRHLevelClearPopup : public Component {
public:
    Ref<ExtraProgress> progress;
    Ref<Text> text_progress, text_chapter, text_chapter_shadow;
    Ref<SceneObject> chapter_progress_group;
    Ref<Button> continueButton;

    void show(int chapter, int level, int levels);
    void OnClick_TapToContinue();
    void onEnable() override;
};

// The popup after a chapter or the daily challenge: its reward, which is the player's already.
class CRHChapterClearPopup : public Component {
public:
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    Ref<Button> collectButton;
    Ref<Text> title, rewardAmount;

    void OnCollectClicked();
    void OnCoinsAnimFinished();
    void onCreate() override;
    void onEnable() override;

private:
    Decimal curr_reward;
};

// The light over the scenery: the lobby has the evening sun, the game is calmer.
class CRHBackgroundSwapper : public Component {
public:
    Ref<Picture> MainMenuBackground, GameplayBackground;
    Ref<Image> backgroundImage;

    void OnSceneChange(SceneType sceneType);
    void onCreate() override;
};
