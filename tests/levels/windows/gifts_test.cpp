// Popups that come by themselves: the mystery gift and the game of the day.
#include "core/date_time_cheat.h"
#include "engine/base/clock.h"
#include "engine/device/plugin.h"
#include "events/mystery_gift_manager.h"
#include "events/mystery_gift_popup.h"
#include "levels/promotion/game_of_the_day.h"
#include "player/economy/game_econ.h"
#include "social/advertising/installed_apps_plugin.h"
#include "tests/levels/windows/windows_fixture.h"

TEST_F(SharedWindowsTest, TheMysteryGiftIsGivenOnce)
{
    auto& gifts = SceneObject::create("Gifts").add<MysteryGiftManager>();
    const GameEcon& economy = App::getGameEcon();
    // Takes the steps of a finished level in order: the level goes up first, then the scene
    // changes, then the game scene begins. The popup is looked for only after the last of them.
    auto completeLevelBefore = [&](int level) {
        player->setLevel(level);
        gifts.OnPlayerLevelUp();
        gifts.OnSceneChange();
        gifts.OnGameSceneBegan();
    };
    completeLevelBefore(economy.mysteryGiftUnlockLevel - 1);
    EXPECT_EQ(shown(), "");
    // Worked out before the gift is given. The reward is on the account as soon as the popup
    // shows, so COLLECT only plays the coins and quitting during that loses nothing.
    const Decimal coins = player->credits() + economy.mysteryGiftReward;
    completeLevelBefore(economy.mysteryGiftUnlockLevel);
    EXPECT_EQ(shown(), "LVMysteryGiftPopup");
    EXPECT_EQ(player->credits(), coins);
    pass(4);
    press("COLLECT");
    restart(); // killed before the coins have landed
    EXPECT_EQ(player->credits(), coins);
    EXPECT_TRUE(player->Properties().MysteryGiftReceived);
    // Long enough for anything left over from before the restart to show up: neither a second
    // popup nor a second payment may come.
    pass(12);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(player->credits(), coins);
    // The same level once more, now with MysteryGiftReceived set, which must hold the popup back.
    completeLevelBefore(economy.mysteryGiftUnlockLevel);
    EXPECT_EQ(shown(), "");
}

namespace {

class GameOfTheDayTest : public SharedWindowsTest {
protected:
    GameOfTheDay& game = SceneObject::create("Game Of The Day").add<GameOfTheDay>();
    // The one package that the device reports as installed; tests change it between calls.
    std::string installed;

    GameOfTheDayTest()
    {
        player->setLevel(20);
        // A static value, so it has to be set for each test: another may have left it at
        // "new_user".
        GameOfTheDay::currentStatus = "active";
        Plugin::instance(InstalledAppsPlugin::className)
            ->answer("checkInstalledApps", [this](const Plugin::Arguments& packages) {
                return std::string(packages[0] == installed ? "1" : "0");
            });
    }
    // The answer given to the plugin holds a pointer to this fixture and must not outlive it.
    ~GameOfTheDayTest() override { Plugin::resetAll(); }

    static Json promo(const std::string& package, bool manual = false)
    {
        return Json::object(
            {{"package_name", package}, {"name", package}, {"asset", package + ".png"}, {"manual", manual}});
    }
    std::string chosen(const std::vector<Json>& promos)
    {
        // The choice depends on more than the list: the player's level, the status, the installed
        // apps and earlier calls all count.
        game.CheckAvailableAndPrepare(promos);
        return game.isAvailable() ? game.promoPackageName : "";
    }
};

} // namespace

TEST_F(GameOfTheDayTest, OffersWhatThePlayerLacks)
{
    EXPECT_EQ(chosen({promo("first", true), promo("second")}), "first");
    // This call also makes the game remember that "first" was installed. Hence the empty result
    // further down, when the app is gone again but is still not offered.
    installed = "first";
    EXPECT_EQ(chosen({promo("first", true), promo("second")}), "second");
    installed = ""; // it has been deleted since
    EXPECT_EQ(chosen({promo("first", true)}), "");
    EXPECT_EQ(chosen({}), "");
    player->setLevel(3);
    EXPECT_EQ(chosen({promo("second")}), "");
    player->setLevel(20);
    GameOfTheDay::currentStatus = "new_user";
    EXPECT_EQ(chosen({promo("second")}), "");
}

TEST_F(GameOfTheDayTest, RestsAfterSixInVain)
{
    // Each successful choice counts as an offer, even though nothing is shown or tapped here. The
    // seventh call finds the limit reached and starts a rest of more than 20 days.
    for (int day = 0; day < 6; day++) EXPECT_EQ(chosen({promo("a")}), "a") << day;
    EXPECT_EQ(chosen({promo("a")}), "");
    EXPECT_GT(player->Properties().GOTDDontShowUntil, DateTimeCheat::UtcNow().addDays(20));
    // A separate and shorter wait: once shown, the game can't be shown again until about a day has
    // passed. The 25 hours end this wait but not the long rest, which needs the 21 days added
    // below.
    game.JustShown();
    EXPECT_FALSE(game.canShow());
    advanceSystemTime(TimeSpan::hours(25));
    EXPECT_TRUE(game.canShow());
    advanceSystemTime(TimeSpan::days(21));
    EXPECT_EQ(chosen({promo("a")}), "a");
}
