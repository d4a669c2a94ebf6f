/*
 * Checks how KnobsModel combines the packaged knobs.json with the sections that server replies
 * leave in the preferences. The fixture writes a small packaged file and sets up a StorageManager
 * on it, and reply() hands that manager a parsed answer without any network. A readable saved
 * section wins over the packaged one, and the packaged one is the fallback.
 */
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "server/sync/knobs_model.h"
#include "server/sync/storage_manager.h"
#include "tests/engine/storage/temporary_folder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

class KnobsTest : public testing::Test {
protected:
    TemporaryFolder folder;
    // Taken before the constructor body changes the content folder, so it holds the folder to go
    // back to.
    std::filesystem::path before = contentFolder();
    StorageManager storage{"pack/game"};

    KnobsTest()
    {
        useDataFolder(folder.path / "data");
        std::filesystem::create_directories(folder.path / "data/pack/game");
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete before the storage is set up.
        std::ofstream(folder.path / "data/pack/game/knobs.json")
            << R"({"version": 3, "word_gameplay": {"price": 10}, "extra": {"enabled": true}})";
        useContentFolder(folder.path);
        storage.initialize({{"knobs", ModelFactory::classOf<KnobsModel>()}});
    }
    // The content folder outlives the fixture, so later tests would otherwise look in a temporary
    // folder that is gone.
    ~KnobsTest() override { useContentFolder(before); }
    void reply(const std::string& text) { storage.OnDataUpdate(Json::parse(text).value()); }
};

TEST_F(KnobsTest, TheServersSectionsReplaceThePackagedOnes)
{
    EXPECT_EQ(storage.getKnobs()->getVersion(), "3");
    EXPECT_EQ(storage.getKnobs()->getRaveVuvuplayKnobs().getInt("price"), 10);
    EXPECT_TRUE(storage.getKnobs()->getSalesLogic().isNull());

    // Without "versions" in its meta the reply is ignored, so the price stays 10 instead of
    // becoming 1.
    reply(R"({"meta": {}, "data": {"knobs": {"word_gameplay": {"price": 1}}}})");
    EXPECT_EQ(storage.getKnobs()->getRaveVuvuplayKnobs().getInt("price"), 10) << "a reply without versions";

    reply(
        R"({"meta": {"versions": {}}, "data": {"other": {"x": 1}, "knobs": {"sales_logic": {"a": [1, 2.5]}, "extra": {"enabled": false}}}})");
    // A section is saved as JSON text under its own name, which makes section names and preference
    // keys share one namespace.
    EXPECT_EQ(preferences().getText("sales_logic"), R"({"a":[1,2.5]})");
    EXPECT_EQ(storage.getKnobs()->getSalesLogic()["a"][1].toText(), "2.5");
    EXPECT_EQ(storage.getKnobs()->getRaveVuvuplayKnobs().getInt("price"), 10);
    EXPECT_TRUE(storage.getKnobs()->isFeatureEnabled("extra")) << "only the packaged data counts";

    reply(R"({"meta": {"versions": {}}, "data": {"knobs": {"word_gameplay": {"price": 7}}}})");
    EXPECT_EQ(storage.getKnobs()->getRaveVuvuplayKnobs().getInt("price"), 7);
    // Saved text that no longer parses is passed over: the price goes from 7 back to the packaged
    // 10.
    preferences().setText("word_gameplay", "{broken");
    EXPECT_EQ(storage.getKnobs()->getRaveVuvuplayKnobs().getInt("price"), 10);
    // The version reported to the server is "1" although getVersion() gives "3", so one cannot
    // stand in for the other.
    EXPECT_EQ(storage.EncodeInitialVersions().write(), R"({"knobs":"1"})");
}

TEST_F(KnobsTest, TheServerSetsItsOwnSectionsAndNoOtherPreference)
{
    preferences().setText("player_credits", "250");
    LogCapture log;
    // Two of these names are not sections the server may set. Saving them would overwrite the
    // player's own preferences, here the balance of 250.
    reply(
        R"({"meta": {"versions": {}}, "data": {"knobs": {"player_credits": {"a": 1}, "music_enabled": 0, "word_gameplay": {"b": 2}}}})");
    EXPECT_EQ(preferences().getText("player_credits"), "250");
    EXPECT_FALSE(preferences().has("music_enabled"));
    EXPECT_EQ(KnobsModel::GetDynamicKnob("word_gameplay")["b"].toInt(), 2);
    EXPECT_EQ(log.count(LogLevel::Warning), 2u);
    // Reading is restricted as well: the preference exists, but asking for it as a knob gives null
    // and logs an error.
    EXPECT_TRUE(KnobsModel::GetDynamicKnob("player_credits").isNull());
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
}

TEST_F(KnobsTest, MalformedRepliesChangeNothing)
{
    // The replies are broken at successive depths, from a missing meta to a list in place of the
    // knobs object.
    for (const char* text : {"{}", R"({"meta": null})", R"({"meta": 5, "data": 1})",
                             R"({"meta": {"versions": {}}, "data": null})",
                             R"({"meta": {"versions": {}}, "data": {"knobs": [1]}})"})
        reply(text);
    EXPECT_EQ(preferences().all().size(), 0u);
}

}
