/*
 * Tests the pinger that finds out whether there is a network, and the buttons that wait for its
 * answer before they act. The test server takes the place of the pinged address, and delays,
 * failures and dropped connections set on it play the bad network. Buttons write their outcome to
 * `told`, while the number of requests at the server shows how often was pinged.
 */
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "presentation/widgets/networked_button.h"
#include "server/api/network_addresses.h"
#include "server/connection/network_connectivity_pinger.h"
#include "tests/server/online_test.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class ConnectionTest : public OnlineTest {
protected:
    NetworkAddresses before = networkAddresses();
    Ref<NetworkConnectivityPinger> pinger;
    std::vector<std::string> told;
    LogCapture log;

    ConnectionTest()
    {
        useOneServer(address);
        pinger = SceneObject::create("Pinger").add<NetworkConnectivityPinger>();
    }
    ~ConnectionTest() override { networkAddresses() = before; }

    UGUINetworkedButton& button(const std::string& name)
    {
        UGUINetworkedButton& made = addNetworkedButton(SceneObject::create(name), name);
        made.OnConnectionClick = [this, name](bool connected) {
            told.push_back(name + (connected ? " online" : " offline"));
        };
        return made;
    }
};

TEST_F(ConnectionTest, LooksAtTheStartEveryMinuteAndOnReturn)
{
    settle();
    EXPECT_TRUE(NetworkConnectivityPinger::Connected());
    EXPECT_EQ(targets().size(), 1u);
    // 61 steps of one second go just past the minute, so one more ping is due.
    for (int i = 0; i < 61; i++) world.step(1);
    settle();
    EXPECT_EQ(targets().size(), 2u);
    server.http.setFaults({.delayMs = 50});
    pinger->PingGoogle();
    pinger->PingGoogle(); // one at a time
    world.step(1 / 60.f);
    world.pause(true);
    // Set before the return, so that it is the ping of the return that fails.
    server.http.setFaults({.fail = 1});
    world.pause(false);
    settle();
    EXPECT_FALSE(NetworkConnectivityPinger::Connected());
    // Two from before, one for both calls of PingGoogle() together, and one for the return from
    // the pause.
    EXPECT_EQ(targets().size(), 4u);
}

TEST_F(ConnectionTest, AnAnswerThatTakesTooLongIsNone)
{
    settle();
    server.http.setFaults({.delayMs = 300});
    pinger->PingGoogle();
    // Eleven seconds of game time pass in very little real time, so the ping gives up before the
    // 300 ms are over.
    for (int i = 0; i < 11; i++) world.step(1);
    EXPECT_FALSE(NetworkConnectivityPinger::Connected());
}

TEST_F(ConnectionTest, AButtonAsksForTheNetworkFirst)
{
    UGUINetworkedButton& buy = button("Buy");
    UGUINetworkedButton& play = button("Play");
    settle();
    buy.click();
    play.click(); // while the other one waits
    EXPECT_FALSE(buy.interactable());
    EXPECT_TRUE(buy.waitingDisplay->active());
    EXPECT_FALSE(buy.label->object().active());
    EXPECT_TRUE(play.interactable());
    settle();
    // The click on Play was ignored, not queued, so it is missing here.
    EXPECT_THAT(told, ElementsAre("Buy online"));
    EXPECT_TRUE(buy.interactable());
    EXPECT_FALSE(buy.waitingDisplay->active());
    server.http.setFaults({.drop = 1});
    play.click();
    settle();
    EXPECT_THAT(told, ElementsAre("Buy online", "Play offline"));
}

TEST_F(ConnectionTest, AButtonThatGoesAwayMakesRoomForOthers)
{
    UGUINetworkedButton& buy = button("Buy");
    UGUINetworkedButton& play = button("Play");
    settle();
    buy.click();
    // Switching the button off in the middle of its check frees it and the others, and its own
    // callback is not called any more.
    buy.object().setActive(false);
    EXPECT_TRUE(buy.interactable());
    play.click();
    settle();
    EXPECT_THAT(told, ElementsAre("Play online"));
}

}
