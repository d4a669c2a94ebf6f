/*
 * Takes in server replies and turns them into lists of clubs and members, the player's own record
 * and news of what changed for the player. onCreate hooks DataFilter into the server controllers,
 * which pass it the replies they accept; it handles season results first, then the membership.
 * Changes are found by comparing a reply with the preferences written at an earlier one, so
 * noticeChanges has to run before those are overwritten. Lookups read the same lists, with a
 * stand-by profile until a reply has named the player.
 */
#include "leagues/server/leagues_data_controller.h"

#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "leagues/leagues_manager.h"
#include "leagues/leagues_tracker.h"
#include "leagues/server/kept_rewards.h"

using Data = LeaguesDataController;
using Model = EncodableModel::TemplateModel;

static const char *const guildKey = "guild_id", *const creatingKey = "is_creating",
                         *const masterKey = "is_master", *const officerKey = "is_officer",
                         *const pendingKey = "is_pending";

int Data::Pref_GuildId() { return preferences().getInt(guildKey, -2); }
void Data::setPref_GuildId(int id) { preferences().setInt(guildKey, id); }
bool Data::Pref_CreatedGuild() { return preferences().getInt(creatingKey) == 1; }
void Data::setPref_CreatedGuild(bool creating) { preferences().setInt(creatingKey, creating ? 1 : 0); }
bool Data::IsMaster() { return preferences().getInt(masterKey) == 1; }
void Data::setIsMaster(bool master) { preferences().setInt(masterKey, master ? 1 : 0); }
bool Data::IsOfficer() { return preferences().getInt(officerKey) == 1; }
void Data::setIsOfficer(bool officer) { preferences().setInt(officerKey, officer ? 1 : 0); }
int Data::Pref_PendingInviteId() { return preferences().getInt(pendingKey); }
void Data::setPref_PendingInviteId(int id) { preferences().setInt(pendingKey, id); }

void Data::onCreate()
{
    const auto filter = [this](const Json& reply) { DataFilter(reply); };
    for (auto* server : object().all<LeaguesServerController>())
        if (!dynamic_cast<LeaguesNotifyController*>(server)) server->RegisterDataFilter(filter);
}

// ------------------------------------------------------------------------------------------------- lookups

ProfileRef Data::MyProfile()
{
    // Callers get a record even before the first reply. Its member id of −1 is what some requests
    // test to see that the membership is still unknown.
    if (MyId != -1)
        if (const auto mine = knownMembers.find(MyId)) return mine;
    if (!dummyProfile) {
        dummyProfile = std::make_shared<Profile>();
        dummyProfile->setGuildMemberId(-1);
    }
    return dummyProfile;
}

GuildRef Data::MyGuild() { return GetGuild(MyProfile()->GuildServerId); }

int Data::MyGuildServerId()
{
    const auto mine = MyGuild();
    return mine ? mine->ServerId : MyProfile()->GuildServerId;
}

GuildRef Data::GetGuild(int guildId) const
{
    // The order decides which record is returned when several lists hold the same club.
    // eligibleGuilds is not searched.
    for (const Guilds* clubs : {&knownGuilds, &rankedGuilds, &rankedGuildsInTier, &myGuildInvites})
        if (const auto found = clubs->find(guildId)) return found;
    return nullptr;
}

std::vector<GuildRef> Data::GetKnownGuildsByName(const std::string& queryString) const
{
    std::vector<GuildRef> found;
    // Matches the start of the name in any case: "dra" finds "Dragons" but not "Red Dragons". An
    // empty query matches every known club.
    for (const auto& club : knownGuilds.list())
        if (toLower(club->Name).starts_with(toLower(queryString))) found.push_back(club);
    return found;
}

void Data::AddOrMergeKnownMember(const ProfileRef& profile)
{
    if (profile) knownMembers.put(profile);
}

GuildRef Data::DecodeAndAddOrMergeGuild(const Json& dictionary)
{
    if (!dictionary.isObject()) return nullptr;
    auto club = std::make_shared<Guild>();
    club->Decode(dictionary, Model::Server);
    return AddOrMergeKnownGuild(club);
}

ProfileRef Data::DecodeAndAnddOrMergeGuildMember(const Json& dictionary)
{
    if (!dictionary.isObject()) return nullptr;
    auto member = std::make_shared<Profile>();
    member->Decode(dictionary, Model::Server);
    return knownMembers.put(member);
}

// ------------------------------------------------------------------------------------------- what comes in

void Data::DataFilter(const Json& responseObject)
{
    responseObject["first_guild"].read(FirstGuild);
    responseObject["first_rew"].read(HasCollectedFirstGuildReward);
    bool rolling = false;
    if (responseObject["rolling"].read(rolling)) LeaguesManager::Instance()->IsInSeasonRollover = rolling;
    takeSeason(responseObject);
    // Replies without the player's record end here, so that a missing membership isn't taken for a
    // lost one.
    if (!responseObject["myself"].isObject()) return;

    // The flush comes before the new record is stored, otherwise the player's own entry would be
    // cleared along with the old ones.
    if (responseObject["data_flush"].toBool()) {
        knownMembers.clear();
        for (Guilds* clubs : {&knownGuilds, &rankedGuilds, &rankedGuildsInTier, &eligibleGuilds})
            clubs->clear();
    }
    MyId = DecodeAndAnddOrMergeGuildMember(responseObject["myself"])->GuildMemberId();
    if (const auto club = MyGuild()) {
        club->AddMember(MyProfile());
        LeaguesTracker::CheckDailyRollover();
    }
    const auto me = MyProfile();
    // While the player leaves club 12, a reply that still names 12 changes nothing stored. A later
    // one with −1 finds 12 in the preferences and reports the departure. An empty clubBeingLeft
    // equals no id.
    if (me->GuildServerId == clubBeingLeft) return; // the answer to an earlier question
    clubBeingLeft.reset();
    noticeChanges();
    setPref_GuildId(me->GuildServerId);
    setIsMaster(me->GuildMaster);
    setIsOfficer(me->Officer);
    setPref_PendingInviteId(me->PendingGuildRequestId);
}

void Data::takeSeason(const Json& responseObject)
{
    const Json& rewards = responseObject["season_rewards"];
    if (rewards.isObject()) {
        SeasonRewardAmount = KeptRewards::keepSeason(responseObject).value_or(SeasonRewardAmount);
        rewards["promoted"].read(SeasonPromotion);
        rewards["demoted"].read(SeasonDemotion);
        rewards["last_rank"].read(LastSeasonRank);
        rewards["last_tier"].read(LastSeasonTier);
    }
    if (responseObject["season_ranks"].isArray()) {
        Guilds ranking;
        ranking.Update(responseObject["season_ranks"], Model::Server);
        LastSeasonGuildRanking = ranking.list();
        if (rewards.isObject()) needToShowSeasonResultsThisSession = true;
    }
    // Once more with each later reply, for screens that open only then.
    if (SeasonRewardAmount != 0 && needToShowSeasonResultsThisSession)
        LeaguesManager::Instance()->OnGuildStatusChanged(GuildStateChange::seasonRollover, "", -1,
                                                         !rewards.isObject());
    if (responseObject["mvp_ranks"].isArray()) {
        // Starts empty, so that no member from an earlier result can remain.
        SeasonMvpMembers = {};
        SeasonMvpMembers.UpdateMembers(responseObject["mvp_ranks"], Model::Server);
    }
}

void Data::noticeChanges()
{
    using Change = GuildStateChange;
    const auto me = MyProfile();
    const int before = Pref_GuildId();
    const auto tell = [](Change change, int leftGuild = -1, bool forDisplayOnly = false) {
        LeaguesManager::Instance()->OnGuildStatusChanged(change, "", leftGuild, forDisplayOnly);
    };

    // Only a recorded −1 counts as having had no club. With −2 the membership is recorded without
    // news of it: −2 to 7 tells of no join, −1 to 7 tells of a join or a creation.
    if (before == -1 && me->GuildServerId != -1) {
        // A creation was reported when it was confirmed.
        if (Pref_CreatedGuild())
            tell(Change::createGuild, -1, true);
        else
            tell(Change::joinGuild);
        setPref_CreatedGuild(false);
    }
    if (before >= 0 && me->GuildServerId == -1) {
        statusChangeToShowThisSession = Change::leaveGuild;
        tell(Change::leaveGuild, before);
    }
    // Covers a direct move, such as from club 7 to club 9, where no reply with −1 came in between.
    if (const auto club = MyGuild(); before >= 0 && club && club->ServerId != before && !Pref_CreatedGuild())
        tell(Change::joinGuild);
    // The stored role is still the old one here, so this holds just for the reply that brings the
    // promotion. statusChangeToShowThisSession has room for one change, and a later branch
    // overwrites an earlier one.
    if (!IsMaster() && me->GuildMaster) {
        statusChangeToShowThisSession = Change::becameMaster;
        tell(Change::becameMaster);
    }
    if (!IsOfficer() && me->Officer) {
        statusChangeToShowThisSession = Change::bacameOfficer;
        tell(Change::bacameOfficer);
    }
    // Once more for screens that open later.
    if (statusChangeToShowThisSession != Change::none) tell(statusChangeToShowThisSession, -1, true);
    // Zero means that no request is pending, so going from 5 to 0 is silent, while 0 to 5 or 5 to
    // 8 is told.
    if (Pref_PendingInviteId() != me->PendingGuildRequestId && me->PendingGuildRequestId != 0)
        tell(Change::nowPendingInvite);
}
