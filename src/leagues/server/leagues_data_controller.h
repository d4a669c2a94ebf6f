#pragma once

#include "engine/scene/component.h"
#include "leagues/model/guild.h"

#include <functional>
#include <optional>
#include <string>

enum class GuildStateChange {
    joinGuild = 0,
    leaveGuild = 1,
    createGuild = 2,
    seasonRollover = 3,
    becameMaster = 4,
    bacameOfficer = 5,
    nowPendingInvite = 6,
    none = 7,
};

// The leagues' data: all that the server has told of clubs and members, and what the player can do among
// them. It remembers how things stood at the last reply, and so notices when the player was let in, removed
// or promoted.
class LeaguesDataController : public Component {
public:
    using Callback = std::function<void(const Json& reply)>;
    using Done = std::function<void(bool)>;
    using Failed = std::function<void()>; // it was refused, or no answer came

    // --- what the player has yet to be told
    bool FirstGuild = false;
    bool HasCollectedFirstGuildReward = true;
    GuildStateChange statusChangeToShowThisSession = GuildStateChange::none;
    bool needToShowSeasonResultsThisSession = false;
    Decimal DailyRewardAmount;  // −1: apples were earned, but there is no club for them
    Decimal SeasonRewardAmount; // −1: there are free coins for joining a club
    bool SeasonPromotion = false, SeasonDemotion = false;
    int LastSeasonRank = -1, LastSeasonTier = -1;
    std::vector<GuildRef> LastSeasonGuildRanking;
    GuildMembers SeasonMvpMembers;

    // --- lookups
    int MyId = -1;
    ProfileRef MyProfile(); // a stand-by record until the membership is known
    GuildRef MyGuild();     // none without a club, or before it is known
    int MyGuildServerId();
    GuildRef GetGuild(int guildId) const;
    ProfileRef GetGuildMember(int memberId) const { return knownMembers.find(memberId); }
    std::vector<GuildRef> GuildsToJoin() const { return eligibleGuilds.list(); }
    std::vector<GuildRef> GuildsInvited() const { return myGuildInvites.list(); }
    std::vector<GuildRef> GuildsInMyTier() const { return rankedGuilds.list(); }
    std::vector<GuildRef> GuildsInSearchedTier() const { return rankedGuildsInTier.list(); }
    std::vector<GuildRef> GetKnownGuildsByName(const std::string& queryString) const;
    void RemoveGuildInviteById(int guildId) { myGuildInvites.remove(guildId); }

    // --- keeping
    GuildRef AddOrMergeKnownGuild(const GuildRef& guild) { return knownGuilds.put(guild); }
    GuildRef DecodeAndAddOrMergeGuild(const Json& dictionary); // none, if it is no club
    ProfileRef DecodeAndAnddOrMergeGuildMember(const Json& dictionary);
    void DataFilter(const Json& responseObject);
    void takeGroup(const Json& reply) { takeList(rankedGuilds, reply); } // the clubs that race the player's

    // --- how things stood at the last reply
    static int Pref_GuildId(); // −1: no club, −2: never recorded
    static void setPref_GuildId(int id);
    static bool Pref_CreatedGuild(); // the creation of a club is under way
    static void setPref_CreatedGuild(bool creating);
    static bool IsMaster();
    static void setIsMaster(bool master);
    static bool IsOfficer();
    static void setIsOfficer(bool officer);
    static int Pref_PendingInviteId();
    static void setPref_PendingInviteId(int id);

    // --- clubs
    GuildRef GetGuildAndMembers(int guildId); // what is known at once; the news come as notifications
    void GetMembersAndUpdateMyGuild() { GetGuildAndMembers(MyGuildServerId()); }
    void UpdateEligibleGuildsToJoin();
    void UpdateMyGuildInvites();
    std::vector<GuildRef> GetGuildsInMyTier();                             // as known, and asks for news
    std::vector<GuildRef> GetGuildsByName(const std::string& queryString); // the same

    // --- the player's own membership. The club is none where nothing was sent.
    GuildRef PurchaseGuild(int guildIconIndex, const std::string& guildName, const std::string& motto,
                           bool requiresInvite, int vipLevelRequired, Failed failed = {});
    GuildRef JoinGuild(int idToJoin);
    void JoinPrivateGuild(int idToJoin);
    void RespondToClubInvite(int clubID, bool accepted);
    void RemoveGuildMember(const ProfileRef& toRemove); // also the player

    // --- what leaders do
    void PromoteMember(const ProfileRef& toPromote, Callback responseCallback = {});
    void DemoteMember(const ProfileRef& toDemote, Callback responseCallback = {});
    void AcceptGuildRequest(const GuildJoinRequestRef& inviteRequest);
    void RejectGuildRequest(const GuildJoinRequestRef& inviteRequest);
    void UpdateMyGuildInfo(Done resultAction);

    // --- what members give
    void ContributePoints(int points);
    void ContributeCoins(const Decimal& coinsToContribute, Done resultAction, Failed failed = {});

    // --- what they say
    void GetGuildChat();
    void SendChatMessage(const std::string& message);
    void GetGuildLog();

    // --- keeps the membership in step with the player
    void UpdateMyProfileInfo(bool force);
    bool ProfileNeedsUpdate();
    void UpdateMyProfileBeforeSync();

    void onCreate() override;

    // Nothing in the game uses these.
    void AddOrMergeKnownMember(const ProfileRef& profile);
    void RequestGuildsByTier(int tier, std::function<void()> callBack = {});
    void ResetMembership(const std::string& fields);
    void InviteMemberToMyGuild(int memberID, Callback responseObject);

private:
    ProfileRef dummyProfile;
    Guilds rankedGuilds;       // of the player's own group
    Guilds rankedGuildsInTier; // of a tier that the player looked up
    Guilds knownGuilds, eligibleGuilds, myGuildInvites;
    GuildMembers knownMembers;
    std::optional<int> clubBeingLeft; // while the player's own departure is under way
    bool clubBeingFounded = false;    // a second one would be paid for as well

    void takeSeason(const Json& responseObject);
    void noticeChanges();
    void takeRequests(Guild& club, const Json& invites);
    void takeList(Guilds& list, const Json& reply);
    Routine takeClub(Json reply);
};

// The membership packages that the store of the clubs would offer.
struct LeaguesProMembershipPackage {
    const char *id, *sale_price;
};
inline constexpr LeaguesProMembershipPackage LeaguesProMembershipPackages[] = {
    {"id_leagues_pro0", "19.99"}, {"id_leagues_pro1", "34.99"}, {"id_leagues_pro2", "49.99"}};
