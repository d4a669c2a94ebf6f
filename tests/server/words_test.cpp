/*
 * Checks LVServerController against the local server: the saved version of the level data, the way
 * replies pass through filter, success and failure callbacks, and the lookup of a word. The
 * fixture lets the app finish its own start first, so that the recorded requests and notifications
 * belong to the test alone.
 */
#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/storage/preferences.h"
#include "levels/lv_server_controller.h"
#include "presentation/localization/localization.h"
#include "tests/server/app_online_test.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Collects notification names in order. The names subscribed to in onCreate() and those tied to
// hear() must stay the same.
struct WordEar : Component {
    std::vector<std::string> heard;
    void onCreate() override
    {
        for (const char* name : {"OnWordData", "OnLVServerUpateNotification"})
            NotificationCenter::DefaultCenter().AddObserver(*this, name);
    }
    void receivers(Receivers& on) override
    {
        for (const char* name : {"OnWordData", "OnLVServerUpateNotification"}) on(name, &WordEar::hear);
    }
    void hear(const Notification& notification) { heard.push_back(notification.name); }
};

class WordsTest : public AppOnlineTest {
protected:
    Ref<LVServerController> words;
    Ref<WordEar> ear;

    WordsTest()
    {
        start();
        // The app's components begin one by one, a few frames apart, and some ask the server.
        for (int frame = 0; frame < 240; frame++) world.step(1 / 60.f);
        settle();
        // Drops the requests made during the start, so that targets() lists just the test's own.
        // The listener is added after this for the same reason.
        server.http.forgetRequests();
        words = LVServerController::Instance();
        ear = SceneObject::create("Ear").add<WordEar>();
    }
};

TEST_F(WordsTest, TheLevelDatasVersionIsKept)
{
    words->GetLevelData();
    settle();
    EXPECT_THAT(targets(), ElementsAre("GET /api/word/worlds/?version=0"));
    // The request above asked with version 0, as nothing was saved yet; the reply's version is
    // then kept for the next one.
    EXPECT_EQ(CPlayerPrefs::GetInt("worlds_version"), 2);
    words->SaveLevelsDataCallback(Json::parse(R"({"version": "x"})").value());
    // The default of 5 shows that 0 was really saved for the unreadable version and that the key
    // is not simply missing.
    EXPECT_EQ(CPlayerPrefs::GetInt("worlds_version", 5), 0);
    EXPECT_THAT(ear->heard, ElementsAre("OnWordData", "OnWordData"));
    EXPECT_EQ(LVServerController::ParameterizeLanguageName("es"), "es_la");
}

TEST_F(WordsTest, RepliesAreFiltered)
{
    std::vector<std::string> events;
    // Makes a callback that adds its label to the events, so that one list shows both who was
    // called and in which order.
    const auto note = [&](const char* what) {
        return [&events, what](const Json&) { events.push_back(what); };
    };
    words->RegisterDataFilter(note("filter"));
    // The filter runs before the success callback. A reply without "success" counts as successful,
    // a failed one skips the filter, and one that asks for a data flush stops after the filter
    // with neither callback.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"({"definition": {}})", {"filter", "done"}},
        {R"({"success": true, "data_flush": false})", {"filter", "done"}},
        {R"({"success": false, "data_flush": false})", {"failure"}},
        {R"({"data_flush": true})", {"filter"}},
        {"no JSON", {"failure"}},
    };
    std::string body;
    // The handler reads the body by reference, so one route serves a different reply in each
    // round.
    server.http.route("GET", "/filtered", [&](const game_server::Request&) {
        return game_server::Reply{200, body};
    });
    for (const auto& [reply, expected] : cases) {
        events.clear();
        body = reply;
        words->DoRequest(LVServerController::RequestType::GET, "/filtered", {}, note("done"), true,
                         note("failure"));
        settle();
        EXPECT_EQ(events, expected) << reply;
    }
    // Two of the five replies reached the success callback, and just those are announced.
    EXPECT_EQ(ear->heard.size(), 2u) << "only replies that were handed on";
}

TEST_F(WordsTest, AsksForDefinitions)
{
    std::string definition;
    // The callback writes to a local variable, so settle() has to finish before the test reads it
    // or ends.
    words->GetWordDefinition("cat",
                             [&](const Json& reply) { definition = reply["definition"]["lookup"].toText(); });
    settle();
    EXPECT_EQ(definition, "cat");
    EXPECT_THAT(ear->heard, ElementsAre("OnLVServerUpateNotification"));
}

}
