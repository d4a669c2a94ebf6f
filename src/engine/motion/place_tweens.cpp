/*
 * Tweens for the place, scale, angle and size of an object. The simple ones give change() a reader
 * and a writer of the transform. Those with a shape of their own start from such a tween and
 * replace its `prepare`, which settles start and goal, or its `way`, which gives the value for a
 * part of the time. Punches and shakes first work out a list of offsets, and swing() plays it
 * around the start value.
 */
#include "engine/motion/tween_state.h"
#include "engine/scene/scene_object.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// A way over corners, walked at constant speed.
class Trail {
public:
    Trail() = default;
    explicit Trail(std::vector<Vec3> points) : corners(std::move(points))
    {
        // Each corner gets its distance from the first one along the trail, so the list never
        // falls and can be searched by halves.
        for (size_t i = 0; i < corners.size(); i++)
            distances.push_back(i == 0 ? 0 : distances.back() + (corners[i] - corners[i - 1]).length());
    }
    // Needs at least two corners. For distances 0, 3, 10 and part 0.5, 5 has been walked: the leg
    // from 3 to 10 is found, and the place is 2/7 along it.
    Vec3 at(float part) const
    {
        float walked = part * distances.back();
        // The first and last distance are left out of the search, so `next` is always a corner
        // with another before it, even at part 0 or 1.
        auto next = std::upper_bound(distances.begin() + 1, distances.end() - 1, walked) - distances.begin();
        // Two equal corners make a leg of no length; it counts as walked, which avoids a division
        // by zero.
        float leg = distances[next] - distances[next - 1];
        return lerp(corners[next - 1], corners[next], leg > 0 ? (walked - distances[next - 1]) / leg : 1);
    }

private:
    std::vector<Vec3> corners;
    std::vector<float> distances;
};

// A swing that visits one offset after the other, the first and the last being none.
Tween swing(Tween tween, std::vector<Vec3> offsets)
{
    auto& value = Tweens::value(tween.ease(Ease::Linear));
    // The goal becomes the start value, so a swing ends where it began. The goal given by the
    // callers below has no effect.
    value.prepare = [](const Numbers& start, Numbers& to) { to = start; };
    value.way = [offsets = std::move(offsets)](const Numbers& start, const Numbers&, float part) {
        // With 6 offsets there are 5 legs, and part 0.5 gives place 2.5, the middle of the third
        // leg. The clamp holds if another ease that overshoots is set later.
        float place = std::clamp(part, 0.f, 1.f) * static_cast<float>(offsets.size() - 1);
        // At part 1 the place is the last offset itself; the limit keeps it at the end of the last
        // leg, so that `leg + 1` stays inside the list.
        auto leg = std::min(static_cast<size_t>(place), offsets.size() - 2);
        // The first leg starts at full speed, like a blow; the later ones slow down at both ends,
        // where the swing turns.
        float along = eased(leg == 0 ? Ease::OutSine : Ease::InOutSine, place - static_cast<float>(leg));
        Numbers offset = pack(lerp(offsets[leg], offsets[leg + 1], along)), now = start;
        for (size_t i = 0; i < now.size(); i++) now[i] += offset[i];
        return now;
    };
    return tween;
}

int legs(float seconds, int vibrations)
{
    // With fewer than two legs there would be no offset between the two empty ones, and nothing
    // would move. 0.5 s at 10 vibrations a second gives 5 legs.
    return std::max(2, static_cast<int>(std::lround(seconds * static_cast<float>(vibrations))));
}

std::vector<Vec3> punch(Vec3 amount, float seconds, int vibrations, float elasticity)
{
    int count = legs(seconds, vibrations);
    std::vector<Vec3> offsets{{}};
    for (int i = 1; i < count; i++) {
        // With 5 legs the strengths are 1, 0.8, 0.6 and 0.4, then none. Every second one goes the
        // other way, scaled by the elasticity; at 0 the swing only returns to the start and never
        // passes it.
        float strength = 1 - static_cast<float>(i - 1) / static_cast<float>(count);
        offsets.push_back(amount * (i % 2 == 1 ? strength : -strength * std::clamp(elasticity, 0.f, 1.f)));
    }
    offsets.push_back({});
    return offsets;
}

// Shakes have a source of chance of their own: a game's draws must not depend on what trembles meanwhile.
float strayed(float degrees)
{
    // Shared by all shakes and always begun at 1, so the same calls in the same order give the
    // same shakes.
    static uint32_t state = 1;
    state = state * 1664525 + 1013904223;
    // The upper 24 bits fit a float exactly. They become a number from -1 up to just under 1,
    // which is then scaled to the degrees.
    return (static_cast<float>(state >> 8) / static_cast<float>(1 << 24) * 2 - 1) * degrees;
}

std::vector<Vec3> shake(float seconds, Vec3 strength, int vibrations, float randomness, bool fadeOut)
{
    constexpr float radians = std::numbers::pi_v<float> / 180;
    int count = legs(seconds, vibrations);
    std::vector<Vec3> offsets{{}};
    float direction = strayed(180);
    for (int i = 1; i < count; i++) {
        float left = fadeOut ? 1 - static_cast<float>(i - 1) / static_cast<float>(count) : 1;
        Vec3 way{std::cos(direction * radians), std::sin(direction * radians), i % 2 == 1 ? 1.f : -1.f};
        offsets.push_back(way * strength * left);
        // Half a turn each time leads across to the other side, and the stray keeps it off the
        // same line. With randomness 0 the shake goes to and fro on one line.
        direction += 180 + strayed(randomness);
    }
    offsets.push_back({});
    return offsets;
}

// The same for what has only one direction: there and back, a little more or less each time.
std::vector<Vec3> tremble(float seconds, Vec3 strength, int vibrations, float randomness)
{
    int count = legs(seconds, vibrations);
    std::vector<Vec3> offsets{{}};
    for (int i = 1; i < count; i++) {
        float left = 1 - static_cast<float>(i - 1) / static_cast<float>(count);
        // A randomness of 90 leaves between half and the whole of the strength. The sign is
        // dropped, so chance only weakens a swing.
        float more = 1 - std::abs(strayed(randomness)) / 180;
        offsets.push_back(strength * (i % 2 == 1 ? left * more : -left * more));
    }
    offsets.push_back({});
    return offsets;
}

Tween changeScale(SceneObject& object, Vec3 to, float seconds)
{
    return change<Vec3>(
        object, to, seconds, [&object] { return object.transform().scale(); },
        [&object](Vec3 scale) { object.transform().setScale(scale); });
}

Tween changeAngles(SceneObject& object, Vec3 to, float seconds)
{
    return change<Vec3>(
        object, to, seconds, [&object] { return object.transform().angles(); },
        [&object](Vec3 angles) { object.transform().setAngles(angles); });
}

Tween changeAngle(SceneObject& object, float to, float seconds)
{
    return change<float>(
        object, to, seconds, [&object] { return object.transform().angle(); },
        [&object](float z) { object.transform().setAngle(z); });
}

} // namespace

// --------------------------------------------------------------------------------------------------- there

Tween moveTo(SceneObject& object, Vec3 to, float seconds)
{
    return change<Vec3>(
        object, to, seconds, [&object] { return object.transform().localPosition(); },
        [&object](Vec3 place) { object.transform().setLocalPosition(place); });
}

Tween moveXTo(SceneObject& object, float to, float seconds)
{
    return change<float>(
        object, to, seconds, [&object] { return object.transform().localPosition().x; },
        [&object](float x) {
            // The place is read anew at each step, so y and z keep what others, such as a
            // moveYTo() at the same time, have set.
            Vec3 place = object.transform().localPosition();
            object.transform().setLocalPosition({x, place.y, place.z});
        });
}

Tween moveYTo(SceneObject& object, float to, float seconds)
{
    return change<float>(
        object, to, seconds, [&object] { return object.transform().localPosition().y; },
        [&object](float y) {
            Vec3 place = object.transform().localPosition();
            object.transform().setLocalPosition({place.x, y, place.z});
        });
}

Tween moveWorldTo(SceneObject& object, Vec3 to, float seconds)
{
    return change<Vec3>(
        object, to, seconds, [&object] { return object.transform().position(); },
        [&object](Vec3 place) { object.transform().setPosition(place); });
}

Tween moveAnchoredTo(SceneObject& object, Vec2 to, float seconds)
{
    return change<Vec2>(
        object, to, seconds, [&object] { return object.transform().anchoredPosition(); },
        [&object](Vec2 place) { object.transform().setAnchoredPosition(place); });
}

// A Catmull-Rom curve, which passes through every given point. Each section is sampled from its
// start up to but not including its end, so 3 points with 10 steps give 2 * 10 + 1 = 21. Fewer
// than two points come back unchanged.
std::vector<Vec3> smoothPath(const std::vector<Vec3>& points, int steps)
{
    if (points.size() < 2) return points;
    // One more point at each end, straight on, gives the first and the last section their direction.
    auto at = [&](size_t i) {
        // Indices are shifted by one: 1 is the first given point, and 0 and size + 1 are the added
        // ones.
        if (i == 0) return points[0] * 2 - points[1];
        if (i > points.size()) return points.back() * 2 - points[points.size() - 2];
        return points[i - 1];
    };
    std::vector<Vec3> smooth;
    for (size_t i = 1; i < points.size(); i++) {
        Vec3 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        for (int step = 0; step < steps; step++) {
            float t = static_cast<float>(step) / static_cast<float>(steps);
            smooth.push_back(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) +
                                     (3 * b - a - 3 * c + d) * (t * t * t)));
        }
    }
    // No section includes its own end, so the last point is added here.
    smooth.push_back(points.back());
    return smooth;
}

Tween moveAlong(SceneObject& object, std::vector<Vec3> worldPoints, float seconds, PathKind kind,
                int stepsPerSection)
{
    if (worldPoints.empty()) worldPoints.push_back(object.transform().position());
    Tween tween = moveWorldTo(object, worldPoints.back(), seconds).ease(Ease::Linear);
    auto trail = std::make_shared<Trail>();
    auto& value = Tweens::value(tween);
    // The trail is laid here and not at the call, because only now is the start known. `prepare`
    // and `way` are kept apart and share the trail through the pointer.
    value.prepare = [=](const Numbers& start, Numbers&) {
        auto points = worldPoints;
        // The start is put in front unless the path already begins there, so the object doesn't
        // jump to the first point.
        if (auto here = unpack<Vec3>(start); !(points[0] == here)) points.insert(points.begin(), here);
        // An object that already stands on its only point still needs the two corners that
        // Trail::at() relies on.
        if (points.size() == 1) points.push_back(points[0]);
        if (kind == PathKind::Smooth) points = smoothPath(points, std::max(1, stepsPerSection));
        *trail = Trail(std::move(points));
    };
    value.way = [trail](const Numbers&, const Numbers&, float part) { return pack(trail->at(part)); };
    return tween;
}

Tween scaleTo(SceneObject& object, Vec3 to, float seconds) { return changeScale(object, to, seconds); }

Tween scaleTo(SceneObject& object, float to, float seconds)
{
    return changeScale(object, {to, to, to}, seconds);
}

Tween scaleXTo(SceneObject& object, float to, float seconds)
{
    return change<float>(
        object, to, seconds, [&object] { return object.transform().scale().x; },
        [&object](float x) {
            Vec3 scale = object.transform().scale();
            object.transform().setScale({x, scale.y, scale.z});
        });
}

Tween scaleYTo(SceneObject& object, float to, float seconds)
{
    return change<float>(
        object, to, seconds, [&object] { return object.transform().scale().y; },
        [&object](float y) {
            Vec3 scale = object.transform().scale();
            object.transform().setScale({scale.x, y, scale.z});
        });
}

Tween rotateTo(SceneObject& object, float z, float seconds, bool shortestWay)
{
    Tween tween = changeAngle(object, z, seconds);
    if (shortestWay)
        Tweens::value(tween).prepare = [](const Numbers& start, Numbers& to) {
            // The remainder lies between -180 and 180: from 350 to 10 the difference of -340
            // becomes 20, and the goal 370. The object ends with that angle, not with the 10 it
            // was given.
            to[0] = start[0] + std::remainder(to[0] - start[0], 360.f);
        };
    return tween;
}

Tween rotateTo(SceneObject& object, Vec3 angles, float seconds)
{
    return changeAngles(object, angles, seconds);
}

Tween rotateBy(SceneObject& object, float z, float seconds)
{
    // relative() makes z an amount to turn by, so more than a full turn is possible.
    return changeAngle(object, z, seconds).relative();
}

Tween sizeTo(SceneObject& object, Vec2 to, float seconds)
{
    return change<Vec2>(
        object, to, seconds, [&object] { return object.transform().size(); },
        [&object](Vec2 size) { object.transform().setSize(size); });
}

// ------------------------------------------------------------------------------------------ and back again

Tween punchScale(SceneObject& object, Vec3 amount, float seconds, int vibrations, float elasticity)
{
    return swing(changeScale(object, {}, seconds), punch(amount, seconds, vibrations, elasticity));
}

Tween punchMove(SceneObject& object, Vec3 amount, float seconds, int vibrations, float elasticity)
{
    return swing(moveTo(object, {}, seconds), punch(amount, seconds, vibrations, elasticity));
}

Tween punchRotation(SceneObject& object, float amount, float seconds, int vibrations, float elasticity)
{
    // An angle is a single number, so the amount goes in x, the first of the offset.
    return swing(changeAngle(object, 0, seconds), punch({amount, 0}, seconds, vibrations, elasticity));
}

Tween shakeMove(SceneObject& object, float seconds, Vec3 strength, int vibrations, float randomness,
                bool fadeOut)
{
    return swing(moveTo(object, {}, seconds), shake(seconds, strength, vibrations, randomness, fadeOut));
}

Tween shakeScale(SceneObject& object, float seconds, float strength, int vibrations, float randomness)
{
    // The z scale gets no strength and stays as it is.
    return swing(changeScale(object, {}, seconds),
                 shake(seconds, {strength, strength, 0}, vibrations, randomness, true));
}

Tween shakeRotation(SceneObject& object, float seconds, float strength, int vibrations, float randomness)
{
    return swing(changeAngle(object, 0, seconds), tremble(seconds, {strength, 0}, vibrations, randomness));
}

Tween jumpTo(SceneObject& object, Vec3 to, float power, int jumps, float seconds)
{
    Tween tween = moveTo(object, to, seconds).ease(Ease::Linear);
    Tweens::value(tween).way = [power, jumps = std::max(1, jumps)](const Numbers& start, const Numbers& to,
                                                                   float part) {
        // With 2 jumps, part 0.25 gives hop 0.5, the top of the first jump, where 4 * hop * (1 -
        // hop) is 1 and the height is `power`. At part 1 the hop is 0 again, so the object lands
        // exactly on its goal.
        float hop = std::fmod(part * static_cast<float>(jumps), 1.f);
        Vec3 place = lerp(unpack<Vec3>(start), unpack<Vec3>(to), part);
        place.y += power * 4 * hop * (1 - hop);
        return pack(place);
    };
    return tween;
}

// ------------------------------------------------------------------------------------------- anything else

Tween tweenFloat(Object& owner, std::function<float()> get, std::function<void(float)> set, float to,
                 float seconds)
{
    // `get` and `set` are the caller's, and what they refer to must live as long as the tween can
    // call them.
    return change<float>(owner, to, seconds, std::move(get), std::move(set));
}

Tween tweenVec2(Object& owner, std::function<Vec2()> get, std::function<void(Vec2)> set, Vec2 to,
                float seconds)
{
    return change<Vec2>(owner, to, seconds, std::move(get), std::move(set));
}

Tween tweenColor(Object& owner, std::function<Color()> get, std::function<void(Color)> set, Color to,
                 float seconds)
{
    return change<Color>(owner, to, seconds, std::move(get), std::move(set));
}
