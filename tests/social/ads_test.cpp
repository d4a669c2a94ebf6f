/*
 * Checks when advertisements may be shown, how server settings change that, and how much room a
 * banner takes from a screen. The fixture puts the shared settings back to their defaults and sets
 * a fixed time and level, since the manager keeps its state in statics. Time moves through pass(),
 * which takes the server's clock along with the device's. The last two tests leave time alone: one
 * measures a layout, the other reads a postback address.
 */
#include "engine/base/clock.h"
#include "engine/device/device.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/stage.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "social/advertising/postback_manager.h"
#include "social/advertising/resize_for_banner_ads.h"
#include "tests/player/player_fixture.h"

namespace {

class AdsTest : public PlayerTest {
protected:
    AdsTest()
    {
        AdsManager::interstitialConfig = AdsManager::bannerConfig = AdsManager::videoConfig = {};
        setSystemTime(DateTime(2026, 3, 10, 12));
        player->setLevel(40);
    }
    ~AdsTest() override { followRealTime(); }
    // The server's clock begins at the device's.
    static void pass(TimeSpan span)
    {
        advanceSystemTime(span);
        ServerHandler::Instance()->object().destroyNow();
    }
};
using When = InterstitialContext;

} // namespace

TEST_F(AdsTest, FullScreenOnesKeepTheirDistance)
{
    // The question itself starts the wait when the answer is yes: nothing is shown in between, yet
    // 59 seconds later the answer is no, and at 60 it is yes again. Asking for OnMinimize at 59
    // seconds neither waits nor starts the wait anew.
    EXPECT_TRUE(AdsManager::InterstitialContextEnabled(When::OnLevelComplete));
    pass(TimeSpan::seconds(59));
    EXPECT_FALSE(AdsManager::InterstitialContextEnabled(When::OnLevelComplete));
    EXPECT_TRUE(AdsManager::InterstitialContextEnabled(When::OnMinimize));
    pass(TimeSpan::seconds(1));
    EXPECT_TRUE(AdsManager::InterstitialContextEnabled(When::OnLevelComplete));
    player->setLevel(25);
    EXPECT_FALSE(AdsManager::InterstitialContextEnabled(When::OnMinimize));
}

TEST_F(AdsTest, TheServerTunesWhatItNames)
{
    // Flags and levels may come as text. "perhaps" and null can't be read, so video keeps its
    // defaults. The disabled "on_level" drops out of the contexts, but its level, 45, still
    // becomes the unlock level.
    preferences().setText("ad_display", R"({"banner_ads": {"enabled": "false", "level": 30},
        "interstitial_ads": {"on_quit": true, "on_minimize": true, "on_level": {"enabled": false, "level": "45", "seconds": 90}},
        "video_ads": {"enabled": "perhaps", "level": null}})");
    AdsManager::ReadFromKnobs();
    EXPECT_FALSE(AdsManager::BannerEnabled());
    EXPECT_EQ(AdsManager::interstitialConfig.UnlockLevel, 45);
    EXPECT_EQ(AdsManager::interstitialConfig.AllowedContext,
              (std::vector{When::OnAppQuit, When::OnMinimize}));
    EXPECT_TRUE(AdsManager::videoConfig.Enabled);
    EXPECT_EQ(AdsManager::videoConfig.UnlockLevel, 25);
}

TEST_F(AdsTest, EndForAWhileOrForGood)
{
    EXPECT_TRUE(AdsManager::AdsCanShow());
    // The last required video sets the count back to 0 and begins a day without ads.
    for (int i = 0; i < AdsManager::RequiredVideos; i++)
        AdsManager::setAdsWatched(AdsManager::AdsWatched() + 1);
    EXPECT_EQ(AdsManager::AdsWatched(), 0);
    EXPECT_FALSE(AdsManager::AdsCanShow());
    pass(TimeSpan::hours(24));
    EXPECT_TRUE(AdsManager::AdsCanShow());

    AdsManager::HandlePurchase();
    AdsManager::HandlePurchase(); // adds to the first
    pass(TimeSpan::days(55));
    EXPECT_FALSE(AdsManager::AdsCanShow());
    pass(TimeSpan::days(10));
    EXPECT_TRUE(AdsManager::AdsCanShow());

    // With a duration of d levels from 40, level 39 + d is the last without banners. At 40 + d
    // they return and the mark is back at -1.
    AdsManager::setNoAdsStartLevel(40);
    player->setLevel(39 + App::getGameEcon().postLevelAdsControl_duration);
    EXPECT_FALSE(AdsManager::BannerEnabled());
    player->setLevel(player->level() + 1);
    EXPECT_TRUE(AdsManager::BannerEnabled());
    EXPECT_EQ(AdsManager::noAdsStartLevel(), -1);

    player->setRemovedAds(true);
    EXPECT_FALSE(AdsManager::AdsAllowed());
    EXPECT_TRUE(AdsManager::VideoEnabledAndUnlocked());
}

TEST_F(AdsTest, TheBannerLeavesAScreenItsContent)
{
    auto& ads = *AdsUIController::Instance();
    SceneObject* content = nullptr;
    buildTogether([&] { content = &addAreaAboveBanner(addStage()); });
    const float whole = content->transform().size().y;
    SceneObject& canvas = addTopCanvas("Ads");
    canvas.get<Canvas>()->reference = {540, 960}; // half the screen's scale
    canvas.get<Canvas>()->fit();
    SceneObject& banner = canvas.add("Banner");
    ads.adsRegion = banner;
    ads.BannerLayout = banner.add<LayoutEntry>();
    ads.BannerLayout->minimum.y = 90;
    ads.onAdToggled();
    // 90 units on a canvas of half the scale are 180 here.
    EXPECT_FLOAT_EQ(content->transform().size().y, whole - 180);
    EXPECT_FLOAT_EQ(content->transform().offsetMin().y, 180);
    banner.setActive(false);
    ads.onAdToggled();
    EXPECT_FLOAT_EQ(content->transform().size().y, whole);
}

TEST_F(AdsTest, TheNameOfADeviceAddsNothingToThePostback)
{
    // The real name is put back before the check, so a failure can't leave the false one to later
    // tests. Init must have read the name by then.
    const std::string model = std::exchange(device().model, "Acme One&gaid=1");
    AppLovinPostbackManager::Init();
    device().model = model;
    const std::string path = AppLovinPostbackManager::landingPath();
    EXPECT_TRUE(path.ends_with("&gaid=&platform=android&brand=Acme&model=Acme%20One%26gaid%3D1&device_ip="))
        << path;
}
