/*
 * Builds the web requests of the leagues and deals with their replies. The methods for clubs,
 * members and chat pick a verb, an address and parameters and hand them to DoRequest, directly or
 * through DoLastingRequest; the reply comes back to answered. An accepted reply goes to the data
 * filter, then to the caller's callback, then to TryPostUpdate, which informs the screens through
 * the notify controller. A refused one goes to the manager's error handling and the failed
 * callback. While BlockingRequest is set, replies to other requests raise no notifications.
 */
#include "leagues/server/leagues_server_controller.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/text.h"
#include "leagues/leagues_manager.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"

using Server = LeaguesServerController;
using Type = Server::RequestType;

namespace {
// Nothing puts slashes between the parts of an address, so the separators have to come from the
// constants and literals.
std::string club(int id) { return std::string(Server::api_ns) + Server::clubs_index + toText(id); }
std::string membership(const Profile& member)
{
    return std::string(Server::api_ns) + Server::memberships_index + toText(member.GuildMemberId());
}
// Requests that can come before there is a membership, such as creating or joining a club, send
// user_id instead.
Json from(const Profile& member) { return Json::object({{"membership_id", member.GuildMemberId()}}); }
Json with(Json parameters, const std::string& key, Json value)
{
    return parameters.set(key, std::move(value));
}
}

std::string Server::user() { return App::Player() ? App::Player()->id : ""; }

// --------------------------------------------------------------------------------------------------- clubs

void Server::InitialRequest(Callback callback)
{
    // Without a player there is nobody to ask about, so nothing is sent and the callback doesn't
    // run.
    if (user().empty()) return;
    DoLastingRequest(Type::GET, std::string(api_ns) + clubs_index, Json::object({{"user_id", user()}}),
                     std::move(callback));
}

void Server::GetOtherGuild(const Profile& member, int guildServerId, Callback callback)
{
    // The stand-by profile's id of −1 names no membership, so the player is identified by user id
    // until the real one is known.
    const Json who = member.GuildMemberId() == -1 ? Json::object({{"user_id", user()}}) : from(member);
    // The false turns notifications off. A "guild" entry in the reply would otherwise be announced
    // as an update of the player's own club.
    DoRequest(Type::GET, club(guildServerId), who, std::move(callback), false);
}

void Server::GetEligibleGuildsToJoin(const Profile&, Callback callback)
{
    DoRequest(Type::GET, std::string(api_ns) + clubs_open, Json::object({{"user_id", user()}}),
              std::move(callback));
}

void Server::GetGuildsByName(const Profile&, const std::string& queryString, Callback callback)
{
    DoRequest(Type::GET, std::string(api_ns) + clubs_search,
              Json::object({{"user_id", user()}, {"q", queryString}}), std::move(callback));
}

void Server::GetGuildsInMyTier(int serverId, Callback callback)
{
    DoRequest(Type::GET, club(serverId) + clubs_ranks, {}, std::move(callback));
}

void Server::GetGuildsInThisTier(int tier, Callback callback)
{
    DoRequest(Type::GET, std::string(api_ns) + clubs_index + clubs_ranks,
              Json::object({{"user_id", user()}, {"tier", tier}}), std::move(callback));
}

void Server::GetMyGuildInvites(const Profile& member, Callback callback)
{
    DoRequest(Type::GET, membership(member) + clubs_private_join, {}, std::move(callback));
}

void Server::CreateGuild(const Profile&, const Guild& guild, Callback callback, Failed failed)
{
    DoLastingRequest(
        Type::POST, std::string(api_ns) + clubs_index,
        Json::object({{"guild", guild.Encode(EncodableModel::TemplateModel::Server)}, {"user_id", user()}}),
        std::move(callback), std::move(failed));
}

void Server::UpdateGuildInfo(const Profile& myself, const Guild& myGuild, Callback callback, Failed failed)
{
    DoRequest(Type::PUT, club(myGuild.ServerId),
              with(from(myself), "guild", myGuild.Encode(EncodableModel::TemplateModel::Server)),
              std::move(callback), true, {}, false, std::move(failed));
}

void Server::JoinGuild(const Guild& toJoin, const Guild*, Callback callback)
{
    DoRequest(Type::POST, club(toJoin.ServerId) + clubs_join, Json::object({{"user_id", user()}}),
              std::move(callback));
}

void Server::JoinPrivateGuild(int toJoin, Callback callback)
{
    DoRequest(Type::POST, std::string(api_ns) + clubs_private_join,
              Json::object({{"user_id", user()}, {"guild_id", toJoin}}), std::move(callback));
}

// ------------------------------------------------------------------------------------------------- members

void Server::ContributePoints(const Profile& myself, int myGuild, int pointsToContribute, Callback callback)
{
    DoLastingRequest(Type::POST, club(myGuild) + points_index,
                     with(from(myself), "points", pointsToContribute), std::move(callback));
}

void Server::ContributeCoins(const Profile& myself, int myGuild, const Decimal& coinsToContribute,
                             Callback callback, Failed failed)
{
    // Coins are a Decimal and travel as text, which keeps their digits whatever number type the
    // JSON would use. Points are an int and go as a number.
    DoLastingRequest(Type::POST, club(myGuild) + coins_index,
                     with(from(myself), "coins", coinsToContribute.text()), std::move(callback),
                     std::move(failed));
}

void Server::UpdateUserInfo(const Profile& myself, Callback callback, bool hasCollectedFirstGuildReward)
{
    // The address is built from the membership id, so with −1 there is no record to update. The
    // request is skipped and its callback doesn't run.
    if (myself.GuildMemberId() == -1) return;
    DoRequest(Type::PUT, membership(myself),
              Json::object({{"user_id", user()},
                            {"name", myself.Name},
                            {"avatar", myself.AvatarId},
                            {"fbid", myself.FacebookId},
                            {"level", myself.Level},
                            {"first_rew", hasCollectedFirstGuildReward},
                            {"golden_currency", myself.goldenCurrency},
                            {"use_fb_pic", myself.UseFacebook ? 1 : 0}}),
              std::move(callback));
}

void Server::RemoveGuildMember(const Profile& myself, int myGuild, const Profile& toDelete, Callback callback,
                               Failed failed)
{
    // Set before the request goes out, so that other replies arriving meanwhile raise no
    // notifications while the membership is about to change. The same object is passed along as
    // the request, by which answered recognises the reply and ends the block.
    BlockingRequest = SceneObject::create("Blocking Request");
    BlockingRequest->surviveLoads();
    DoRequest(Type::DELETE, club(myGuild) + clubs_members,
              with(from(myself), "membership_id_to_remove", toDelete.GuildMemberId()), std::move(callback),
              true, BlockingRequest, true, std::move(failed));
}

void Server::PromoteMember(const Profile& myself, int myGuild, const Profile& toPromote, Callback callback)
{
    // Promotion and demotion share one address and parameter; the verb alone, POST or DELETE,
    // decides which it is.
    DoRequest(Type::POST, club(myGuild) + co_leaders,
              with(from(myself), "co_leader_membership_id", toPromote.GuildMemberId()), std::move(callback));
}

void Server::DemoteMember(const Profile& myself, int myGuild, const Profile& toDemote, Callback callback)
{
    DoRequest(Type::DELETE, club(myGuild) + co_leaders,
              with(from(myself), "co_leader_membership_id", toDemote.GuildMemberId()), std::move(callback));
}

void Server::InviteToMyGuild(const Profile& me, int myClubId, int idToInvite, Callback callback)
{
    DoRequest(Type::POST, club(myClubId) + clubs_private_join,
              with(from(me), "invited_membership_id", idToInvite), std::move(callback));
}

void Server::AcceptInviteRequest(const Profile& myself, const GuildJoinRequest& requested, Callback callback)
{
    // The address carries the id of the join request, not of the club, and the membership sent is
    // that of the member who decides.
    DoRequest(Type::POST,
              std::string(api_ns) + clubs_private_join + toText(requested.ServerId) + accept_invite,
              from(myself), std::move(callback));
}

void Server::RejectInviteRequest(const Profile& myself, const GuildJoinRequest& requested, Callback callback)
{
    DoRequest(Type::POST,
              std::string(api_ns) + clubs_private_join + toText(requested.ServerId) + reject_invite,
              from(myself), std::move(callback));
}

void Server::ConsumeClubInvite(const Profile& me, int inviteClubId, bool accepted, Callback callback)
{
    DoRequest(Type::POST, membership(me) + clubs_private_join + (accepted ? "accept" : "reject"),
              Json::object({{"user_id", user()}, {"guild_id", inviteClubId}}), std::move(callback));
}

void Server::ResetMembership(const Profile& member, Callback callback, const std::string& fields)
{
    Json parameters = Json::object({{"user_id", user()}});
    if (!fields.empty()) parameters.set("fields", fields);
    DoRequest(Type::PUT, std::string(api_ns) + reset_index + toText(member.GuildMemberId()), parameters,
              std::move(callback));
}

void Server::PurchaseProMembership(const Profile& myself, int membershipLevel, Callback callback)
{
    DoLastingRequest(Type::POST, membership(myself) + "/pro/", Json::object({{"level", membershipLevel}}),
                     std::move(callback));
}

void Server::CollectProMembershipBonus(const Profile& myself, int, Callback callback)
{
    DoLastingRequest(Type::POST, membership(myself) + "/pro/collect", {}, std::move(callback));
}

// ---------------------------------------------------------------------------------- chat and notifications

void LeaguesChatController::GetGuildLog(const Profile& myself, int guildServerId, Callback callback)
{
    DoRequest(Type::GET, club(guildServerId) + log_index, from(myself), std::move(callback));
}

void LeaguesChatController::GetGuildChat(const Profile& myself, int guildServerId, Callback callback)
{
    DoRequest(Type::GET, club(guildServerId) + chat_index, from(myself), std::move(callback));
}

void LeaguesChatController::SendChat(const Profile& myself, int guildServerId, const std::string& message,
                                     Callback callback)
{
    DoRequest(Type::POST, club(guildServerId) + chat_index, with(from(myself), "message", message),
              std::move(callback));
}

void LeaguesNotifyController::Notify(LeaguesNotifyType note)
{
    // Counted before posting, so that an observer reading the count already sees this note. The
    // note's value is the index, so counts needs a place for each one.
    counts[static_cast<size_t>(note)]++;
    NotificationCenter::DefaultCenter().PostNotification(this, toText(note));
}

// ----------------------------------------------------------------------------------------------- machinery

void Server::DoLastingRequest(RequestType verb, const std::string& uri, const Json& requestParameters,
                              Callback callback, Failed failed)
{
    // Fills in the middle arguments of DoRequest: notifications on, no blocking object, and
    // lasting set, which reaches the client as destroy = false.
    DoRequest(verb, uri, requestParameters, std::move(callback), true, {}, true, std::move(failed));
}

void Server::DoRequest(RequestType verb, const std::string& uri, const Json& requestParameters,
                       Callback onCompleteCallback, bool doPostUpdate, Ref<SceneObject> request, bool lasting,
                       Failed failed)
{
    JsonApiRequester* client = App::ApiRequester();
    if (!client) return;
    // The reply can come after the caller has returned, so the lambda owns the callbacks, and it
    // tests its reference to this controller before using it.
    auto reply = [me = Ref(this), callback = std::move(onCompleteCallback), failed = std::move(failed),
                  doPostUpdate, request](const std::string& url, const Json& response) {
        if (me) me->answered(url, response, callback, failed, doPostUpdate, request);
    };
    if (!JsonApiRequester::Allowed()) { // the client would drop it, and a window may be waiting
        // Deferred even with a delay of 0, so that the caller can finish its own work before
        // failed runs. The empty reply takes the path of a refused one.
        callLaterRealTime(0, [reply, uri] { reply(uri, {}); });
        return;
    }
    constexpr int timeout = 16;
    const bool destroy = !lasting;
    switch (verb) {
    case Type::POST:
        client->DoPost(uri, requestParameters, reply, timeout, destroy);
        break;
    case Type::PUT:
        client->DoPut(uri, requestParameters, reply, timeout, destroy);
        break;
    case Type::GET:
        client->DoGet(uri, reply, destroy, false, requestParameters);
        break;
    case Type::DELETE:
        client->DoDelete(uri, reply, timeout, destroy, false, requestParameters);
        break;
    }
}

// A reply without "success" counts as accepted: {"guild": {}} passes, while {"success": false} and
// null don't.
static bool isAccepted(const Json& reply) { return !reply.isNull() && reply["success"].toBool(true); }

void Server::answered(const std::string& url, const Json& reply, const Callback& callback,
                      const Failed& failed, bool doPostUpdate, const Ref<SceneObject>& request)
{
    // The filter stores the data first, so that the callback and the observers notified after it
    // find the new state. failed runs in place of the callback, never beside it.
    if (PreProcessFilter(url, reply)) {
        if (callback) callback(reply);
        if (doPostUpdate) TryPostUpdate(reply, request);
    } else if (failed) {
        failed();
    }
    // However it ended, the screens must hear of the next replies again.
    if (!request) return;
    // A later removal may have put its own object here, and an older reply must not end that
    // block. Clearing has to wait until after TryPostUpdate, which compares the two to let this
    // reply's own notifications through.
    if (BlockingRequest == request) BlockingRequest = nullptr;
    request->destroy();
}

bool Server::PreProcessFilter(const std::string& apiCall, const Json& response)
{
    const auto manager = LeaguesManager::Instance();
    if (!isAccepted(response)) {
        if (manager) manager->HandleError(apiCall, response);
        return false;
    }
    if (dataFilter) dataFilter(response);
    // False doesn't only mean a refusal: a reply with data_flush has been stored by now, yet
    // answered then runs failed instead of the callback and posts no update.
    return !response["data_flush"].toBool();
}

void Server::TryPostUpdate(const Json& responseObject, const Ref<SceneObject>& request)
{
    // Other replies stay silent during a block, though their data has already been through the
    // filter. The notifications dropped here aren't sent later.
    if (BlockingRequest && BlockingRequest != request) return;
    using Note = LeaguesNotifyType;
    // Each matching row raises a notification in this order, so "event_rewards" raises two. A
    // reply with "chat" and "guild" gives OnMyGuildUpdate, OnMyGuildChatUpdate and finally
    // OnDataUpdate, which is sent even when no key matches.
    static const std::pair<const char*, Note> news[] = {
        {"myself", Note::OnMyProfileUpdate},          {"guild", Note::OnMyGuildUpdate},
        {"chat", Note::OnMyGuildChatUpdate},          {"log", Note::OnMyGuildLogsUpdate},
        {"events", Note::OnLeagueEventUpdate},        {"event", Note::OnLeagueEventUpdate},
        {"event_rewards", Note::OnLeagueEventUpdate}, {"event_rewards", Note::OnLeagueEventRewardsUpdate},
        {"guilds", Note::OnGuildListUpdate},          {"memberships", Note::OnGuildMembersUpdate},
        {"membership", Note::OnGuildMembersUpdate}};
    auto* notify = LeaguesManager::NOTIFY_API();
    if (!notify) return;
    for (const auto& [key, note] : news)
        if (responseObject.contains(key)) notify->Notify(note);
    notify->Notify(Note::OnDataUpdate);
}
