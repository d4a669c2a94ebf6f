#pragma once

#include "core/notification_center.h"
#include "engine/scene/component.h"

class ExtraProgress;
class LVFreeHintPopup;
class Particles;
class Text;
class UGUINetworkedButton;

// Comes after each level but the last of a chapter: it shows how far the player is in the chapter, and now
// and then one offer. The level controller queues it and calls `Init`; going on hands control back to the
// controller.
class LVLevelClearPopup : public Component {
public:
    enum class OfferButton { None, RewardedVideo, CollectionTile, AdsControl };

    static inline bool shown = false; // while one is

    Ref<ExtraProgress> progress; // of the chapter
    Ref<Text> text_progress, text_chapter, text_chapter_shadow;
    Ref<SceneObject> chapter_progress_group;
    Ref<UGUINetworkedButton> postLevelRewardedButton, postLevelAlphabetButton,
        postLevelAdControlButton; // the offers
    Ref<Text> postLevelAdControlButtonText;
    Ref<SceneObject> postLevelAlphabetRewardGroup, postLevelAdControlGroup; // shown when they were taken
    Ref<SceneObject> levelClearParent;
    Ref<LVFreeHintPopup> rewardedVideoUI; // takes the place of the rest for the first offer
    Ref<Particles> completeAnimation;
    OfferButton offerButton = OfferButton::None; // once chosen, it stays

    void Init(); // celebrates
    virtual void UpdateUI();
    void OnClick_TapToContinue();
    void ToggleLevelClearFreeCoinWindow(bool levelClearActive);
    void ForceShowOfferButton(OfferButton offer) { offerButton = offer; }
    void HideOfferButtons();
    static OfferButton GetOfferButtonToShow();
    void OnClick_PostLevelAdControlButton(bool connected);
    void OnVideoResponse(const Notification& notification);

    void onCreate() override;
    void onDisable() override { shown = false; }
    void onDestroy() override;
    void receivers(Receivers& on) override { on("OnVideoResponse", &LVLevelClearPopup::OnVideoResponse); }
    static void build(SceneObject& window, LVLevelClearPopup& popup);

    // Nothing in the game uses this.
    void ClosePopup(); // without going on

private:
    void setUpOffer();
    bool prepare(OfferButton offer); // whether it can be made now
    UGUINetworkedButton* buttonOf(OfferButton offer) const;
};

// The level-clear popup of the crossword edition, which names the level.
class QNDLevelClearPopup : public LVLevelClearPopup {
public:
    Ref<Text> titleText;
    void UpdateUI() override;
};
