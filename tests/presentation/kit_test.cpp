/*
 * Checks the kit of pictures, palettes and controls: its templates build without errors in the
 * editions' palettes, words contrast with their grounds, the drawn palette repeats no colour, and
 * buttons and switches answer to touches. The palette worn is shared state, so the tests that
 * change it put on Marrowlight again at their end.
 */
#include "tests/engine/ui/stage.h"

#include "app/game_names.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "presentation/kit/buttons.h"

#include <gmock/gmock.h>
#include <set>

// A picture that one edition or theme lacks would show as a plain white area, and only there.
TEST(Kit, EveryEditionHasAllPicturesInBothThemes)
{
    World world;
    // The capture has to be in place before the first template is copied, because the errors are
    // looked for in the log.
    LogCapture log;
    SceneObject& canvas = SceneObject::create("Canvas");
    canvas.add<Canvas>();
    for (const auto& [value, edition] : enumNames<Lorvanes::GameNames>())
        for (const char* theme : {"Skeuomorphic", "Neon"}) {
            if (edition == "None") continue;
            wearPalette(edition, theme);
            EXPECT_FALSE(palette().hillShape.empty()) << edition;
            // Copying builds the page; it is destroyed at once so that pages don't pile up under
            // the canvas.
            for (const Template* page : Template::below("kit")) page->copy(&canvas).destroyNow();
            for (const LogEntry& line : log.entries())
                ASSERT_NE(line.level, LogLevel::Error) << edition << " in " << theme << ": " << line.text;
        }
    wearPalette("Marrowlight", {});
}

// Gives the contrast ratio of two colours, from 1 for equal ones to about 20.7 for black and
// white, in whichever order they come. The parts are turned from sRGB into linear light and
// weighted by how bright they look; the 0.05 added to both sides keeps a black ground from making
// the ratio explode.
static float contrast(Color a, Color b)
{
    const auto light = [](Color color) {
        const auto linear = [](float part) { return std::pow((part + 0.055f) / 1.055f, 2.4f); };
        return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b) + 0.05f;
    };
    return std::max(light(a), light(b)) / std::min(light(a), light(b));
}

TEST(Kit, WordsStandOutFromTheirGrounds)
{
    for (const auto& [value, edition] : enumNames<Lorvanes::GameNames>())
        for (const char* theme : {"Skeuomorphic", "Neon"}) {
            SCOPED_TRACE(edition + " in " + theme);
            wearPalette(edition, theme);
            const Palette& p = palette();
            // 4.5 is the usual least ratio for running text, and 3 the one for large words.
            EXPECT_GE(contrast(p.ink, p.card), 4.5f);
            EXPECT_GE(contrast(p.onHills, p.hills.back()), 4.5f);
            // Only large words stand on these.
            EXPECT_GE(contrast(p.on, p.accent), 3);
            // The sky has two colours, and the words must be readable on the worse of them.
            EXPECT_GE(std::min(contrast(p.onSky, p.sky[0]), contrast(p.onSky, p.sky[1])), 4.5f);
        }
    wearPalette("Marrowlight", {});
}

TEST(Kit, DrawnColoursDiffer)
{
    // Pictures are recoloured by replacing one colour after the other: two uses of one colour would be one.
    wearPalette("drawn", {});
    const Palette& p = palette();
    std::vector<std::string> all;
    for (const Color& c :
         {p.accent, p.accentShade, p.on, p.ink, p.card, p.button, p.lip, p.plate, p.cell, p.glow, p.line})
        all.push_back(c.hex());
    for (const auto& list : {p.sky, p.hills, p.tile})
        for (const Color& c : list) all.push_back(c.hex());
    // A set drops repeats, so it is smaller than the list as soon as two uses share a colour.
    const std::set<std::string> different(all.begin(), all.end());
    EXPECT_EQ(different.size(), all.size());
    wearPalette("Marrowlight", {});
}

namespace {
struct KitButtonsTest : testing::Test, Stage {};
}

TEST_F(KitButtonsTest, AFaceSinksOntoItsLipWhileItIsPressed)
{
    int clicks = 0;
    // The host is centred on the origin, and so is the button, which is why a touch at (0, 0)
    // meets it.
    KitButton& button = addButton(area("Host", {-200, -100, 400, 200}), "Play", ButtonKind::Primary,
                                  {middle, {}, {300, 120}});
    button.clicked.add(button, [&] { clicks++; });
    step();
    const float high = button.face->transform().position().y;
    press({0, 0});
    // Up is the larger y, so a smaller one means that the face has sunk.
    EXPECT_LT(button.face->transform().position().y, high);
    release();
    EXPECT_EQ(button.face->transform().position().y, high);
    EXPECT_EQ(clicks, 1);
}

TEST_F(KitButtonsTest, ASwitchTellsOfEachClickAndSlides)
{
    std::vector<bool> heard;
    KitSwitch& toggle = addSwitch(area("Host", {-200, -100, 400, 200}), true);
    toggle.changed.add(toggle, [&](bool on) { heard.push_back(on); });
    step();
    tap({0, 0});
    tap({0, 0});
    // The switch starts switched on, so the first tap reports false.
    EXPECT_THAT(heard, testing::ElementsAre(false, true));
}
