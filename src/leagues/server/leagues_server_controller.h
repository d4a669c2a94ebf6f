#pragma once

#include "engine/scene/component.h"
#include "leagues/model/guild.h"

#include <array>
#include <functional>
#include <string>

// What the clubs' screens hear of, each posted on the notification bus under its own name.
enum class LeaguesNotifyType {
    OnDataUpdate = 0,
    OnMyProfileUpdate = 1,
    OnMyGuildUpdate = 2,
    OnGuildMembersUpdate = 3,
    OnMyGuildChatUpdate = 4,
    OnMyGuildLogsUpdate = 5,
    OnLeagueEventUpdate = 6,
    OnGuildListUpdate = 7,
    IGNORE = 8,
    OnError_Null_Response = 9,
    OnLeagueEventRewardsUpdate = 10,
    OnLoadingLeagues = 11,
};

// Talks to the leagues' part of the game server. Each accepted reply goes first to the data filter, which
// keeps what it holds, then to the caller, and then the screens are told what has changed.
class LeaguesServerController : public Component {
public:
    using Callback = std::function<void(const Json& reply)>;
    using Failed = std::function<void()>; // takes the callback's place when no reply gets there
    enum class RequestType { POST = 0, PUT = 1, GET = 2, DELETE = 3 };

    static constexpr const char *api_ns = "/api/league", *clubs_index = "/clubs/",
                                *clubs_open = "/clubs/open/", *clubs_ranks = "/ranks/",
                                *clubs_search = "/clubs/search/", *clubs_join = "/join/",
                                *clubs_private_join = "/invites/", *clubs_members = "/members/",
                                *accept_invite = "/accept/", *reject_invite = "/reject/",
                                *co_leaders = "/co_leaders/", *points_index = "/points/",
                                *memberships_index = "/memberships/", *coins_index = "/coins/",
                                *reset_index = "/resets/";

    // --- clubs
    void InitialRequest(Callback callback);
    void GetOtherGuild(const Profile& member, int guildServerId, Callback callback);
    void GetEligibleGuildsToJoin(const Profile& member, Callback callback);
    void GetGuildsByName(const Profile& member, const std::string& queryString, Callback callback);
    void GetGuildsInMyTier(int serverId, Callback callback);
    void GetMyGuildInvites(const Profile& member, Callback callback);
    void CreateGuild(const Profile& member, const Guild& guild, Callback callback, Failed failed = {});
    void UpdateGuildInfo(const Profile& myself, const Guild& myGuild, Callback callback, Failed failed = {});
    void JoinGuild(const Guild& toJoin, const Guild* oldGuild, Callback callback);
    void JoinPrivateGuild(int toJoin, Callback callback);

    // --- what members do
    void ContributePoints(const Profile& myself, int myGuild, int pointsToContribute, Callback callback);
    void ContributeCoins(const Profile& myself, int myGuild, const Decimal& coinsToContribute,
                         Callback callback, Failed failed = {});
    void UpdateUserInfo(const Profile& myself, Callback callback, bool hasCollectedFirstGuildReward);
    void RemoveGuildMember(const Profile& myself, int myGuild, const Profile& toDelete, Callback callback,
                           Failed failed = {});
    void PromoteMember(const Profile& myself, int myGuild, const Profile& toPromote, Callback callback);
    void DemoteMember(const Profile& myself, int myGuild, const Profile& toDemote, Callback callback);
    void AcceptInviteRequest(const Profile& myself, const GuildJoinRequest& requested, Callback callback);
    void RejectInviteRequest(const Profile& myself, const GuildJoinRequest& requested, Callback callback);
    void ConsumeClubInvite(const Profile& me, int inviteClubId, bool accepted, Callback callback);

    virtual bool PreProcessFilter(const std::string& apiCall,
                                  const Json& response); // whether the caller gets it
    virtual void RegisterDataFilter(Callback callback) { dataFilter = std::move(callback); }
    // The reply is dropped at a change of scenes, unless the request is `lasting`.
    virtual void DoRequest(RequestType verb, const std::string& uri, const Json& requestParameters,
                           Callback onCompleteCallback, bool doPostUpdate = true,
                           Ref<SceneObject> request = {}, bool lasting = false, Failed failed = {});
    virtual void AwakeLogic() {}
    void TryPostUpdate(const Json& responseObject, const Ref<SceneObject>& request);

    void onCreate() override { AwakeLogic(); }

    // Nothing in the game uses these.
    void GetGuildsInThisTier(int tier, Callback callback);
    void InviteToMyGuild(const Profile& me, int myClubId, int idToInvite, Callback callback);
    void ResetMembership(const Profile& member, Callback callback, const std::string& fields);
    void PurchaseProMembership(const Profile& myself, int membershipLevel, Callback callback);
    void CollectProMembershipBonus(const Profile& myself, int membershipLevel, Callback callback);

protected:
    static std::string user();

private:
    Callback dataFilter;
    // Marks the request that must be answered before the screens are told of anything else.
    static inline Ref<SceneObject> BlockingRequest;

    // For what the server carries out whether or not anybody listens: coins, rewards, the player's departure.
    void DoLastingRequest(RequestType verb, const std::string& uri, const Json& requestParameters,
                          Callback callback, Failed failed = {});
    void answered(const std::string& url, const Json& reply, const Callback& callback, const Failed& failed,
                  bool doPostUpdate, const Ref<SceneObject>& request);
};

// The server requests of a club's chat: fetch the chat or the log, send a message.
class LeaguesChatController : public LeaguesServerController {
public:
    static constexpr const char *chat_index = "/chat/", *log_index = "/log/";

    void GetGuildLog(const Profile& myself, int guildServerId, Callback callback);
    void GetGuildChat(const Profile& myself, int guildServerId, Callback callback);
    void SendChat(const Profile& myself, int guildServerId, const std::string& message, Callback callback);
};

// Posts the leagues' notifications through NotificationCenter, and counts them by type.
class LeaguesNotifyController : public LeaguesServerController {
public:
    int count(LeaguesNotifyType note) const
    {
        return counts[static_cast<size_t>(note)];
    } // how often it was told
    void Notify(LeaguesNotifyType note);

private:
    std::array<int, 12> counts{};
};
