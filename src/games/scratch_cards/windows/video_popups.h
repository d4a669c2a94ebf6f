#pragma once

#include "games/scratch_cards/sweepstakes/bank.h"
#include "presentation/widgets/networked_button.h"
#include "social/advertising/ads.h"

class Notification;

// The popup of the rewarded videos. Some videos earn a cent of scratch cash. How many were watched is
// remembered until the server has paid it.
class GLXVideoAdsPopup : public Component {
public:
    Ref<SceneObject> group_start, WatchGroup, incompleteGroup;
    Ref<Text> desc_text, WatchSection;
    Ref<UGUINetworkedButton> watchVideoButton, watchAnotherButton;
    Ref<Button> closeWatchVideoPopupButton, closeIncompletePopupButton;
    HeyZapAdTag initTag = HeyZapAdTag(0);

    static int numberOfAdsWatched();
    static void setNumberOfAdsWatched(int watched);
    void SetUp();
    void Close();
    void CloseSorry() { SetUp(); }
    void OnVideoResponse(const Notification& notification);

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override { on("OnVideoResponse", &GLXVideoAdsPopup::OnVideoResponse); }

    // Nothing in the game uses this.
    void InitWithTag(HeyZapAdTag tag) { initTag = tag; }

private:
    static int videosPerReward();
    void OnWatchVideoClick(bool connected);
    void showProgress();
    static void claimReward();
};

// Shows what was earned and counts it up.
class GLXGotScratchCashPopup : public Component {
public:
    Ref<KitButton> collectButton;
    Ref<Text> scratchCashAmount;
    Ref<ScratcherGame::ScratcherBankController> myBank;

    void SetScratchCashAmount(int centsToAdd, bool showVideoAdOnClose);
    void countUpFrom(const Decimal& dollars); // for what is in the balance already
    void OnClick_Collect();
    void onCreate() override;
    void onEnable() override;

private:
    bool showVideoOnClose = false;
    std::optional<Decimal> balanceBefore;
};
