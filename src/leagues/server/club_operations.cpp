// What the player does among the clubs. Each operation sends one request; what it changes at once is
// confirmed, or put right, by the next reply that describes the club.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "leagues/leagues_manager.h"
#include "leagues/leagues_tracker.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/profile/social_manager.h"
#include "leagues/server/kept_rewards.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "social/network/social_network.h"

#include <algorithm>

using Data = LeaguesDataController;
using Model = EncodableModel::TemplateModel;
using Change = GuildStateChange;

// Dereferenced without a test, so the manager's API has to exist before an operation is called.
static LeaguesServerController& api() { return *LeaguesManager::API(); }
static LeaguesChatController& chatApi() { return *LeaguesManager::CHAT_API(); }

// The server has done it already: coins that were spent meanwhile don't make it free.
static void payWhatIsDone(const Decimal& price, const char* source)
{
    // Takes at most what is there: for a price of 100 and a balance of 60 it debits 60, so the
    // balance doesn't fall below zero.
    CurrencyController::DebitBalance(std::min(price, CurrencyController::GetBalance()), source);
}

// ----------------------------------------------------------------------------------------- clubs and lists

GuildRef Data::GetGuildAndMembers(int guildId)
{
    api().GetOtherGuild(*MyProfile(), guildId, [this](const Json& reply) { startRoutine(takeClub(reply)); });
    // Returns what is known at the time of the call, without waiting for the reply. The fuller
    // club arrives later through takeClub(), which notifies the screens.
    return GetGuild(guildId);
}

// A step a frame: a club may have a hundred members.
Routine Data::takeClub(Json reply)
{
    // The reply is a parameter by value, so the coroutine owns it across the frames in which it is
    // suspended.
    const auto decoded = DecodeAndAddOrMergeGuild(reply["guild"]);
    co_await nextFrame();
    if (!decoded) co_return;
    // Looked up again by its id, since the stored clubs may have changed during the frame that has
    // passed.
    const auto club = GetGuild(decoded->ServerId);
    if (!club) co_return;
    // A reply without memberships leaves the club's member list as it was.
    if (reply["memberships"].isArray()) {
        // The player's own record changes only by what the server says of "myself".
        knownMembers.UpdateMembers(reply["memberships"], Model::Server, MyId);
        // The same array is read a second time into a list of its own, because knownMembers isn't
        // limited to this club.
        GuildMembers listed, members;
        listed.UpdateMembers(reply["memberships"], Model::Server);
        for (const ProfileRef& each : listed.list()) {
            // Other members are taken from knownMembers, so the club shares their records. The
            // player's own entry, and any that isn't known, comes from the reply.
            const auto known = each->ServerId == MyId ? nullptr : knownMembers.find(each->ServerId);
            members.put(known ? known : each);
        }
        // The whole list is replaced, so members who have left disappear from it.
        club->members = members;
        co_await nextFrame();
    }
    if (reply["invites"].isArray()) {
        takeRequests(*club, reply["invites"]);
        co_await nextFrame();
    }
    AddOrMergeKnownGuild(club);
    const bool mine = club->ServerId == MyProfile()->GuildServerId;
    auto* notify = LeaguesManager::NOTIFY_API();
    // The kind of notification depends on whose club it is; the general data update follows in
    // both cases.
    notify->Notify(mine ? LeaguesNotifyType::OnMyGuildUpdate : LeaguesNotifyType::OnGuildListUpdate);
    notify->Notify(LeaguesNotifyType::OnDataUpdate);
}

void Data::takeRequests(Guild& club, const Json& invites)
{
    club.MergeInvites(invites);
    // Runs after the merge, because it reads the club's pending requests and not the reply.
    knownMembers.UpdateMembers(club.pendingRequests);
}

void Data::takeList(Guilds& list, const Json& reply)
{
    // Emptied first, so the list holds only the clubs of the latest reply.
    list.clear();
    list.Update(reply["guilds"], Model::Server);
}

void Data::UpdateEligibleGuildsToJoin()
{
    // Members of a club don't need the list, so nothing is sent for them.
    if (MyGuild()) return;
    api().GetEligibleGuildsToJoin(*MyProfile(), [this](const Json& reply) {
        takeList(eligibleGuilds, reply);
        // The same clubs are also added to knownGuilds, which isn't cleared here and so keeps the
        // earlier ones.
        knownGuilds.Update(reply["guilds"], Model::Server);
    });
}

void Data::UpdateMyGuildInvites()
{
    // An id of -1 counts as no id, and no request is sent for it.
    if (MyGuild() || MyId == -1) return;
    api().GetMyGuildInvites(*MyProfile(), [this](const Json& reply) { takeList(myGuildInvites, reply); });
}

std::vector<GuildRef> Data::GetGuildsInMyTier()
{
    api().GetGuildsInMyTier(MyGuildServerId(), [this](const Json& reply) { takeGroup(reply); });
    // This is the group as last received; the reply to the request just sent updates it later.
    return rankedGuilds.list();
}

void Data::RequestGuildsByTier(int tier, std::function<void()> callBack)
{
    api().GetGuildsInThisTier(tier, [this, callBack = std::move(callBack)](const Json& reply) {
        takeList(rankedGuildsInTier, reply);
        // Called after the list is filled, so the caller can read rankedGuildsInTier right away.
        if (callBack) callBack();
    });
}

std::vector<GuildRef> Data::GetGuildsByName(const std::string& queryString)
{
    // A query of "a" yields nothing and sends nothing; "ab" is the shortest that goes out.
    if (queryString.size() < 2) return {};
    api().GetGuildsByName(*MyProfile(), queryString,
                          [this](const Json& reply) { knownGuilds.Update(reply["guilds"], Model::Server); });
    // Answers from the clubs known so far. The reply only adds to them, so the same search may
    // find more when it is repeated.
    return GetKnownGuildsByName(queryString);
}

// ------------------------------------------------------------------------------------- joining and leaving

GuildRef Data::PurchaseGuild(int guildIconIndex, const std::string& guildName, const std::string& motto,
                             bool requiresInvite, int vipLevelRequired, Failed failed)
{
    const Decimal price = LeaguesEconomy::CostToCreate;
    // The coins are checked here but taken only after the server confirms. clubBeingFounded keeps
    // a second tap from sending another request in the meantime.
    if (App::Player()->credits() < price || clubBeingFounded) return nullptr;
    clubBeingFounded = true;
    // Set before the request and taken back if the founding fails.
    setPref_CreatedGuild(true);
    const auto club =
        Guild::Create(guildName, guildIconIndex, motto, MyProfile(), requiresInvite, vipLevelRequired);
    const auto created = [this, price](const Json& reply) {
        clubBeingFounded = false;
        payWhatIsDone(price, "Club Creation");
        DecodeAndAddOrMergeGuild(reply["guild"]);
        // The old standings belong to the time before this club, so they are dropped before the
        // change of status is announced.
        rankedGuilds.clear();
        LeaguesManager::Instance()->OnGuildStatusChanged(Change::createGuild, "", -1, false);
    };
    api().CreateGuild(*MyProfile(), *club, created, [this, failed = std::move(failed)] {
        clubBeingFounded = false;
        setPref_CreatedGuild(false);
        if (failed) failed();
    });
    // The local draft, returned before the server has confirmed it.
    return club;
}

GuildRef Data::JoinGuild(int idToJoin)
{
    setPref_CreatedGuild(false);
    const auto club = GetGuild(idToJoin);
    if (!club) return nullptr;
    // Such a club gets only a request to join; the player's present club isn't touched.
    if (club->InviteRequired) {
        JoinPrivateGuild(idToJoin);
        return club;
    }
    // Remembered now, since by the time of the reply MyGuild() may no longer give the former club.
    const auto before = MyGuild();
    api().JoinGuild(*club, before.get(), [this, before](const Json& reply) {
        // The former club is forgotten only when the reply is there, so a failed request leaves it
        // in place.
        if (before) knownGuilds.remove(before->ServerId);
        DecodeAndAddOrMergeGuild(reply["guild"]);
    });
    return club;
}

void Data::JoinPrivateGuild(int idToJoin) { api().JoinPrivateGuild(idToJoin, {}); }

void Data::RespondToClubInvite(int clubID, bool accepted)
{
    if (MyGuild()) return;
    // Declining an invitation leaves the flag alone.
    if (accepted) setPref_CreatedGuild(false);
    api().ConsumeClubInvite(*MyProfile(), clubID, accepted, {});
}

void Data::RemoveGuildMember(const ProfileRef& toRemove)
{
    const auto club = MyGuild();
    if (!club || !toRemove) return;
    // The member disappears from the list at once, before the server answers.
    club->RemoveMember(*toRemove);
    // Copied, because the callbacks need the id after the club itself may be gone.
    const int clubId = club->ServerId;
    // Removing somebody else needs no more than the request. The rest of the method handles the
    // player's own leaving.
    if (toRemove->GuildMemberId() != MyId) {
        api().RemoveGuildMember(*MyProfile(), clubId, *toRemove, {});
        return;
    }
    setPref_GuildId(-1); // so that nobody takes it for a removal by others
    // Marks the departure while the answer is awaited; both callbacks clear it.
    clubBeingLeft = clubId;
    const auto left = [this, clubId](const Json&) {
        clubBeingLeft.reset();
        knownGuilds.remove(clubId);
        // This request and the next are skipped while MyGuild() finds a club, so they come after
        // the club has been removed.
        UpdateEligibleGuildsToJoin();
        UpdateMyGuildInvites();
        LeaguesManager::Instance()->OnGuildStatusChanged(Change::leaveGuild, "self_leave_guild", clubId,
                                                         false);
    };
    // Without an answer it may have happened or not: the next reply has to be noticed either way.
    const auto failed = [this, clubId] {
        clubBeingLeft.reset();
        setPref_GuildId(clubId);
    };
    api().RemoveGuildMember(*MyProfile(), clubId, *toRemove, left, failed);
}

void Data::ResetMembership(const std::string& fields) { api().ResetMembership(*MyProfile(), {}, fields); }

// ------------------------------------------------------------------------------------------------- leaders

void Data::PromoteMember(const ProfileRef& toPromote, Callback responseCallback)
{
    // Only the leader may do this; a co-leader's call ends here without a request or a callback.
    if (!MyProfile()->GuildMaster) return;
    // Shown at once, without waiting for the server.
    toPromote->Officer = true;
    api().PromoteMember(*MyProfile(), MyGuildServerId(), *toPromote, std::move(responseCallback));
}

void Data::DemoteMember(const ProfileRef& toDemote, Callback responseCallback)
{
    // The same rule as for promoting: nobody but the leader.
    if (!MyProfile()->GuildMaster) return;
    toDemote->Officer = false;
    api().DemoteMember(*MyProfile(), MyGuildServerId(), *toDemote, std::move(responseCallback));
}

void Data::AcceptGuildRequest(const GuildJoinRequestRef& inviteRequest)
{
    const auto me = MyProfile();
    const auto club = MyGuild();
    // Leader and co-leaders may both answer requests.
    if (!club || (!me->GuildMaster && !me->Officer)) return;
    // Taken off the list before the reply, so the request isn't offered again while the answer is
    // on its way.
    club->RemoveInvite(*inviteRequest);
    api().AcceptInviteRequest(*me, *inviteRequest, [this](const Json& reply) {
        const auto stored = DecodeAndAddOrMergeGuild(reply["guild"]);
        // The requests are merged into the stored club, so the club has to be decoded first.
        if (stored && reply["invites"].isArray()) takeRequests(*stored, reply["invites"]);
        const auto member = DecodeAndAnddOrMergeGuildMember(reply["membership"]);
        // MyGuild() is asked anew, because the player may have left by the time the reply comes.
        if (const auto mine = MyGuild(); mine && member) mine->AddMember(member);
    });
}

void Data::RejectGuildRequest(const GuildJoinRequestRef& inviteRequest)
{
    const auto me = MyProfile();
    const auto club = MyGuild();
    if (!club || (!me->GuildMaster && !me->Officer)) return;
    // Disappears locally at once, as with accepting, but the reply isn't used for anything.
    club->RemoveInvite(*inviteRequest);
    api().RejectInviteRequest(*me, *inviteRequest, {});
}

void Data::InviteMemberToMyGuild(int memberID, Callback responseObject)
{
    if (MyGuild())
        api().InviteToMyGuild(*MyProfile(), MyGuildServerId(), memberID, std::move(responseObject));
}

void Data::UpdateMyGuildInfo(Done resultAction)
{
    const auto club = MyGuild();
    if (!club) return;
    const auto changed = [this, resultAction = std::move(resultAction)](const Json& reply) {
        DecodeAndAddOrMergeGuild(reply["guild"]);
        if (resultAction) resultAction(true);
    };
    // Sends the club as it stands locally, with the edits already in it. If that fails, the club
    // is fetched again, so that the server's state replaces them. resultAction hears only of
    // success.
    api().UpdateGuildInfo(*MyProfile(), *club, changed, [this] { GetMembersAndUpdateMyGuild(); });
}

// -------------------------------------------------------------------------------------------------- giving

void Data::ContributePoints(int points)
{
    api().ContributePoints(*MyProfile(), MyGuildServerId(), points, [this, points](const Json& reply) {
        // Points count for the tracker only once the server has replied.
        LeaguesTracker::AddLeaguePointsContributionFromSlots(points);
        // The reward is optional: the daily amount changes only if the reply holds one that can be
        // read.
        if (Decimal coins; reply["reward"].read(coins)) DailyRewardAmount = KeptRewards::keepDaily(coins);
    });
}

void Data::ContributeCoins(const Decimal& coinsToContribute, Done resultAction, Failed failed)
{
    api().ContributeCoins(
        *MyProfile(), MyGuildServerId(), coinsToContribute,
        [this, coinsToContribute, resultAction = std::move(resultAction)](const Json& reply) {
            DecodeAndAddOrMergeGuild(reply["guild"]);
            // Runs before the debit below, so the callback still finds the contributed coins in
            // the balance.
            if (resultAction) resultAction(true);
            LeaguesTracker::AddDirectCreditContribution(coinsToContribute);
            payWhatIsDone(coinsToContribute, "Club Contribution");
        },
        std::move(failed));
}

// ------------------------------------------------------------------------------------------------- talking

void Data::GetGuildChat()
{
    chatApi().GetGuildChat(*MyProfile(), MyGuildServerId(), [this](const Json& reply) {
        // The club is looked up when the reply arrives; if the player has left by then, the chat
        // is dropped.
        if (const auto club = MyGuild()) club->MergeChat(reply["chat"]);
    });
}

void Data::SendChatMessage(const std::string& message)
{
    chatApi().SendChat(*MyProfile(), MyGuildServerId(), message, [this](const Json& reply) {
        // The player's own line isn't added locally; it shows up with the chat that the server
        // sends back.
        if (const auto club = MyGuild()) club->MergeChat(reply["chat"]);
        // Counts only messages that the server has answered.
        LeaguesTracker::AddToChatMessageCount();
    });
}

void Data::GetGuildLog()
{
    chatApi().GetGuildLog(*MyProfile(), MyGuildServerId(), [this](const Json& reply) {
        // Merged into the club that is the player's own at the time of the reply, if there is one.
        if (const auto club = MyGuild()) club->MergeLog(reply["log"]);
    });
}

// --------------------------------------------------------------------------------------------- own profile

void Data::UpdateMyProfileInfo(bool force)
{
    if (!force && !ProfileNeedsUpdate()) return;
    // Has to come before the request, which sends the record that is refreshed here.
    UpdateMyProfileBeforeSync();
    api().UpdateUserInfo(*MyProfile(), {}, HasCollectedFirstGuildReward);
}

bool Data::ProfileNeedsUpdate()
{
    const auto me = MyProfile();
    // A record with member id 0 is never reported as outdated, and the refresh below skips it too.
    if (me->GuildMemberId() == 0) return false;
    // One difference is enough. The fields compared are the ones that UpdateMyProfileBeforeSync()
    // brings into line.
    return me->Name != SocialManager::ProfileName() ||
           me->FacebookId != App::Player()->Properties().offline_fb_id ||
           me->UseFacebook != FacebookPlugin::IsLoggedIn() || me->AvatarId != SocialManager::AvatarID() ||
           me->Level != App::getBehavior().metaGameBehavior().PlayerLevel() ||
           me->goldenCurrency != App::Player()->stars();
}

void Data::UpdateMyProfileBeforeSync()
{
    const auto me = MyProfile();
    if (me->GuildMemberId() == 0) return;
    auto& player = *App::Player();
    auto& properties = player.Properties();
    // Without a Facebook login, a profile name that still equals properties.name is replaced by
    // "Player" before the name is copied into the record.
    if (!FacebookPlugin::IsLoggedIn() && properties.name == properties.profile_name)
        properties.profile_name = "Player";
    me->Name = SocialManager::ProfileName();
    me->FacebookId = properties.offline_fb_id;
    me->AvatarId = SocialManager::AvatarID();
    me->Level = App::getBehavior().metaGameBehavior().PlayerLevel();
    me->UseFacebook = FacebookPlugin::IsLoggedIn();
    // The higher number of stars wins. With 10 on the device and 25 in the record, the player gets
    // 25 and the displays are notified; with 30 and 25, the record rises to 30.
    if (player.stars() < me->goldenCurrency) {
        player.setStars(me->goldenCurrency);
        NotificationCenter::DefaultCenter().PostNotification(this, "OnStarsUpdated");
    } else {
        me->goldenCurrency = player.stars();
    }
}
