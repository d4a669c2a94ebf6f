#pragma once

#include "leagues/model/guild.h"
#include "leagues/profile/avatars.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/list_view.h"

#include <functional>

class Outline8;
class ScrollView;

// One member of a club in a list, or somebody who asks to become one.
class LeaguesUIMemberGridItem : public Component {
public:
    Ref<Button> mainButton;
    Ref<Text> rankText;
    Ref<Outline8> rankTextOutline;
    Ref<AvatarSlotUGUI> memberAvatarSlot;
    Ref<Text> memberNameText;
    Ref<SceneObject> memberPointsContributionGroup;
    Ref<Text> memberContributionText, memberPointsText;
    Ref<SceneObject> leaderImage, coLeaderImage, inactiveImage; // each may be none
    Ref<Button> acceptInviteButton, rejectInviteButton;
    Ref<Text> acceptInviteButtonText;
    Ref<SceneObject> yourProfileObject;
    Ref<Image> goldenTicketImage; // may be none
    Ref<Picture> hasGT, noGT;
    ProfileRef member;
    GuildJoinRequestRef request;
    std::function<void(int memberId)> onClickAction;

    // A rank below 1 belongs to a request. The leaders' view also shows roles, and answers to requests.
    void UpdateUIFromMember(const ProfileRef& shown, int rank, bool showLeadersOptions,
                            const GuildJoinRequestRef& joinRequest,
                            std::function<void(int memberId)> clickAction);

    void OnClick();
    void AcceptRequest_button();
    void RejectRequest_button();

    void onCreate() override;

    // Nothing in the game uses these.
    void ToggleCoLeader_button();
    void RemovePlayer_button() {} // members are removed from their profile
    void OnClick_ProMembership();
};

// The members of a club. Its leaders see on top who asks to be let in. It can also show the best members of
// the last season.
class LeaguesUIMembersView : public UIListViewController {
public:
    bool showRequestsLeadersOptions = false;
    bool myMainGuildView = false; // on the page of the player's club
    bool MVPsView = false;

    void Refresh(int guildId);
    void DoRefresh();
    static std::vector<ProfileRef> GetMembers(const GuildMembers& memberships) { return memberships.list(); }
    void OnMemberClickedCallback(int memberId);

    void OnMyProfileUpdate();
    void OnMyGuildUpdate() { OnMyProfileUpdate(); }
    void OnGuildMembersUpdate() { refreshAnew(); }
    void OnGuildListUpdate();
    void OnSceneLoaded();

    void onCreate() override;
    void onEnable() override;
    void receivers(Receivers& on) override;

protected:
    void SetupGridItem(int i) override;

private:
    int curr_invites = 0, curr_members = 0;
    bool showingOtherGuild = false;
    int currentGuildId = -1;

    GuildRef CurrentGuild() const;
    void refreshAnew();
};
LeaguesUIMembersView& addMembersView(SceneObject& parent, Place place);
