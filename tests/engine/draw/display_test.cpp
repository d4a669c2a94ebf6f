/*
 * Draws scenes into a hidden window and compares the pixels with what the graphics should show,
 * from plain areas, text and sliced pictures to blur, scratching and particles. The fixture puts
 * graphics on one canvas by their lower left corner and reads single pixels back by canvas
 * position. Since the display skips frames and reuses parts of the last one, some tests count
 * drawn frames, and one compares a patched frame with a freshly painted one.
 */
#include "engine/draw/output/display.h"

#include "engine/base/log.h"
#include "engine/draw/ambient.h"
#include "engine/draw/image.h"
#include "engine/draw/line.h"
#include "engine/draw/output/blur.h"
#include "engine/draw/output/renderer.h"
#include "engine/draw/particles.h"
#include "engine/draw/scratch_surface.h"
#include "engine/draw/text/text.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

#include <set>

namespace {

// A screen of 270 × 480 pixels, four canvas units to each.
class DisplayTest : public testing::Test {
protected:
    // Members are built in this order and destroyed in reverse, so the display goes while the
    // world still stands.
    World world;
    Display display{{.width = 270, .height = 480, .hidden = true}};
    SceneObject& canvas = SceneObject::create("Canvas");

    DisplayTest()
    {
        // An empty list takes back any recolouring, so a test does not depend on what ran before
        // it.
        recolorPictures({});
        canvas.add<Canvas>();
    }
    ~DisplayTest() override { Screen::setSize({1080, 1920}); }

    // With the pivot in the lower left corner, the anchored position is the minimum of the
    // rectangle, counted from the middle of the canvas. {0, 0, 100, 200} thus covers the columns
    // 135 to 159 and the rows 190 to 239.
    template <class T> T& shown(Rect place)
    {
        auto& object = canvas.add("Shown");
        object.transform().setPivot({0, 0});
        object.transform().setSize(place.size());
        object.transform().setAnchoredPosition(place.min());
        return object.add<T>();
    }
    // By canvas position.
    uint32_t at(float x, float y)
    {
        // Canvas y goes up while rows count down: (50, 100) reads the pixel (147, 215). The mask
        // drops alpha, so colours compare as 0xRRGGBB.
        Pixels frame = display.pixels();
        return frame.at(static_cast<int>(135 + x / 4), static_cast<int>(240 - y / 4)) & 0xffffff;
    }
};

TEST_F(DisplayTest, SceneryAloneIsDrawnLessOftenThanWhatMovesBeforeIt)
{
    world.phases.draw = [&] { display.draw(); };
    shown<AmbientParticles>({0, 0, 100, 100});
    Image& tile = shown<Image>({0, 0, 100, 100});
    Image& hidden = shown<Image>({0, 0, 100, 100});
    hidden.object().setActive(false);
    // The inactive image moves in both runs, so the second count also proves that what nobody sees
    // causes no frame. Starting at frame + 1 makes the very first step a change too.
    const auto framesInASecond = [&](bool dragged) {
        const int before = display.framesDrawn();
        for (int frame = 0; frame < 60; frame++) {
            if (dragged) tile.transform().setAnchoredPosition({float(frame + 1), 0});
            hidden.transform().setAnchoredPosition({float(frame + 1), 0});
            world.step(1 / 60.f);
        }
        return display.framesDrawn() - before;
    };
    EXPECT_EQ(framesInASecond(true), 60);
    // One frame more or less depends on where in the rhythm of the scenery the second begins.
    EXPECT_NEAR(framesInASecond(false), AmbientChange::framesPerSecond, 1);
}

TEST_F(DisplayTest, AnEnlargedFrameIsPaintedAnewAndLeavesTheScreenAsItWas)
{
    shown<Image>({0, 0, 102, 200}).setColor(Color::fromHex("#ff8000")); // it ends within a usual pixel
    const Pixels before = display.pixels();

    const Pixels large = display.enlarged(2);
    ASSERT_EQ(large.width, 540);
    ASSERT_EQ(large.height, 960);
    const auto isOrange = [&](int x, int y) { return large.at(x, y) == 0xffff8000; };
    // Here a pixel is two canvas units, so 102 × 200 units fill the columns 270 to 320 and the
    // rows 380 to 479. At the usual size the edge lies at 25.5 pixels; stretching that frame could
    // not give a sharp edge after an odd number of columns.
    EXPECT_TRUE(isOrange(270, 380) && isOrange(320, 479));
    EXPECT_FALSE(isOrange(269, 380) || isOrange(270, 379) || isOrange(321, 479) || isOrange(320, 480));

    EXPECT_EQ(Screen::size(), Vec2(270, 480));
    EXPECT_TRUE(display.pixels().argb == before.argb);
}

TEST_F(DisplayTest, DrawsAreasWhereTheyLieInTheirColors)
{
    shown<Image>({0, 0, 100, 200}).setColor(Color::fromHex("#ff8000"));
    EXPECT_EQ(at(50, 100), 0xff8000u);
    EXPECT_EQ(at(-6, 100), 0u);
    EXPECT_EQ(at(2, 2), 0xff8000u);
    EXPECT_EQ(at(98, 198), 0xff8000u);
    // 102 falls on column 160, the first one after the edge.
    EXPECT_EQ(at(102, 100), 0u);
    auto& group = canvas.add<CanvasGroup>();
    group.setAlpha(0.5f);
    EXPECT_EQ(at(50, 100), 0x804000u);
    // The alpha of the group and the opacity of the image multiply: 0.5 gives 0x804000 over black,
    // and 0.5 × 0.5 = 0.25 gives 0x402000.
    canvas.getBelow<Image>()->setOpacity(0.5f);
    EXPECT_EQ(at(50, 100), 0x402000u);
}

TEST_F(DisplayTest, CutsOffAndStacks)
{
    auto& window = shown<Image>({0, 0, 100, 100});
    window.object().add<ClipRect>();
    auto& inner = window.object().add("Inner");
    // Four times as wide as its window, the inner image would reach (150, 50) if it were not cut
    // off at 100.
    inner.transform().setSize({400, 400});
    inner.add<Image>().setColor(Color::fromHex("#0000ff"));
    EXPECT_EQ(at(50, 50), 0x0000ffu);
    EXPECT_EQ(at(150, 50), 0u);
    // This one hangs on the canvas, not in the window, and comes later, so it lies on top uncut.
    shown<Image>({20, 20, 20, 20});
    EXPECT_EQ(at(30, 30), 0xffffffu);
}

TEST_F(DisplayTest, TextHasItsColorAndNoDarkEdges)
{
    shown<Image>({-400, -400, 800, 800});
    auto& text = shown<Text>({-400, -400, 800, 800});
    text.setFont("letter");
    text.setFontSize(400);
    text.setText("I");
    text.setColor(Color::fromHex("#ff0000"));
    EXPECT_EQ(at(0, 0), 0xff0000u);
    Pixels frame = display.pixels();
    // The white square is 200 of the 270 columns wide, and black pixels are those around it.
    // Mixing white with red leaves the red channel full, so a lower value would mean that black
    // got into the edge of a letter.
    for (uint32_t pixel : frame.argb) // from white to red, never below
        EXPECT_TRUE((pixel & 0xffffff) == 0 || (pixel >> 16 & 255) >= 254) << std::hex << pixel;
}

TEST_F(DisplayTest, SlicesWithoutSeams)
{
    auto drawing =
        R"(<svg width="40" height="40" data-border="16 16 16 16"><rect width="40" height="40" rx="12" fill="#204060"/></svg>)";
    auto picture = Picture::decode(drawing);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->border().left, 16);
    // At four units a pixel, the left edge lies at column 84.875 and the top at row 164.5, so the
    // outline falls within pixels. The block read below stays clear of it.
    auto& image = shown<Image>({-200.5f, -301, 407, 603});
    image.setPicture(picture.get());
    Pixels frame = display.pixels();
    for (int y = 180; y < 300; y++)
        for (int x = 90; x < 180; x++) ASSERT_EQ(frame.at(x, y) & 0xffffff, 0x204060u) << x << ' ' << y;
}

TEST_F(DisplayTest, RecolorsDrawingsInSight)
{
    auto picture =
        Picture::decode(R"(<svg width="80" height="80"><rect width="80" height="80" fill="#FF9F43"/></svg>)");
    shown<Image>({0, 0, 80, 80}).setPicture(picture.get());
    EXPECT_EQ(at(40, 40), 0xff9f43u);
    // The picture is already painted at this point, so the new colours must reach it without
    // another setPicture. The case of the hex letters doesn't matter: the drawing says #FF9F43,
    // the list #ff9f43.
    recolorPictures({{"#ff9f43", "#112233"}});
    EXPECT_EQ(at(40, 40), 0x112233u);
    recolorPictures({});
    EXPECT_EQ(at(40, 40), 0xff9f43u);
}

TEST_F(DisplayTest, WhatGrowsGentlyIsPaintedForTheSizeAtWhichItRests)
{
    auto picture =
        Picture::decode(R"(<svg width="800" height="800"><circle cx="400" cy="400" r="400"/></svg>)");
    auto& image = shown<Image>({-400, -400, 800, 800});
    image.setPicture(picture.get());
    Display inTime(makeMemoryRenderer(270, 480)); // paints once a frame
    std::set<const Texture*> textures;
    // The scale slows down from 1 towards 1.2, which it reaches at frame 60, and the last two
    // frames rest there.
    for (int frame = 0; frame < 62; frame++) {
        const float left = std::max(0.f, 1 - static_cast<float>(frame) / 60);
        image.transform().setScale(1.2f - 0.2f * left * left);
        inTime.draw();
        // A new texture here means that the circle was painted anew. Painting it for every step of
        // the growth would give dozens of them instead of three at most.
        textures.insert(image.mesh().vertices.at(0).texture);
    }
    EXPECT_LE(textures.size(), 3u);
    // 800 units × 1.2 at four units a pixel make 240 pixels.
    EXPECT_EQ(image.mesh().vertices.at(0).texture->width, 240);
}

TEST_F(DisplayTest, DrawsOnlyWhatHasChanged)
{
    auto& image = shown<Image>({0, 0, 80, 80});
    EXPECT_TRUE(display.draw());
    // The first frame may be followed by others until all has settled. A display that never came
    // to rest would hang the test here.
    while (display.draw()) {}
    EXPECT_FALSE(display.draw());
    image.setAlpha(0.5f);
    EXPECT_TRUE(display.draw());
    EXPECT_FALSE(display.draw());
    image.transform().setAngle(5);
    EXPECT_TRUE(display.draw());
    EXPECT_FALSE(display.draw());
    canvas.get<Canvas>()->order = 3;
    EXPECT_TRUE(display.draw());
    image.setEnabled(false);
    EXPECT_TRUE(display.draw());
}

TEST_F(DisplayTest, WhatIsKeptFromTheLastFrameNeverShowsAnOldState)
{
    const auto drawing = Picture::decode(
        R"(<svg width="80" height="80"><circle cx="40" cy="40" r="40" fill="#FF9F43"/></svg>)");
    // Each of the four graphics overlaps the next one, so a change to one also uncovers or covers
    // parts of another, which a patched frame has to repaint.
    auto& text = shown<Text>({-400, 0, 300, 200});
    text.setText("Words");
    auto& picture = shown<Image>({-250, 50, 200, 200});
    picture.setPicture(drawing.get());
    shown<Text>({0, 0, 300, 200}).setText("Last");
    auto& plain = shown<Image>({-100, -100, 200, 200});

    // The changes run in this order on each graphic and build on each other: "come back" undoes
    // "vanish", and "switch on" undoes "switch off". The two about letters always change the text,
    // whichever graphic has its turn.
    const std::pair<const char*, std::function<void(Graphic&)>> changes[] = {
        {"move",
         [](Graphic& g) {
             g.transform().setAnchoredPosition({-300, -40});
         }},
        {"vanish", [](Graphic& g) { g.setOpacity(0); }},
        {"come back", [](Graphic& g) { g.setOpacity(1); }},
        {"fade", [](Graphic& g) { g.object().add<CanvasGroup>().setAlpha(0.7f); }},
        {"fewer letters", [&](Graphic&) { text.setText("W"); }},
        {"more letters", [&](Graphic&) { text.setText("Words"); }},
        {"colour",
         [](Graphic& g) {
             g.setColor({0, 1, 0, 1});
         }},
        {"size",
         [](Graphic& g) {
             g.transform().setSize({260, 140});
         }},
        {"switch off", [](Graphic& g) { g.object().setActive(false); }},
        {"switch on", [](Graphic& g) { g.object().setActive(true); }},
        {"to the front", [](Graphic& g) { g.object().moveToFront(); }},
        {"turn", [](Graphic& g) { g.transform().setAngle(30); }}};
    for (Graphic* graphic : std::initializer_list<Graphic*>{&text, &picture, &plain})
        for (const auto& [name, change] : changes) {
            // Draws the state before the change, so that the next frame has something old to start
            // from.
            display.pixels();
            change(*graphic);
            const Pixels patched = display.pixels();
            display.setSize(270, 480); // a new renderer, which remembers nothing
            const Pixels fresh = display.pixels();
            // Textures lie elsewhere on the new sheets, which rounds a stretched one a little differently.
            for (size_t i = 0; i < fresh.argb.size(); i++)
                for (int shift : {0, 8, 16})
                    ASSERT_NEAR(patched.argb[i] >> shift & 255, fresh.argb[i] >> shift & 255, 3) << name;
        }
}

TEST_F(DisplayTest, LinesCoverNothingTwice)
{
    auto& line = shown<Line>({0, 0, 0, 0});
    line.width = 60;
    line.setPoints({{-200, 0}, {0, 0}, {0, 200}, {-100, 300}});
    line.setColor({1, 1, 1, 0.5f});
    EXPECT_EQ(at(-100, 0), 0x808080u);
    // Half-transparent white over black gives 0x80. Where two pieces of the line overlapped at a
    // bend, a second layer would lift that to about 0xbf.
    for (uint32_t pixel : display.pixels().argb) ASSERT_LE(pixel & 255, 0x82u);
}

TEST_F(DisplayTest, GlassBlursWhatIsBelowAndKeepsItWhenFrozen)
{
    auto& below = shown<Image>({-400, -400, 400, 800}); // white on the left, black on the right
    auto& blur = canvas.add<Blur>();
    blur.setStrength(0);
    shown<BlurredImage>({-400, -400, 800, 800});
    EXPECT_EQ(at(-20, 0), 0xffffffu);
    blur.setStrength(80);
    // The edge between white and black runs through x = 0, so the blur mixes both there in about
    // equal parts, while -300 is too far away to darken much.
    uint32_t edge = at(0, 0) & 255;
    EXPECT_NEAR(edge, 128, 30);
    EXPECT_GT(at(-300, 0), 0xf8f8f8u);
    // At a rate of 0 the glass keeps its last image: the same grey is read although the white
    // below is gone. The unlimited rate then takes in the black.
    blur.setRate(0);
    below.object().setActive(false);
    EXPECT_EQ(at(0, 0) & 255, edge);
    blur.setRate(Blur::unlimited);
    EXPECT_EQ(at(0, 0), 0u);
}

TEST_F(DisplayTest, ScratchingShowsWhatLiesBelow)
{
    auto white = Picture::fromPixels(100, 100, std::vector<uint8_t>(40000, 255));
    auto& surface = shown<ScratchSurface>({0, 0, 400, 400});
    surface.setPicture(white.get());
    EXPECT_EQ(at(200, 200), 0xffffffu);
    // The second number is a diameter: (200, 280) lies 80 from the middle and is erased, while
    // (200, 320) lies 120 away and stays. The share is π × 100² / 400² = 0.196.
    surface.erase({200, 200}, 200);
    EXPECT_EQ(at(200, 200), 0u);
    EXPECT_EQ(at(200, 280), 0u);
    EXPECT_EQ(at(200, 320), 0xffffffu);
    EXPECT_TRUE(surface.erasedAt({200, 200}));
    EXPECT_NEAR(surface.erasedShare(), 0.196f, 0.01f);
    surface.restore();
    EXPECT_EQ(at(200, 200), 0xffffffu);
    EXPECT_EQ(surface.erasedShare(), 0);
}

TEST_F(DisplayTest, PicturesGoInAndOutAsPixels)
{
    std::vector<uint8_t> rgba = {255, 0, 0,   255, 0, 255, 0, 255,
                                 0,   0, 255, 255, 9, 8,   7, 128}; // the lower row first
    // Places count from the lower left, so (1, 0) is the green pixel and (1, 1) the
    // half-transparent one. That one must come back exactly: multiplied by its alpha and divided
    // again, 7 would turn into 4 and then into 8.
    auto picture = Picture::fromPixels(2, 2, rgba);
    EXPECT_EQ(picture->pixels(0, 0, 2, 2), rgba);
    EXPECT_EQ(picture->pixels(1, 0, 1, 1), std::vector<uint8_t>({0, 255, 0, 255}));
    EXPECT_EQ(picture->region({1, 1, 1, 1}, "corner")->pixels(0, 0, 1, 1),
              std::vector<uint8_t>({9, 8, 7, 128}));
    auto again = Picture::decode(encodePng(display.pixels()));
    ASSERT_TRUE(again);
    EXPECT_EQ(again->size(), Vec2(270, 480));

    LogCapture log;
    // Bytes that are no picture and a drawing without size give an empty result; a name that isn't
    // found also leaves an error in the log.
    EXPECT_FALSE(Picture::decode("no picture"));
    EXPECT_FALSE(Picture::decode("<svg width='0' height='0'></svg>"));
    EXPECT_FALSE(Picture::find("no/such/picture"));
    EXPECT_TRUE(log.has(LogLevel::Error, "no/such/picture"));
}

TEST_F(DisplayTest, ParticlesLiveAndEnd)
{
    auto& sparks = shown<Particles>({0, 0, 0, 0});
    sparks.rate = 0;
    sparks.bursts = {{0.1f, 5}};
    sparks.duration = 0.5f;
    sparks.loops = false;
    sparks.life = 1;
    auto run = [&](float seconds) {
        // The small margin keeps the summed steps from adding one too many: 0.2 seconds are four
        // steps of 0.05.
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) world.step(0.05f);
    };
    run(0.2f);
    EXPECT_EQ(sparks.particles().size(), 5u);
    run(0.6f);
    // Emission ended at 0.5 seconds, but the burst of 0.1 lives until about 1.1, so the effect is
    // alive at 0.8 and over at 1.4.
    EXPECT_TRUE(sparks.isAlive());
    run(0.6f);
    EXPECT_FALSE(sparks.isAlive());
    // A single particle can be placed by hand even after the effect has ended.
    sparks.emitAt({3, 4});
    EXPECT_EQ(sparks.particles().at(0).position, Vec2(3, 4));
    sparks.clear();
    EXPECT_FALSE(sparks.isPlaying());
}

} // namespace
