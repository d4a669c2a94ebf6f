#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"

class ExtraProgress;
class GridCoinCollectAnimationInstantiator;
class rotate;

namespace Duskembly {

// The popup that names the level and its goals before it begins.
class WRFLevelIntroPopup : public Component {
public:
    Ref<Text> levelLabel;
    Ref<SceneObject> displayContainer;
    Ref<Button> buttonClose;

    void Init();
    void OnCloseClicked() { object().setActive(false); }
    void onCreate() override;
    void onEnable() override { Init(); }
};

// The popup after a level: how far the chapter has come, and when it is done its reward, which is the
// player's already.
class WRFLevelClearPopup : public Component {
public:
    Ref<Image> background;
    Ref<CanvasGroup> contentGroup;
    Ref<Image> rainbowProgressOutline; // turns the faster the further the chapter has come
    Ref<Text> chapterIndexText, rewardAmountText, chapterProgressBarText;
    Ref<ExtraProgress> chapterProgressBar;
    Ref<SceneObject> levelClearContent, chapterClearContent, freeCoinGroup;
    Ref<Button> continueButton;
    Ref<GridCoinCollectAnimationInstantiator> coinAnimation;
    bool chapterComplete = false;

    void Setup(bool isChapterComplete, int chapterId, int chapterPlayerLevel, int chapterMinLevel,
               int chapterMaxLevel);
    void OnCollectPressed();
    void OnContinuePressed();
    void onEnable() override;

private:
    float shown = 0;
    void showProgress(float share);
};

// The game-over screen, after giving up: play on, or begin anew for a life.
class WRFGameOverScreen : public Component {
public:
    Ref<SceneObject> displayContainer;
    Ref<Button> buttonKeepPlaying, buttonRestartLevel;
    Ref<Image> background;
    Ref<CanvasGroup> contentGroup;

    void OnClickKeepPlaying() { object().setActive(false); }
    void OnClickRestartLevel();
    void onCreate() override;
    void onEnable() override;
};

} // namespace Duskembly
