#pragma once

#include "engine/scene/component.h"
#include "leagues/model/guild.h"

#include <functional>
#include <string>

class AvatarSlotUGUI;
class Button;
class CanvasGroup;
class GridCoinCollectAnimationInstantiator;
class LeaguesUIGuildDisplay;
class LeaguesUIGuildTierDisplay;
class Text;
class UGUINetworkedButton;

// A member's profile, with what the viewer may do: leaders promote and remove members and answer requests,
// and everybody can have a new name.
class Profile_Window : public Component {
public:
    Ref<AvatarSlotUGUI> avatarSlot;
    Ref<Text> playerLevel;
    Ref<Button> editButton, editNameButton;
    Ref<Text> playerName, playerLocation;
    Ref<SceneObject> clubGroup, noClubGroup;
    Ref<LeaguesUIGuildDisplay> guildDisplay;
    Ref<LeaguesUIGuildTierDisplay> guildTierDisplay;
    Ref<Text> lifetimeLeaguePoints;
    Ref<SceneObject> loadingScreen; // may be none
    Ref<SceneObject> acceptOrRejectGroup;
    Ref<Button> acceptButton;
    Ref<Text> acceptButtonText;
    Ref<Button> rejectButton;
    Ref<SceneObject> memberControls;
    Ref<Button> kickButton, promoteButton, demoteButton;
    Ref<CanvasGroup> flyoutCanvasGroup;
    Ref<Text> flyoutText;
    Ref<UGUINetworkedButton> Button_FbConnect;
    Ref<SceneObject> FbConnectRewardGroup;
    Ref<Text> FbConnectRewardAmount;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim; // may be none

    void SetupWithProfile(const ProfileRef& profile, std::function<void()> callback);
    static bool IsMe(int serverId);
    void UpdateAdminUIGroup();
    void SetFacebookButtons();
    void OnClickAccept();
    void OnClickReject();
    void OnClickKick();
    void OnClickPromote();
    void OnClickDemote();
    void OpenProfileEditPopup();
    void OnNameEdit();
    void OnClick_FbConnect(bool result);
    void OnGuildListUpdate();
    void OnFacebookPluginUpdate();
    void ShowTopFlyoutWithMessage(const std::string& message);

    void onCreate() override;
    void onDisable() override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses these.
    static constexpr int TAB_PROFILE = 0, TAB_INBOX = 1;

private:
    bool isFbCherry = false; // the bonus for the first connection is still to be had
    ProfileRef currentProfile;
    GuildJoinRequestRef foundJoinRequestForUser;
    std::function<void()> onDisable_callback;
    bool updatedInfo = false;

    bool inMyClub() const;
    bool hasRights() const;
    void changeRank(bool promote);
};
