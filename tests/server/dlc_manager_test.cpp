/*
 * Tests how asset bundles are downloaded, kept on disk and found again. offer() packs a bundle
 * into the test server's folder, start() makes a manager, and note() gives a callback that reads
 * the text out of the bundle, so `loaded` shows who was served, in which order and with what
 * content. The content folder, the addresses and LoadedAssets are shared by the process, so the
 * fixture sets them for each test and restores or empties them afterwards.
 */
#include "app/app.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/scene/search.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "server/api/network_addresses.h"
#include "server/content/dlc_config.h"
#include "server/content/dlc_manager.h"
#include "tests/server/online_test.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <fstream>

using testing::ElementsAre;
namespace fs = std::filesystem;

namespace {

class DLCManagerTest : public OnlineTest {
protected:
    fs::path contentBefore = contentFolder();
    NetworkAddresses addressesBefore = networkAddresses();
    std::vector<std::string> loaded;
    AppConfigs* configs;

    DLCManagerTest()
    {
        server.folder = folder.path / "server";
        fs::create_directories(folder.path / "content");
        useContentFolder(folder.path / "content");
        useOneServer(address);
        // Static, so a bundle of an earlier test would otherwise count as loaded already.
        DLCManager::LoadedAssets.clear();
        configs = &SceneObject::create("Configuration").add<AppConfigs>();
        // App is given a pointer to this component, so its object must not go away with a scene.
        configs->object().surviveLoads();
        App::setConfiguration(configs);
    }
    ~DLCManagerTest() override
    {
        DLCManager::LoadedAssets.clear();
        networkAddresses() = addressesBefore;
        useContentFolder(contentBefore);
    }

    // Offers a bundle with one text.
    void offer(const std::string& version, const std::string& name, const std::string& text)
    {
        const fs::path files = folder.path / "pack";
        fs::create_directories(files / "texts");
        fs::create_directories(server.folder / "bundles" / version);
        // The capital is on purpose: the tests ask for "texts/hello". Each offer overwrites this
        // file, so an archive holds the text of its own call.
        std::ofstream(files / "texts/Hello.txt") << text;
        const std::string archive = (server.folder / "bundles" / version / name).string();
        // Packs what is in the folder, not the folder itself, so that the paths in the bundle
        // begin with "texts". ASSERT_EQ returns from offer() alone, and the test goes on after it.
        ASSERT_EQ(std::system(("tar -C " + files.string() + " --format=ustar -cf " + archive + " .").c_str()),
                  0);
    }
    DLCManager& start()
    {
        auto& manager = SceneObject::create("App").add<DLCManager>();
        manager.object().surviveLoads();
        return manager;
    }
    DLCManager::OnDownloaded note(const std::string& who)
    {
        return [this, who](const AssetBundle& bundle) {
            loaded.push_back(who + " " + loadText(bundle.pathOf("texts/hello")).value_or("?"));
        };
    }
};

TEST_F(DLCManagerTest, OneDownloadAtATimeAndOneForEachName)
{
    offer("v130", "first", "1");
    offer("v130", "second", "2");
    DLCManager& manager = start();
    manager.DownloadResource("lorvanes", "first", 130, note("a"));
    manager.DownloadResource("lorvanes", "second", 130, note("b"));
    // "second" is still waiting in the queue, so this request is dropped together with its
    // callback.
    manager.DownloadResource("lorvanes", "second", 130, note("dropped"));
    // "first" is already on its way and no longer waiting, so this one is queued. When its turn
    // comes the bundle is there, and no third request goes out.
    manager.DownloadResource("lorvanes", "first", 130, note("c"));
    settle();
    EXPECT_THAT(loaded, ElementsAre("a 1", "b 2", "c 1"));
    EXPECT_THAT(targets(), ElementsAre("GET /lorvanes/v130/first", "GET /lorvanes/v130/second"));
    // A loaded bundle is available whatever version is asked for, even one that was never offered.
    EXPECT_TRUE(manager.IsAssetAvailable("first", 999));
    EXPECT_FALSE(manager.IsAssetAvailable("third"));
    EXPECT_EQ(preferences().getText("PP_SavedDLC"), R"({"first":130,"second":130})");
    EXPECT_FALSE(manager.dlc_loaded);
}

TEST_F(DLCManagerTest, AFailureCallsNobodyAndTheQueueGoesOn)
{
    LogCapture log;
    offer("v130", "good", "1");
    fs::create_directories(server.folder / "bundles");
    std::ofstream(server.folder / "bundles/damaged") << std::string(2000, 'x');
    DLCManager& manager = start();
    // Three requests that can't succeed go first. The good one behind them shows that the queue
    // moves on after each failure.
    for (const char* name : {"missing", "damaged", "../../evil"})
        manager.DownloadResource("lorvanes", name, 130, note("never"));
    manager.DownloadResource("lorvanes", "good", 130, note("a"));
    settle();
    EXPECT_THAT(loaded, ElementsAre("a 1"));
    EXPECT_TRUE(
        log.has(LogLevel::Line, "DLCManager :: Error loading: " + address +
                                    "/lorvanes/v130/missing  (missing): status 404 desiredVersion: 130"));
    EXPECT_EQ(preferences().getText("PP_SavedDLC"), R"({"good":130})");
}

TEST_F(DLCManagerTest, KeptBundlesComeFromTheCacheUntilTheAppWantsNewerOnes)
{
    LogCapture log;
    // The manager fetches the bundles named here by itself when it starts, so this test never
    // calls DownloadResource().
    configs->dlcConfig->packing_tags = {"pack"};
    offer("v130", "pack", "old");
    EXPECT_FALSE(start().dlc_loaded);
    settle();
    // Plays a new start of the app. The old manager and the loaded bundles are dropped, so just
    // the files and the preferences carry over, and the server's list of requests is emptied to
    // show what this start alone asks for.
    const auto restart = [&] {
        findObject<DLCManager>()->object().destroyNow();
        DLCManager::LoadedAssets.clear();
        useContentFolder(folder.path / "content");
        server.http.forgetRequests();
        start();
        settle();
        return loadText("bundles/pack/texts/hello").value_or("?");
    };
    EXPECT_EQ(restart(), "old");
    // No request at all: version 130 is kept and is the one the app wants.
    EXPECT_THAT(targets(), ElementsAre());
    // From here on the kept version 130 is too old. The server has no 131 yet, so the next start
    // has to make do with the old bundle, and the one after the offer replaces it.
    configs->dlcConfig->version = 131;
    EXPECT_EQ(restart(), "old") << "the newer one can't be had yet";
    offer("v131", "pack", "new");
    EXPECT_EQ(restart(), "new");
    EXPECT_EQ(preferences().getText("PP_SavedDLC"), R"({"pack":131})");
}

TEST_F(DLCManagerTest, ShippedBundlesNeedNoNetwork)
{
    fs::create_directories(folder.path / "content/bundles/minis/texts");
    std::ofstream(folder.path / "content/bundles/minis/texts/hello.txt") << "shipped";
    // The fixture chose this folder while it was still empty, so it is chosen again with the
    // bundle in it.
    useContentFolder(folder.path / "content");
    DLCManager& manager = start();
    EXPECT_TRUE(manager.IsAssetAvailable("minis"));
    manager.DownloadResource("lorvanes", "minis", 130, note("a"));
    // There is no settle() before this, so the callback ran inside DownloadResource().
    EXPECT_THAT(loaded, ElementsAre("a shipped"));
}

}

TEST_F(DLCManagerTest, OnlyAWholeArchiveWithWholeNamesIsKept)
{
    // Returns the bytes of an archive of two small files. In the ustar form each takes a header of
    // 512 bytes and a block of 512 for its text, so the second header starts at byte 1024.
    auto pack = [&](const std::string& format, const std::string& second) {
        const fs::path files = folder.path / "pack", archive = folder.path / "pack.tar";
        fs::create_directories(files);
        for (const std::string& name : {std::string("first.txt"), second})
            std::ofstream(files / name) << "text";
        const std::string command = "tar -C " + files.string() + " --format=" + format + " -cf " +
                                    archive.string() + " first.txt " + second;
        // ASSERT_EQ can't be used here, because it needs a function that returns nothing.
        EXPECT_EQ(std::system(command.c_str()), 0);
        return readFile(archive).value_or("");
    };
    const std::string sound = pack("ustar", "second.txt");
    const std::pair<const char*, std::string> damaged[] = {
        {"cut in a header", sound.substr(0, 1024 + 100)},
        {"cut between two files", sound.substr(0, 1024)},
        {"a changed name", std::string(sound).replace(1024, 1, "S")},
        {"a long name", pack("gnu", std::string(120, 'a'))},
        {"a name in a header of its own", pack("pax", "niño.txt")},
    };
    for (const auto& [what, archive] : damaged) {
        EXPECT_FALSE(cacheBundle("pack", 1, archive)) << what;
        // Nothing may be left in the cache either, although the first file was whole in some of
        // these archives.
        EXPECT_FALSE(cachedBundle("pack", 1)) << what;
    }
    // The same name and version as before, so the refused archives don't stand in the way of a
    // sound one.
    EXPECT_TRUE(cacheBundle("pack", 1, sound));
}
