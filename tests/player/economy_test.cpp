/*
 * Checks the numbers behind prices and rewards: those built in, those the server sends, the
 * packages on sale and the VIP tables. Server numbers take the way they have in the game: tune
 * puts a JSON text into the preferences and lets the economy read it from there. The economy lives
 * as long as the test, so a later tune builds on what an earlier one left.
 */
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/economy/vip_economy.h"
#include "tests/player/player_fixture.h"

namespace {

class EconomyTest : public PlayerTest {
protected:
    // Stands before the economy, which is built from it.
    EconConfig config;
    GameEcon economy{config};

    void tune(const char* knobs)
    {
        preferences().setText("word_gameplay", knobs);
        economy.ReadFromKnobs();
    }
};

} // namespace

TEST_F(EconomyTest, HasPlayableNumbersByItself)
{
    EXPECT_EQ(economy.HintCost(), 120);
    EXPECT_EQ(economy.HintCostDiscounted(), 60);
    EXPECT_EQ(economy.HintMEGACostDiscounted(), 325);
    EXPECT_EQ(economy.ChapterClearedReward(), 25);
    EXPECT_EQ(economy.ExtraWordsTarget(), 10);
    EXPECT_EQ(economy.plvReqWordDeviations[19], 3.5f);
    // A limit of -1 means off to the first method, so level 10 fails, and no limit to the second,
    // so level 99 passes. A level equal to its limit counts as met.
    EXPECT_FALSE(GameEcon::IsEnabledAndLevelMet(10, -1));
    EXPECT_TRUE(GameEcon::IsEnabledAndLevelMet(10, 10));
    EXPECT_TRUE(GameEcon::IsEnabledAndLevelNotExeeded(99, -1));
    EXPECT_FALSE(GameEcon::IsEnabledAndLevelNotExeeded(71, 70));
}

TEST_F(EconomyTest, TakesTheServersNumbers)
{
    // Numbers, numbers in quotes and values of a wrong kind are mixed on purpose; a bad one must
    // not stop the others from being read.
    tune(R"({"hint_cost":"150","mh_c":"much","ios_na_am":300,"android_na_am":500,"fr_in":{"enable":"false"},
        "plop":{"ow":{"rv":0.75}},"s_p":{"t":48,"wd":"soon"},"level_generation":{"plv_rwd":"[-1.0, 0.5]"},
        "h_d_l":[5,"9"],"mg_ulk_lvls":{},"ac_rwt":7,"lngth_dif":9,"xrq_i":{"odd":1},
        "dly_bn_v2":{"cbt":[{"cb":"3","cr":[1]}],"rv":[5,6]}})");
    EXPECT_EQ(economy.HintCost(), 150);
    // A text that is no number gives 0 here, while "soon" below leaves a delay of 24 hours.
    EXPECT_EQ(economy.HintMEGACost(), 0);
    // Both platforms' amounts are sent, and the one for Android is taken.
    EXPECT_EQ(economy.NoAdsStarterPackCoinAmount, 500);
    EXPECT_FALSE(economy.FInviterEnabled);
    EXPECT_EQ(economy.postLevelRewardedVideo_freq, 0.75f);
    EXPECT_EQ(economy.starterPackTimeSpan, TimeSpan::hours(48));
    EXPECT_EQ(economy.starterPackWaterfalDelay, TimeSpan::hours(24));
    // The list arrives inside a text. Index 1 takes the 0.5 that was sent; index 2 lies beyond the
    // two sent values and is -0.75.
    EXPECT_EQ(economy.plvReqWordDeviations[1], 0.5f);
    EXPECT_EQ(economy.plvReqWordDeviations[2], -0.75f);
    EXPECT_EQ(economy.MRLHardLevels, (std::vector<int>{5, 9}));
    EXPECT_FALSE(economy.alphabetRewards);
    EXPECT_EQ(economy.starRowDif, 2); // only in another edition
    EXPECT_EQ(economy.dailyBonusTiers.at(0).threshold, "3");
    EXPECT_EQ(economy.dailyBonusVideoRewards, (std::vector<int>{5, 6}));

    tune(R"({"dly_bn_v2":{"cbt":[{"cb":"8"},{"cb":"9"}]},"l_u_l":7})");
    // A tier that is there already stays, and only further ones are added: index 0 keeps "3"
    // though "8" was sent, and index 1 becomes "9".
    EXPECT_EQ(economy.dailyBonusTiers.at(0).threshold, "3");
    EXPECT_EQ(economy.dailyBonusTiers.at(1).threshold, "9");
    // The second text has no hint cost, so the 150 of the first remains.
    EXPECT_EQ(economy.HintCost(), 150);

    // Made before tune, so that it catches the warning. This text is not taken, and the cost stays
    // at 150 instead of 1.
    LogCapture log;
    tune(R"({"hint_cost":1})");
    EXPECT_EQ(economy.HintCost(), 150);
    EXPECT_TRUE(log.has(LogLevel::Warning, "Knobs Not Found"));
}

TEST_F(EconomyTest, KnowsItsPackages)
{
    EXPECT_EQ(PackagesManager::GetPackageById("id_credits4")["credits"].toInt(), 2900);
    EXPECT_EQ(PackagesManager::GetPackageById("id_waterfall_3")["credit_package"].toText(), "id_credits5");
    EXPECT_TRUE(PackagesManager::GetPackageById("id_goldenTicket").isNull());
    EXPECT_EQ(PackagesManager::GetCreditsAmountByIndex("credits", 0), 1000);
    EXPECT_EQ(PackagesManager::GetCreditsAmountByIndex("credits", 2), 240);
    EXPECT_EQ(economy.base099CreditPackSize(), 240); // or no pack of the store would show a bonus
    // A name that is no purchase still gets a price.
    EXPECT_EQ(PackagesManager::GetPriceForSpecialPurchase("none"), 0.99f);
    PackagesManager::UpdateCreditsFromStore({{"id_credits1", "1,09 €"}});
    EXPECT_EQ(PackagesManager::GetPackageById("id_credits1")["regular_price"].toText(), "1,09 €");
    EXPECT_EQ(VipEconomy::GetVipConfiguration(1).size(), 25u);
    EXPECT_EQ(VipEconomy::GetVipConfiguration(2).size(), 100u);
    EXPECT_EQ(VipEconomy::GetVipConfiguration(3).size(), 101u);
    EXPECT_EQ(VipEconomy::GetVipConfiguration(3)[24]["req_points"].toInt(), 118195);
}

TEST(VipEconomy, BonusesGrowInAStraightLine)
{
    const auto& levels = VipEconomy::GetVipConfiguration(3);
    ASSERT_EQ(levels.size(), 101u);
    // Starts at 1 because each level is compared with the one before, and leaves out the last
    // entry, 100. Level 10, for example, gives 50 and 55 percent.
    for (size_t level = 1; level < 100; level++) {
        EXPECT_EQ(levels[level]["vip_pct"].toInt(), 5 * int(level));
        EXPECT_EQ(levels[level]["login_pct"].toInt(), 5 * int(level) + 5);
        EXPECT_GT(levels[level]["req_points"].toInt(), levels[level - 1]["req_points"].toInt());
    }
}
