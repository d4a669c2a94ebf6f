/*
 * Checks which image bytes are accepted by the decoder and how a lookup by name recovers from a
 * miss. The first test builds files 5000 pixels wide, some with a misleading size ahead of the
 * real one, and sets them against files of exactly 4096 that must pass. The second mounts a folder
 * after its picture was asked for in vain.
 */
#include "engine/draw/pictures/picture.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/draw/output/display.h"
#include "tests/engine/storage/temporary_folder.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <fstream>

using namespace std::string_literals;

namespace {

std::string jpegOfWidth(int width)
{
    auto* surface = SDL_CreateRGBSurfaceWithFormat(0, width, 16, 24, SDL_PIXELFORMAT_RGB24);
    std::string bytes(1 << 16, '\0');
    // SDL writes into the string itself, so the string must stay as it is until the stream is
    // closed. The position in the stream then tells how many of the 65536 bytes were used.
    auto* out = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    IMG_SaveJPG_RW(surface, out, 0, 50);
    bytes.resize(size_t(SDL_RWtell(out)));
    SDL_RWclose(out);
    SDL_FreeSurface(surface);
    return bytes;
}

// A wide JPEG. Whoever takes the bytes of `start` for a marker with a length comes to `falseHeader`, inside a
// segment that the decoder skips, and reads there that it measures 16 × 16.
std::string disguisedJpeg(const std::string& start, size_t falseHeader)
{
    // The segment's length 0xFFFE counts its own two bytes, which leaves 0xFFFC for the content.
    // The false header replaces nine of those, so the length still holds, and the real image
    // follows without its first two bytes, which already stand at the front.
    std::string bytes = "\xFF\xD8" + start + "\xE1\xFF\xFE" + std::string(0xFFFC, '\0');
    return bytes.replace(falseHeader, 9, "\xFF\xC0\0\x11\x08\0\x10\0\x10"s) + jpegOfWidth(5000).substr(2);
}

} // namespace

TEST(Picture, NoFileGetsPastTheLimitOnItsSize)
{
    const std::string widePng = encodePng(Pixels(5000, 16));
    // Put behind the eight bytes of the signature, this chunk has its data at bytes 16 to 23,
    // where a PNG usually keeps width and height, and they read 16 × 16.
    const std::string falseChunk = "\0\0\0\x08huGe\0\0\0\x10\0\0\0\x10\0\0\0\0"s;
    // The offsets follow from a length misread at byte 4: after two fill bytes it is 0xE1FF, after
    // FF 01 it is 0xFFE1.
    const std::pair<const char*, std::string> files[] = {
        {"a wide PNG", widePng},
        {"one with a false head", widePng.substr(0, 8) + falseChunk + widePng.substr(8)},
        {"a wide JPEG", jpegOfWidth(5000)},
        {"one behind a fill byte", disguisedJpeg("\xFF\xFF", 4 + 0xE1FF)},
        {"one behind a marker without a length", disguisedJpeg("\xFF\x01\xFF", 4 + 0xFFE1)},
        {"another format", "P5 5000 1 255\n" + std::string(5000, 'x')},
    };
    for (const auto& [what, bytes] : files) {
        EXPECT_FALSE(Picture::decodePixels(bytes)) << what;
        EXPECT_FALSE(Picture::decode(bytes)) << what;
    }
    EXPECT_TRUE(Picture::decodePixels(encodePng(Pixels(4096, 16))));
    EXPECT_TRUE(Picture::decodePixels(jpegOfWidth(4096)));
    // A fill byte ahead of a marker is allowed, so it must not cost a small image its acceptance.
    EXPECT_TRUE(Picture::decodePixels(jpegOfWidth(16).insert(2, "\xFF")));
}

TEST(Picture, OneThatWasMissedIsFoundOnceItsBundleHasCome)
{
    const LogCapture log;
    EXPECT_FALSE(Picture::find("bundles/late/star"));
    EXPECT_FALSE(Picture::find("bundles/late/star"));
    // The second miss logs nothing, yet it must not be remembered for good, or the bundle would
    // come too late.
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
    const TemporaryFolder bundle;
    std::ofstream(bundle.path / "star.png") << encodePng(Pixels(8, 8));
    addContent("bundles/late", bundle.path);
    EXPECT_TRUE(Picture::find("bundles/late/star"));
}
