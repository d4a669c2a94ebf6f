/*
 * Shows one chosen club with its members and starts the player's joining of it. ShowGuild stores
 * the id, asks for fresh data through the data controller and at once paints whatever is already
 * held; later changes arrive as notifications, which paint again. While the window runs, onFrame
 * repeats the request at a slow interval. A join click comes with the result of the connection
 * check, is tested against the club's present data, and then ends in a refusal bubble or goes on
 * to LeaguesManager.
 */
#include "leagues/windows/club_info_window.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/club/members_view.h"
#include "leagues/screens/club_displays.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/shorthands.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_template.h"

using ClubInfo = ClubInfo_Window;

void ClubInfo::onFirstFrame()
{
    for (const char* name : {"OnMyGuildUpdate", "OnGuildListUpdate"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    joinButton->OnConnectionClick = [this](bool connected) { OnJoinGuildClick(connected); };
}

void ClubInfo::receivers(Receivers& on)
{
    on("OnMyGuildUpdate", &ClubInfo::RefreshInfoAndMembers);
    on("OnGuildListUpdate", &ClubInfo::RefreshInfoAndMembers);
}

GuildRef ClubInfo::CurrentGuild() const { return data().GetGuild(currentGuildId); }

void ClubInfo::ShowGuild(int guildId)
{
    guildIdToDisplay = guildId;
    RequestGuildUpdate();
    RefreshInfoAndMembers();
}

void ClubInfo::RequestGuildUpdate()
{
    // The id is -1 until ShowGuild is called, and both onEnable and onFrame can get here before
    // that.
    if (guildIdToDisplay == -1) return;
    // The next time is set before the request goes out, so that the frames passing in the meantime
    // don't send it again.
    nextSlowRefresh = static_cast<float>(Time::now()) + LeaguesManager::SlowRefreshRequestInterval;
    data().GetGuildAndMembers(guildIdToDisplay);
}

void ClubInfo::onFrame()
{
    if (Time::now() > nextSlowRefresh) RequestGuildUpdate();
}

void ClubInfo::RefreshInfoAndMembers()
{
    Refresh();
    infoDisplay->Refresh(guildIdToDisplay);
    membersView->Refresh(guildIdToDisplay);
}

void ClubInfo::Refresh()
{
    // Must come before the lookup, because CurrentGuild searches by currentGuildId and would
    // otherwise find the club shown before.
    currentGuildId = guildIdToDisplay;
    const auto club = CurrentGuild();
    // A club that isn't held yet leaves the widgets as they are, until a notification brings the
    // next Refresh.
    if (!club) return;
    leaguePoints->setText(wholeNumber(club->LeaguePoints));
    activeMembers->setText(formatText("{0}/{1} {2}", club->MemberCount, club->maximumMembers,
                                      Localization::Localize("members_upper", "MEMBERS")));
    joinButton->object().setActive(club != data().MyGuild());
    const auto me = data().MyProfile();
    vipRequirement->setText(wholeNumber(club->requiredVIPLevel));
    // The lock tells that the club has a requirement at all, not whether the player meets it.
    requirementMetByYou->object().setActive(club->requiredVIPLevel != 0);
    // With a requirement of 3, a goldenCurrency of 3 is enough and 2 is not.
    bool canJoin = club->requiredVIPLevel <= me->goldenCurrency;
    // A pending request blocks only the club it was sent to, and only while that club still asks
    // for invites. A full club doesn't disable the button: that is found out at the click.
    const bool requested = club->InviteRequired && club->ServerId == me->PendingGuildRequestId;
    if (requested) canJoin = false;
    joinButton->setInteractable(canJoin);
    joinButtonText->setText(!club->InviteRequired ? Localization::Localize("join_club", "JOIN CLUB")
                            : requested           ? Localization::Localize("requested_upper", "REQUESTED")
                                                  : Localization::Localize("request_join", "REQUEST JOIN"));
}

void ClubInfo::refuse(const std::string& why)
{
    errorTooltipMessage->setText(why);
    errorTooltip->setActive(true);
}

// The conditions of Refresh are tested again, since the club's data may have changed after the
// button was last painted. The first one that fails decides the message.
void ClubInfo::OnJoinGuildClick(bool result)
{
    const auto screens = LeaguesUIManager::Instance();
    const auto club = CurrentGuild();
    const auto me = data().MyProfile();
    if (!result) {
        FBGWindow::CloseWindow(object());
        if (screens) screens->ShowConnectionRequired();
    } else if (!club) {
        return;
    } else if (club->requiredVIPLevel > me->goldenCurrency) {
        refuse(
            formatText(Localization::Localize("clubs_item_requirement_not_met", "{0} requirement not met."),
                       App::getBehavior().metaGameBehavior().GetGoldenAppleNameForGame()));
    } else if (club->maximumMembers <= club->MemberCount) {
        // A club with 50 of 50 members is refused here, one with 49 of 50 goes on.
        refuse(Localization::Localize("club_full", "Club is full!"));
    } else if (club->InviteRequired && club->ServerId == me->PendingGuildRequestId) {
        refuse(Localization::Localize("request_already_sent", "Request already sent!"));
    } else {
        // The id passed is that of the club shown, the one to be joined, and not that of the
        // player's present club.
        LeaguesManager::Instance()->OnLeaveGuildClicked(currentGuildId, club->InviteRequired);
        FBGWindow::CloseWindow(object());
    }
}

void ClubInfo::onDisable()
{
    errorTooltip->setActive(false);
    // The callback is cleared before it runs, so it is called once at most, and one that it sets
    // itself is kept for the next closing.
    if (const auto callback = std::exchange(onDisable_callback, nullptr)) callback();
}

static void build(SceneObject& window, ClubInfo& content)
{
    Card card = addWindowCard(window, {"club_upper", "CLUB"}, 980);
    card.object.get<ColumnLayout>()->spacing = 20;
    card.object.get<ColumnLayout>()->padding = {44, 100, 44, 56};
    content.infoDisplay = addClubDisplay(card, false, 190);
    SceneObject& facts = addRow(card, 76, 24);
    const auto fact = [&](const char* picture, float width) -> Text& {
        SceneObject& plate = addDarkPlate(facts, {middle, {}, {width, 72}});
        Image& sign = addPicture(plate, picture, {leftEdge, {14, 0}, {50, 50}});
        sign.takesInput = false;
        Text& text = addWords(plate, "", 36, Color::white());
        text.transform().fillParent(72, 4, 16, 4);
        return text;
    };
    content.leaguePoints = fact("picture/trophy", 230);
    content.activeMembers = fact("picture/avatar", 370);
    content.vipRequirement = fact("picture/golden_fruit", 220);
    // The lock hangs on the plate that holds the requirement's text, so that text has to be made
    // first.
    content.requirementMetByYou =
        addIcon(*content.vipRequirement->object().parent(), "lock", 30, Color::white(), {-52, -16});
    auto& members = addMembersView(card, {middle, {}, {892, 690}});
    content.membersView = members;
    auto& join = addNetworkedButton(card, {"join_club", "JOIN CLUB"});
    content.joinButton = join;
    content.joinButtonText = join.label;
    Text& why = addBubble(join.object(), "", {top, {0, 10}, {660, 120}});
    content.errorTooltipMessage = why;
    // The bubble is the parent of its text; switching the parent hides frame and words together.
    content.errorTooltip = why.object().parent();
    content.errorTooltip->setActive(false);
}
static const WindowTemplate<ClubInfo, LeaguesWindow> window{build};
