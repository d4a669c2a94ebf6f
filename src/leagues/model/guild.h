#pragma once

#include "leagues/model/profile.h"

#include <map>
#include <string>
#include <vector>

class Guild;
using GuildRef = std::shared_ptr<Guild>;

// The tiers in which clubs compete, the best one first.
enum GuildTier {
    Master_I = 1,
    Diamond_I,
    Platinum_I,
    Gold_I,
    Gold_II,
    Gold_III,
    Silver_I,
    Silver_II,
    Silver_III,
    Bronze_I,
    Bronze_II,
    Bronze_III,
    Bronze_IV,
    Bronze_V,
    Bronze_VI,
};
std::string guildTierName(int tier); // "Gold_II"; empty for a number that is no tier
// The localised names of the league tiers.
struct GuildTierLoc {
    static std::string GetLocalizedTier(int tier); // "GOLD II"
};

// One level of a club: how many members it may have, and what it costs.
struct GuildLevel {
    int MaximumMembers = 0;
    int RequiredCoinSupport = 0; // to get here from the level below
    Decimal CoinSupportRequired() const { return RequiredCoinSupport; }
    bool operator==(const GuildLevel&) const = default;
};

// Somebody who asks to be let into a club; its leaders see it.
struct GuildJoinRequest : std::enable_shared_from_this<GuildJoinRequest> {
    enum Status { Pending = 1, Accepted = 2 };

    ProfileRef sender;
    std::weak_ptr<Guild> requestedGuild;
    int ServerId = 0;

    // The club shows it at once; the server follows.
    void AcceptRequest();
    void RejectRequest();
};
using GuildJoinRequestRef = std::shared_ptr<GuildJoinRequest>;

using Conversation = std::vector<std::string>; // lines as the server sends them

// One message of a club's chat or log. Nothing in the game uses it.
struct GuildMessage {
    std::string message;
    DateTime sentAt;
    ProfileRef sender = nullptr;
};

// A club: players who gather league points together.
class Guild : public Encodable<Guild>, public std::enable_shared_from_this<Guild> {
public:
    std::string Name;
    int AvatarId = 0;
    std::string Motto;
    int tier = Bronze_VI;
    int group = 0, rank = 0; // within the tier, within the group
    int maximumMembers = 0;
    bool InviteRequired = false; // joining needs an accepted request
    int requiredVIPLevel = 0;    // the stars that a player needs to join
    int ServerId = 0;
    int MemberCount = 0;
    Decimal LeaguePoints; // of this season
    std::string LeagueContributedCoins, TotalRewardedCoins;
    Decimal TotalPoints;
    int EventPoints = 0, TotalLeagues = 0;
    int guildLevel = 1;
    int ActiveMemberCount = 0;

    ProfileRef guildMaster;
    GuildMembers members;
    std::vector<GuildJoinRequestRef> pendingRequests;
    Conversation chat, log;

    static GuildRef Create(const std::string& guildName, int guildIcon, const std::string& motto,
                           const ProfileRef& guildMaster, bool requiresInvite, int vipLevelRequired);

    void AddMember(const ProfileRef& profile);
    void RemoveMember(const Profile& profile) { members.remove(profile.GuildMemberId()); }
    void AddInviteRequest(const GuildJoinRequestRef& request) { pendingRequests.push_back(request); }
    void RemoveInvite(const GuildJoinRequest& request);
    void MergeInvites(const Json& list);
    void MergeChat(const Json& list) { chat = lines(list); }
    void MergeLog(const Json& list) { log = lines(list); }
    const std::vector<ProfileRef>& GetMembers() const { return members.list(); }
    int GetRankInGuildById(int id) const; // from 1; 0: no member

    const GuildLevel& NextLevel() const;
    static Decimal ProgressThisLevel(int currentLevel); // all coins that it takes to reach this level
    Decimal GetLeagueContributedCoins() const
    {
        return Decimal::parse(LeagueContributedCoins).value_or(Decimal());
    }
    std::string ToString() const;

    static void fields(FieldList<Guild>& field);

    // Nothing in the game uses these.
    void MergeMembers(const GuildMembers& now);
    const GuildLevel& Level() const;
    Decimal GetTotalRewardedCoins() const { return Decimal::parse(TotalRewardedCoins).value_or(Decimal()); }

private:
    static Conversation lines(const Json& list);
};

// The cache of known clubs, by their ids.
class Guilds : public KnownRecords<Guild> {
public:
    void Update(const Json& list, EncodableModel::TemplateModel fromModel) { takeList(list, fromModel); }

    // Nothing in the game uses these.
    void AddGuild(int id, const GuildRef& guild);
    void RemoveKnownGuild(int id) { remove(id); }
};

// What a club of one tier gets at the end of a season, by its place in its group.
class SeasonReward : public Encodable<SeasonReward> {
public:
    std::string cat1, cat2, cat3, cat4;

    Decimal GetCategory1Reward() const { return Decimal::parse(cat1).value_or(Decimal()); }
    Decimal GetCategory2Reward() const { return Decimal::parse(cat2).value_or(Decimal()); }
    Decimal GetCategory3Reward() const { return Decimal::parse(cat3).value_or(Decimal()); }
    Decimal GetCategory4Reward() const { return Decimal::parse(cat4).value_or(Decimal()); }
    Decimal GetRewardFromRank(int rank) const; // from 0

    static void fields(FieldList<SeasonReward>& field);
};
using SeasonRewards = std::map<std::string, SeasonReward>; // by "Gold II"

// One step of an event that a club masters together.
class LeagueStage : public Encodable<LeagueStage> {
public:
    std::string coinsRequirement, coinsReward;
    int pointsReward = 0;

    static void fields(FieldList<LeagueStage>& field);

    // Nothing in the game uses these.
    Decimal GetCoinReq() const { return Decimal::parse(coinsRequirement).value_or(Decimal()); }
    Decimal GetCoinReward() const { return Decimal::parse(coinsReward).value_or(Decimal()); }
};
using EconomyEvent = std::vector<LeagueStage>;
using EconomyEvents = std::vector<EconomyEvent>;
