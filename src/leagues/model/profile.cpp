/*
 * Pairs a member's fields with the keys they have in source JSON, and fills the lists that keep
 * members by id. People who have only asked to join enter the same list as the members, by way of
 * their requests. The text forms of a member and of a list both go through toJson.
 */
#include "leagues/model/profile.h"

#include "leagues/model/guild.h"

void Profile::fields(FieldList<Profile>& field)
{
    // The key "id" is also the one that GuildMembers::UpdateMembers hands to takeList, so the two
    // have to change together.
    field("ServerId", &Profile::ServerId, EncodeToSource{"id"});
    field("Name", &Profile::Name, EncodeToSource{"name"});
    field("Level", &Profile::Level, EncodeToSource{"level"});
    field("LifetimeLeaguePoints", &Profile::LifetimeLeaguePoints, EncodeToSource{"llp"});
    field("LastSeasonLeaguePoints", &Profile::LastSeasonLeaguePoints, EncodeToSource{"last_season_lp"});
    field("BestSeasonLeaguePoints", &Profile::BestSeasonLeaguePoints, EncodeToSource{"best_season_lp"});
    field("LastSeasonRankInClub", &Profile::LastSeasonRankInClub, EncodeToSource{"last_season_rank"});
    field("AvatarId", &Profile::AvatarId, EncodeToSource{"avatar"});
    field("FacebookId", &Profile::FacebookId, EncodeToSource{"fbid"});
    field("UseFacebook", &Profile::UseFacebook, EncodeToSource{"use_fb"});
    field("IsAdmin", &Profile::IsAdmin, EncodeToSource{"fbg_cs"});
    field("GuildServerId", &Profile::GuildServerId, EncodeToSource{"guild_id"});
    field("UserId", &Profile::UserId, EncodeToSource{"u_id"});
    field("leaguePoints", &Profile::leaguePoints, EncodeToSource{"points"});
    // Leader and co-leader are separate flags and nothing here keeps both from being set, so the
    // rows of the members' list test for the leader first.
    field("GuildMaster", &Profile::GuildMaster, EncodeToSource{"leader"});
    field("Officer", &Profile::Officer, EncodeToSource{"co_leader"});
    field("contributedAt", &Profile::contributedAt, EncodeToSource{"contributed_at"});
    field("leagueCoins", &Profile::leagueCoins, EncodeToSource{"coins"});
    field("PendingGuildRequestId", &Profile::PendingGuildRequestId, EncodeToSource{"pending"});
    field("mvp", &Profile::mvp, EncodeToSource{"mvp"});
    field("mvpReward", &Profile::mvpReward, EncodeToSource{"mvp_rew"});
    field("goldenCurrency", &Profile::goldenCurrency, EncodeToSource{"golden_currency"});
    field("hasSubscriptionActive", &Profile::hasSubscriptionActive, EncodeToSource{"gt_subscription"});
    field("isMemberActive", &Profile::isMemberActive, EncodeToSource{"active"});
}

std::string Profile::ToString() const { return "[Profile: " + toJson(*this).writeIndented() + "]"; }

void GuildMembers::UpdateMembers(const std::vector<std::shared_ptr<GuildJoinRequest>>& requests)
{
    for (const auto& request : requests) put(request->sender);
}

std::string GuildMembers::ToString() const
{
    Json members = Json::object();
    for (const auto& each : list()) members.set(toText(each->ServerId), toJson(*each));
    return "[GuildMembers] " + members.write();
}

// A null record is passed over. put gets the record alone, so the id has to stand in it before
// that call. The record is shared, so whoever else holds it sees the new id too.
void Profiles::AddProfile(int id, const ProfileRef& toAdd)
{
    if (!toAdd) return;
    toAdd->ServerId = id;
    put(toAdd);
}
