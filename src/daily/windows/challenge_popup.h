#pragma once

#include "core/notification_center.h"
#include "presentation/kit/card.h"

#include <vector>

class GridCoinCollectAnimationInstantiator;
class LVDailyChallengeFunFact;
class LVDailyChallengePartnerReward;
class LVDailyChallengePartnerSelect;
class LVDailyChallengeZooTile;
class UGUINetworkedButton;

// The home of the daily challenge: both of today's challenges, the stars and the animals that they bring, the
// month, and the friend with whom the player does them.
class LVDailyChallengeV2Popup : public Component {
public:
    Ref<Button> CloseBtn, HelpBtn, ChoosePartnerBtn, leftArrowBtn, rightArrowBtn, mainScreenBtn;
    Ref<UGUINetworkedButton> FBConnectBtn;
    Ref<Text> FbConnectRewardAmount; // its parent is the badge of the bonus
    Ref<SceneObject> HasPartnerArea, NoPartnerArea, InfoPopup;
    Ref<LVDailyChallengePartnerSelect> SelectPartner;
    Ref<LVDailyChallengePartnerReward> PartnerReward;
    Ref<Text> DateTxt, PartnerNameTxt, PartnerRewardTxt, starsText, MorningTime, EveningTime;
    Ref<Image> PartnerImage;
    Ref<SceneObject> zooTilesParent; // with as many tiles as are seen at a time
    Ref<LVDailyChallengeFunFact> funFact;
    std::vector<Ref<SceneObject>> RandomAnimations; // now and then one of them hops
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    void UpdateEverything();
    void UpdateUIForDay();
    void UpdateZooTiles(int step);
    void UpdateFacebookButtons();
    bool CheckForPartnerRewards(bool fromRewardPopup);
    void MakeFriendsRequest();
    void OnChallengeRequest(const Json& reply);
    void AwardCoins();
    void OpenPartnerPopup();
    void OpenHelpPopup();
    void ConnectFBAccount(bool connected);
    void OnClosePopup();
    void OnFacebookPluginUpdate(const Notification& notification);
    void OnDailyChallengeDataUpdate() { UpdateEverything(); }

    void onCreate() override;
    void onEnable() override { UpdateEverything(); }
    void receivers(Receivers& on) override;

    // Nothing in the game uses this.
    void ClosePopup() { OnClosePopup(); }

private:
    int currentStartNavigationIndex = 0;
    bool connectedFBAccount = false, facebookReturnedFriendList = false, madeFriendsRequest = false;
    bool isFbCherry = false; // the bonus for the first login is still to be had
    RoutineHandle idle;

    void OnFacebookFriendsFetched();
    Routine idleAnimations();
};

// A card over the popup, hidden at first; its close button hides it again.
Card addChallengePanel(SceneObject& window, const Words& title);
