/*
 * Models a club with its members, join requests, chat and log, and turns tiers and season places
 * into names and rewards. Plain values are mapped to the server's keys by the field lists, while
 * requests, chat and log arrive as whole lists that replace the old ones. Answering a request
 * tells the data controller first and then changes the club's own lists without waiting for a
 * reply. Levels come from the table in LeaguesEconomy.
 */
#include "leagues/model/guild.h"

#include "engine/base/values/enum_names.h"
#include "leagues/leagues_manager.h"
#include "leagues/model/leagues_economy.h"
#include "presentation/localization/localization.h"

// Tier 5 gives Gold_II, while 0 and 16 give an empty text. The underscore matters: the localised
// name is split at it, and the season rewards are looked up with a space in its place.
std::string guildTierName(int tier)
{
    return tier >= Master_I && tier <= Bronze_VI ? toText(static_cast<GuildTier>(tier)) : "";
}

std::string GuildTierLoc::GetLocalizedTier(int tier)
{
    // Gold_II is split into Gold, localised under the key gold_upper, and II, which is kept as it
    // is.
    const auto parts = split(guildTierName(tier), "_");
    if (parts.size() < 2) return {};
    return Localization::Localize(toLower(parts[0]) + "_upper", toUpper(parts[0])) + " " + parts[1];
}

// ------------------------------------------------------------------------------------------------ requests

void GuildJoinRequest::AcceptRequest()
{
    // Keeps the request alive to the end of the method, since RemoveInvite may drop the last other
    // reference to it. The request must therefore be owned by a shared pointer.
    const auto me = shared_from_this();
    if (auto* clubs = LeaguesManager::DAO()) clubs->AcceptGuildRequest(me);
    // The link is weak because the club holds its requests; a strong one would keep both in
    // memory. If the club is gone, only the controller is told.
    if (const auto club = requestedGuild.lock()) {
        club->AddMember(sender);
        club->RemoveInvite(*this);
    }
}

void GuildJoinRequest::RejectRequest()
{
    const auto me = shared_from_this();
    if (auto* clubs = LeaguesManager::DAO()) clubs->RejectGuildRequest(me);
    if (const auto club = requestedGuild.lock()) club->RemoveInvite(*this);
}

// ---------------------------------------------------------------------------------------------------- club

void Guild::fields(FieldList<Guild>& field)
{
    field("Name", &Guild::Name, EncodeToSource{"name"});
    field("AvatarId", &Guild::AvatarId, EncodeToSource{"avatar"});
    field("Motto", &Guild::Motto, EncodeToSource{"motto"});
    field("tier", &Guild::tier, EncodeToSource{"tier"});
    field("group", &Guild::group, EncodeToSource{"group"});
    field("rank", &Guild::rank, EncodeToSource{"rank"});
    field("maximumMembers", &Guild::maximumMembers, EncodeToSource{"max_members"});
    field("InviteRequired", &Guild::InviteRequired, EncodeToSource{"private"});
    field("requiredVIPLevel", &Guild::requiredVIPLevel, EncodeToSource{"vip_req"});
    field("ServerId", &Guild::ServerId, EncodeToSource{"id"});
    field("MemberCount", &Guild::MemberCount, EncodeToSource{"member_count"});
    field("LeaguePoints", &Guild::LeaguePoints, EncodeToSource{"points"});
    field("LeagueContributedCoins", &Guild::LeagueContributedCoins, EncodeToSource{"coins"});
    field("TotalRewardedCoins", &Guild::TotalRewardedCoins, EncodeToSource{"total_coins"});
    field("TotalPoints", &Guild::TotalPoints, EncodeToSource{"total_points"});
    field("EventPoints", &Guild::EventPoints, EncodeToSource{"event_points"});
    field("TotalLeagues", &Guild::TotalLeagues, EncodeToSource{"total_leagues"});
    field("guildLevel", &Guild::guildLevel, EncodeToSource{"level"});
    field("ActiveMemberCount", &Guild::ActiveMemberCount, EncodeToSource{"active_members"});
}

// Marks the given profile as master but doesn't put it among the members, and leaves the club's id
// at 0.
GuildRef Guild::Create(const std::string& guildName, int guildIcon, const std::string& motto,
                       const ProfileRef& guildMaster, bool requiresInvite, int vipLevelRequired)
{
    auto made = std::make_shared<Guild>();
    made->Name = guildName;
    made->AvatarId = guildIcon;
    made->Motto = motto;
    made->guildMaster = guildMaster;
    made->InviteRequired = requiresInvite;
    made->requiredVIPLevel = vipLevelRequired;
    guildMaster->GuildMaster = true;
    return made;
}

void Guild::AddMember(const ProfileRef& profile)
{
    members.put(profile);
    if (profile->GuildMaster) guildMaster = profile;
}

void Guild::RemoveInvite(const GuildJoinRequest& request)
{
    std::erase_if(pendingRequests, [&](const auto& each) { return each.get() == &request; });
}

void Guild::MergeInvites(const Json& list)
{
    // The requests are made anew and RemoveInvite compares objects, not ids, so a request held
    // from before this call is no longer found in the list.
    pendingRequests.clear();
    for (const Json& item : list.items()) {
        if (!item["membership"].isObject() || item["id"].kind() != Json::Kind::Integer) {
            logError("A request to join can't be read: " + item.write());
            continue;
        }
        auto request = std::make_shared<GuildJoinRequest>();
        request->sender = std::make_shared<Profile>();
        request->sender->Decode(item["membership"], TemplateModel::Server);
        request->requestedGuild = weak_from_this();
        request->ServerId = item["id"].toInt();
        AddInviteRequest(request);
    }
}

Conversation Guild::lines(const Json& list)
{
    Conversation all;
    for (const Json& line : list.items()) all.push_back(line.toText());
    return all;
}

void Guild::MergeMembers(const GuildMembers& now)
{
    // Walks a copy, as removing changes the list itself. With members 1, 2, 3 and the new list 2,
    // 4, first 1 and 3 go, then 2 and 4 are put.
    for (const ProfileRef& member : std::vector(GetMembers()))
        if (!now.has(member->ServerId)) members.remove(member->ServerId);
    for (const ProfileRef& member : now.list()) members.put(member);
}

// Sorts a copy, so the members keep their order. Points decide, coins break a tie, and a full tie
// stays in member order: if A has 500 points and 10 coins, B 500 and 30, and C 900 points, then C
// is 1, B is 2 and A is 3.
int Guild::GetRankInGuildById(int id) const
{
    auto ranked = GetMembers();
    std::stable_sort(ranked.begin(), ranked.end(), [](const ProfileRef& a, const ProfileRef& b) {
        if (a->leaguePoints != b->leaguePoints) return a->leaguePoints > b->leaguePoints;
        return a->GetLeagueCoins() > b->GetLeagueCoins();
    });
    for (size_t i = 0; i < ranked.size(); i++)
        if (ranked[i]->ServerId == id) return static_cast<int>(i) + 1;
    return 0;
}

// The reference points into the economy's table, which a server update replaces, so don't keep it.
const GuildLevel& Guild::Level() const { return LeaguesEconomy::GetCurrentLevel(guildLevel); }
const GuildLevel& Guild::NextLevel() const { return LeaguesEconomy::GetNextLevel(guildLevel); }

Decimal Guild::ProgressThisLevel(int currentLevel)
{
    Decimal sum;
    // With the built-in table, level 3 takes 0 + 1000 + 1250 = 2250 coins. A level beyond the
    // table adds up the whole table; zero or less gives 0.
    for (int i = 0; i < std::min(currentLevel, static_cast<int>(LeaguesEconomy::GuildLevels.size())); i++)
        sum += LeaguesEconomy::GuildLevels[static_cast<size_t>(i)].RequiredCoinSupport;
    return sum;
}

std::string Guild::ToString() const { return "[Guild: " + toJson(*this).write() + "]"; }

void Guilds::AddGuild(int id, const GuildRef& guild)
{
    // The id has to be set first, since put looks for a known club by it.
    guild->ServerId = id;
    put(guild);
}

// ------------------------------------------------------------------------------------------------- rewards

void SeasonReward::fields(FieldList<SeasonReward>& field)
{
    field("cat1", &SeasonReward::cat1, EncodeToSource{"1_2"});
    field("cat2", &SeasonReward::cat2, EncodeToSource{"3_5"});
    field("cat3", &SeasonReward::cat3, EncodeToSource{"6_11"});
    field("cat4", &SeasonReward::cat4, EncodeToSource{"12"});
}

Decimal SeasonReward::GetRewardFromRank(int rank) const
{
    // Ranks count from 0 here, while the keys of the categories count places from 1: rank 2 is
    // place 3 and falls into 3_5, and rank 11 is place 12 and gets the last category.
    return rank <= 1    ? GetCategory1Reward()
           : rank <= 4  ? GetCategory2Reward()
           : rank <= 10 ? GetCategory3Reward()
                        : GetCategory4Reward();
}

void LeagueStage::fields(FieldList<LeagueStage>& field)
{
    field("coinsRequirement", &LeagueStage::coinsRequirement, EncodeToSource{"requirement"});
    field("coinsReward", &LeagueStage::coinsReward, EncodeToSource{"coins"});
    field("pointsReward", &LeagueStage::pointsReward, EncodeToSource{"points"});
}
