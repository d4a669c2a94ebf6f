#pragma once

#include "core/notification_center.h"
#include "engine/base/values/decimal.h"

class Button;
class GridCoinCollectAnimationInstantiator;
class Image;
class LVDailyChallengeV2Popup;
class Picture;
class Text;

// A friend who plays too.
class LVDailyChallengePartnerSelectInfo : public Component {
public:
    Ref<Image> partnerImage;
    Ref<Button> partnerImageButton;
    Ref<SceneObject> HasPartnerObject; // somebody else has chosen this one today
    Ref<Text> partnerIdText, PartnerNameTxt;
};

// The friends among whom the player chooses today's partner.
class LVDailyChallengePartnerSelect : public Component {
public:
    Ref<LVDailyChallengeV2Popup> dailyChallengePopup;
    std::string friendPrefab = "game/shared/ui/parts/ChallengeFriend"; // template of a row
    Ref<SceneObject> grid;
    Ref<Text> NoFriendsTxt;
    Ref<Button> FBInviteBtn;

    void SetupGrid();
    void OnPartnerClick(const std::string& fbid);
    void OnPartnerResponse(bool success);
    void OnInviteFriendsClicked();
    void OnSharedDialog(bool shared);
    void OnFacebookPluginUpdate(const Notification& notification);

    void onCreate() override;
    void onEnable() override { SetupGrid(); }
    void receivers(Receivers& on) override
    {
        on("OnFacebookPluginUpdate", &LVDailyChallengePartnerSelect::OnFacebookPluginUpdate);
    }

private:
    bool inviteFb = false; // as soon as the login is done
};

// The reward that both partners get for having finished the same challenge.
class LVDailyChallengePartnerReward : public Component {
public:
    Ref<LVDailyChallengeV2Popup> dailyChallengePopup;
    Ref<Button> CollectBtn;
    Ref<Text> RewardTxt, DescriptionTxt, PlayerName, PartnerName;
    Ref<Image> PlayerFBAvatar, PartnerFBAvatar;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    bool completed_morning = false, completed_evening = false; // and not paid yet
    Decimal reward;

    void SetupUI();
    void OnCollect();
    void OnCoinsAnimFinished();
    void onCreate() override;
    void onEnable() override { SetupUI(); }
};

// Shows the face of somebody in place of the usual figure.
void showFace(const std::string& fbid, const Ref<Image>& where);

LVDailyChallengePartnerSelect& addPartnerSelect(SceneObject& window);
LVDailyChallengePartnerReward& addPartnerReward(SceneObject& window);
