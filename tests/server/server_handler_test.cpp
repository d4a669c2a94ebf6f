/*
 * Runs the ServerHandler against the local game server and checks both ends: the requests that
 * arrive, and what replies do to the player, the awards, the messages and the preferences. The
 * tests call start() and settle() themselves, so that they can prepare preferences or the server
 * before the first hello. After that flush() makes one more exchange, while oddly shaped replies
 * are handed straight to the handler. A listening component records which notifications the
 * handler posts.
 */
#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/storage/preferences.h"
#include "player/economy/game_econ.h"
#include "tests/server/app_online_test.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::ElementsAre;

namespace {

// Keeps the names of the notifications in the order they arrive. onCreate() subscribes to the
// names and receivers() ties the same names to hear(), so the two lists have to be changed
// together.
struct Ear : Component {
    std::vector<std::string> heard;
    void onCreate() override
    {
        for (const char* name :
             {"OnServerResponded", "OnServerFailed", "OnServerImportResponded", "OnServerImportFailed"})
            NotificationCenter::DefaultCenter().AddObserver(*this, name);
    }
    void receivers(Receivers& on) override
    {
        for (const char* name :
             {"OnServerResponded", "OnServerFailed", "OnServerImportResponded", "OnServerImportFailed"})
            on(name, &Ear::hear);
    }
    void hear(const Notification& notification) { heard.push_back(notification.name); }
};

class ServerHandlerTest : public AppOnlineTest {
protected:
    Ref<Ear> ear;

    // The listener is made before start() is called, so it also hears the answer to the first
    // hello. It survives loads because the app may change scenes on the way.
    ServerHandlerTest()
    {
        ear = SceneObject::create("Ear").add<Ear>();
        ear->object().surviveLoads();
    }

    ServerHandler& handler() { return *ServerHandler::Instance(); }
    // Walks through the requests and keeps the last one to the users' address. The result is null
    // when there was none or when its text is not JSON.
    Json lastBody() const
    {
        Json last;
        for (const auto& request : server.http.requests())
            if (request.target.find("/api/users") != request.target.npos)
                last = Json::parse(request.text).value_or(Json());
        return last;
    }
    void flush()
    {
        handler().RequestDataFlush();
        settle();
    }
    // Other parts of the app may talk to the server as well, so counts and orders are checked on
    // the users' requests alone.
    std::vector<std::string> userTargets() const
    {
        std::vector<std::string> users;
        for (const std::string& target : targets())
            if (target.find("/api/users") != target.npos) users.push_back(target);
        return users;
    }
};

TEST_F(ServerHandlerTest, TheFirstHelloCreatesThePlayerAndTheNextOnesUpdateIt)
{
    start();
    settle();
    ASSERT_THAT(userTargets(), ElementsAre("POST /api/users"));
    EXPECT_EQ(player().id, "1001");
    EXPECT_THAT(ear->heard, ElementsAre("OnServerResponded"));

    handler().RequestDataFlush();
    handler().RequestDataFlush(); // the first one is still unanswered
    settle();
    EXPECT_THAT(userTargets(), ElementsAre("POST /api/users", "PUT /api/users/1001"));
    const Json body = lastBody();
    std::vector<std::string> members;
    for (const auto& [name, value] : body.members()) members.push_back(name);
    // ElementsAre compares the order too, so this fixes the sequence in which the body is written.
    EXPECT_THAT(members, ElementsAre("versions", "device", "user", "bucket", "device_properties", "ps_knobs",
                                     "_method"));
    EXPECT_EQ(body["user"]["deviceId"], body["device"]);
    EXPECT_EQ(body["versions"].write(), R"({"knobs":"1"})");

    // The two flags become the first two members of the body, ahead of the usual ones.
    handler().RequestDataFlush(true, true);
    settle();
    EXPECT_EQ(lastBody().members()[0].first, "no_update");
    EXPECT_EQ(lastBody().members()[1].first, "hard_reset");
    // Three exchanges but two notifications: the one that asked for no update is not announced.
    EXPECT_EQ(ear->heard.size(), 2u);
}

TEST_F(ServerHandlerTest, AnEmptyDataFolderOfTheSameDeviceTakesOverItsPlayer)
{
    start();
    settle();
    player().setLevel(31);
    player().SetCredits(777);
    player().Properties().LifetimeHints = 9;
    player().Properties().ab_currentCollectionBox = {"Q"};
    // Puts the rich record on the server before the local values are wiped.
    flush();
    const std::string device = player().uuid;
    player().setLevel(2);
    player().SetCredits(5);
    player().Properties().LifetimeHints = 0;
    player().Properties().ab_currentCollectionBox = {};
    // A blank id makes the player unknown again while the device's uuid stays the same, which is
    // what lets the server find the earlier record.
    player().id = " ";
    flush();
    EXPECT_EQ(player().uuid, device);
    EXPECT_EQ(player().id, "1001");
    EXPECT_EQ(player().level(), 31);
    EXPECT_EQ(player().credits(), 777);
    EXPECT_EQ(player().Properties().LifetimeHints, 9);
    EXPECT_EQ(player().Properties().ab_currentCollectionBox, std::vector<std::string>{"Q"});
}

TEST_F(ServerHandlerTest, TheServersClockRunsOnBetweenReplies)
{
    start();
    settle();
    // The time is accepted as a number, as text, and as text with separators and a fraction, whose
    // half second is cut off.
    for (const char* time : {"1767225600", "\"1767225600\"", "\"1,767,225,600.5\""}) {
        handler().UpdatedFromServer(Json::parse("{\"srv_time\":" + std::string(time) + "}").value());
        EXPECT_EQ(ServerHandler::UnixServerTime(), 1767225600) << time;
    }
    // 300 steps of 0.1 seconds are 30 seconds of the world's time, so the clock reads 1767225630
    // without another reply. The tolerance of 1 allows for rounding in the sum.
    for (int i = 0; i < 300; i++) world.step(0.1f);
    EXPECT_NEAR(ServerHandler::UnixServerTime(), 1767225630, 1);
    // An unreadable time leaves the running clock alone. A bare number with a fraction counts as
    // unreadable here, although the quoted one above was taken.
    for (const char* unreadable : {"1767000000.5", "{}", "null", "\"soon\""})
        handler().UpdatedFromServer(Json::parse("{\"srv_time\":" + std::string(unreadable) + "}").value());
    EXPECT_NEAR(ServerHandler::UnixServerTime(), 1767225630, 1);
}

TEST_F(ServerHandlerTest, AReplyCanEndAllTraffic)
{
    // The route exists so that an uncalled callback at the end means the client stayed silent, not
    // that the server had no such address.
    server.http.route("GET", "/x", [](const game_server::Request&) { return game_server::Reply{}; });
    start();
    settle();
    ear->heard.clear();
    // A failed request is announced but does not end the traffic: the next flush() still goes out
    // and gets its answer.
    server.http.setFaults({.fail = 1});
    flush();
    EXPECT_THAT(ear->heard, ElementsAre("OnServerFailed"));
    server.http.setFaults({});
    std::filesystem::create_directories(folder.path / "server");
    // With no_server_data in it, a reply that arrives properly is announced as a failure and also
    // closes the connection for good.
    std::ofstream(folder.path / "server/reply.json") << R"({"no_server_data": true, "meta": {}})";
    server.folder = folder.path / "server";
    flush();
    EXPECT_THAT(ear->heard, ElementsAre("OnServerFailed", "OnServerFailed"));
    EXPECT_FALSE(handler().AllowServerConnection());
    // Counted after the closing reply, so an equal count later proves that flush() sent nothing.
    const size_t count = userTargets().size();
    bool called = false;
    // The ban holds for the shared requester too, not just for the handler's own requests.
    App::ApiRequester()->DoGet("/x", [&](const std::string&, const Json&) { called = true; });
    flush();
    EXPECT_EQ(userTargets().size(), count);
    EXPECT_FALSE(called);
}

TEST_F(ServerHandlerTest, TheSocialNetworksIdIsSentOnce)
{
    start();
    settle();
    preferences().setText("facebook_app_user_id", "4711");
    // The request still reaches the server, as lastBody() shows below. The id then counts as sent
    // even though this exchange was disturbed, and the next body leaves it out.
    server.http.setFaults({.drop = 1});
    flush();
    server.http.setFaults({});
    EXPECT_EQ(lastBody()["fb_auid"].toText(), "4711");
    flush();
    EXPECT_FALSE(lastBody().contains("fb_auid"));
}

TEST_F(ServerHandlerTest, MessagesWaitInOrderAndSurviveRestarts)
{
    // Of these saved entries only the first is usable: 5 is no object and "MAYBE" is no known
    // prompt.
    preferences().setText(
        "missed_messages",
        R"([{"msg":"old","ack":"OK","loc":false}, 5, {"msg":"?","ack":"MAYBE","loc":false}])");
    start();
    settle();
    // Loading empties the preference, since the messages are now held in memory.
    EXPECT_EQ(preferences().getText("missed_messages"), "[]");
    const auto notices =
        R"({"notices": [{"msg": "a", "ack": "CLOSE", "loc": "TRUE"}, null, {"msg": 5}, {"msg": "b", "ack": 2, "loc": false}]})";
    // null and the message whose text is a number are skipped. The others are converted: "TRUE"
    // becomes true and the prompt 2 becomes OK_CLOSE. They join behind the old message, and the
    // whole queue is saved at once.
    handler().ProcessMessages(Json::parse(notices).value());
    const std::string saved =
        R"([{"msg":"old","ack":"OK","loc":false},{"msg":"a","ack":"CLOSE","loc":true},{"msg":"b","ack":"OK_CLOSE","loc":false}])";
    EXPECT_EQ(preferences().getText("missed_messages"), saved);
    EXPECT_EQ(handler().ParsedMessages()[1].ToString(),
              "[MessageParams] Message=a, Prompt=CLOSE, Localize=True");

    // Nobody has read them by the next start but one.
    preferences().setText("missed_messages", "[]");
    // Pausing writes the queue from memory again, which is what carries unread messages over to a
    // later start.
    world.pause(true);
    EXPECT_EQ(preferences().getText("missed_messages"), saved);
    world.pause(false);
    // Removes one message from the front of the three.
    handler().PopFirstMessage();
    EXPECT_EQ(handler().ParsedMessages().size(), 2u);
}

TEST_F(ServerHandlerTest, ImportsTheProgressOfAnotherInstallation)
{
    start();
    settle();
    player().setLevel(9);
    flush();
    // A copy of the stored record, taken for the two codes an import needs: the support code names
    // the player and the link code proves the right to it.
    const auto other = *server.documents.get("user", "1001");
    player().id = "1002"; // as if it were somebody else
    // Higher than the 9 to be imported, so a refused import and a successful one cannot be
    // confused, and an import may lower the level.
    player().setLevel(50);
    ear->heard.clear();
    // The wrong link code must change nothing and be announced under the import's own name, not as
    // an ordinary failure.
    handler().importProgress(other["support"], "wrong");
    settle();
    EXPECT_EQ(player().level(), 50);
    handler().importProgress(other["support"], other["link_code"]);
    settle();
    EXPECT_EQ(player().level(), 9);
    EXPECT_THAT(ear->heard, ElementsAre("OnServerImportFailed", "OnServerImportResponded"));
}

TEST_F(ServerHandlerTest, RunsOnlyTheCommandsItKnows)
{
    start();
    settle();
    const size_t count = userTargets().size();
    handler().ProcessCommand(R"({"cmd": "ServerHandler", "mtd": "RequestDataFlush"})");
    settle();
    EXPECT_EQ(userTargets().size(), count + 1);
    // Text that is no JSON, JSON that is no object, and a well-formed command that is not on
    // offer. The last would otherwise let a message set the balance. The log repeats the command
    // as received.
    for (const char* command :
         {"rm -rf", "[]", R"({"cmd": "Player", "mtd": "SetCredits", "prms": [1000]})"}) {
        handler().ProcessCommand(command);
        EXPECT_TRUE(log.has(LogLevel::Error,
                            "ServerHandler.ProcessCommand failed on " + std::string(command) + " :: "));
    }
}

TEST_F(ServerHandlerTest, SurvivesRepliesOfAnyShape)
{
    start();
    settle();
    // A value worth losing, so that a reply wrongly applied would show.
    player().setLevel(7);
    // The replies have wrong types at each level, and awards lacking an amount or contents. Such
    // members are skipped one by one, and no half-read award may enter the list.
    for (
        const char* reply :
        {"{}", R"({"meta": null})", R"({"meta": [], "user": {}})",
         R"({"meta": {"versions": 1}, "user": null, "srv_time": []})",
         R"({"meta": {"versions": {}}, "user": {"level": {}, "awards": 5, "notices": "x", "email": [1], "credits": null}, "data": 7})",
         R"({"meta": {"versions": {}}, "user": {"awards": [1, {}, {"kind": "credits"}, {"kind": "level", "amount": "x"}, {"kind": "name_change"}]}})"})
        handler().UpdatedFromServer(Json::parse(reply).value());
    EXPECT_EQ(player().level(), 7);
    EXPECT_TRUE(ServerHandler::Awards().empty());
}

TEST_F(ServerHandlerTest, AwardsArePaidOnceAndKeptUntilThen)
{
    start();
    settle();
    const Decimal balance = player().credits();
    // The name, the total and the level take effect with the reply, but credits wait until they
    // are cashed out. The purchase amount is in hundredths, so 499 adds 4.99.
    server.sendToUser("1001", {{"awards",
                                {{{"kind", "credits"}, {"amount", 50}},
                                 {{"kind", "name_change"}, {"contents", "Ann"}},
                                 {{"kind", "total_purchase"}, {"amount", 499}},
                                 {{"kind", "level"}, {"amount", 12}}}}});
    flush();
    EXPECT_EQ(player().Properties().profile_name, "Ann");
    EXPECT_FLOAT_EQ(player().TotalPurchase(), 4.99f);
    EXPECT_EQ(player().level(), 12);
    EXPECT_EQ(player().credits(), balance) << "paid when the player takes them";
    // Awards already applied are listed too, so that the player can still be shown them.
    ASSERT_EQ(ServerHandler::Awards().size(), 4u);

    // ParseCurrent() reads the saved awards, which must match the ones in memory for them to last
    // beyond this session.
    const std::vector<Award> saved = handler().ParseCurrent();
    ASSERT_EQ(saved.size(), 4u);
    EXPECT_EQ(saved[0].ToString(), ServerHandler::Awards()[0].ToString());
    // The second call finds the id already gone and pays nothing: the balance rises by 50, not by
    // 100, and three awards remain.
    for (int i = 0; i < 2; i++) handler().CashOutAward(saved[0].id);
    EXPECT_EQ(player().credits(), balance + 50);
    EXPECT_EQ(handler().ParseCurrent().size(), 3u);
}

TEST_F(ServerHandlerTest, TheServersConfigurationCountsAtOnce)
{
    server.folder = folder.path / "server";
    std::filesystem::create_directories(server.folder);
    start();
    settle();
    // Read while the server's folder is still empty, so this is the value before the server has
    // any say.
    const int usual = App::getGameEcon().hintTutorialLevel;
    std::ofstream(server.folder / "knobs.json")
        << R"({"word_gameplay": {"hint_tutorial_level": 77, "extra_words_increment": 2}})";
    flush();
    // If the usual level were 77 already, the next check would prove nothing.
    EXPECT_NE(usual, 77);
    // The new section reaches the game's settings with the reply itself, without a restart.
    EXPECT_EQ(App::getGameEcon().hintTutorialLevel, 77);
    EXPECT_TRUE(preferences().has("word_gameplay"));
}

}
