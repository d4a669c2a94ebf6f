/*
 * Feeds awards to the server handler as JSON and checks the popups that follow, the player's
 * balance and level, and the list of awards still waiting. The fixture starts the app first and
 * then adds a window root for the popups. A test reads the open popup's text, clicks it away and
 * looks at what comes next.
 */
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"
#include "engine/scene/search.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_root.h"
#include "server/sync/award_controller.h"
#include "tests/server/app_online_test.h"

#include <gmock/gmock.h>

namespace {

class AwardControllerTest : public AppOnlineTest {
protected:
    AwardControllerTest()
    {
        // Lets the world's steps drive the tweens, which collect() needs for the flight of the
        // coins.
        world.phases.motion = advanceTweens;
        start();
        settle();
        addWindowRoot(addStage());
        settle();
    }
    void grant(const std::string& awards)
    {
        // The text is pasted in as it is, so it has to be a complete JSON array.
        ServerHandler::Instance()->ProcessAwards(Json::parse(R"({"awards": )" + awards + "}").value());
    }
    LVMessagePopup* popup() const { return findObject<LVMessagePopup>(); }
    // Coins fly to the balance first.
    void collect()
    {
        popup()->OnDialogClick(0);
        // 240 steps of 1/60 s are four seconds of game time.
        for (int i = 0; i < 240; i++) world.step(1 / 60.f);
    }
    // Of the popup, until it has closed.
    std::string message() const { return popup() ? popup()->message->text() : "none"; }
};

TEST_F(AwardControllerTest, OnePopupAfterTheOther)
{
    const Decimal balance = player().credits();
    grant(
        R"([{"kind": "credits", "amount": 50}, {"kind": "total_purchase", "amount": 499}, {"kind": "credits", "amount": 1000}])");
    EXPECT_EQ(message(), "You have been gifted\n50 coins!");
    collect();
    EXPECT_EQ(player().credits(), balance + 50);
    EXPECT_EQ(message(), "You have been gifted\n1,000 coins!") << "the purchase total has nothing to show";
    EXPECT_EQ(ServerHandler::Awards().size(), 1u);
    collect();
    EXPECT_EQ(player().credits(), balance + 1050);
    settle();
    EXPECT_EQ(message(), "none");
    EXPECT_TRUE(ServerHandler::Awards().empty());
}

TEST_F(AwardControllerTest, ShowsWhatIsLeftFromTheLastTime)
{
    // Goes straight to the controller, without a reply from the server.
    AwardController::Instance()->AddAwards({{Consumable::credits, 7}});
    EXPECT_EQ(message(), "You have been gifted\n7 coins!");
    enter("OnlineTestGame");
    EXPECT_EQ(message(), "none") << "a scene without windows";
    addWindowRoot(addStage());
    // The return from the pause brings the popup back, as the 7 coins were not collected before
    // the scene changed.
    world.pause(true);
    world.pause(false);
    EXPECT_EQ(message(), "You have been gifted\n7 coins!");
}

TEST_F(AwardControllerTest, ANewNameAndANewLevelCountAtOnce)
{
    grant(R"([{"kind": "name_change", "contents": "Ann"}, {"kind": "level", "amount": 12}])");
    EXPECT_EQ(message(), "Your name has been changed to:\nAnn");
    // Checked before any click: the level counts while the popup for the name is still open.
    EXPECT_EQ(player().level(), 12);
    popup()->OnDialogClick(0);
    EXPECT_EQ(message(), "Your level progress has been changed!");
    popup()->OnDialogClick(0);
    EXPECT_TRUE(ServerHandler::Awards().empty());
}

}
