/*
 * Feeds server replies, written as JSON, to the leagues' data controller and checks what follows:
 * club events, rewards that wait to be credited, member ranks and the tables of levels and
 * rewards. The fixture creates the manager in a scene, takes its controller and collects the names
 * of tracked events through a listener. Further tests set up the chat badge, the crown, the club
 * badges and text written by others directly, without a reply.
 */
#include "core/notification_center.h"
#include "engine/draw/pictures/picture.h"
#include "engine/draw/text/text.h"
#include "engine/storage/preferences.h"
#include "engine/ui/selectable.h"
#include "leagues/crown_clash_event.h"
#include "leagues/leagues_manager.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/profile/avatars.h"
#include "leagues/screens/page_buttons.h"
#include "leagues/server/kept_rewards.h"
#include "leagues/windows/message_windows.h"
#include "social/analytics/tracker_manager.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Listener : Tracker {
    // A reference to the fixture's list, so the listener must not outlive it. Names are added in
    // the order in which they are tracked, and the events' data is ignored.
    std::vector<std::string>& heard;
    explicit Listener(std::vector<std::string>& heard) : heard(heard) {}
    bool listens(const std::string&) const override { return true; }
    void trackEvent(const std::string& eventName, Json&) override { heard.push_back(eventName); }
};

class LeaguesTest : public PlayerTest {
protected:
    // Declared before the listener that refers to it, so it is built first and destroyed last.
    std::vector<std::string> events;
    Listener listener{events};
    LeaguesDataController* data = nullptr;

    LeaguesTest()
    {
        TrackerManager::Instance().ready();
        TrackerManager::Instance().addTracker(listener);
        SceneObject::create("Leagues").add<LeaguesManager>();
        data = LeaguesManager::DAO();
    }
    // Without this the tracker manager would keep a listener that is destroyed along with the
    // fixture.
    ~LeaguesTest() override { TrackerManager::Instance().removeTracker(listener); }

    void tell(const std::string& reply) { data->DataFilter(Json::parse(reply).value()); }
    static ProfileRef member(int id, int points, const std::string& coins)
    {
        auto made = std::make_shared<Profile>();
        made->ServerId = id;
        made->leaguePoints = points;
        made->leagueCoins = coins;
        return made;
    }
};

TEST_F(LeaguesTest, NoticesWhenThePlayerJoinsAndLeaves)
{
    tell(R"({"myself": {"id": 5, "guild_id": 7}})"); // as it was when the app was installed
    EXPECT_TRUE(events.empty());
    // A guild_id of -1 means no club, so the step from 7 to -1 counts as leaving and the later
    // step to 9 as joining. The very first reply just sets the starting point and tracks nothing.
    tell(R"({"myself": {"id": 5, "guild_id": -1}})");
    EXPECT_THAT(events, ElementsAre("Leagues Leave Club"));
    tell(R"({"myself": {"id": 5, "guild_id": 9}})");
    EXPECT_THAT(events, ElementsAre("Leagues Leave Club", "Leagues Join Club"));
    EXPECT_EQ(LeaguesDataController::Pref_GuildId(), 9);
    tell(R"({"guild": {"id": 9}})"); // nothing about the player
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(LeaguesTest, TheChatsBadgeCountsFromTheLatestLineThatWasSeen)
{
    tell(R"({"myself": {"id": 5, "guild_id": 7}})");
    data->DecodeAndAddOrMergeGuild(Json::object({{"id", 7}, {"name", "Owls"}}));
    ASSERT_TRUE(data->MyGuild());
    SceneObject& tab = SceneObject::create("Tab");
    auto& badge = tab.add<LeaguesUI_MyClubTabsNotifs>();
    badge.chatToggle = tab.add<Toggle>();
    // The chat tab is not the open one, so lines that arrive count as unread.
    badge.chatToggle->setOn(false);
    badge.chatsNotifObject = tab.add("Badge");
    badge.chatsNotifCountText = badge.chatsNotifObject->add<Text>();
    const auto unread = [&](const Conversation& chat) {
        data->MyGuild()->chat = chat;
        badge.OnMyGuildChatUpdate();
        // A hidden badge reads as "none", which keeps it apart from a visible badge with any
        // number on it.
        return badge.chatsNotifObject->active() ? badge.chatsNotifCountText->text() : "none";
    };

    preferences().setText(LeaguesUI_MyClubTabsNotifs::LeaguesChatLastMessagePref, "Ann: hi");
    // The seen line occurs twice. Counting from its last place gives nothing new, while counting
    // from its first would give 2.
    EXPECT_EQ(unread({"Ann: hi", "Bob: hello", "Ann: hi"}), "none");
    EXPECT_EQ(unread({"Ann: hi", "Bob: hello", "Ann: hi", "Bob: bye"}), "1");
    EXPECT_EQ(unread({"Bob: hello", "Bob: bye"}), "2") << "the line that was seen is too old to be kept";
}

TEST_F(LeaguesTest, TheCrownSurvivesASlipOfTwoLettersWhateverTheirBytes)
{
    CrownClashEvent clash;
    CrownClashEvent::setLastCrownLocation("A");
    // In UTF-8 these two letters take three bytes. Counting bytes would already take the crown
    // here, though it is lost only with the third letter below.
    clash.OnInvalidWordSubmission("AÑ");
    EXPECT_EQ(CrownClashEvent::lastCrownLocation(), "A");
    clash.OnInvalidWordSubmission("AÑA");
    EXPECT_EQ(CrownClashEvent::lastCrownLocation(), std::string(1, CrownClashEvent::noCrownCharacter));
}

TEST_F(LeaguesTest, SeasonResultsWaitForBothTheirParts)
{
    // Rewards without season_ranks are not enough to show the results, but their values are kept:
    // the rank 2 checked below comes from this reply, as the next one has no last_rank.
    tell(R"({"season_rewards": {"reward": "500", "promoted": true, "last_rank": "2", "last_tier": "6"}})");
    EXPECT_FALSE(data->needToShowSeasonResultsThisSession);
    tell(
        R"({"season_rewards": {"reward": "500"}, "season_ranks": [{"id": 3}, {"id": 1}, {"name": "without an id"}]})");
    EXPECT_TRUE(data->needToShowSeasonResultsThisSession);
    EXPECT_EQ(data->SeasonRewardAmount, 500);
    EXPECT_EQ(data->LastSeasonRank, 2);
    // Of the three entries the one without an id is dropped, and 3 stays ahead of 1 because the
    // list is not sorted.
    ASSERT_EQ(data->LastSeasonGuildRanking.size(), 2u); // in the server's order
    EXPECT_EQ(data->LastSeasonGuildRanking[0]->ServerId, 3);
}

TEST_F(LeaguesTest, ASeasonRewardOutlivesTheAppUntilItIsCredited)
{
    tell(R"({"season_rewards": {"reward": "500"}, "season_ranks": [{"id": 3}]})");
    const Decimal before = App::Player()->credits();
    // Imitates a new start of the app: the values in memory are cleared, so whatever comes back
    // must have been stored by KeptRewards.
    const auto startAgain = [&] {
        data->SeasonRewardAmount = 0;
        data->needToShowSeasonResultsThisSession = false;
        KeptRewards::restore(*data);
    };
    startAgain();
    EXPECT_TRUE(data->needToShowSeasonResultsThisSession);
    EXPECT_EQ(KeptRewards::collectSeason(*data), 500);
    startAgain();
    // Collecting also removes the stored reward, so a further restart finds nothing and the
    // credits rise by 500 just once.
    EXPECT_EQ(KeptRewards::collectSeason(*data), 0);
    EXPECT_EQ(App::Player()->credits(), before + 500);
}

TEST_F(LeaguesTest, RewardsThatWaitAddUpButEachSeasonCountsOnce)
{
    // Both seasons pay 300 and differ only in the points of their ranking, so the ranking is what
    // must tell a repeated reply from a new season.
    const std::string
        first = R"({"season_rewards": {"reward": "300"}, "season_ranks": [{"id": 3, "points": 9}]})",
        second = R"({"season_rewards": {"reward": "300"}, "season_ranks": [{"id": 3, "points": 4}]})";
    for (const auto& reply : {first, first, second, second}) tell(reply);
    // Four replies hold two seasons, which makes 300 + 300 = 600 and not 1200.
    EXPECT_EQ(KeptRewards::collectSeason(*data), 600);
    // A season that was already collected is remembered, so a late repeat of its reply pays
    // nothing.
    tell(second);
    EXPECT_EQ(KeptRewards::collectSeason(*data), 0);

    // Daily rewards add up to 25 + 0 + 25 = 50; the 0 in the middle must not wipe what is already
    // waiting.
    for (const int coins : {25, 0, 25}) data->DailyRewardAmount = KeptRewards::keepDaily(coins);
    EXPECT_EQ(KeptRewards::collectDaily(*data), 50);
}

TEST_F(LeaguesTest, AWaitingSeasonRewardHurriesNoRequests)
{
    tell(R"({"season_rewards": {"reward": "500"}, "season_ranks": [{"id": 3}]})");
    // A reference, so the check at the end sees a change that the reply makes to the manager's own
    // timer.
    auto& next = LeaguesManager::Instance()->nextSlowRefresh;
    next = 1000;
    tell(R"({"guild": {"id": 9}})");
    EXPECT_EQ(next, 1000);
}

TEST_F(LeaguesTest, RanksMembersByPointsThenCoins)
{
    Guild club;
    // Members 1 and 3 tie on 10 points, so their coins decide, 50 before 5. Empty coins must do no
    // harm to member 2, who leads on points.
    for (const auto& each : {member(1, 10, "5"), member(2, 30, ""), member(3, 10, "50")})
        club.AddMember(each);
    EXPECT_EQ(club.GetRankInGuildById(2), 1);
    EXPECT_EQ(club.GetRankInGuildById(3), 2);
    EXPECT_EQ(club.GetRankInGuildById(1), 3);
    // Ranks start at 1, which leaves 0 for an id that is not in the club.
    EXPECT_EQ(club.GetRankInGuildById(4), 0);
}

TEST_F(LeaguesTest, LevelsAndRewardsFollowTheServer)
{
    // The level table is static and the update replaces it, so it is put back below for the tests
    // that follow.
    const auto before = LeaguesEconomy::GuildLevels;
    EXPECT_EQ(Guild::ProgressThisLevel(1), 0);
    EXPECT_EQ(Guild::ProgressThisLevel(2), 1000);
    EXPECT_TRUE(LeaguesEconomy::isLastLevel(20));
    // Numbers arrive as text, and the entry that needs 70 comes first yet ends up as level 2, so
    // the reply's order is not the order of levels.
    LeaguesEconomy::UpdateGuildRanksEconomy(
        Json::parse(
            R"([{"max_members": "20", "coin_support": "70"}, {"max_members": "10", "coin_support": "0"}])")
            .value());
    EXPECT_EQ(LeaguesEconomy::GetCurrentLevel(2).RequiredCoinSupport, 70);
    EXPECT_TRUE(LeaguesEconomy::isLastLevel(2));
    LeaguesEconomy::GuildLevels = before;

    LeaguesEconomy::UpdateSeasonRewardsEconomy(
        Json::parse(R"({"Gold II": {"1_2": "9", "3_5": "7", "6_11": "5", "12": "3"}})").value());
    const SeasonReward gold = LeaguesEconomy::GetSeasonRewardForTier(Gold_II);
    // A band's upper number already belongs to the next band: with 1_2 worth 9 and 3_5 worth 7,
    // rank 2 gets 7, and rank 11 gets the 3 listed under 12.
    for (const auto& [rank, coins] : {std::pair{1, 9}, {2, 7}, {5, 5}, {11, 3}})
        EXPECT_EQ(gold.GetRewardFromRank(rank), coins) << rank;
}

// Some patterns used to lie over it.
TEST_F(LeaguesTest, EveryBadgeHasAWholeGoldenRim)
{
    const int size = 256;
    for (int id = 0; id < AvatarConfig::clubs().AvatarSpritesCount(); id++) {
        const auto pixels = AvatarConfig::clubs().GetAvatarSpriteByID(id)->pixels(0, 0, size, size);
        // Pixels take four bytes each, red, green, blue and alpha. Gold here means strong red and
        // green with a middling blue.
        const auto isGold = [&](int x, int y) {
            const uint8_t* at = &pixels[size_t(y * size + x) * 4];
            return at[0] > 220 && at[1] > 190 && at[2] > 100 && at[2] < 170;
        };
        for (int y = 60; y < 190; y += 5) {
            // Walks from the left to the first fully opaque pixel, so the soft edge is skipped.
            // Each tested row must hold such a pixel, since nothing else ends the walk.
            int edge = 0;
            while (pixels[size_t(y * size + edge) * 4 + 3] < 255) edge++;
            bool golden = false;
            // One golden pixel among the 14 from the edge inwards is enough for the row.
            for (int x = edge; x < edge + 14; x++) golden |= isGold(x, y);
            EXPECT_TRUE(golden) << "badge " << id << ", " << y << " from the bottom";
        }
    }
}

TEST_F(LeaguesTest, WhatOthersWriteIsNoMarkup)
{
    const std::string written = "<b>Eve</b> <color=#FF0000>x</color> a<b";
    auto& plain = SceneObject::create("Plain").add<Text>();
    plain.setRich(false);
    plain.setText(written);
    auto& rich = SceneObject::create("Rich").add<Text>();
    rich.setText(plainText(written));
    // With rich text off the tags are drawn as ordinary characters. If the other text took any of
    // them as markup, they would vanish from it and its width would be smaller.
    EXPECT_FLOAT_EQ(rich.preferredWidth(), plain.preferredWidth());
}

} // namespace
