/*
 * Keeps the wanted orientation, and for free rotation the allowed directions, in statics that
 * `allows` reads. Forcing and free rotation both save the current orientation first and then go
 * through `turn`; restoring turns to the saved one.
 */
#include "app/scenes/orientation_controller.h"

#include "engine/draw/output/display.h"

static bool isPortrait(ScreenOrientation direction)
{
    return direction == ScreenOrientation::Portrait || direction == ScreenOrientation::PortraitUpsideDown;
}

static void shapeWindow(bool portrait)
{
    const Vec2 size = Screen::size();
    // Swaps the sides only if the shape is wrong: 1280x720 becomes 720x1280 for portrait. A square
    // counts as portrait.
    if (auto* display = Display::current(); display && (size.y >= size.x) != portrait)
        display->setSize(int(size.y), int(size.x));
}

bool OrientationController::allows(ScreenOrientation direction)
{
    // A forced direction matches only itself, so Portrait refuses PortraitUpsideDown.
    return orientation == ScreenOrientation::AutoRotation ? (isPortrait(direction) ? portrait : landscape)
                                                          : orientation == direction;
}

void OrientationController::ForceOrientation(ScreenOrientation toForce)
{
    // Before the turn, or the new orientation would be saved. One step is kept, without the
    // allowed directions.
    SetPrevious();
    turn(toForce);
}

void OrientationController::turn(ScreenOrientation to)
{
    orientation = to;
    if (to != ScreenOrientation::AutoRotation) shapeWindow(isPortrait(to));
}

void OrientationController::rotateFreely(bool portraitToo, bool landscapeToo)
{
    SetPrevious();
    turn(ScreenOrientation::AutoRotation);
    portrait = portraitToo;
    landscape = landscapeToo;
    // `turn` leaves the window alone for AutoRotation, so a single allowed shape is applied here.
    if (portrait != landscape) shapeWindow(portrait);
}

void OrientationController::AllowAllOrientations() { rotateFreely(true, true); }
void OrientationController::ForceLandscape() { rotateFreely(false, true); }
void OrientationController::ForcePortrait() { rotateFreely(true, false); }
