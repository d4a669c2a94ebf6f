/*
 * Tests fetching pictures and other files from the test server and keeping them on disk. The
 * fixture offers one small PNG under several paths, partly spoiled, and request() notes the
 * answers in `events`: the name with the picture's width or "nothing", and "error". Compared with
 * the requests that the server saw, they show whether a picture came from the disk or over the
 * network.
 */
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "server/api/network_addresses.h"
#include "server/content/image_request.h"
#include "server/content/loaders.h"
#include "tests/server/online_test.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::ElementsAre;

namespace {

// Two red pixels side by side.
const std::string png = [] {
    const unsigned char bytes[] = {0x89, 'P',  'N',  'G',  '\r', '\n', 0x1a, '\n', 0,    0,    0,    13,
                                   'I',  'H',  'D',  'R',  0,    0,    0,    2,    0,    0,    0,    1,
                                   8,    2,    0,    0,    0,    0x7b, 0x40, 0xe8, 0xdd, 0,    0,    0,
                                   13,   'I',  'D',  'A',  'T',  0x78, 0x9c, 0x63, 0xf8, 0xcf, 0xc0, 0x00,
                                   0x44, 0x00, 0x08, 0xfe, 0x01, 0xff, 0xc6, 0x9e, 0x79, 0xf7, 0,    0,
                                   0,    0,    'I',  'E',  'N',  'D',  0xae, 0x42, 0x60, 0x82};
    // The length is given because the data contains zero bytes, at which a plain C string would
    // end.
    return std::string(reinterpret_cast<const char*>(bytes), sizeof bytes);
}();

class ImageRequestTest : public OnlineTest {
protected:
    NetworkAddresses before = networkAddresses();
    std::vector<std::string> events;

    ImageRequestTest()
    {
        useOneServer(address);
        const auto offer = [&](const std::string& path, const std::string& body, const std::string& type) {
            server.http.route("GET", path, [body, type](const game_server::Request&) {
                return game_server::Reply{200, body, type};
            });
        };
        offer("/good", png, "image/png");
        offer("/gif", png, "image/gif");
        offer("/damaged", png.substr(0, 40), "image/png");
        std::string huge = png;
        // Bytes 16 to 19 of a PNG hold the width, highest byte first. 00 00 00 02 becomes 00 01 00
        // 02, which is 65536 + 2.
        huge[17] = 1; // 65538 pixels wide
        offer("/huge", huge, "image/png");
    }
    ~ImageRequestTest() override { networkAddresses() = before; }

    void request(const std::string& url, const std::string& file, bool cached = true, bool save = true)
    {
        ImageRequest::Start(
            url, file,
            [this](const std::string& name, Ref<Picture> picture) {
                events.push_back(name +
                                 (picture ? " " + std::to_string(int(picture->size().x)) : " nothing"));
            },
            [this] { events.push_back("error"); }, false, false, cached, save);
    }
};

TEST_F(ImageRequestTest, FetchesAPictureOnceAndKeepsIt)
{
    request(address + "/good", "ann", true, false);
    settle();
    EXPECT_FALSE(ImageRequest::ImageInLocal("ann")) << "it was not to be saved";
    // With `cached` off the picture is fetched and saved, but the callback gets the name without a
    // picture, hence "ann nothing" below.
    request(address + "/good", "ann", false);
    settle();
    EXPECT_TRUE(ImageRequest::ImageInLocal("ann"));
    // This address can't be reached, and there is no settle() after it, so the picture must come
    // from the file at once.
    request("http://elsewhere.invalid/", "ann");
    EXPECT_THAT(events, ElementsAre("ann 2", "ann nothing", "ann 2"));
    EXPECT_EQ(targets().size(), 2u);
    // A kept file that is no picture doesn't block the name: the request falls back to the
    // network.
    persistentFiles().write("scrapbooks/ann", "damaged");
    request(address + "/good", "ann");
    settle();
    EXPECT_EQ(events.back(), "ann 2");
}

TEST_F(ImageRequestTest, WhatIsNoPictureIsAnError)
{
    // In this order: a type other than PNG, a file cut short, a width beyond what is accepted, and
    // an unknown path.
    for (const char* path : {"/gif", "/damaged", "/huge", "/missing"}) {
        events.clear();
        request(address + path, "bo");
        settle();
        // A failed download calls both callbacks, first the one for the picture with nothing and
        // then the one for errors.
        EXPECT_THAT(events, ElementsAre("bo nothing", "error")) << path;
        EXPECT_FALSE(ImageRequest::ImageInLocal("bo")) << path;
    }
}

TEST_F(ImageRequestTest, NamesAndAddressesFromOutsideAreChecked)
{
    LogCapture log;
    // The name becomes part of a file's path, so an empty one, one with a slash of either kind and
    // ".." are refused.
    for (const char* name : {"", "../x", "a/b", "a\\b", ".."}) request(address + "/good", name);
    request("file:///etc/hostname", "bo");
    EXPECT_THAT(events, testing::Each("error"));
    // Five names and one address. They are refused before anything is sent, and here the error
    // callback alone is called.
    EXPECT_EQ(events.size(), 6u);
    EXPECT_TRUE(targets().empty());
}

TEST_F(ImageRequestTest, AFullDiskCostsOnlyTheFile)
{
    LogCapture log;
    std::filesystem::create_directories(persistentFiles().path());
    // A plain file where the folder should be makes saving fail, much as a full disk would. The
    // picture still reaches the caller, and the failure goes to the log.
    std::ofstream(persistentFiles().path() / "scrapbooks") << "no folder";
    request(address + "/good", "ann");
    settle();
    EXPECT_THAT(events, ElementsAre("ann 2"));
    EXPECT_GE(log.count(LogLevel::Error), 1u);
}

TEST_F(ImageRequestTest, DownloadsFilesIntoFolders)
{
    LogCapture log;
    auto& loader = SceneObject::create("Loader").add<RemoteResourcesLoadingController>();
    const auto note = [this](bool success, const std::string& bytes) {
        events.push_back(std::to_string(success) + " " + std::to_string(bytes.size()));
    };
    // Without a folder the file goes to the cached files, as the name plus the ending: "fox.png".
    loader.DownloadItem(address + "/good", "fox", "png", "", note);
    settle();
    // With a folder of its own and no ending, the file is just "owl" in that folder.
    loader.DownloadItem(address + "/good", "owl", "", (folder.path / "own").string(), note);
    settle();
    loader.DownloadItem(address + "/missing", "bee", "png", "", note);
    settle();
    // The name would lead out of the folder, so it fails like the missing file: no success and no
    // bytes.
    loader.DownloadItem(address + "/good", "../../evil", "png", "", note);
    settle();
    EXPECT_THAT(events, ElementsAre("1 70", "1 70", "0 0", "0 0"));
    EXPECT_EQ(cachedFiles().read("fox.png"), png);
    EXPECT_EQ(readFile(folder.path / "own/owl"), png);
    // "owl" went to its own folder, and the two failures left nothing behind.
    EXPECT_THAT(cachedFiles().list(), ElementsAre("fox.png"));

    auto& images = SceneObject::create("Images").add<ImageLoadingController>();
    EXPECT_TRUE(images.GetSprite((cachedFiles().path() / "fox.png").string()));
    EXPECT_FALSE(images.GetSprite((cachedFiles().path() / "none.png").string()));
    EXPECT_FALSE(images.GetSprite("/etc/hostname"));
}

}
