/*
 * Covers a minigame's background with pictures that repeat inside one RawImage each instead of
 * being laid out as tiles. A Wallpaper works out which part of the endless pattern shows, in
 * picture sizes, whenever its rectangle or its scroll changes. The ground stacks sky, upper frieze
 * and lower frieze at the back of the canvas, and under a dark theme a dusk sheet goes over them.
 */
#include "minigames/framework/ground.h"

#include "presentation/kit/pieces.h"

#include <cmath>

static bool isNight() { return palette().card.r < 0.5f; } // under a dark theme

void Wallpaper::scrollTo(float units)
{
    scrolls = true;
    scrolled = units;
    onRectChanged();
}

void Wallpaper::onRectChanged()
{
    RawImage& image = *object().get<RawImage>();
    if (!image.picture()) return;
    const Vec2 room = transform().size(), one = image.picture()->size();
    const float across = room.x / one.x;
    // In a room 1080 wide, a picture 400 wide gives across 2.7 and a start of -0.85. The window
    // then ends at 1.85 and its middle is 0.5, the middle of one copy.
    image.setWindow(
        {(1 - across) / 2, std::fmod(scrolled / one.y, 1.f), across, scrolls ? room.y / one.y : 1});
}

Wallpaper& addWallpaper(SceneObject& parent, const std::string& picture)
{
    auto& image = addFilling(parent, picture.substr(picture.rfind('/') + 1)).add<RawImage>();
    image.setPicture("bundles/" + picture);
    image.setColor(groundTint());
    image.takesInput = false;
    return image.object().add<Wallpaper>();
}

RawImage& addFrieze(SceneObject& parent, const std::string& picture, Vec2 edge)
{
    SceneObject& frieze = addWallpaper(parent, picture).object();
    const Picture* drawn = frieze.get<RawImage>()->picture();
    frieze.transform().place(edge, {}, {0, drawn ? drawn->size().y : 0});
    frieze.transform().setAnchors({0, edge.y}, {1, edge.y});
    return *frieze.get<RawImage>();
}

void addMinigameGround(SceneObject& canvas, const std::string& bundle)
{
    const std::string folder = Picture::exists("bundles/" + bundle + "/sky") ? bundle : "minigames_framework";
    SceneObject& ground = addFilling(canvas, "Ground");
    ground.moveToBack();
    addWallpaper(ground, folder + "/sky");
    addFrieze(ground, folder + "/above", top);
    addFrieze(ground, folder + "/land", bottom);
    if (!isNight()) return;
    Image& dusk = addFilling(ground, "Dusk").add<Image>(); // dimmed alone, warm colours would turn to mud
    dusk.setColor(Color::fromHex("#191245").withAlpha(0.6f));
    dusk.takesInput = false;
}

Color groundTint() { return isNight() ? Color{0.4f, 0.34f, 0.58f} : Color::white(); }
