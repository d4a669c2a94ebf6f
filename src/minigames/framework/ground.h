#pragma once

#include "engine/draw/image.h"

// A picture of a minigame's own that is repeated sideways, from the middle, over a rectangle of any width.
class Wallpaper : public Component {
public:
    // From then on it repeats upwards too, in its own height, and has moved down by so many units.
    void scrollTo(float units);
    void onRectChanged() override;

private:
    bool scrolls = false;
    float scrolled = 0;
};
// Fills its parent.
Wallpaper& addWallpaper(SceneObject& parent, const std::string& picture);
// Lies along the upper or lower edge of its parent, as high as the picture is.
RawImage& addFrieze(SceneObject& parent, const std::string& picture, Vec2 edge);

// The backdrop of the minigame in this bundle: its pictures "sky", "above" and "land", which
// tools/draw_minigame_grounds.py draws. A bundle without them gets the framework's.
void addMinigameGround(SceneObject& canvas, const std::string& bundle);
// What tints a backdrop: under a dark theme it is night there.
Color groundTint();
