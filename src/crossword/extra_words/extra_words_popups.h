#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class CanvasGroup;
class ExtraProgress;
class GridCoinCollectAnimationInstantiator;
class Text;

// The extra words found in this level, in editions where each becomes a golden apple.
class LVExtraWordsFoundPopup : public Component {
public:
    Ref<Button> infoButton, closeButton;
    Ref<Text> wordListingLabel;

    void Initialize();
    void OnInfoClicked();
    void OnCloseClicked();

    void onFirstFrame() override;
};

// What extra words are. Closing it leads back to the window it was opened from.
class LVExtraWordsInfoPopup : public Component {
public:
    std::function<void()> onClosePopup;
    void Init(std::function<void()> onClose) { onClosePopup = std::move(onClose); }
    void onDisable() override;
};

// The pot that extra words fill in the other editions. When it is full it pays coins, and the next one is
// larger.
class LVExtraWordsPopup : public Component {
public:
    Ref<Button> button_info, button_close, button_collect;
    Ref<Text> rewardAmount, text_progress;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;
    Ref<ExtraProgress> progress;
    std::vector<Ref<SceneObject>> collectable_objects, uncollectable_objects; // seen while it is full or not
    Ref<SceneObject> idleAnimation, collectAnimation;                         // each may be missing

    virtual void UpdateUI();
    virtual void OnClick_Collect();
    void OnClick_Info();
    void OnClick_Close();
    void OnCoinsAnimFinished() { UpdateUI(); }
    void StopExtraAnimation();
    void ShowIdleAnimation();
    static void build(SceneObject& window, LVExtraWordsPopup& popup);

    void onCreate() override;
    void onEnable() override { UpdateUI(); }

protected:
    Decimal curr_reward;
    virtual void emptyPot(); // when its coins are collected

private:
    Routine showAnima(Ref<CanvasGroup> group);
};
