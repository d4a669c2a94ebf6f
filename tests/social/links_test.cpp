/*
 * Checks how links become actions: a payload is found in an address, decoded, queued, and followed
 * one at a time. DequeueAction makes the next usable link current and release() ends it; until
 * then no other is handed out. Links that are repeated, expired or unreadable are passed over on
 * the way. Most tests fill the queue directly, while the first and last go through the components
 * that read addresses.
 */
#include "app/config/application_config.h"
#include "engine/base/clock.h"
#include "engine/device/plugin.h"
#include "social/links/deeplink_component.h"
#include "tests/player/player_fixture.h"

namespace {

class LinksTest : public PlayerTest {
protected:
    LinksTest()
    {
        Plugin::resetAll();
        App::Configuration()->appConfig->deeplinkScheme = "lorvane";
    }
    // Builds a link as the queue expects it: the payload is encoded, and the identifier beside it
    // tells repeated links apart.
    static DeeplinkAction action(const std::string& id, const std::string& payload)
    {
        return DeeplinkAction(
            Json::object({{"identifier", id}, {"action", DeeplinkAction::Base64ForUrlEncode(payload)}})
                .write());
    }
    // What is asked for by the next link that works; -1: there is none.
    int nextHint()
    {
        // The hint is read before the release, because releasing empties the payload.
        const int hint = queue.DequeueAction() ? queue.payload().hints : -1;
        queue.release();
        return hint;
    }
    DeeplinkComponentHelper queue;
};

} // namespace

TEST_F(LinksTest, SeveralKindsOfAddressesCarryAPayload)
{
    // The payload may stand in the "g" parameter, in the first part of the path, or right after
    // the app's own scheme. A "g" without a value, a bare host and a scheme with nothing behind it
    // give no action.
    const std::string payload = DeeplinkAction::Base64ForUrlEncode(R"({"hint": 3})");
    const std::vector<std::pair<std::string, bool>> links = {
        {"https://lorvane.example/?x=1&g=" + payload, true},
        {"https://lorvane.example/" + payload + "/more", true},
        {"lorvane://" + payload + "?x=1", true},
        {"https://lorvane.example/?g", false},
        {"https://lorvane.example/", false},
        {"lorvane", false},
        {"", false},
    };
    for (const auto& [link, works] : links) {
        DeeplinkComponent component("game", "object");
        component.CheckForDeeplinkUrl(link, DeeplinkSource::Facebook);
        EXPECT_EQ(component.DequeueDeeplinkAction(), works) << link;
        if (works) {
            EXPECT_EQ(component.helper.payload().hints, 3) << link;
        }
    }
}

TEST_F(LinksTest, AreFollowedInTurnAndOnce)
{
    // The second link has the same one-time key as the first and is skipped. "k1" is only the
    // beginning of "k12", so keys must be compared whole, and the third link works. The fourth
    // repeats the identifier "c" and is dropped.
    queue.EnqueueAction(action("a", R"({"hint": 1, "onetimekey": "k12"})"), DeeplinkSource::PlainDeeplink);
    queue.EnqueueAction(action("b", R"({"hint": 2, "onetimekey": "k12"})"), DeeplinkSource::PlainDeeplink);
    queue.EnqueueAction(action("c", R"({"hint": 3, "onetimekey": "k1"})"), DeeplinkSource::PlainDeeplink);
    queue.EnqueueAction(action("c", R"({"hint": 4})"), DeeplinkSource::PlainDeeplink);
    ASSERT_TRUE(queue.DequeueAction());
    EXPECT_FALSE(queue.DequeueAction()); // while one is followed
    queue.release();
    EXPECT_EQ(nextHint(), 3);
    EXPECT_EQ(nextHint(), -1);
}

TEST_F(LinksTest, BrokenAndExpiredOnesDontHoldUpOthers)
{
    const std::string past = toText(systemUtcNow().unixSeconds() - 1),
                      later = toText(systemUtcNow().unixSeconds() + 60);
    int id = 0;
    // A list, a hint that is no number and a link that expired a second ago are all passed over by
    // one call, which stops at the hint 6. Each has its own identifier, so none is dropped as a
    // repeat.
    for (const std::string& payload :
         {std::string("[1]"), std::string(R"({"hint": "many"})"), R"({"hint": 5, "expires": )" + past + "}",
          R"({"hint": 6, "expires": )" + later + "}"})
        queue.EnqueueAction(action(toText(id++), payload), DeeplinkSource::PlainDeeplink);
    EXPECT_EQ(nextHint(), 6);
}

TEST_F(LinksTest, RewardsAreNeverTakenAway)
{
    // An amount may be a number or text. The negative one gives no reward at all, which leaves
    // two.
    queue.EnqueueAction(action("a", R"({"credits": 100, "tickets": "50", "powerups": -3})"),
                        DeeplinkSource::PlainDeeplink);
    ASSERT_TRUE(queue.DequeueAction());
    ASSERT_EQ(queue.payload().currentRewards.size(), 2u);
    EXPECT_EQ(queue.payload().currentRewards[0].Value, 100);
    EXPECT_EQ(queue.payload().currentRewards[1].Value, 50);
}

TEST_F(LinksTest, OnlyWholeNumbersOfThirtyTwoBitsArePaid)
{
    for (const auto& [credits, paid] : {std::pair("2147483647", true),
                                        {"3000000000", false},
                                        {"0.5", false},
                                        {"79228162514264337593543950335", false}}) {
        queue.EnqueueAction(action(credits, std::string(R"({"credits": ")") + credits + "\"}"),
                            DeeplinkSource::PlainDeeplink);
        // A link whose amount can't be paid still works; it just has no reward. 2147483647 is the
        // largest 32-bit signed number, so 3000000000 is already too much, and 0.5 is not rounded.
        ASSERT_TRUE(queue.DequeueAction()) << credits;
        EXPECT_EQ(queue.payload().currentRewards.size(), paid ? 1u : 0u) << credits;
        queue.release();
    }
}

TEST_F(LinksTest, ThePayloadSaysWhatItHasUntilItIsReleased)
{
    queue.EnqueueAction(
        action("a", R"({"ref": "mail", "perk": 0, "notification_type": 1001, "promo_code": ""})"),
        DeeplinkSource::EmailBlast);
    ASSERT_TRUE(queue.DequeueAction());
    // This refers to the queue's own payload, so the checks after the release see it emptied. A
    // perk of 0 counts as given, an empty promo code doesn't.
    const DeeplinkPayload& payload = queue.payload();
    EXPECT_TRUE(payload.IsValidJSON() && payload.HasReferal() && payload.HasPerk() &&
                payload.HasProfileAction());
    EXPECT_FALSE(payload.HasPromoCode() || payload.HasMonolith());
    queue.release();
    EXPECT_FALSE(payload.IsValidJSON() || payload.HasReferal() || payload.HasNotificationType());
}

TEST_F(LinksTest, TheAddressOfAPageIsFollowedOnce)
{
    Plugin::instance("com.brassfinch.plugins.DeeplinkPlugin")
        ->answer("getAction", DeeplinkAction::Base64ForUrlEncode(R"({"hint": 3})"));
    WebGLDeeplinkComponent page("game", "object");
    page.initializeOnMainThread();
    EXPECT_TRUE(page.DequeueDeeplinkAction());
    page.helper.release();
    // Coming back to the page must not queue its address again, although the plugin's answer has
    // not changed.
    page.onApplicationPause(false);
    EXPECT_FALSE(page.DequeueDeeplinkAction());
}
