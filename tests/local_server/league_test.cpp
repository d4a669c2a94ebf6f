// The clubs' server over weeks.
#include "engine/base/values/date_time.h"
#include "local_server/league.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace game_server::leagues {
namespace {

using testing::ElementsAre;

class LeagueTest : public testing::Test {
protected:
    GameServer server;

    struct Player {
        int member, club;
    };
    // The user's document is stored before memberOf is asked for the member, so that place
    // (language, timezone) is there by then. Wishes given as {} are null and become an object when
    // the name is assigned.
    Player founder(const std::string& user, Json wishes, const Json& place = Json::object())
    {
        server.documents.put("user", user, place);
        wishes["name"] = "Club " + user;
        League league(server);
        Json me = league.memberOf(user);
        const Json club = league.foundClub(wishes, me);
        return {me["id"], club["id"]};
    }
    void earn(const Player& player, int points)
    {
        // The member is a copy, so the new points count only once put has stored them.
        League league(server);
        Json me = league.member(player.member);
        me["points"] = me["points"].get<int>() + points;
        league.put(me);
    }
    // As often as the app asks, if it is opened once a day.
    void nextDay(const std::vector<Player>& players)
    {
        // The clock moves before the League is built, so the visitors are received on the new day.
        moveClock(day);
        League league(server);
        for (const Player& player : players) {
            Json club = league.club(player.club);
            league.receiveVisitors(club);
        }
    }
};

TEST_F(LeagueTest, AnIdleClubFallsAndAnActiveOneRises)
{
    const Player idle = founder("1", {}), active = founder("2", {});
    std::vector<int> idleTiers, activeTiers;
    for (int season = 0; season < 12; season++) {
        const int before = League(server).season["number"];
        // The length of a season is not assumed: days pass until the number changes, read from a
        // fresh League each time.
        while (League(server).season["number"] == before) {
            earn(active, 85); // in some ten minutes
            nextDay({idle, active});
        }
        League league(server);
        for (const auto& [player, tiers] : {std::pair{idle, &idleTiers}, {active, &activeTiers}}) {
            const Json club = league.club(player.club);
            tiers->push_back(club["tier"]);
            EXPECT_GE(league.ranking(club["tier"], club["group"]).size(), 13u) << "in season " << season;
        }
        EXPECT_GE(league.ranking(firstTier, openGroup).size(), 13u) << "in season " << season;
    }
    // A larger number is a lower tier, so falling means that the numbers never decrease; staying
    // in place is allowed.
    EXPECT_TRUE(std::is_sorted(idleTiers.begin(), idleTiers.end())) << testing::PrintToString(idleTiers);
    EXPECT_EQ(idleTiers.back(), lowestTier);
    EXPECT_LE(activeTiers.back(), 9);
    EXPECT_LE(*std::max_element(activeTiers.begin(), activeTiers.end()), firstTier);
}

TEST_F(LeagueTest, PeopleComeToANewClubOrAskToBeLetIn)
{
    const Player open = founder("1", {{"private", false}}), closed = founder("2", {{"private", true}});
    // Four days bring six people to each club: the open one grows to 7 with its founder, the
    // private one keeps 1 member and has 6 requests.
    for (int i = 0; i < 4; i++) nextDay({open, closed});
    League league(server);
    EXPECT_EQ(league.club(open.club)["members"].size(), 7u);
    Json club = league.club(closed.club);
    ASSERT_EQ(league.requests(club).size(), 6u);
    EXPECT_EQ(club["members"].size(), 1u);
    Json guest = league.member(league.requests(club)[0]["id"]);
    league.enter(club, guest);
    EXPECT_EQ(league.shown(guest)["points"], 0); // none for the days before
    moveClock(day);
    EXPECT_GT(League(server).shown(guest)["points"], 0);
}

TEST_F(LeagueTest, ALogSpeaksTheReadersLanguageAtTheirTime)
{
    // The clock moves by a difference, which here brings it to 23:05 UTC on 9 March.
    moveClock(DateTime::parse("2026-03-09T23:05:00Z")->unixSeconds() - now());
    const Player ana = founder("1", {}, {{"language", "es"}, {"timezone", 2}}),
                 bob = founder("2", {}, {{"language", "en"}, {"timezone", -5}});
    const auto log = [&](const Player& reader) {
        const League league(server);
        return league.log(league.club(ana.club), league.member(reader.member))
            .get<std::vector<std::string>>();
    };
    // Both read the log of Ana's club. At +2 hours 23:05 is 1:05 on the 10th, at -5 it is 18:05 on
    // the 9th.
    EXPECT_THAT(log(ana), ElementsAre("1:05 | Player ha entrado en el club"));
    EXPECT_THAT(log(bob), ElementsAre("18:05 | Player joined the club"));
    moveClock(day);
    // An entry of another day gets its date, with the day first in Spanish and the month first in
    // English.
    EXPECT_THAT(log(ana), ElementsAre("10/3 1:05 | Player ha entrado en el club"));
    EXPECT_THAT(log(bob), ElementsAre("3/9 18:05 | Player joined the club"));
}

}
}
