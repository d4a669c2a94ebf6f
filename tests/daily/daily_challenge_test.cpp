/*
 * Plays the morning and evening challenges of a day against a clock that is set by hand. The
 * fixture fixes the local time, gives both challenges the same star thresholds and creates the
 * manager, and finish() then runs a whole stage in one call. Much of the state is static or stored
 * and not held in the manager object, so the order of moving the clock, starting a stage and
 * completing it decides which challenge a result belongs to. The tests cover opening hours, stars,
 * payment, retries, the month's record, friends and the daily bonus.
 */
#include "daily/daily_challenge_manager.h"

#include "core/company_devices.h"
#include "daily/daily_bonus_manager.h"
#include "engine/base/clock.h"
#include "levels/content/mrl_data_parser.h"
#include "player/economy/game_econ.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

using Manager = LVDailyChallengeManager;
using testing::ElementsAre;

namespace {

class DailyChallengeTest : public PlayerTest {
protected:
    DailyChallengeTest()
    {
        App::Configuration()->load(Lorvanes::GameNames::Marrowlight);
        DailyChallengeTier tier;
        tier.starThresholds = {30, 60, 90};
        // Each challenge gets its own copy, so a test can change the reward of one and leave the
        // other as it is.
        App::getGameEcon().morningChallenge = App::getGameEcon().eveningChallenge = tier;
        // The time has to be set before the manager exists, as its first day rollover already
        // depends on the date.
        at("2026-03-10 09:00:00");
        manager = &SceneObject::create("Daily Challenge").add<Manager>();
        manager->HandleDayRollover();
    }
    ~DailyChallengeTest() override
    {
        // The playing flag is static and would outlive this manager, and the clock would stay on
        // the set day for later tests.
        Manager::setPlayingChallenge(false);
        followRealTime();
    }
    static void at(const char* localTime) { setSystemTime(toUtc(*DateTime::parse(localTime))); }
    // Ends a stage that was begun now.
    void finish(int stars)
    {
        Manager::setPlayingChallenge(true);
        // The stars are set after the stage has begun and before it is completed, because
        // completing reads them and puts them back to 0.
        Manager::setCurrentStars(stars);
        manager->OnChallengeCompleted();
    }

    LogCapture log;
    Ref<Manager> manager;
};

}

TEST_F(DailyChallengeTest, HasItsHours)
{
    struct Case {
        const char* time;
        bool morning, evening;
        std::string current;
        int index;
        // True if the tier in force is the morning one. The test tells them apart by reward, which
        // is 0 in the morning and 7 in the evening.
        bool morningTier;
    };
    // The first second of an opening counts and the closing one doesn't: the morning runs from
    // 06:00:00 through 12:59:59. While closed the index is -1 and the current challenge reads "e",
    // yet before six the tier is still the morning's.
    const Case cases[] = {
        {"2026-03-10 05:59:59", false, false, "e", -1, true},
        {"2026-03-10 06:00:00", true, false, "m", 0, true},
        {"2026-03-10 12:59:59", true, false, "m", 0, true},
        {"2026-03-10 13:00:00", false, false, "e", -1, false},
        {"2026-03-10 16:59:59", false, false, "e", -1, false},
        {"2026-03-10 17:00:00", false, true, "e", 0, false},
    };
    App::getGameEcon().eveningChallenge->reward = 7;
    for (const Case& each : cases) {
        at(each.time);
        EXPECT_EQ(Manager::MorningChallengeAvailableNow(), each.morning) << each.time;
        EXPECT_EQ(Manager::EveningChallengeAvailableNow(), each.evening) << each.time;
        EXPECT_EQ(Manager::GetCurrentChallenge(), each.current) << each.time;
        EXPECT_EQ(Manager::GetCurrentChallengeIndex(), each.index) << each.time;
        EXPECT_EQ(Manager::GetCurrentTier()->reward == 0, each.morningTier) << each.time;
        // Asking to play while nothing is open leaves the flag false.
        Manager::setPlayingChallenge(true);
        EXPECT_EQ(Manager::PlayingChallenge(), each.morning || each.evening) << each.time;
    }
}

TEST_F(DailyChallengeTest, TurnsPointsIntoStars)
{
    GameLevel level;
    level.answers = "A";
    // Ten words make each point worth 10 percent, which puts the thresholds at 3, 6 and 9 points.
    level.actualWordCount = 10;
    manager->allLevels = {level};
    std::vector<int> stars;
    for (int points = 1; points <= 10; points++) {
        Manager::setCurrentPoints(points);
        // The comparison is strict, so 3 points, exactly 30 percent, give no star and the fourth
        // does. The next stars follow at 7 and 10.
        if (manager->GetProgressPercentage() > Manager::GetNextProgressTarget())
            Manager::HandleStarProgress();
        stars.push_back(Manager::CurrentStars());
    }
    EXPECT_THAT(stars, ElementsAre(0, 0, 0, 1, 1, 1, 2, 2, 2, 3));
}

TEST_F(DailyChallengeTest, CountsTheBestResultOfADayOnce)
{
    finish(2);
    finish(3);
    finish(1);
    EXPECT_EQ(Manager::MorningStars(), 3);
    // The total grows only by the improvement: 2 stars, then 1 more for the better result, and
    // nothing for the worse one.
    EXPECT_EQ(player->dcStars, 3);
    EXPECT_EQ(Manager::CurrentStars(), 0);
    // A stage that was loaded in the morning belongs to it, however late it ends.
    Manager::setPlayingChallenge(true);
    // The clock moves after the stage has begun, so its result must not be entered under the
    // evening challenge, which is open by now.
    at("2026-03-10 17:05:00");
    Manager::setCurrentStars(1);
    manager->OnChallengeCompleted();
    EXPECT_FALSE(Manager::EveningDailyChallengeFinished());
}

TEST_F(DailyChallengeTest, PaysAStageOnceAlsoAfterASuddenEnd)
{
    App::getGameEcon().morningChallenge->reward = 50;
    const Decimal before = player->credits();
    finish(2);
    // Completing a stage only records the debt; the coins come with PayReward() or at the next
    // start.
    EXPECT_EQ(player->credits(), before);
    App::getGameEcon().morningChallenge->reward = 1; // the server's word isn't there yet
    manager->InitMonoSingleton();                    // the next start
    // The amount was fixed when the stage ended, so 50 is paid although the tier now says 1. After
    // that nothing is owed.
    EXPECT_EQ(player->credits(), before + 50);
    EXPECT_EQ(manager->PayReward(), 0);
}

TEST_F(DailyChallengeTest, SellsNoRetryOfAChallengeThatHasClosed)
{
    finish(1);
    const Decimal before = player->credits();
    // These are the gap between the challenges, the evening one's hours, and the next morning,
    // when a morning challenge is open again but not the one that was finished.
    for (const char* time : {"2026-03-10 13:00:00", "2026-03-10 18:00:00", "2026-03-11 09:00:00"}) {
        at(time);
        EXPECT_FALSE(manager->BuyRetry()) << time;
    }
    EXPECT_EQ(player->credits(), before);
}

TEST_F(DailyChallengeTest, PaysAPartnersShareOnce)
{
    App::getGameEcon().morningChallenge->reward = 50;
    const Json partner = Json::object({{"name", "Bo"}, {"completed_m", true}});
    manager->partner = DailyChallengePartner(partner);
    finish(3);
    // 50 for the own stage and 50 for the partner's.
    EXPECT_EQ(manager->PayReward(), 100);
    // The same data arrives again, still marked as completed, and must not count as a new success.
    manager->partner = DailyChallengePartner(partner); // as after each reply
    EXPECT_FALSE(manager->IsPartnerCompletionSuccess());
}

TEST_F(DailyChallengeTest, RemembersTheMonth)
{
    finish(1);
    // The arguments are day, month and year, in this order.
    EXPECT_TRUE(manager->GetDayProgress(10, 3, 2026)->m_finished);
    EXPECT_EQ(manager->GetTotalChallengesAchievedForMonth(true, true), 1);

    at("2026-03-11 18:00:00");
    EXPECT_TRUE(Manager::CheckDayRollover());
    manager->HandleDayRollover();
    EXPECT_FALSE(Manager::CheckDayRollover());
    EXPECT_FALSE(Manager::MorningDailyChallengeFinished());
    // A stage finished without any star still counts as achieved.
    finish(0);
    manager->RetrievePlayerProgressMonth(); // as after a restart
    // The morning of the 10th and the evening of the 11th make two. The flags choose mornings and
    // evenings, so with the second one off only the 10th is left.
    EXPECT_EQ(manager->GetTotalChallengesAchievedForMonth(true, true), 2);
    EXPECT_EQ(manager->GetTotalChallengesAchievedForMonth(true, false), 1);
    EXPECT_FALSE(manager->GetDayProgress(9, 3, 2026));

    at("2026-04-01 09:00:00");
    manager->HandleDayRollover();
    EXPECT_EQ(manager->GetTotalChallengesAchievedForMonth(true, true), 0);
    // The totals start again with the new month, but the days of the old one can still be looked
    // up.
    EXPECT_TRUE(manager->GetDayProgress(11, 3, 2026)->e_finished);
}

// Whoever left a stage when the day ended begins the next one from nothing.
TEST_F(DailyChallengeTest, ALeftStageDoesNotWeighOnTheNext)
{
    Manager::setCurrentPoints(5);
    Manager::setProgressDefinitionsIndex(2);
    preferences().setInt("DailyChallenge_PointerGG", 1);
    at("2026-03-10 17:05:00");
    // The evening has begun with the morning's points, index and pointer still stored, and after
    // both calls none of them may be left.
    manager->HandleChallengeSwitch();
    manager->ResetProgress();
    EXPECT_EQ(Manager::CurrentPoints(), 0);
    EXPECT_EQ(Manager::ProgressDefinitionsIndex(), 0);
    EXPECT_EQ(preferences().getInt("DailyChallenge_PointerGG"), 0);
}

TEST_F(DailyChallengeTest, ARetryKeepsItsLevelOverARestart)
{
    Manager::setCurrentLevelIndex(40);
    App::getGameEcon().morningChallenge->letters = 6;
    // The value bounds the number of words in the chosen level, as the check on actualWordCount
    // shows.
    App::getGameEcon().morningChallenge->maxWordLength = 10;
    const GameLevel level = manager->GetCurrentStarLevel();
    // Stops here if no level was found, since two empty results would agree below and prove
    // nothing.
    ASSERT_FALSE(level.answers.empty());
    EXPECT_LE(level.actualWordCount, 10);
    // Emptying the list stands for a restart: the level must come back the same without it.
    manager->allLevels.clear();
    EXPECT_EQ(manager->GetCurrentStarLevel().answers, level.answers);
    EXPECT_EQ(manager->GetCurrentStarLevel().actualWordCount, level.actualWordCount);
}

TEST_F(DailyChallengeTest, ListsEachFriendOnce)
{
    Json list = Json::array();
    // The levels fall from 100 for friend 0 to 41 for friend 59, and only friend 0 has a partner.
    for (int i = 0; i < 60; i++)
        list.add(Json::object({{"fbid", toText(i)}, {"partner", i == 0}, {"level", 100 - i}}));
    list.add(list[0]);
    list.add("nobody");
    manager->TakeFriends(list);
    // The repeated friend and the entry that is no object are left out. The list is cut to the
    // first 50 before it is sorted: friend 49, with level 51, leads it, whereas sorting first
    // would have put friend 59 in front.
    ASSERT_EQ(manager->friends.size(), 50u);
    EXPECT_EQ(manager->friends.front()["fbid"].toText(), "49"); // of the lowest level
    EXPECT_EQ(manager->friends.back()["fbid"].toText(), "0");   // has a partner
}

TEST_F(DailyChallengeTest, TheBonusSuitsTheBalance)
{
    auto& tiers = App::getGameEcon().dailyBonusTiers;
    tiers.clear();
    for (int i = 0; i < 3; i++) {
        tiers[i].threshold = std::vector<std::string>{"500", "2000", "10000"}[static_cast<size_t>(i)];
        tiers[i].rewards = {i};
    }
    auto& bonus = SceneObject::create("Daily Bonus").add<LVDailyBonusManager>();
    // A threshold is the highest balance its tier still suits: 500 gets the first tier and 501 the
    // second. Balances above the last threshold keep the last tier.
    for (const auto& [coins, tier] : {std::pair(500, 0), {501, 1}, {10000, 2}, {50000, 2}}) {
        player->SetCredits(coins);
        EXPECT_EQ(bonus.GetReward(), tier) << coins;
    }
}
