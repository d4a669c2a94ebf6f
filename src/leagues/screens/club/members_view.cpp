/*
 * Lists the members of a club, or the season's best, in rows, with open requests to join on top
 * for those who may decide on them. Refresh notes the club, DoRefresh counts the rows and
 * UpdateMembersGrid follows; SetupGridItem then gives each row its member, rank and request. Rows
 * are used again for other members, so UpdateUIFromMember sets each mark both on and off.
 * Answering a request sends a notification that the list itself observes. A tap goes either to the
 * view's callback or straight to the profile screen.
 */
#include "leagues/screens/club/members_view.h"

#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/club_displays.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/shorthands.h"
#include "leagues/windows/club_info_window.h"
#include "leagues/windows/profile_window.h"
#include "presentation/effects/outline8.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

using Item = LeaguesUIMemberGridItem;
using View = LeaguesUIMembersView;

// ------------------------------------------------------------------------------------------------ a member

void Item::onCreate()
{
    mainButton->clicked.add(*this, &Item::OnClick);
    acceptInviteButton->clicked.add(*this, &Item::AcceptRequest_button);
    rejectInviteButton->clicked.add(*this, &Item::RejectRequest_button);
}

static void show(const Ref<SceneObject>& mark, bool shown)
{
    // A row may be built without some of its marks; those are passed over.
    if (mark) mark->setActive(shown);
}

// Fills the row for one member. A rank of 0 or less means a request to join, which shows a red
// exclamation mark in place of the number. Without a member the row is only hidden: its old
// member, request and click action stay in it until the next filling.
void Item::UpdateUIFromMember(const ProfileRef& shown, int rank, bool showLeadersOptions,
                              const GuildJoinRequestRef& joinRequest, std::function<void(int)> clickAction)
{
    object().setActive(shown != nullptr);
    if (!shown) return;
    member = shown;
    onClickAction = std::move(clickAction);
    rankText->setText(rank > 0 ? toText(rank) : "<color=#FF0000FF>!</color>");
    rankTextOutline->setEnabled(rank < 1);
    rankTextOutline->effectColor = rank < 1 ? Color::white() : Color::black();
    memberAvatarSlot->Setup(member);
    memberNameText->setText(member->Name);
    memberContributionText->setText(briefNumber(member->GetLeagueCoins()));
    memberPointsText->setText(briefNumber(member->leaguePoints));

    // The three marks share one spot on the avatar, so at most one is shown: inactive goes before
    // leader, and leader before co-leader. Without showLeadersOptions none of them appears.
    const bool inactive = showLeadersOptions && !member->isMemberActive;
    const bool leader = showLeadersOptions && !inactive && member->GuildMaster;
    show(inactiveImage, inactive);
    show(leaderImage, leader);
    show(coLeaderImage, showLeadersOptions && !inactive && !leader && member->Officer);
    const bool myself = member->ServerId == data().MyId;
    show(yourProfileObject, myself);
    if (goldenTicketImage) {
        // The row built below sets only hasGT. With noGT empty, the picture is hidden for a member
        // without a subscription.
        const auto& ticket = member->hasSubscriptionActive ? hasGT : noGT;
        goldenTicketImage->setPicture(ticket.get());
        goldenTicketImage->object().setActive(bool(ticket));
    }

    const auto me = data().MyProfile();
    // Leaders and co-leaders decide, but not about themselves or a leader. A co-leader's row for
    // the leader therefore gets no request even if one is passed in.
    const bool decides =
        (me->GuildMaster || me->Officer) && !myself && !member->GuildMaster && showLeadersOptions;
    // Cleared for those who may not decide, which also makes the accept and reject handlers do
    // nothing.
    request = decides ? joinRequest : nullptr;
    const bool asks = request && rank <= 0;
    acceptInviteButton->object().setActive(asks);
    rejectInviteButton->object().setActive(asks);
    // The buttons take the place of the amounts at the right edge, so only one of the two may be
    // shown.
    memberPointsContributionGroup->setActive(!asks);
    if (!decides) return;
    const auto club = data().MyGuild();
    // With 50 of 50 members the accept button is locked and reads FULL, while rejecting stays
    // possible.
    const bool full = club && club->MemberCount >= club->maximumMembers;
    acceptInviteButton->setInteractable(!full);
    acceptInviteButtonText->setText(full ? Localization::Localize("full_upper", "FULL")
                                         : Localization::Localize("accept_upper", "ACCEPT"));
}

void Item::OnClick()
{
    // A list that isn't the main one of the player's own club sets an action of its own; without
    // one the profile opens in the club screens.
    if (onClickAction)
        onClickAction(member->ServerId);
    else if (const auto screens = LeaguesUIManager::Instance())
        screens->ShowPlayerProfile(member->ServerId);
}

// The club knows at once, so the list can too.
void Item::AcceptRequest_button()
{
    if (!request) return;
    request->AcceptRequest();
    // Sent after the request is answered, so that the list counts its rows from the changed club.
    LeaguesManager::NOTIFY_API()->Notify(LeaguesNotifyType::OnGuildMembersUpdate);
}

void Item::RejectRequest_button()
{
    if (!request) return;
    request->RejectRequest();
    LeaguesManager::NOTIFY_API()->Notify(LeaguesNotifyType::OnGuildMembersUpdate);
}

void Item::ToggleCoLeader_button()
{
    // The flag decides the direction: a co-leader is demoted, anyone else promoted. The row itself
    // isn't redrawn here.
    if (member->Officer)
        data().DemoteMember(member);
    else
        data().PromoteMember(member);
}

void Item::OnClick_ProMembership()
{
    // The view's own callback takes -1 as the wish to hide the list, not as a member's id.
    if (onClickAction) onClickAction(-1);
}

// ------------------------------------------------------------------------------------------------ the list

void View::onCreate()
{
    for (const char* name :
         {"OnMyProfileUpdate", "OnMyGuildUpdate", "OnGuildMembersUpdate", "OnGuildListUpdate"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // Called directly, so that the loading popup is connected from the start and not only after a
    // later notification.
    OnSceneLoaded();
}

void View::receivers(Receivers& on)
{
    on("OnMyProfileUpdate", &View::OnMyProfileUpdate);
    on("OnMyGuildUpdate", &View::OnMyGuildUpdate);
    on("OnGuildMembersUpdate", &View::OnGuildMembersUpdate);
    on("OnGuildListUpdate", &View::OnGuildListUpdate);
    on("OnSceneLoaded", &View::OnSceneLoaded);
}

void View::OnSceneLoaded()
{
    // Emptied first, because this can run more than once and each further listener would switch
    // the popup again.
    OnToggleLoadingUI = {};
    OnToggleLoadingUI.add(*this, [](bool busy) {
        if (const auto screens = LeaguesUIManager::Instance()) screens->ToggleLoadingPopup(busy);
    });
}

void View::OnMyProfileUpdate()
{
    // The profile matters only to the list of the player's own club, and the list of clubs only to
    // that of another one. DoRefresh sets the flag that tells them apart.
    if (!showingOtherGuild) refreshAnew();
}

void View::OnGuildListUpdate()
{
    if (showingOtherGuild) refreshAnew();
}

void View::refreshAnew()
{
    // Routines begun for an earlier refresh are stopped first, since the counts they started from
    // are about to change.
    StopRoutines();
    Refresh(currentGuildId);
}

void View::onEnable()
{
    // Vertically 1 is the start of the list and 0 its end. The refresh that follows makes up for
    // calls that came while the view was hidden.
    gridRootTransform->getAbove<ScrollView>()->setPosition({0, 1});
    DoRefresh();
}

GuildRef View::CurrentGuild() const
{
    // In the main view -1 stands for the player's own club, looked up anew each time, so the list
    // follows a change of club. Elsewhere the id is taken as it is.
    return data().GetGuild(currentGuildId == -1 && myMainGuildView ? data().MyProfile()->GuildServerId
                                                                   : currentGuildId);
}

void View::Refresh(int guildId)
{
    // The id is kept even while the view is hidden; onEnable then draws the right club.
    currentGuildId = guildId;
    if (object().activeInScene()) DoRefresh();
}

void View::DoRefresh()
{
    const auto club = CurrentGuild();
    // Without a known club the counts and rows stay as they were.
    if (!club) return;
    // Compares the objects, not their ids, so GetGuild has to give the same object as MyGuild for
    // the player's own club.
    showingOtherGuild = club != data().MyGuild();
    curr_invites = 0;
    // Another club's requests are not for this player. The option is switched off for good here,
    // and nothing in this method turns it on again.
    if (showingOtherGuild)
        showRequestsLeadersOptions = false;
    else if (showRequestsLeadersOptions && (data().IsOfficer() || data().IsMaster()))
        curr_invites = static_cast<int>(club->pendingRequests.size());
    curr_members = club->MemberCount;
    // With 3 requests and 20 members there are 23 rows. The list of the season's best goes by its
    // own size instead.
    curr_total = MVPsView ? data().SeasonMvpMembers.size() : curr_invites + curr_members;
    UpdateMembersGrid();
}

// Rows below curr_invites hold requests and the rest hold members. With 3 requests, rows 0 to 2
// get the ranks 0, -1 and -2, and row 3 gets member 0 with rank 1. The row must already exist in
// memberGridItems.
void View::SetupGridItem(int i)
{
    Item& item = *memberGridItems[static_cast<size_t>(i)]->get<Item>();
    std::function<void(int)> clicked;
    if (!myMainGuildView) clicked = [this](int memberId) { OnMemberClickedCallback(memberId); };
    const auto club = CurrentGuild();
    if (!MVPsView && i < curr_invites) {
        const auto mine = data().MyGuild();
        const auto place = static_cast<size_t>(i);
        // One may have been answered since the rows were counted.
        const auto request =
            mine && place < mine->pendingRequests.size() ? mine->pendingRequests[place] : nullptr;
        item.UpdateUIFromMember(request ? request->sender : nullptr, -i, showRequestsLeadersOptions, request,
                                clicked);
        return;
    }
    // The rows were counted from MemberCount, and fewer members may be at hand; the rows beyond
    // them are hidden.
    const auto members = MVPsView ? GetMembers(data().SeasonMvpMembers)
                         : club   ? club->GetMembers()
                                  : std::vector<ProfileRef>();
    const int place = i - curr_invites;
    const bool there = place < static_cast<int>(members.size());
    item.UpdateUIFromMember(there ? members[static_cast<size_t>(place)] : nullptr, place + 1,
                            showRequestsLeadersOptions, nullptr, clicked);
}

void View::OnMemberClickedCallback(int memberId)
{
    if (memberId == -1) {
        object().setActive(false);
        return;
    }
    // The window around the list is closed before the profile is asked for. If the queue or the
    // member is missing, nothing opens in its place.
    if (auto* window = object().getAbove<FBGWindow>()) window->CloseWindow();
    const auto queue = LeaguesWindowManager::Instance();
    const auto member = data().GetGuildMember(memberId);
    const auto profile = queue && member ? queue->ShowUGUIMonolith<Profile_Window>() : nullptr;
    if (!profile) return;
    // The action keeps only the club's id and not the view, since it may run when the view and its
    // window are gone. It brings the same club's window back.
    profile->SetupWithProfile(member, [club = currentGuildId] {
        const auto windows = LeaguesWindowManager::Instance();
        if (const auto info = windows ? windows->ShowUGUIMonolith<ClubInfo_Window>() : nullptr)
            info->ShowGuild(club);
    });
}

View& addMembersView(SceneObject& parent, Place place)
{
    SceneObject& rows = addList(parent, place, 12);
    // The view sits on the parent of the rows, so the rows can be replaced without touching it.
    // The template's name must be the same as that of the row defined at the end.
    auto& view = rows.parent()->add<View>();
    view.gridRootTransform = rows;
    view.memberItemTemplate = "game/shared/ui/leagues rows/Member";
    return view;
}

static Text& addAmount(SceneObject& group, const char* picture, float y)
{
    // The picture takes 42 at the right edge and the number ends 10 before it, hence -52. Numbers
    // of different lengths so line up at the right.
    addPicture(group, picture, {rightEdge, {0, y}, {42, 42}}).takesInput = false;
    Text& amount = addWords(group, "", 36, palette().ink, {rightEdge, {-52, y}, {130, 48}});
    amount.setAlign(TextAlign::Right);
    return amount;
}

// Builds one row and hands its parts to the item, which fills them later; texts that depend on the
// member start out empty. A part that UpdateUIFromMember uses without a test has to be set here.
static const Template row{
    "game/shared/ui/leagues rows/Member", [](SceneObject& root) {
        root.transform().setSizeDelta({880, 124});
        root.add<Image>().setPicture(skin("panel/row"));
        auto& button = root.add<Button>();
        button.transition = Selectable::Transition::None;
        auto& item = root.add<Item>();
        item.mainButton = button;
        Image& own = addFilling(root, "You").add<Image>();
        own.setPicture(skin("panel/row_mine"));
        own.takesInput = false;
        item.yourProfileObject = own.object();

        item.rankText = addWords(root, "", 44, palette().ink, {leftEdge, {16, 0}, {66, 60}});
        item.rankTextOutline = item.rankText->object().add<Outline8>();
        item.memberAvatarSlot = addAvatarSlot(root, 100, leftEdge, {88, 0});
        item.memberNameText = addWritten(root, 42, palette().ink, {leftEdge, {208, 0}, {390, 64}});
        item.memberNameText->setAlign(TextAlign::Left);
        const auto mark = [&](const char* icon, Color color) -> SceneObject& {
            // The avatar spans 88 to 188 from the left and the disc 152 to 196, so it sits on the
            // avatar's lower right rim. All three discs lie there, one over the other.
            SceneObject& disc = addPicture(root, "shape/circle", {leftEdge, {152, -32}, {44, 44}}).object();
            disc.get<Image>()->setColor(color);
            disc.get<Image>()->takesInput = false;
            addIcon(disc, icon, 32, Color::white());
            return disc;
        };
        item.leaderImage = mark("crown", Color::fromHex("E09A12", {}));
        item.coLeaderImage = mark("star", Color::fromHex("7A6BD8", {}));
        item.inactiveImage = mark("moon", Color::fromHex("7B8496", {}));

        // Trophies and coins form one group, so that a single switch hides both when the row shows
        // a request.
        SceneObject& amounts = addArea(root, "Amounts", {rightEdge, {-28, 0}, {190, 110}});
        item.memberPointsContributionGroup = amounts;
        item.memberPointsText = addAmount(amounts, "picture/trophy", 25);
        item.memberContributionText = addAmount(amounts, "coin", -25);
        item.hasGT = skin("picture/golden_ticket");
        item.goldenTicketImage = addPicture(root, "picture/golden_ticket", {rightEdge, {-226, 0}, {56, 56}});
        item.goldenTicketImage->takesInput = false;
        // The reject button takes 16 to 100 from the right edge and this one begins at 112, which
        // leaves 12 between them.
        KitButton& accept =
            addButton(root, {"accept_upper", "ACCEPT"}, ButtonKind::Good, {rightEdge, {-112, 0}, {220, 84}});
        item.acceptInviteButton = accept;
        item.acceptInviteButtonText = accept.label;
        accept.label->setFontSize(40);
        item.rejectInviteButton = addRoundButton(root, "close", {rightEdge, {-16, 0}, {84, 84}});
    }};
