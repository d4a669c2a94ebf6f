#pragma once

#include "engine/base/values/date_time.h"
#include "leagues/model/known_records.h"

#include <string>

// A player as the clubs know them: one membership. The local player's own is one too.
class Profile : public Encodable<Profile> {
public:
    int ServerId = 0; // of the membership
    std::string Name = "Player";
    int Level = 1;
    int LifetimeLeaguePoints = 0, LastSeasonLeaguePoints = 0, BestSeasonLeaguePoints = 0;
    int LastSeasonRankInClub = -1;
    int AvatarId = 0;
    std::string FacebookId;
    bool UseFacebook = false; // shows the picture of the social network in place of the avatar
    bool IsAdmin = false;
    int GuildServerId = -1; // -1: in no club
    int UserId = 0;
    Decimal leaguePoints;                      // of this season
    bool GuildMaster = false, Officer = false; // leader, co-leader
    int contributedAt = 0;                     // when coins were last given, in seconds since 1970
    std::string leagueCoins;                   // given this season
    int PendingGuildRequestId = 0;             // the club that was asked to take the player in; 0: none
    bool mvp = false;
    Decimal mvpReward;
    int goldenCurrency = 0; // stars
    bool hasSubscriptionActive = false;
    bool isMemberActive = false;

    int GuildMemberId() const { return ServerId; }
    void setGuildMemberId(int id) { ServerId = id; }
    DateTime GetContributedAt() const { return DateTime::fromUnixSeconds(contributedAt); }
    Decimal GetLeagueCoins() const { return Decimal::parse(leagueCoins).value_or(Decimal()); }
    std::string ToString() const;

    static void fields(FieldList<Profile>& field);
};
using ProfileRef = std::shared_ptr<Profile>;

struct GuildJoinRequest;

// Members by their membership ids.
class GuildMembers : public KnownRecords<Profile> {
public:
    void UpdateMembers(const Json& list, EncodableModel::TemplateModel fromModel, int excludeId = -1)
    {
        takeList(list, fromModel, "id", excludeId);
    }
    void UpdateMembers(const std::vector<std::shared_ptr<GuildJoinRequest>>& requests); // their senders
    std::string ToString() const;
};

// Members by their ids, for a list that calls the id "m_id". Nothing in the game uses it.
class Profiles : public KnownRecords<Profile> {
public:
    void Update(const Json& profiles, EncodableModel::TemplateModel fromModel)
    {
        takeList(profiles, fromModel, "m_id");
    }
    void AddProfile(int id, const ProfileRef& toAdd);
    void RemoveKnownProfile(int id) { remove(id); }
};
