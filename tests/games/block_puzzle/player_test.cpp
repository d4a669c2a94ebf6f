/*
 * Moves the system clock and edits the stored preferences instead of waiting or asking a server,
 * then reads the outcome through the player, the economy and the free powerup flags. Steps within
 * a test build on each other: a balance, a timer or a flag left by one line is where the next one
 * starts. Text put into the preferences counts for the economy once ReadFromKnobs has run.
 */
#include "engine/base/clock.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "tests/games/block_puzzle/fixture.h"

using namespace Duskembly;

TEST_F(BlockPuzzleTest, LivesComeBackWithTime)
{
    EXPECT_EQ(player->level(), 0);
    EXPECT_EQ(player->livesBalance, 5);
    EXPECT_EQ(player->DebitLife(2), 3);
    EXPECT_FALSE(player->RefreshPlayerLives());
    advanceSystemTime(TimeSpan::minutes(39));
    EXPECT_TRUE(player->RefreshPlayerLives());
    EXPECT_EQ(player->livesBalance, 4); // the rest of the time is lost
    // Had the remainder of the 39 minutes been kept, these 19 would complete another life, since
    // 21 are enough for one.
    advanceSystemTime(TimeSpan::minutes(19));
    EXPECT_FALSE(player->RefreshPlayerLives());
    // Taking 9 from 4 stops at zero.
    EXPECT_EQ(player->DebitLife(9), 0);
    player->SaveState();
    // These 146000 days are over 12 billion seconds, more than 32 bits hold, and the lives must
    // still stop at five.
    advanceSystemTime(TimeSpan::days(400 * 365));
    restart();
    EXPECT_EQ(player->livesBalance, 5);
}

TEST_F(BlockPuzzleTest, LivesComeBackAfterTheClockWasSetBack)
{
    player->DebitLife(5);
    advanceSystemTime(TimeSpan::days(-2000));
    EXPECT_FALSE(player->RefreshPlayerLives());
    // Counting has to restart from the earlier time, or the next life would be 2000 days away.
    advanceSystemTime(TimeSpan::minutes(21));
    EXPECT_TRUE(player->RefreshPlayerLives());
}

TEST_F(BlockPuzzleTest, TheServerTunesTheEconomy)
{
    preferences().setText("word_gameplay",
                          R"({"pw_up_c":{"brk":"75"},"goal_q":{"max":"many","array":[]},"l_rc_t":"2.5",
        "goal_rq":{"req":{"ClearRows":[7,8]}},"per_ch":{"jelly":{"lvls":6}},"mx_l":7})");
    econ().ReadFromKnobs();
    EXPECT_EQ(econ().GetPowerupCost(PowerUpType::Break), 75);
    // Fill is missing from the text and keeps its price.
    EXPECT_EQ(econ().GetPowerupCost(PowerUpType::Fill), 120);
    // A kind without a price costs the largest 32-bit int, not nothing.
    EXPECT_EQ(econ().GetPowerupCost(PowerUpType(9)), 2147483647);
    EXPECT_EQ(econ().MaxGoalQuantity(), 0);
    EXPECT_EQ(econ().GoalQuantityArray().size(), 10u); // an empty list would leave levels without goals
    EXPECT_EQ(econ().LifeRechargeTimeMins(), 2.5f);
    EXPECT_EQ(econ().GoalRequirements().size(), 1u);
    EXPECT_EQ(econ().JellyLevelsPerChapter(), 6);
    EXPECT_EQ(econ().MaxPlayerLives(), 7);
}

TEST_F(BlockPuzzleTest, EasyModeHelpsBeginnersAndThoseWhoFail)
{
    player->setLevel(7);
    EXPECT_TRUE(econ().IsEasyMode());
    player->setLevel(8);
    player->consecutiveGameFails = 2;
    EXPECT_FALSE(econ().IsEasyMode());
    player->consecutiveGameFails = 3;
    EXPECT_TRUE(econ().IsEasyMode());
}

TEST_F(BlockPuzzleTest, APowerupIsFreeOnceWhereItIsIntroduced)
{
    player->setLevel(34);
    EXPECT_TRUE(WRFFtuxData::IsFreePowerupAvailable(PowerUpType::Fill));
    EXPECT_FALSE(WRFFtuxData::IsFreePowerupAvailable(PowerUpType::Shuffle));
    WRFFtuxData::SetFlagValue(WRFFtuxData::freePowerupFlag(PowerUpType::Fill), 1);
    EXPECT_FALSE(WRFFtuxData::IsFreePowerupAvailable(PowerUpType::Fill));
    EXPECT_EQ(preferences().getText("wrf_ftuxflags"), R"({"free_powerup_Fill":1})");
    // Flags that can't be read count as not set, so the gift is offered again.
    preferences().setText("wrf_ftuxflags", "damaged");
    EXPECT_TRUE(WRFFtuxData::IsFreePowerupAvailable(PowerUpType::Fill));
}
