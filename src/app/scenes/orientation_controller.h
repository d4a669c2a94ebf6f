#pragma once

#include "core/mono_singleton.h"

enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation };

// Switches the screen between portrait and landscape, and back to how it was. On a computer the window takes
// the other shape. Nothing in the game uses it.
class OrientationController : public MonoSingletonSelfGenerating<OrientationController> {
public:
    void ForceOrientation(ScreenOrientation toForce);
    void SetPrevious() { previous = orientation; }
    void RestoreToPreviousOrientation() { turn(previous); }
    // Free rotation among some of the directions.
    void AllowAllOrientations();
    void ForceLandscape();
    void ForcePortrait();

    static ScreenOrientation Orientation() { return orientation; }
    static bool allows(ScreenOrientation direction); // whether the screen may turn so by itself

private:
    static inline ScreenOrientation orientation = ScreenOrientation::AutoRotation;
    static inline bool portrait = true, landscape = true; // allowed directions
    ScreenOrientation previous = ScreenOrientation::AutoRotation;

    void turn(ScreenOrientation to);
    void rotateFreely(bool portrait, bool landscape);
};
