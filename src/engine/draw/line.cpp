/*
 * Draws a line through a row of points as textured quads. build() brings the points into local
 * units, drops those that nearly coincide and hands the rest to stroke(), which makes a plain line
 * with round ends and joints from a soft disc, or to paper(), which repeats a picture along the
 * way. Both walk the points in order and carry the distance gone so far, from which the colour
 * between startColor and endColor follows.
 */
#include "engine/draw/line.h"

#include "engine/draw/output/texture.h"

#include <map>
#include <numbers>

namespace {

// A white disc with a soft rim: the middle of it, drawn out, is a line with soft edges.
struct Brush {
    const Texture* texture;
    float share; // of the disc's radius in half the texture's width
};

Brush brush(float pixels)
{
    static std::map<int, const Texture*> all;
    // Widths are rounded to quarter pixels, so that a line that changes its width slowly reuses a
    // few discs. A width of 3 pixels is step 12: radius 1.5, half 4, share 0.375.
    int steps = std::clamp(static_cast<int>(std::lround(pixels * 4)), 1, 2000);
    float radius = static_cast<float>(steps) / 8;
    int half = static_cast<int>(std::ceil(radius * 1.15f)) + 2;
    auto& there = all[steps];
    if (!there)
        there = newTexture(
            2 * half, 2 * half,
            [=] {
                Pixels disc(2 * half, 2 * half);
                for (int y = 0; y < 2 * half; y++)
                    for (int x = 0; x < 2 * half; x++) {
                        Vec2 at{static_cast<float>(x - half) + 0.5f, static_cast<float>(y - half) + 0.5f};
                        // The rim fades over one pixel, from full at half a pixel inside the
                        // radius to clear at half a pixel outside.
                        float inside = std::clamp(radius - at.length() + 0.5f, 0.f, 1.f);
                        disc.at(x, y) = static_cast<uint32_t>(std::lround(inside * 255)) << 24 | 0xffffff;
                    }
                return disc;
            },
            false);
    return {there, radius / static_cast<float>(half)};
}

// Positive when b points to the left of a; stroke() tells the inner side of a joint by it.
float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

} // namespace

void Line::setPoints(std::vector<Vec2> points)
{
    if (points == corners) return;
    corners = std::move(points);
    rebuild();
}

void Line::setPoint(size_t index, Vec2 point)
{
    // Places that are skipped get the new point too; build() drops such repeated neighbours again.
    if (index >= corners.size()) corners.resize(index + 1, point);
    corners[index] = point;
    rebuild();
}

void Line::build(Mesh& mesh)
{
    std::vector<Vec2> points;
    for (Vec2 corner : corners) {
        if (worldPoints) corner = transform().toLocal(corner);
        // Neighbours that are too close would give a stretch without a usable direction.
        if (points.empty() || (corner - points.back()).length() > width * 0.01f) points.push_back(corner);
    }
    // The given corners are counted, not the remaining points: two corners in the same place still
    // make a dot in stroke(), while paper() draws nothing for them.
    if (points.empty() || width <= 0 || corners.size() < 2) return;
    picture ? paper(mesh, points) : stroke(mesh, points);
}

// Each stretch between two points reaches to the middle of the joints, and a wedge of the disc closes the gap
// on the outer side: nothing is covered twice, so that the line may be transparent.
void Line::stroke(Mesh& mesh, const std::vector<Vec2>& points) const
{
    // The quads reach one pixel beyond the radius, so that the soft rim isn't cut off.
    float pixels = pixelsPerUnit().y, radius = width / 2, reach = radius + 1 / std::max(pixels, 0.01f);
    auto [texture, share] = brush(width * pixels);
    float total = 0, gone = 0;
    for (size_t i = 1; i < points.size(); i++) total += (points[i] - points[i - 1]).length();
    auto colorAt = [&](float along) {
        return lerp(startColor, endColor, total > 0 ? along / total : 0) * color();
    };
    // A corner of the drawing, as a place on the disc.
    auto vertex = [&, share = share, texture = texture](Vec2 at, Vec2 onDisc, Color tint) {
        // An offset of one radius lands at share / 2 from the texture's centre: with a width of 4
        // and a share of 0.8, an offset of 2 gives 0.5 + 0.4 = 0.9.
        Vec2 uv = onDisc * (share / radius / 2);
        return Vertex{at, {0.5f + uv.x, 0.5f - uv.y}, tint, texture};
    };
    auto cap = [&](Vec2 at, Vec2 way, Color tint) {
        Vec2 side{-way.y * reach, way.x * reach}, ahead = way * reach;
        mesh.addQuad({vertex(at + side, side, tint), vertex(at + side + ahead, side + ahead, tint),
                      vertex(at - side + ahead, ahead - side, tint), vertex(at - side, -side, tint)});
    };
    if (points.size() == 1) {
        cap(points[0], {1, 0}, colorAt(0));
        // Two half discs, back to back, make the whole dot.
        cap(points[0], {-1, 0}, colorAt(0));
        return;
    }

    // How far from the joint the two edges of a stretch end: left, then right.
    struct End {
        Vec2 left, right;
    };
    auto square = [&](Vec2 way) { return End{Vec2{-way.y, way.x} * reach, Vec2{way.y, -way.x} * reach}; };
    Vec2 way = (points[1] - points[0]).unit();
    End start = square(way);
    cap(points[0], -way, colorAt(0));
    for (size_t i = 1; i < points.size(); i++) {
        Vec2 from = points[i - 1], to = points[i];
        float length = (to - from).length();
        Color before = colorAt(gone), after = colorAt(gone + length);
        gone += length;
        End end = square(way), next = end;
        Vec2 onward = way;
        if (i + 1 < points.size()) {
            onward = (points[i + 1] - to).unit();
            next = square(onward);
            float turn = cross(way, onward), nextLength = (points[i + 1] - to).length();
            Vec2 middle = end.left + next.left;
            // The point where the two inner edges cross. For a right angle to the left with a
            // reach of 1, the normals {0, 1} and {-1, 0} add up to {-1, 1}, which is also the
            // miter.
            Vec2 miter = middle * (2 * reach * reach / std::max(dot(middle, middle), 1e-6f));
            // The miter lies back along each stretch by the root of its squared length less reach
            // squared. If the shorter stretch has no room for that, both ends stay square.
            bool room = dot(miter, miter) < reach * reach + std::pow(std::min(length, nextLength), 2);
            if (room && turn > 0)
                end.left = next.left = miter;
            else if (room && turn < 0)
                end.right = next.right = -miter;
            // The wedge, in steps small enough that its straight edge stays outside of the disc.
            Vec2 rim = turn > 0 ? square(way).right : square(way).left;
            // The angle is signed, so the rim turns from the end of this stretch to the start of
            // the next on either side. A joint of 45° takes two steps of 22.5°; a straight one
            // takes none.
            float angle = std::atan2(turn, dot(way, onward));
            int steps = static_cast<int>(std::ceil(std::abs(angle) / (std::numbers::pi_v<float> / 6)));
            for (int k = 0; k < steps; k++) {
                auto turned = [&](float by) {
                    float sin = std::sin(by), cos = std::cos(by);
                    return Vec2{rim.x * cos - rim.y * sin, rim.x * sin + rim.y * cos};
                };
                float step = angle / static_cast<float>(steps), at = step * static_cast<float>(k);
                // The tip is pushed out by 1 / cos of half a step, about 2% at 22.5°, which makes
                // both outer edges touch the circle of the reach without cutting into it.
                Vec2 a = turned(at), b = turned(at + step),
                     tip = turned(at + step / 2) * (1 / std::cos(step / 2));
                mesh.addQuad({vertex(to, {}, after), vertex(to + a, a, after), vertex(to + tip, tip, after),
                              vertex(to + b, b, after)});
            }
        } else {
            cap(to, way, after);
        }
        // Across the stretch the disc's middle is drawn out.
        auto across = [&](Vec2 joint, Vec2 offset, Color tint) {
            Vec2 normal{-way.y, way.x};
            // Only the distance from the centre line counts on the disc. A miter's shift along the
            // stretch is left out, otherwise the edge would fade towards the joint.
            return vertex(joint + offset, {0, dot(offset, normal)}, tint);
        };
        mesh.addQuad({across(from, start.left, before), across(to, end.left, after), across(to, {}, after),
                      across(from, {}, before)});
        mesh.addQuad({across(from, {}, before), across(to, {}, after), across(to, end.right, after),
                      across(from, start.right, before)});
        // The next stretch starts with the edges found at this joint, so both share the same inner
        // corner.
        start = next;
        way = onward;
    }
}

// The picture again and again, each time a piece of its own, bent at the joints.
void Line::paper(Mesh& mesh, const std::vector<Vec2>& points) const
{
    float pixels = pixelsPerUnit().y, radius = width / 2;
    float length = width * picture->size().x / std::max(1.f, picture->size().y); // of one picture
    const auto* texture = picture->texture(Vec2{length, width} * pixels);
    float total = 0, gone = 0;
    for (size_t i = 1; i < points.size(); i++) total += (points[i] - points[i - 1]).length();
    auto normal = [&](size_t i) {
        Vec2 in = i > 0 ? (points[i] - points[i - 1]).unit() : Vec2(), out = in;
        if (i + 1 < points.size()) out = (points[i + 1] - points[i]).unit();
        Vec2 way = (in + out).unit();
        // The side is lengthened so that the line keeps its width through the bend: 1.41 times at
        // a right angle. The limit of 0.5 stops this at twice the radius in sharp bends.
        float stretch = 1 / std::max(0.5f, std::abs(dot(way, i > 0 ? in : out)));
        return Vec2{-way.y, way.x} * (radius * stretch);
    };
    for (size_t i = 1; i < points.size(); i++) {
        float own = (points[i] - points[i - 1]).length();
        Vec2 sideA = normal(i - 1), sideB = normal(i);
        for (float done = 0; done < own - 1e-4f;) {
            // The distance is counted in pictures and its fraction is where this piece starts. The
            // small tolerance takes 0.99995 as the start of the next picture, so that rounding
            // leaves no sliver.
            float at = (gone + done) / length - scroll, start = at - std::floor(at + 1e-4f);
            start = std::max(0.f, start);
            // A piece ends with its picture or with the stretch. With a picture length of 20 and
            // no scroll, a stretch of 50 gives 20, 20 and 10, and the next stretch goes on in the
            // middle of the picture.
            float piece = std::min(own - done, (1 - start) * length);
            float a = done / own, b = (done + piece) / own;
            auto vertex = [&](float part, float sign, float u) {
                Vec2 side = lerp(sideA, sideB, part) * sign;
                Color tint = lerp(startColor, endColor, (gone + part * own) / total) * color();
                return Vertex{
                    lerp(points[i - 1], points[i], part) + side, {u, sign > 0 ? 0.f : 1.f}, tint, texture};
            };
            float end = start + piece / length;
            mesh.addQuad({vertex(a, 1, start), vertex(b, 1, end), vertex(b, -1, end), vertex(a, -1, start)});
            // The least advance, a thousandth of a picture, keeps the loop moving when a piece
            // comes out tiny.
            done += std::max(piece, length * 1e-3f);
        }
        gone += own;
    }
}
