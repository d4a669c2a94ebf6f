/*
 * Follows events from the game to the services that receive them: which are sent, under what names
 * and with which properties. The fixture adds a tracker that writes down the name of each event,
 * and take() hands over those names and empties the list, so each check sees what came since the
 * last. What goes to outside services is read from the calls recorded by their plugins. The
 * account is created at the fixed time of the test, from which purchase hours and days of return
 * are counted.
 */
#include "core/date_time_cheat.h"
#include "engine/base/clock.h"
#include "engine/device/plugin.h"
#include "player/average_event_calculator.h"
#include "player/economy/purchase_model.h"
#include "social/analytics/purchase_tracking.h"
#include "social/analytics/serial_tracker.h"
#include "social/analytics/services/adjust_config.h"
#include "social/analytics/services/adjust_tracking.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/analytics/services/web_tracking.h"
#include "social/analytics/tracker_manager.h"
#include "store/pipeline/native_purchase.h"
#include "tests/player/player_fixture.h"

#include <algorithm>

namespace {

class AnalyticsTest : public PlayerTest {
protected:
    struct Notes : Tracker {
        std::vector<std::string> names;
        bool listens(const std::string&) const override { return true; }
        void trackEvent(const std::string& name, Json&) override { names.push_back(name); }
    };
    AnalyticsTest()
    {
        TrackerManager::Instance().ready();
        TrackerManager::Instance().addTracker(notes);
        setSystemTime(DateTime(2026, 3, 10, 12));
        player->created_at = systemUtcNow();
    }
    ~AnalyticsTest() override
    {
        // The manager outlives the test, while notes goes with it, so it has to be taken out
        // first.
        TrackerManager::Instance().removeTracker(notes);
        followRealTime();
    }
    std::vector<std::string> take() { return std::exchange(notes.names, {}); }
    void buy(float price)
    {
        PurchaseModel model;
        model.SalePrice = price;
        // The total from before the purchase goes into the model, and the player's own total and
        // count are raised before tracking. Thresholds and the first purchase are judged from
        // these, so the order matters.
        model.PrePurchaseUserInfo.total_purchase = player->total_purchased;
        player->total_purchased += price;
        player->num_purchase++;
        TrackingHandler::TrackAdjustPurchaseEvents(model);
    }

    Notes notes;
};
using Names = std::vector<std::string>;

} // namespace

TEST_F(AnalyticsTest, EachServiceGetsOnlyWhatItListensTo)
{
    Plugin::resetAll();
    static AmplitudePlugin amplitude("key", "device");
    amplitude.AddEvent("Level Complete");
    TrackerManager::Instance().addTracker(amplitude);
    AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::mg_lobby_mg_button);
    // The old calls are cleared first and the new ones returned as a copy, so a result stays valid
    // when the next event is sent.
    auto sent = [&](const std::string& name) {
        Plugin& service = *Plugin::instance(AmplitudePlugin::className);
        service.calls.clear();
        TrackerManager::Instance().track(name, "coins", "7");
        return service.calls;
    };
    // An event that was not added sends nothing and doesn't use up the access point either: the
    // next event still carries it. After that one it reads "EMPTY".
    EXPECT_TRUE(sent("Level Start").empty());
    const auto calls = sent("Level Complete");
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_EQ(Json::parse(calls[0].arguments[0])->operator[]("Access Point").toText(), "mg_lobby_mg_button");
    EXPECT_EQ(Json::parse(calls[1].arguments[1])->operator[]("coins").toText(), "7");
    EXPECT_EQ(Json::parse(sent("Level Complete")[0].arguments[0])->operator[]("Access Point").toText(),
              "EMPTY");

    // The event's name is looked up in lower case with underscores. An event without an entry of
    // its own follows "enabled", so "Level Start" stays on here and goes off with the next text.
    preferences().setText("amplitude", R"({"enabled": "true", "level_complete": "false"})");
    EXPECT_TRUE(sent("Level Complete").empty());
    EXPECT_TRUE(AmplitudePlugin::TrackingEnabled("Level Start"));
    preferences().setText("amplitude", R"({"enabled": "false"})");
    EXPECT_FALSE(AmplitudePlugin::TrackingEnabled("Level Start"));
    TrackerManager::Instance().removeTracker(amplitude);
}

TEST_F(AnalyticsTest, AFilterMayBeAPatternAndHandOnOneProperty)
{
    struct : Tracker {
        std::string last;
        void trackEvent(const std::string& name, Json& data) override { last = name + data.write(); }
    } tracker;
    // The exact name wins over the pattern although the pattern was added first: "level_1" goes
    // out whole. "level_2" fits only the pattern, so it hands on its stars alone, as text, and is
    // not sent at all when it has none.
    tracker.AddEvent(Tracker::Pattern{"^level_\\d+$"}, "stars");
    tracker.AddEvent("level_1");
    const std::vector<std::tuple<std::string, std::string, std::string>> events = {
        {"level_1", R"({"time":9})", R"(level_1{"time":9})"},
        {"level_2", R"({"stars":3,"time":9})", R"(level_2{"stars":"3"})"},
        {"level_2", R"({"time":9})", ""},
        {"level_up", R"({"stars":3})", ""},
    };
    for (const auto& [name, properties, sent] : events) {
        Json data = *Json::parse(properties);
        tracker.track(name, data);
        // Emptied each time, so that an event which is not sent reads as "" and not as the one
        // before.
        EXPECT_EQ(std::exchange(tracker.last, ""), sent);
    }
}

TEST_F(AnalyticsTest, AttributionKnowsEventsByTheirTokens)
{
    Plugin::resetAll();
    static AdjustTracking adjust("app");
    // Tokens are listed under lower-case names with underscores, and "Hint Used" finds
    // "hint_used". A charge goes out under "revenue_iap". The word "token" itself counts as no
    // token: that event is logged as an error and not sent.
    AdjustConfig{.Free_Android = {{"hint_used", "t1"}, {"revenue_iap", "t2"}, {"daily_bonus", "token"}}}
        .LinkTokens(adjust);
    const auto& calls = Plugin::instance(AdjustPlugin::className)->calls;
    Json data = Json::object();
    adjust.trackEvent("Hint Used", data);
    EXPECT_EQ((*Json::parse(calls.back().arguments[0]))["token"].toText(), "t1");
    adjust.trackCharge("1.99", data, nullptr);
    EXPECT_EQ(calls.back().arguments[0], R"({"token":"t2","revenue":1.99,"currency":"USD"})");
    const size_t before = calls.size();
    LogCapture log;
    adjust.trackEvent("daily_bonus", data);
    EXPECT_EQ(calls.size(), before);
    EXPECT_TRUE(log.has(LogLevel::Error, "daily_bonus has no token"));
}

TEST_F(AnalyticsTest, APageGetsTheNamesOfEvents)
{
    Plugin::resetAll();
    WebGLFacebookTracker tracker;
    // The coins don't reach the page: its second argument is empty.
    Json data = Json::object({{"coins", 7}});
    tracker.trackEvent("Level Up", data);
    const auto& calls = Plugin::instance(FacebookTrackingBridge::className)->calls;
    ASSERT_EQ(calls.size(), 1u);
    EXPECT_EQ(calls[0].method, "trackFBEvent");
    EXPECT_EQ(calls[0].arguments, (Names{"Level Up", ""}));
}

TEST_F(AnalyticsTest, APageIsCalledWithTheArgumentsThatThereAre)
{
    Plugin::resetAll();
    AmplitudeBridge::SendRequest(AmplitudeBridge::AmplitudeCalls::TrackEvent, "Login", "{}");
    // Quotes and brackets arrive unchanged within one argument. The unused second one is left out,
    // and so is the empty one of "share" below, which moves "{}" to the first place.
    AmplitudeBridge::SendRequest(AmplitudeBridge::AmplitudeCalls::SetSuperProperties, "');alert('");
    const auto& calls = Plugin::instance(AmplitudeBridge::className)->calls;
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_EQ(calls[0].method, "TrackEvent");
    EXPECT_EQ(calls[0].arguments, (Names{"Login", "{}"}));
    EXPECT_EQ(calls[1].method, "SetSuperProperties");
    EXPECT_EQ(calls[1].arguments, Names{"');alert('"});

    FacebookTrackingBridge::SendRequest("share", "", "{}");
    EXPECT_EQ(Plugin::instance(FacebookTrackingBridge::className)->calls.at(0).arguments, Names{"{}"});
}

TEST_F(AnalyticsTest, InABrowserTheSessionBeginsWithThePage)
{
    // Makes the two steps of the launch callable from here, so that each can be checked alone.
    struct Page : WebGLTrackingComponent {
        using WebGLTrackingComponent::addTrackers;
        using WebGLTrackingComponent::trackLaunch;
        using WebGLTrackingComponent::WebGLTrackingComponent;
    } page("game", "object");
    Plugin::resetAll();
    TrackerManager& manager = TrackerManager::Instance();
    // The fixture's tracker is already among them. Those of the page are added after it, so taking
    // trackers off the end until this number is left removes just the page's.
    const size_t before = manager.Trackers().size();
    page.addTrackers();
    EXPECT_EQ(manager.Trackers().size(), before + 2);
    page.trackLaunch();
    EXPECT_EQ(take(), (Names{"app_launched", "Start Session"}));
    manager.track("Lucky Day");
    manager.track("Ad Display"); // a page shows none
    TrackingComponent::TrackSession(true, false);
    while (manager.Trackers().size() > before) manager.removeTracker(*manager.Trackers().back());

    Names sent;
    // The service gets fewer events than the notes did: "app_launched" and "Ad Display" are
    // missing. Only the start of the session carries "login_referal".
    for (const Plugin::Call& call : Plugin::instance(AmplitudePlugin::className)->calls) {
        EXPECT_NE(call.method, "init"); // the page has started the service
        if (call.method != "logEvent") continue;
        sent.push_back(call.arguments[0]);
        EXPECT_EQ(Json::parse(call.arguments[1])->contains("login_referal"), sent.back() == "Start Session");
    }
    EXPECT_EQ(sent, (Names{"Start Session", "Lucky Day", "End Session"}));
}

TEST_F(AnalyticsTest, PurchasesAreNamedByPriceSpendAndTime)
{
    // The account is as old as the test, hence the name for the first hour. The price is named in
    // cents: 0.99 gives "099".
    buy(0.99f);
    EXPECT_EQ(take(), (Names{"first_purchase", "purchase_099", "purchase_hours_01"}));
    // The total is now 50.98 and passes 50. The next purchase brings it to 150.97 and passes 100,
    // but its price has no name of its own, which is logged. "repeat_purchaser" is told at the
    // second purchase and not again.
    buy(49.99f);
    EXPECT_EQ(take(), (Names{"repeat_purchaser", "purchase_4999", "total_purchase_threshold_50"}));
    LogCapture log;
    buy(99.99f);
    EXPECT_EQ(take(), (Names{"total_purchase_threshold_100"}));
    EXPECT_TRUE(log.has(LogLevel::Error, "9999"));
    buy(5); // "hint_used_25" has its digit too
    EXPECT_EQ(take(), Names{});
}

TEST_F(AnalyticsTest, ThoseWhoComeBackAreToldOnce)
{
    auto& days = SceneObject::create("Days").add<LVSerialTracker>();
    days.PlayerReturned();
    EXPECT_EQ(take(), Names{});
    const std::vector<std::pair<int, Names>> visits = {
        {1, {"retention_d1"}},
        {2, {"retention_d2_consecutive", "retention_d2"}},
        {3, {"retention_d3_consecutive", "retention_d3"}},
        {7, {"retention_d7"}}, // after a gap
        {30, {"retention_d30"}},
    };
    for (const auto& [day, names] : visits) {
        // Five minutes past the hour of creation, so that the full number of days has gone by.
        // Days 2 and 3 are consecutive because the days before them were visited too; day 7
        // follows a gap and gets the plain name alone.
        setSystemTime(DateTime(2026, 3, 10, 12, 5).addDays(day));
        days.PlayerReturned();
        EXPECT_EQ(take(), names) << "day " << day;
        days.PlayerReturned();
        EXPECT_EQ(take(), Names{}) << "again on day " << day;
    }
}

TEST_F(AnalyticsTest, TotalsAndAveragesGoOnAfterARestart)
{
    // Each line makes a new calculator, which goes on from what the last one saved under the same
    // name: 1 + 2 = 3.
    AggregateEventCalculator("shown").Calculate(1);
    AggregateEventCalculator("shown").Calculate(2);
    EXPECT_EQ(AggregateEventCalculator("shown").Aggregate(), 3);
    AverageEventCalculator("hours").Calculate(2);
    AverageEventCalculator hours("hours");
    hours.Calculate(4);
    EXPECT_FLOAT_EQ(hours.Average(), 3);
    // (2 + 4 + 6) / 3 = 4.
    EXPECT_FLOAT_EQ(hours.CalculateCurrent(6), 4);

    AggregateEventCalculator full("full");
    // A total that can't grow further stays at the largest value instead of overflowing. With true
    // as the second argument it starts over from the new value.
    full.Calculate(Decimal::max());
    full.Calculate(1);
    EXPECT_EQ(full.Aggregate(), Decimal::max());
    full.Calculate(1, true);
    EXPECT_EQ(full.Aggregate(), 1);

    DailyAverageCalculator daily("visits");
    daily.Calculate(5); // a new one counts as done
    EXPECT_FLOAT_EQ(daily.Average(), 0);
    // On the next day the 5 counts, but the 9 comes on the same day and is left out; with it the
    // average would be 7.
    advanceSystemTime(TimeSpan::days(1));
    daily.Calculate(5);
    daily.Calculate(9);
    EXPECT_FLOAT_EQ(daily.Average(), 5);
}
