/*
 * Shows one player's profile and carries out what the viewer may do with it. SetupWithProfile is
 * the centre: it stores the profile, fills the widgets, and is run again after accepting,
 * rejecting, a change of rank or a new name, so that the buttons follow the changed data.
 * UpdateAdminUIGroup decides which controls show, and the click handlers send the requests. Clubs
 * that aren't loaded yet are filled in by OnGuildListUpdate. A callback given at setup runs when
 * the window is disabled, unless a popup has taken it over to bring the profile back later.
 */
#include "leagues/windows/profile_window.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/profile/avatars.h"
#include "leagues/profile/social_manager.h"
#include "leagues/screens/club_displays.h"
#include "leagues/screens/create_guild_view.h"
#include "leagues/shorthands.h"
#include "leagues/windows/message_windows.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/analytics/tracking_component.h"
#include "social/network/social_network.h"

using Window = Profile_Window;

void Window::onCreate()
{
    // Observing and receivers() belong together: the one asks for a notification by name, the
    // other says which method gets it, so a new one needs an entry in both.
    for (const char* name : {"OnGuildListUpdate", "OnFacebookPluginUpdate"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    editButton->clicked.add(*this, &Window::OpenProfileEditPopup);
    editNameButton->clicked.add(*this, &Window::OnNameEdit);
    acceptButton->clicked.add(*this, &Window::OnClickAccept);
    rejectButton->clicked.add(*this, &Window::OnClickReject);
    kickButton->clicked.add(*this, &Window::OnClickKick);
    demoteButton->clicked.add(*this, &Window::OnClickDemote);
    promoteButton->clicked.add(*this, &Window::OnClickPromote);
    // This button reports whether there is a connection, so its handler takes a bool where the
    // others take nothing.
    Button_FbConnect->OnConnectionClick = [this](bool connected) { OnClick_FbConnect(connected); };
    if (guildDisplay) guildDisplay->OnGuildDisplayClicked = [this] { FBGWindow::CloseWindow(object()); };
}

void Window::receivers(Receivers& on)
{
    on("OnGuildListUpdate", &Window::OnGuildListUpdate);
    on("OnFacebookPluginUpdate", &Window::OnFacebookPluginUpdate);
}

// The viewer's own profile has to be loaded by now, since it is read without a check.
bool Window::IsMe(int serverId) { return data().MyProfile()->ServerId == serverId; }

// Fills the whole window anew and replaces the stored callback, so a caller that wants to keep the
// old one must pass it in again. A null profile leaves the window as it was.
void Window::SetupWithProfile(const ProfileRef& profile, std::function<void()> callback)
{
    if (!profile) return;
    // All four start hidden because the code below mostly just turns on what applies; otherwise
    // groups from the profile shown before could stay.
    for (const auto& group : {clubGroup, noClubGroup, acceptOrRejectGroup, memberControls})
        group->setActive(false);
    logWarning("PlayerProfileWindow::SetupProfile - " + toText(profile->ServerId));
    currentProfile = profile;
    playerName->setText(profile->Name);
    playerLevel->setText(
        formatText(Localization::Localize("level_#_upper", "LEVEL {0}"), wholeNumber(profile->Level)));
    avatarSlot->Setup(profile);
    onDisable_callback = std::move(callback);
    editButton->object().setActive(IsMe(profile->ServerId) && FacebookPlugin::TaskAvailable(TASK_LOGIN));
    editNameButton->object().setActive(IsMe(profile->ServerId));
    lifetimeLeaguePoints->setText(wholeNumber(profile->goldenCurrency));

    // There are three cases: -1 is no club, a known club is shown at once, and an unknown one is
    // requested. In the last case both club groups stay hidden until OnGuildListUpdate.
    const int club = profile->GuildServerId;
    noClubGroup->setActive(club == -1);
    guildDisplay->SetButtonInteractable(club != -1);
    if (club != -1 && data().GetGuild(club)) {
        clubGroup->setActive(true);
        guildDisplay->Refresh(club);
        guildTierDisplay->Refresh(club);
    } else if (club != -1) {
        data().GetGuildAndMembers(club);
    }
    SetFacebookButtons();
    // Has to follow the club part above, since a join request hides the club groups again to make
    // room for the answer buttons.
    UpdateAdminUIGroup();
    if (loadingScreen) loadingScreen->setActive(false);
}

bool Window::inMyClub() const
{
    // Without the second test two players without a club would pass as members of the same one, as
    // -1 equals -1.
    return currentProfile->GuildServerId == data().MyGuildServerId() && data().MyGuildServerId() != -1;
}

// The master has rights over everybody, an officer only over plain members, not over other
// officers or the master. The club isn't looked at here, so callers combine this with inMyClub().
bool Window::hasRights() const
{
    return data().IsMaster() ||
           (data().IsOfficer() && !currentProfile->Officer && !currentProfile->GuildMaster);
}

// Ends in one of three ways: controls for a member, accept and reject for somebody who has asked
// to join, or nothing. It relies on currentProfile being set.
void Window::UpdateAdminUIGroup()
{
    const bool myself = IsMe(currentProfile->ServerId), leads = data().IsMaster();
    // The viewer's own profile and viewers without a rank are settled here. At most the kick
    // button remains, since promote and demote are hidden within memberControls.
    if (myself || (!leads && !data().IsOfficer())) {
        // Whoever has left the club alone can be sent away by any member.
        const bool canKick = !myself && inMyClub() && !currentProfile->isMemberActive;
        memberControls->setActive(canKick);
        promoteButton->object().setActive(false);
        demoteButton->object().setActive(false);
        acceptOrRejectGroup->setActive(false);
        return;
    }
    const bool controls = hasRights() && inMyClub();
    memberControls->setActive(controls);
    // Promote and demote exclude each other through the Officer flag, and both are for the master.
    // An officer who looks at a plain member therefore gets the kick button alone.
    promoteButton->object().setActive(controls && leads && !currentProfile->Officer);
    demoteButton->object().setActive(controls && leads && currentProfile->Officer);
    acceptOrRejectGroup->setActive(false);
    // Whoever can be managed is a member already, so only others are looked up among the join
    // requests.
    if (controls) return;

    const auto club = data().MyGuild();
    // Cleared first, because the loop sets it only on a match and a request of the player shown
    // before would otherwise remain.
    foundJoinRequestForUser = nullptr;
    // The conditional gives a copy of the list, or an empty one without a club, and that copy
    // lives as long as the loop.
    for (const auto& request : club ? club->pendingRequests : std::vector<GuildJoinRequestRef>())
        if (request->sender->ServerId == currentProfile->ServerId) foundJoinRequestForUser = request;
    // Past this line club can't be null, since the request was found in its list.
    if (!foundJoinRequestForUser) return;
    acceptOrRejectGroup->setActive(true);
    clubGroup->setActive(false);
    noClubGroup->setActive(false);
    // With 50 members of at most 50 the club is full: accepting is blocked and the label says so,
    // while rejecting still works.
    const bool full = club->MemberCount >= club->maximumMembers;
    acceptButton->setInteractable(!full);
    acceptButtonText->setText(full ? Localization::Localize("full_upper", "FULL")
                                   : Localization::Localize("accept_upper", "ACCEPT"));
}

// ------------------------------------------------------------------------------------------------- leaders

void Window::OnClickAccept()
{
    // The request is taken out of the field before it is used, so a second press finds none and
    // just redraws.
    if (const auto request = std::exchange(foundJoinRequestForUser, nullptr)) {
        request->AcceptRequest();
        // Entered here without waiting for the server, so that the redraw below already treats the
        // player as a member and offers the controls.
        currentProfile->GuildServerId = data().MyGuildServerId();
    }
    // A copy is passed because the parameter is a reference and the method assigns to
    // currentProfile itself.
    SetupWithProfile(ProfileRef(currentProfile), {});
}

void Window::OnClickReject()
{
    // Unlike accepting, this leaves the player's club id alone.
    if (const auto request = std::exchange(foundJoinRequestForUser, nullptr)) request->RejectRequest();
    SetupWithProfile(ProfileRef(currentProfile), {});
}

// Does the work for both buttons. Rank and club are tested again at the click, as they may have
// changed since the buttons were drawn; if they no longer hold, the window is only redrawn.
void Window::changeRank(bool promote)
{
    if (hasRights() && inMyClub()) {
        // Copied now, because by the time of the reply the window may show somebody else or have
        // cleared currentProfile.
        const std::string name = currentProfile->Name;
        const auto told = [me = Ref(this), name, promote](const Json& reply) {
            // The reply can come after the window is gone, which the Ref tells. A reply without
            // "success" shows no message.
            if (!me || !reply.contains("success")) return;
            me->ShowTopFlyoutWithMessage(formatText(
                promote
                    ? Localization::Localize("member_promoted_co_leader", "{0} promoted to Co-Leader!")
                    : Localization::Localize("member_no_longer_co_leader", "{0} is no longer a Co-Leader!"),
                name));
        };
        if (promote)
            data().PromoteMember(currentProfile, told);
        else
            data().DemoteMember(currentProfile, told);
    }
    // Runs right after the request is handed over, not from the reply.
    SetupWithProfile(ProfileRef(currentProfile), {});
}

void Window::OnClickPromote() { changeRank(true); }
void Window::OnClickDemote() { changeRank(false); }

// Another window in between: the profile opens anew behind it.
static void showAgain(int memberId, const std::function<void()>& callback)
{
    // Looked up anew by id, since the closed window has let go of its profile. If the member is no
    // longer known, or there is no window manager, nothing opens and the callback isn't run.
    const auto member = data().GetGuildMember(memberId);
    const auto queue = LeaguesWindowManager::Instance();
    if (const auto again = member && queue ? queue->ShowUGUIMonolith<Window>() : nullptr)
        again->SetupWithProfile(member, callback);
}

void Window::OnClickKick()
{
    const auto club = data().MyGuild();
    const auto popup = LeaguesWindowManager::Instance()->ShowUGUIMonolith<LVMessagePopup>();
    if (!club || !popup) return;
    // Both names were written by players, so their brackets are disarmed before they go into a
    // text with tags.
    const std::string question =
        formatText(Localization::Localize("confirm_kick_member_from_club",
                                          "Are you sure you want to kick {0} from {1}?"),
                   plainText(currentProfile->Name), plainText(club->Name));
    // The answers come after this window has closed and currentProfile is null, so they carry the
    // id instead.
    const int id = currentProfile->ServerId;
    // The first answer takes the callback out of the window. Closing below then doesn't run it;
    // after a cancel it goes to the reopened profile and runs when that one closes.
    popup->SetupMessage("", question, {true, true},
                        {Localization::Localize("cancel_upper", "CANCEL"),
                         Localization::Localize("yes_kick_UPPER", "YES, KICK")},
                        false,
                        {[id, callback = std::exchange(onDisable_callback, nullptr)] {
                             showAgain(id, callback);
                             return true;
                         },
                         [id] {
                             // The question may have been open for a while, so the member is
                             // fetched again and must still be in the viewer's club.
                             const auto member = data().GetGuildMember(id);
                             if (member && member->GuildServerId == data().MyGuildServerId()) {
                                 data().RemoveGuildMember(member);
                                 // Set after the request, so that RemoveGuildMember still gets the
                                 // member with the club id in place.
                                 member->GuildServerId = -1;
                             }
                             return true;
                         }});
    // Comes last, because onDisable clears the profile and the callback that the answers needed to
    // capture.
    FBGWindow::CloseWindow(object());
}

// ------------------------------------------------------------------------------------------------- oneself

void Window::OnNameEdit()
{
    if (!IsMe(currentProfile->ServerId)) return;
    // The reset comes first, so that the next line reads the new name rather than the old.
    SocialManager::ResetProfileName();
    currentProfile->Name = SocialManager::ProfileName();
    // The server is told when the window closes, so trying out several names costs one update.
    updatedInfo = true;
    // The callback is moved out and handed straight back in; an empty one here would lose it.
    SetupWithProfile(ProfileRef(currentProfile), std::exchange(onDisable_callback, nullptr));
}

void Window::SetFacebookButtons()
{
    // Hidden first, so that the early return leaves no button on other players' profiles.
    Button_FbConnect->object().setActive(false);
    if (!currentProfile || !IsMe(currentProfile->ServerId)) return;
    // An empty id means the player has never been linked, and the bonus is shown just in that
    // case.
    isFbCherry = App::Player()->Properties().online_fb_id.empty();
    Button_FbConnect->object().setActive(FacebookPlugin::TaskAvailable(TASK_LOGIN));
    FbConnectRewardGroup->setActive(isFbCherry);
    FbConnectRewardAmount->setText(wholeNumber(App::getGameEcon().fbConnectBonus));
}

void Window::OpenProfileEditPopup()
{
    // This button doesn't report a connection itself, so true goes in as if one had been found.
    if (IsMe(currentProfile->ServerId)) OnClick_FbConnect(true);
}

// Without a connection the profile makes way for a popup and returns after it. With one, only the
// login is started; its outcome arrives in OnFacebookPluginUpdate.
void Window::OnClick_FbConnect(bool result)
{
    if (!result) {
        if (const auto popup = LeaguesWindowManager::Instance()->ShowUGUIMonolith<LVMessagePopup>())
            popup->SetupInternetRequired(
                [id = currentProfile->ServerId, callback = std::exchange(onDisable_callback, nullptr)] {
                    showAgain(id, callback);
                    return true;
                });
        FBGWindow::CloseWindow(object());
    } else if (FacebookPlugin::TaskAvailable(TASK_LOGIN)) {
        // Set before the login starts, since that can put the app in the background.
        TrackingComponent::setCurrentIntent(AppPauseIntent::Facebook);
        FacebookPlugin::PerformTask(TASK_LOGIN);
    }
}

void Window::OnFacebookPluginUpdate()
{
    // Tested before SetFacebookButtons below works the flag out again, or the first login could go
    // by without its coins.
    if (isFbCherry && FacebookPlugin::IsLoggedIn()) {
        isFbCherry = false;
        const Decimal balance = CurrencyController::GetBalance();
        // The balance is taken to include the bonus already: with 1500 coins and a bonus of 500
        // the count runs from 1000 to 1500.
        if (coinsAnim) coinsAnim->Play(balance - App::getGameEcon().fbConnectBonus, balance);
    }
    SetFacebookButtons();
}

void Window::OnGuildListUpdate()
{
    // While a join request is being answered the club groups have to stay hidden, so an update
    // mustn't turn them on.
    if (!currentProfile || currentProfile->GuildServerId == -1 || acceptOrRejectGroup->active()) return;
    const bool known = data().GetGuild(currentProfile->GuildServerId) != nullptr;
    clubGroup->setActive(known);
    noClubGroup->setActive(!known);
    guildDisplay->SetButtonInteractable(known);
    if (!known) return;
    guildDisplay->Refresh(currentProfile->GuildServerId);
    guildTierDisplay->Refresh(currentProfile->GuildServerId);
}

void Window::ShowTopFlyoutWithMessage(const std::string& message)
{
    showFlyout(*flyoutCanvasGroup, *flyoutText, message);
}

void Window::onDisable()
{
    // Forced: the membership has the new name already, so that nothing seems to be out of step.
    if (std::exchange(updatedInfo, false)) data().UpdateMyProfileInfo(true);
    // The window's own references go before the callback runs, so the callback finds it already
    // emptied.
    currentProfile = nullptr;
    foundJoinRequestForUser = nullptr;
    // Taken out before the call, so it runs once even if it leads back to this window.
    if (const auto callback = std::exchange(onDisable_callback, nullptr)) callback();
}

// -------------------------------------------------------------------------------------------------- pieces

static void build(SceneObject& window, Window& content)
{
    Card card = addWindowCard(window, {"profile_upper", "PROFILE"}, 920);
    card.object.get<ColumnLayout>()->spacing = 30;

    SceneObject& head = addArea(card, "Member", {middle, {}, {768, 240}});
    content.avatarSlot = addAvatarSlot(head, 230, leftEdge);
    // The avatar is 230 wide, so 262 leaves a gap of 32. The name then ends at 666, and the round
    // button begins at 768 - 84 = 684.
    content.playerName = addWritten(head, 58, palette().ink, {topLeft, {262, -10}, {404, 80}});
    content.playerName->setAlign(TextAlign::Left);
    KitButton& rename = addRoundButton(head, "refresh", {topRight, {0, -4}, {84, 84}});
    rename.object().setName("New Name");
    content.editNameButton = rename;
    content.playerLevel =
        addWords(head, "", 42, palette().ink.withAlpha(0.8f), {leftEdge, {262, -8}, {300, 56}});
    content.playerLevel->setAlign(TextAlign::Left);
    content.playerLocation =
        addWords(head, "", 36, palette().ink.withAlpha(0.8f), {rightEdge, {0, -8}, {190, 50}});
    SceneObject& stars = addDarkPlate(head, {bottomLeft, {262, 6}, {230, 72}});
    addPicture(stars, "picture/golden_fruit", {leftEdge, {14, 0}, {50, 50}}).takesInput = false;
    content.lifetimeLeaguePoints = addWords(stars, "", 40, Color::white(), {rightEdge, {-16, 0}, {140, 56}});
    KitButton& edit = addRoundButton(head, "link", {bottomRight, {0, 0}, {84, 84}});
    content.editButton = edit;

    SceneObject& club = addGroup(card, 20);
    content.clubGroup = club;
    addGap(club, 4, true);
    auto& display = addClubDisplay(club, false, 170);
    content.guildDisplay = display;
    content.guildTierDisplay = display.guildTierDisplay;
    // Makes the whole club display one button. The clear image gives presses something to land on
    // without painting anything, and no transition means no change of look.
    auto& press = display.object().add<Button>();
    press.transition = Selectable::Transition::None;
    display.object().add<Image>().setColor(Color::clear());
    display.guildButton = press;
    SceneObject& none = addGroup(card);
    content.noClubGroup = none;
    addParagraph(none, {"in_no_club", "Not in a club yet"}, 44);

    SceneObject& answers = addRow(card, 120, 28);
    content.acceptOrRejectGroup = answers;
    KitButton& accept =
        addButton(answers, {"accept_upper", "ACCEPT"}, ButtonKind::Good, {middle, {}, {360, 116}});
    content.acceptButton = accept;
    // The label is kept apart from the button because it turns to FULL when the club has no room.
    content.acceptButtonText = accept.label;
    content.rejectButton =
        addButton(answers, {"reject_upper", "REJECT"}, ButtonKind::Secondary, {middle, {}, {360, 116}});

    // Promote and demote never show together, so at most two buttons of 360 and a gap of 28 share
    // the row: 748.
    SceneObject& controls = addRow(card, 120, 28);
    content.memberControls = controls;
    content.promoteButton =
        addButton(controls, {"promote_upper", "PROMOTE"}, ButtonKind::Good, {middle, {}, {360, 116}});
    content.demoteButton =
        addButton(controls, {"demote_upper", "DEMOTE"}, ButtonKind::Secondary, {middle, {}, {360, 116}});
    content.kickButton =
        addButton(controls, {"kick_upper", "KICK"}, ButtonKind::Danger, {middle, {}, {360, 116}});

    auto& connect = addNetworkedButton(card, {"connect_upper", "CONNECT"}, ButtonKind::Secondary);
    content.Button_FbConnect = connect;
    // Placed on the connect button itself, so the bonus disappears along with it.
    SceneObject& bonus =
        addPicture(connect.object(), "panel/plate", {topRight, {16, 30}, {170, 64}}).object();
    content.FbConnectRewardGroup = bonus;
    addPicture(bonus, "coin", {leftEdge, {8, 0}, {48, 48}}).takesInput = false;
    content.FbConnectRewardAmount = addWords(bonus, "", 36, Color::white(), {rightEdge, {-16, 0}, {96, 48}});

    auto& coins = addFilling(window, "Coins").add<GridCoinCollectAnimationInstantiator>();
    coins.statViewEnabledByDefault = false;
    content.coinsAnim = coins;
    content.flyoutCanvasGroup = addFlyout(window, content.flyoutText);
}
static const WindowTemplate<Window, LeaguesWindow> profileWindow{build};
