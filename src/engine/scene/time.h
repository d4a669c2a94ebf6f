#pragma once

#include <cstdint>

// The clocks of the frame loop. None of them moves within a frame. Game time stands still while the app is
// in the background and runs faster or slower with its scale; for days and hours see engine/base/clock.h.
class Time {
public:
    static float delta();     // game seconds since the frame before
    static double now();      // game seconds since the start
    static float realDelta(); // the same without scale
    static double real();
    static int64_t frame(); // frames since the start
    static float scale();
    static void setScale(float scale);
    static float physicsStep(); // seconds between physics steps, 0.02
    static void setPhysicsStep(float seconds);
};
