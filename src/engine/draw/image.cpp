/*
 * Turns a picture, or a plain colour, into quads and triangles that cover the component's
 * rectangle. Image::build() chooses a path from the kind, the border and the fill: nine pieces,
 * repeated tiles, a fan around the centre, or one quad, whole or cut. Where there is a picture, it
 * is asked for a texture that suits the size in pixels, so the result belongs to the present
 * pixelsPerUnit(). RawImage goes its own way only when its window differs from the whole picture.
 */
#include "engine/draw/image.h"

#include "engine/draw/output/texture.h"

#include <numbers>

namespace {

constexpr Rect wholePicture{0, 0, 1, 1};

// Whole pixels, seen from the corner of the rectangle, which itself is drawn on a whole pixel.
float onPixel(float units, float pixelsPerUnit)
{
    // At 2 pixels per unit, 3.3 units are 6.6 pixels, rounded to 7, which gives 3.5 units. Without
    // a scale the value passes through.
    return pixelsPerUnit > 0 ? std::floor(units * pixelsPerUnit + 0.5f) / pixelsPerUnit : units;
}

Rect onPixels(const Rect& place, const Rect& corner, Vec2 scale)
{
    // The edges are rounded, not the width and height: two pieces that share an edge round it to
    // the same pixel and leave no gap.
    float x = onPixel(place.x - corner.x, scale.x), y = onPixel(place.y - corner.y, scale.y);
    float right = onPixel(place.right() - corner.x, scale.x), top = onPixel(place.top() - corner.y, scale.y);
    return {corner.x + x, corner.y + y, right - x, top - y};
}

} // namespace

void Image::setPicture(Picture* picture)
{
    if (shown == picture) return;
    shown = picture;
    rebuild();
}

void Image::setFillAmount(float to)
{
    to = std::clamp(to, 0.f, 1.f);
    if (to == amount) return;
    amount = to;
    rebuild();
}

void Image::setKind(Kind to)
{
    kind = to;
    rebuild();
}

float Image::preferredWidth() const
{
    return shown && kind == Kind::Simple && shown->border() == Margins() ? shown->size().x : -1;
}

float Image::preferredHeight() const
{
    return shown && kind == Kind::Simple && shown->border() == Margins() ? shown->size().y : -1;
}

void Image::setNativeSize()
{
    if (shown) transform().setSize(shown->size());
}

void Image::build(Mesh& mesh)
{
    // The untouched rectangle is kept in `corner`, since `place` changes below and rounding has to
    // start from the rectangle's own corner.
    Rect corner = transform().rect(), place = corner;
    Vec2 scale = pixelsPerUnit();
    if (place.width <= 0 || place.height <= 0) return;
    // A border sends even a simple picture to slice(), where keepAspect has no say; filled and
    // tiled ones ignore their border.
    if (shown && kind != Kind::Filled && kind != Kind::Tiled && shown->border() != Margins())
        return slice(mesh, place);
    if (shown && kind == Kind::Tiled) return tile(mesh, place);
    if (shown && keepAspect) {
        Vec2 size = shown->size();
        // The smaller factor fits both ways: a picture of 200 × 100 in a square of 100 gets 0.5,
        // becomes 100 × 50 and is moved up by 25.
        float factor = std::min(place.width / size.x, place.height / size.y);
        size *= factor;
        place = {place.x + (place.width - size.x) / 2, place.y + (place.height - size.y) / 2, size.x, size.y};
    }
    if (shown) {
        // The texture includes the margin around the picture, so the quad grows by it, in the
        // proportion in which the picture is scaled. The picture proper stays where it was.
        Margins m = shown->margin();
        Vec2 unit{place.width / shown->size().x, place.height / shown->size().y};
        place = {place.x - m.left * unit.x, place.y - m.bottom * unit.y,
                 place.width + (m.left + m.right) * unit.x, place.height + (m.top + m.bottom) * unit.y};
    }
    place = onPixels(place, corner, scale);
    const Texture* texture = shown ? shown->texture(place.size() * scale) : nullptr;
    if (kind != Kind::Filled || amount >= 1) return mesh.addQuad(place, wholePicture, color(), texture);
    if (amount <= 0) return;
    if (fill == Fill::Radial) return fillRound(mesh, place, texture);
    Rect uv = wholePicture;
    if (fill == Fill::Horizontal) {
        if (fillFromEnd) {
            // Place and uv are cut alike, so that the picture is uncovered and not squeezed: an
            // amount of 0.25 from the right starts at 75% of the width and at 0.75 in the texture.
            place.x += place.width * (1 - amount);
            uv.x = 1 - amount;
        }
        place.width *= amount;
        uv.width = amount;
    } else {
        // In the texture y runs down, so filling from the bottom shows its lower end and moves
        // uv.y; filling from the top moves the place instead.
        if (!fillFromEnd)
            uv.y = 1 - amount;
        else
            place.y += place.height * (1 - amount);
        place.height *= amount;
        uv.height = amount;
    }
    mesh.addQuad(place, uv, color(), texture);
}

// Corners keep their size, edges are stretched along, the middle both ways. All cuts lie on whole pixels both
// in the picture and on the screen, so that the pieces meet without a seam.
void Image::slice(Mesh& mesh, const Rect& place) const
{
    Vec2 scale = pixelsPerUnit();
    Margins border = shown->border(), margin = shown->margin();
    // In a rectangle that is too small for its corners they shrink.
    float shrink = std::min({1.f, place.width / std::max(1.f, border.left + border.right),
                             place.height / std::max(1.f, border.top + border.bottom)});
    // Borders of 20 + 20 in a width of 20 give a shrink of 0.5; the texture is then asked for at
    // half the size, which leaves 10 for each corner.
    Vec2 full{shown->size().x + margin.left + margin.right, shown->size().y + margin.top + margin.bottom};
    const auto* texture = shown->texture(full * scale * shrink);
    Vec2 pixels{static_cast<float>(texture->width), static_cast<float>(texture->height)};

    struct Cut {
        float place, uv;
    };
    auto cuts = [&](float start, float length, float before, float after, float outBefore, float outAfter,
                    float fullLength, float perUnit, float pixelLength) {
        // Cuts are rounded to whole pixels of the texture: a border of 10 in a length of 100,
        // painted with 200 pixels, ends at pixel 20 and gets the uv 0.1.
        auto inPicture = [&](float units) { return std::round(units / fullLength * pixelLength); };
        float low = inPicture(outBefore + before), high = pixelLength - inPicture(outAfter + after);
        float left = onPixel(-outBefore * shrink, perUnit),
              right = onPixel(length + outAfter * shrink, perUnit);
        // The corners take as many pixels on the screen as they have in the picture.
        float inner = left + low / perUnit, outer = std::max(inner, right - (pixelLength - high) / perUnit);
        // Four cuts bound three pieces. The third never lies before the second, so in a tight
        // place the middle shrinks to nothing and is left out below.
        return std::array<Cut, 4>{Cut{start + left, 0}, Cut{start + inner, low / pixelLength},
                                  Cut{start + outer, high / pixelLength}, Cut{start + right, 1}};
    };
    auto x = cuts(place.x, place.width, border.left, border.right, margin.left, margin.right, full.x, scale.x,
                  pixels.x);
    auto y = cuts(place.y, place.height, border.bottom, border.top, margin.bottom, margin.top, full.y,
                  scale.y, pixels.y);
    for (size_t row = 0; row < 3; row++)
        for (size_t column = 0; column < 3; column++) {
            Rect part{x[column].place, y[row].place, x[column + 1].place - x[column].place,
                      y[row + 1].place - y[row].place};
            // Rows go up while the texture's y goes down: the upper cut of a row becomes the start
            // of its uv.
            Rect uv{x[column].uv, 1 - y[row + 1].uv, x[column + 1].uv - x[column].uv,
                    y[row + 1].uv - y[row].uv};
            if (part.width > 0 && part.height > 0) mesh.addQuad(part, uv, color(), texture);
        }
}

// From the lower left corner on, as often as it fits; the last ones are cut off.
void Image::tile(Mesh& mesh, const Rect& place) const
{
    Vec2 step = shown->size(), scale = pixelsPerUnit();
    // The loops advance by this step, so with zero they would never end.
    if (step.x < 1 || step.y < 1) return;
    const auto* texture = shown->texture(step * scale);
    for (float y = 0; y < place.height; y += step.y)
        for (float x = 0; x < place.width; x += step.x) {
            // A width of 250 with steps of 100 gives pieces of 100, 100 and 50; the last takes
            // half of the texture's width. A row that is cut keeps the lower part of the picture.
            float width = std::min(step.x, place.width - x), height = std::min(step.y, place.height - y);
            Rect at = onPixels({place.x + x, place.y + y, width, height}, place, scale);
            mesh.addQuad(at, {0, 1 - height / step.y, width / step.x, height / step.y}, color(), texture);
        }
}

// Clockwise from the top, like the hand of a clock.
void Image::fillRound(Mesh& mesh, const Rect& place, const Texture* texture) const
{
    // With 32 steps the corners of the rectangle fall on steps 4, 12, 20 and 28, so no straight
    // edge cuts across a corner.
    constexpr int steps = 32;
    auto at = [&](float part) {
        float angle = (fillFromEnd ? 1 : -1) * part * 2 * std::numbers::pi_v<float>;
        // Part 0 points straight up. Clockwise, part 0.125 is the direction {0.71, 0.71}, whose
        // reach of 0.71 lands on the top right corner {1, 1}.
        Vec2 way{-std::sin(angle), std::cos(angle)};
        float reach = 0.5f / std::max(std::abs(way.x), std::abs(way.y)); // to the edge of the square
        Vec2 unit{0.5f + way.x * reach, 0.5f + way.y * reach};
        return Vertex{place.min() + unit * place.size(), {unit.x, 1 - unit.y}, color(), texture};
    };
    int first = static_cast<int>(mesh.vertices.size());
    mesh.vertices.push_back({place.center(), {0.5f, 0.5f}, color(), texture});
    mesh.vertices.push_back(at(0));
    for (int i = 1;; i++) {
        float part = static_cast<float>(i) / steps;
        // The last point lies at the amount itself: 0.3 makes ten triangles, the tenth from 9/32
        // to 0.3. Since build() only sends amounts between 0 and 1, the loop ends by step 32.
        mesh.vertices.push_back(at(std::min(part, amount)));
        mesh.triangles.insert(mesh.triangles.end(), {first, first + i, first + i + 1});
        if (part >= amount) break;
    }
}

void RawImage::setWindow(Rect window)
{
    if (window == part) return;
    part = window;
    rebuild();
}

void RawImage::build(Mesh& mesh)
{
    if (!picture() || part == Rect{0, 0, 1, 1}) return Image::build(mesh);
    Rect place = transform().rect();
    if (place.width <= 0 || place.height <= 0 || part.width <= 0 || part.height <= 0) return;
    // A window two pictures wide over 100 units makes each picture 50 units wide.
    Vec2 whole{place.width / part.width, place.height / part.height}; // one full picture, in local units
    const auto* texture = picture()->texture(whole * pixelsPerUnit());
    // One piece for each picture that the window touches.
    for (float y = std::floor(part.y); y < part.top(); y++)
        for (float x = std::floor(part.x); x < part.right(); x++) {
            // A window from -0.25 with a width of 1 touches pictures -1 and 0: the first piece
            // shows the uv from 0.75 to 1, the second from 0 to 0.75.
            Rect seen = Rect{x, y, 1, 1}.intersection(part);
            if (seen.width <= 0 || seen.height <= 0) continue;
            Rect at{place.x + (seen.x - part.x) * whole.x, place.y + (seen.y - part.y) * whole.y,
                    seen.width * whole.x, seen.height * whole.y};
            mesh.addQuad(at, {seen.x - x, 1 - (seen.top() - y), seen.width, seen.height}, color(), texture);
        }
}
