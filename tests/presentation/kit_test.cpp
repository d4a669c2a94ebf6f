#include "app/game_names.h"
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "presentation/kit/palette.h"

#include <gmock/gmock.h>
#include <set>

// A picture that one edition or theme lacks would show as a plain white area, and only there.
TEST(Kit, EveryEditionHasAllPicturesInBothThemes)
{
    World world;
    LogCapture log;
    SceneObject& canvas = SceneObject::create("Canvas");
    canvas.add<Canvas>();
    for (const auto& [value, edition] : enumNames<Lorvanes::GameNames>())
        for (const char* theme : {"Skeuomorphic", "Neon"}) {
            if (edition == "None") continue;
            wearPalette(edition, theme);
            EXPECT_FALSE(palette().hillShape.empty()) << edition;
            for (const Template* page : Template::below("kit")) page->copy(&canvas).destroyNow();
            EXPECT_EQ(log.count(LogLevel::Error), 0u) << edition << " in " << theme;
        }
    wearPalette("Marrowlight", {});
}

TEST(Kit, ReferenceColoursDiffer)
{
    // Pictures are recoloured by replacing one colour after the other: two uses of one colour would be one.
    wearPalette("Marrowlight", {});
    const Palette& p = palette();
    std::vector<std::string> all;
    for (const Color& c : {p.accent, p.accentShade, p.on, p.ink, p.card, p.button, p.lip, p.plate, p.cell, p.glow, p.line})
        all.push_back(c.hex());
    for (const auto& list : {p.sky, p.hills, p.tile})
        for (const Color& c : list) all.push_back(c.hex());
    const std::set<std::string> different(all.begin(), all.end());
    EXPECT_EQ(different.size(), all.size());
}
