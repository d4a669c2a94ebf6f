#pragma once

#include "core/util/timers.h"
#include "engine/base/values/vec.h"

class Button;
class GridCoinCollectAnimationInstantiator;
class Image;
class Text;
class UGUINetworkedButton;
struct DailyBonusRevealedRewardInfo;

// The daily bonus popup: gifts of which the player opens one a day; a video gives another choice. What was
// found lives in the manager, so that the popup shows the same when it comes back.
class LVDailyBonusPopup : public FrameSkipper {
public:
    Ref<SceneObject> rewardsParent; // its children are the gifts
    Ref<Text> pickARewardText;
    Ref<SceneObject> pickAnotherGroup, loadingVideoAnimation, watchVideoSprite;
    Ref<UGUINetworkedButton> pickAnotherButton;
    Ref<Button> buttonContinue, closeButton;
    Ref<SceneObject> rewardDisplay;
    Ref<Text> rewardDiplayText;
    Ref<GridCoinCollectAnimationInstantiator> coinCollector;

    void OnRewardButtonClick(SceneObject& reward) { rewardBtn = reward; }
    void OnRewardButtonConnectionClick(bool connected);
    void OnClick_PickAnotherButton(bool connected);
    void OnClick_CloseButton();
    void OnClick_ContinueButton() { OnClick_CloseButton(); }
    void ClosePopup();
    void UpdateDailyBonusUI();
    void UpdateReward(const DailyBonusRevealedRewardInfo* info);
    void ShowPickAnotherGroup();
    void HidePickAnotherGroup();
    void ShowPickRewardText();
    void OnCoinsAnimFinished();

    void onCreate() override;
    void onEnable() override;
    void receivers(Receivers& on) override
    {
        on("UpdateDailyBonusUI", &LVDailyBonusPopup::UpdateDailyBonusUI);
    }

protected:
    void UpdateLogic() override; // a video may have become ready

private:
    Ref<Image> currentRevealedReward;
    Color originalRewardCol;
    Ref<SceneObject> rewardBtn;
    bool coinsFly = false;
};
