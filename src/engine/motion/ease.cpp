/*
 * Turns the elapsed part of a tween, 0 to 1, into the part of the way covered. eased() splits an
 * Ease into a family and a direction, and builds all directions from the family's one "in" curve.
 * Back and Elastic leave the range 0 to 1 on the way, but the ends are exact.
 */
#include "engine/motion/tween.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float overshoot = 1.70158f; // goes 10 % past the end

// Four parabolas of the same steepness, each moved to its own lowest point. The first reaches the
// end at t = 1 / 2.75, where 7.5625 * t * t is 1.
float bounce(float t)
{
    constexpr float strength = 7.5625f, width = 2.75f;
    if (t < 1 / width) return strength * t * t;
    if (t < 2 / width) {
        t -= 1.5f / width;
        return strength * t * t + 0.75f;
    }
    if (t < 2.5f / width) {
        t -= 2.25f / width;
        return strength * t * t + 0.9375f;
    }
    t -= 2.625f / width;
    return strength * t * t + 0.984375f;
}

// Every family is given as its "in" curve; "out" is the same turned round, "in-out" both halves.
enum class Family { Linear, Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Back, Elastic, Bounce };

float in(Family family, float t, bool half)
{
    switch (family) {
    case Family::Linear:
        return t;
    case Family::Quad:
        return t * t;
    case Family::Cubic:
        return t * t * t;
    case Family::Quart:
        return t * t * t * t;
    case Family::Quint:
        return t * t * t * t * t;
    case Family::Sine:
        return 1 - std::cos(t * pi / 2);
    case Family::Expo:
        return std::exp2(10 * (t - 1));
    case Family::Circ:
        return 1 - std::sqrt(1 - t * t);
    // A half curve is later halved in height, so it gets a larger overshoot to make up for that.
    case Family::Back: {
        float s = half ? overshoot * 1.525f : overshoot;
        return t * t * ((s + 1) * t - s);
    }
    case Family::Elastic: {
        float period = half ? 0.45f : 0.3f;
        return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
    }
    case Family::Bounce:
        return 1 - bounce(1 - t);
    }
    return t;
}

} // namespace

float eased(Ease ease, float t)
{
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease == Ease::OutQuad) // by far the most frequent
        return t * (2 - t);
    // After Linear the eases follow in threes, in, out, in-out, in the order of Family. Value 5
    // gives place 4: family 2 is Cubic, remainder 1 is "out". A new ease must keep this pattern.
    int place = static_cast<int>(ease) - 1;
    auto family = static_cast<Family>(place / 3 + 1);
    switch (place % 3) {
    case 0:
        return in(family, t, false);
    case 1:
        return 1 - in(family, 1 - t, false);
    default:
        return t < 0.5f ? in(family, 2 * t, true) / 2 : 1 - in(family, 2 - 2 * t, true) / 2;
    }
}
