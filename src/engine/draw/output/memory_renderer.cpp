#include "engine/base/log.h"
#include "engine/draw/output/renderer.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <new>
#ifdef __SSE2__
#include <emmintrin.h>
#endif

// Here colours are multiplied by their alpha, so that mixing neighbours gives right edges and laying one
// colour over another takes one multiplication.

namespace {

uint32_t scaled(uint32_t color, uint32_t by) // by: 0 to 255
{
    uint32_t rb = (color & 0xff00ff) * by + 0x800080, ag = (color >> 8 & 0xff00ff) * by + 0x800080;
    rb = (rb + (rb >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
    ag = (ag + (ag >> 8 & 0xff00ff)) & 0xff00ff00;
    return rb | ag;
}

uint32_t over(uint32_t top, uint32_t below) { return top + scaled(below, 255 - (top >> 24)); }

uint32_t multiplied(uint32_t argb)
{
    uint32_t alpha = argb >> 24;
    return alpha == 255 ? argb : (scaled(argb, alpha) & 0xffffff) | alpha << 24;
}

uint32_t mixed(uint32_t a, uint32_t b, uint32_t part) // part: 0 to 256
{
    uint32_t rb = (a & 0xff00ff) * (256 - part) + (b & 0xff00ff) * part;
    uint32_t ag = (a >> 8 & 0xff00ff) * (256 - part) + (b >> 8 & 0xff00ff) * part;
    return (rb >> 8 & 0xff00ff) | (ag & 0xff00ff00);
}

#ifdef __SSE2__
// Colours as 16 bits a part, two pixels at a time.
__m128i widened(const uint32_t* two)
{
    return _mm_unpacklo_epi8(_mm_loadl_epi64(reinterpret_cast<const __m128i*>(two)), _mm_setzero_si128());
}

__m128i mixed(__m128i a, __m128i b, __m128i part)
{
    const __m128i rest = _mm_sub_epi16(_mm_set1_epi16(256), part);
    return _mm_srli_epi16(_mm_add_epi16(_mm_mullo_epi16(a, rest), _mm_mullo_epi16(b, part)), 8);
}
#endif

// What a vertex colour does to the colours of a picture.
struct Tint {
    uint32_t r, g, b, a;
    explicit Tint(SDL_Color c) : r(c.r * c.a / 255u), g(c.g * c.a / 255u), b(c.b * c.a / 255u), a(c.a) {}
    bool none() const { return (r & g & b & a) == 255; }
    uint32_t operator()(uint32_t c) const
    {
        auto part = [](uint32_t value, uint32_t by) { return (value * by + 127) / 255; };
        return part(c >> 24, a) << 24 | part(c >> 16 & 255, r) << 16 | part(c >> 8 & 255, g) << 8 |
               part(c & 255, b);
    }
};

struct Box {
    int left, top, right, bottom;
    bool empty() const { return left >= right || top >= bottom; }
    Box intersection(const Box& o) const
    {
        return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right),
                std::min(bottom, o.bottom)};
    }
};

struct MemorySheet : TextureSheet {
    // From `calloc`, which clears the memory of a large sheet only where it is used. One more pixel than
    // there are gives each a neighbour.
    std::unique_ptr<uint32_t[], decltype(&std::free)> pixels;

    MemorySheet(int w, int h)
        : pixels(static_cast<uint32_t*>(std::calloc(static_cast<size_t>(w) * static_cast<size_t>(h) + 1, 4)),
                 std::free)
    {
        if (!pixels) throw std::bad_alloc();
        width = w;
        height = h;
    }
    size_t size() const { return static_cast<size_t>(width) * static_cast<size_t>(height); }
    uint32_t* row(int y) { return pixels.get() + static_cast<ptrdiff_t>(y) * width; }
    const uint32_t* row(int y) const { return pixels.get() + static_cast<ptrdiff_t>(y) * width; }

    // Between the four pixels around a place, which is given in 65536ths of a pixel from the first one's
    // middle.
    uint32_t at(int x, int y) const
    {
        const int fx = std::clamp((x + 128) >> 8, 0, (width - 1) << 8);
        const int fy = std::clamp((y + 128) >> 8, 0, (height - 1) << 8);
        const int left = fx >> 8, top = fy >> 8;
        const uint32_t *a = row(top) + left, *b = row(std::min(top + 1, height - 1)) + left;
#ifdef __SSE2__
        const __m128i both = mixed(widened(a), widened(b), _mm_set1_epi16(static_cast<short>(fy & 255)));
        const __m128i sum =
            mixed(both, _mm_srli_si128(both, 8), _mm_set1_epi16(static_cast<short>(fx & 255)));
        return static_cast<uint32_t>(_mm_cvtsi128_si32(_mm_packus_epi16(sum, sum)));
#else
        const auto partX = static_cast<uint32_t>(fx & 255), partY = static_cast<uint32_t>(fy & 255);
        return mixed(mixed(a[0], a[1], partX), mixed(b[0], b[1], partX), partY);
#endif
    }

    // The same for a row of places, each a step from the one before.
    void copy(int x, int y, int stepX, int stepY, int count, uint32_t* out) const
    {
        const int lastX = x + (count - 1) * stepX, lastY = y + (count - 1) * stepY;
        if (isPixel(x, y) && isPixel(lastX, lastY) && pixel(lastY) == pixel(y) &&
            pixel(lastX) - pixel(x) == count - 1) {
            std::copy_n(row(pixel(y)) + pixel(x), count, out);
            return;
        }
        constexpr int run = 8;
        for (; count >= run; count -= run, out += run, x += run * stepX, y += run * stepY) {
            const uint32_t color = colorBetween(x, y, x + (run - 1) * stepX, y + (run - 1) * stepY);
            if (color != none)
                std::fill_n(out, run, color);
            else
                for (int i = 0; i < run; i++) out[i] = at(x + i * stepX, y + i * stepY);
        }
        for (int i = 0; i < count; i++) out[i] = at(x + i * stepX, y + i * stepY);
    }

    // Looks anew at the tiles whose pixels have changed.
    void noteColors(const Box& changed)
    {
        tiles.resize(static_cast<size_t>(columns()) * static_cast<size_t>(height / tile + 1), none);
        for (int y = std::max(0, changed.top - 1) / tile; y * tile < changed.bottom; y++)
            for (int x = std::max(0, changed.left - 1) / tile; x * tile < changed.right; x++)
                tiles[static_cast<size_t>(y * columns() + x)] = colorOf(x * tile, y * tile);
    }
    void forgetColors() { tiles.clear(); }

private:
    // Large parts of most pictures are of one colour. Whoever crosses them aslant would wait for the memory
    // at every pixel, so the colour of each plain tile is kept. It holds for the pixels that follow to the
    // right and below too, since places lie between pixels.
    static constexpr int tile = 8;
    static constexpr uint32_t none = 0xffffff; // no colour that was multiplied by its alpha
    std::vector<uint32_t> tiles;

    int columns() const { return width / tile + 1; }
    uint32_t colorOf(int left, int top) const
    {
        if (left + tile >= width || top + tile >= height) return none;
        const uint32_t color = row(top)[left];
        for (int y = top; y <= top + tile; y++)
            if (std::any_of(row(y) + left, row(y) + left + tile + 1, [=](uint32_t c) { return c != color; }))
                return none;
        return color;
    }
    // The one colour of all that lies between two places.
    uint32_t colorBetween(int x, int y, int endX, int endY) const
    {
        if (tiles.empty() || !holds(x, y) || !holds(endX, endY)) return none;
        const int column = pixel(x) / tile, line = pixel(y) / tile;
        const int right = pixel(endX) / tile - column, down = pixel(endY) / tile - line;
        if (std::abs(right) > 1 || std::abs(down) > 1) return none;
        const uint32_t* first = &tiles[static_cast<size_t>(line * columns() + column)];
        const uint32_t* below = first + down * columns();
        return first[0] == first[right] && first[0] == below[0] && first[0] == below[right] ? first[0] : none;
    }

    static int pixel(int place) { return (place + 128) >> 16; }
    bool holds(int x, int y) const
    {
        return pixel(x) >= 0 && pixel(x) < width && pixel(y) >= 0 && pixel(y) < height;
    }
    // Whether a place is the middle of a pixel, as exactly as `at` looks.
    bool isPixel(int x, int y) const
    {
        return holds(x, y) && ((x + 128) & 0xff00) == 0 && ((y + 128) & 0xff00) == 0;
    }
};

// ---------------------------------------------------------------------------------------------- rectangles

#ifdef __SSE2__
// Four pixels at a time: nearly all time of a frame is spent here.
__m128i divided(__m128i x) // by 255, rounded
{
    x = _mm_add_epi16(x, _mm_set1_epi16(128));
    return _mm_srli_epi16(_mm_add_epi16(x, _mm_srli_epi16(x, 8)), 8);
}

int layOverByFour(uint32_t* to, const uint32_t* from, int count, const Tint& tint)
{
    const __m128i zero = _mm_setzero_si128(), opaque = _mm_set1_epi32(static_cast<int>(0xff000000));
    const __m128i full = _mm_set1_epi16(255);
    const bool tinted = !tint.none();
    auto part = [](uint32_t x) { return static_cast<short>(x); };
    const __m128i by = _mm_set_epi16(part(tint.a), part(tint.r), part(tint.g), part(tint.b), part(tint.a),
                                     part(tint.r), part(tint.g), part(tint.b));
    auto alphas = [](__m128i x) {
        return _mm_shufflehi_epi16(_mm_shufflelo_epi16(x, _MM_SHUFFLE(3, 3, 3, 3)), _MM_SHUFFLE(3, 3, 3, 3));
    };
    int i = 0;
    for (; i + 4 <= count; i += 4) {
        __m128i top = _mm_loadu_si128(reinterpret_cast<const __m128i*>(from + i));
        if (_mm_movemask_epi8(_mm_cmpeq_epi32(top, zero)) == 0xffff) continue;
        auto* place = reinterpret_cast<__m128i*>(to + i);
        if (!tinted && _mm_movemask_epi8(_mm_cmpeq_epi32(_mm_and_si128(top, opaque), opaque)) == 0xffff) {
            _mm_storeu_si128(place, top);
            continue;
        }
        __m128i low = _mm_unpacklo_epi8(top, zero), high = _mm_unpackhi_epi8(top, zero);
        if (tinted) {
            low = divided(_mm_mullo_epi16(low, by));
            high = divided(_mm_mullo_epi16(high, by));
        }
        __m128i below = _mm_loadu_si128(place);
        __m128i lowBelow =
            divided(_mm_mullo_epi16(_mm_unpacklo_epi8(below, zero), _mm_sub_epi16(full, alphas(low))));
        __m128i highBelow =
            divided(_mm_mullo_epi16(_mm_unpackhi_epi8(below, zero), _mm_sub_epi16(full, alphas(high))));
        _mm_storeu_si128(place,
                         _mm_packus_epi16(_mm_add_epi16(low, lowBelow), _mm_add_epi16(high, highBelow)));
    }
    return i;
}
#else
int layOverByFour(uint32_t*, const uint32_t*, int, const Tint&) { return 0; }
#endif

void layOver(uint32_t* to, const uint32_t* from, int count, const Tint& tint)
{
    for (int i = layOverByFour(to, from, count, tint); i < count; i++)
        to[i] = over(tint.none() ? from[i] : tint(from[i]), to[i]);
}

bool same(SDL_Color p, SDL_Color q) { return p.r == q.r && p.g == q.g && p.b == q.b && p.a == q.a; }

// Each pixel of a row mixed with that of another.
void mixRows(const uint32_t* a, const uint32_t* b, int count, uint32_t part, uint32_t* out)
{
    int i = 0;
#ifdef __SSE2__
    const __m128i parts = _mm_set1_epi16(static_cast<short>(part));
    for (; i + 4 <= count; i += 4)
        _mm_storeu_si128(reinterpret_cast<__m128i*>(out + i),
                         _mm_packus_epi16(mixed(widened(a + i), widened(b + i), parts),
                                          mixed(widened(a + i + 2), widened(b + i + 2), parts)));
#endif
    for (; i < count; i++) out[i] = mixed(a[i], b[i], part);
}

// Where on a row of the sheet the pixels of a stretched one lie: between which two pixels, and how close to
// the second in 256ths, once for each part of a colour.
struct Places {
    std::vector<int> first;
    std::vector<uint64_t> parts;

    void add(float place)
    {
        const int fixed = static_cast<int>(place * 256);
        first.push_back(fixed >> 8);
        parts.push_back(static_cast<uint64_t>(fixed & 255) * 0x0001000100010001);
    }
};

void stretchRow(const uint32_t* from, const Places& places, uint32_t* out)
{
    size_t i = 0;
#ifdef __SSE2__
    const __m128i zero = _mm_setzero_si128();
    auto neighbours = [&](size_t pixel) {
        return _mm_loadl_epi64(reinterpret_cast<const __m128i*>(from + places.first[pixel]));
    };
    auto two = [&](size_t pixel) {
        const __m128i both = _mm_unpacklo_epi32(neighbours(pixel), neighbours(pixel + 1));
        return mixed(_mm_unpacklo_epi8(both, zero), _mm_unpackhi_epi8(both, zero),
                     _mm_loadu_si128(reinterpret_cast<const __m128i*>(&places.parts[pixel])));
    };
    for (; i + 4 <= places.first.size(); i += 4)
        _mm_storeu_si128(reinterpret_cast<__m128i*>(out + i), _mm_packus_epi16(two(i), two(i + 2)));
#endif
    for (; i < places.first.size(); i++) {
        const uint32_t* pair = from + places.first[i];
        out[i] = mixed(pair[0], pair[1], static_cast<uint32_t>(places.parts[i] & 255));
    }
}

// An upright quad of one colour: nearly all there is to draw.
struct Quad {
    float left, top, right, bottom; // on the target
    float u0, v0, u1, v1;           // on the sheet, in pixels
    SDL_Color color;

    static bool from(const SDL_Vertex* v, const int* index, const TextureSheet& sheet, Quad& quad)
    {
        if (index[3] != index[0] || index[4] != index[2]) return false;
        const auto &a = v[index[0]], &b = v[index[1]], &c = v[index[2]], &d = v[index[5]];
        if (a.position.x != d.position.x || b.position.x != c.position.x || a.position.y != b.position.y ||
            c.position.y != d.position.y || a.tex_coord.x != d.tex_coord.x ||
            b.tex_coord.x != c.tex_coord.x || a.tex_coord.y != b.tex_coord.y ||
            c.tex_coord.y != d.tex_coord.y || !same(a.color, b.color) || !same(a.color, c.color) ||
            !same(a.color, d.color))
            return false;
        auto w = static_cast<float>(sheet.width), h = static_cast<float>(sheet.height);
        quad = {a.position.x,      a.position.y,      c.position.x,      c.position.y, a.tex_coord.x * w,
                a.tex_coord.y * h, c.tex_coord.x * w, c.tex_coord.y * h, a.color};
        if (quad.left > quad.right) {
            std::swap(quad.left, quad.right);
            std::swap(quad.u0, quad.u1);
        }
        if (quad.top > quad.bottom) {
            std::swap(quad.top, quad.bottom);
            std::swap(quad.v0, quad.v1);
        }
        return true;
    }
};

void drawQuad(MemorySheet& target, const Box& clip, const MemorySheet& sheet, const Quad& quad)
{
    auto whole = [](float x) { return static_cast<int>(std::floor(x + 0.5f)); };
    Box place{whole(quad.left), whole(quad.top), whole(quad.right), whole(quad.bottom)};
    Box seen = place.intersection(clip);
    if (seen.empty() || quad.color.a == 0) return;
    Tint tint(quad.color);
    int count = seen.right - seen.left;
    float stepX = (quad.u1 - quad.u0) / static_cast<float>(place.right - place.left);
    float stepY = (quad.v1 - quad.v0) / static_cast<float>(place.bottom - place.top);

    auto oneToOne = [](float step, float start) {
        return std::abs(step - 1) < 1e-4f && std::abs(start - std::round(start)) < 0.01f;
    };
    if (oneToOne(stepX, quad.u0) && oneToOne(stepY, quad.v0)) {
        int u = whole(quad.u0) + seen.left - place.left, v = whole(quad.v0) + seen.top - place.top;
        for (int y = seen.top; y < seen.bottom; y++)
            layOver(target.row(y) + seen.left, sheet.row(v + y - seen.top) + u, count, tint);
        return;
    }
    // Stretched: each row is mixed from two rows of the sheet, then spread along x.
    float lowU = std::min(quad.u0, quad.u1), highU = std::max(quad.u0, quad.u1);
    float lowV = std::min(quad.v0, quad.v1), highV = std::max(quad.v0, quad.v1);
    int firstU = std::clamp(static_cast<int>(lowU), 0, sheet.width - 1);
    int lastU = std::clamp(static_cast<int>(std::ceil(highU)) - 1, firstU, sheet.width - 1);
    int firstV = std::clamp(static_cast<int>(lowV), 0, sheet.height - 1);
    int lastV = std::clamp(static_cast<int>(std::ceil(highV)) - 1, firstV, sheet.height - 1);
    static std::vector<uint32_t> across, line;
    static Places places;
    across.resize(static_cast<size_t>(lastU - firstU + 2));
    line.resize(static_cast<size_t>(count));
    if (firstU == lastU && firstV == lastV) { // a plain colour
        std::ranges::fill(line, tint(sheet.row(firstV)[firstU]));
        for (int y = seen.top; y < seen.bottom; y++)
            layOver(target.row(y) + seen.left, line.data(), count, Tint({255, 255, 255, 255}));
        return;
    }
    places.first.clear();
    places.parts.clear();
    for (int x = seen.left; x < seen.right; x++) {
        float u = quad.u0 + (static_cast<float>(x - place.left) + 0.5f) * stepX - 0.5f;
        places.add(std::clamp(u - static_cast<float>(firstU), 0.f, static_cast<float>(lastU - firstU)));
    }
    int before = -1;
    for (int y = seen.top; y < seen.bottom; y++) {
        float v = quad.v0 + (static_cast<float>(y - place.top) + 0.5f) * stepY - 0.5f;
        int fixed =
            static_cast<int>(std::clamp(v, static_cast<float>(firstV), static_cast<float>(lastV)) * 256);
        if (fixed != before) {
            before = fixed;
            const uint32_t* a = sheet.row(fixed >> 8) + firstU;
            const uint32_t* b = sheet.row(std::min((fixed >> 8) + 1, lastV)) + firstU;
            auto part = static_cast<uint32_t>(fixed & 255);
            int wide = lastU - firstU + 1;
            mixRows(a, b, wide, part, across.data());
            across[static_cast<size_t>(wide)] = across[static_cast<size_t>(wide) - 1];
            stretchRow(across.data(), places, line.data());
        }
        layOver(target.row(y) + seen.left, line.data(), count, tint);
    }
}

// -------------------------------------------------------------------------------------------------- shapes

// Corners lie on 256ths of a pixel, so that those of neighbours are the same.
SDL_FPoint placeOf(const SDL_Vertex& corner)
{
    auto fixed = [](float x) { return std::floor(std::clamp(x, -1e5f, 1e5f) * 256 + 0.5f) / 256; };
    return {fixed(corner.position.x), fixed(corner.position.y)};
}

float areaOf(SDL_FPoint a, SDL_FPoint b, SDL_FPoint c)
{
    return (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
}

// A triangle or a parallelogram: colour and place on the sheet change evenly over it.
struct Shape {
    struct Corner {
        SDL_FPoint at;
        const SDL_Vertex* vertex;
        // The edge to the next corner covers pixels in part. At any other a pixel belongs to whoever has its
        // middle, so that neighbours neither overlap nor leave a gap.
        bool soft = false;
    };
    std::array<Corner, 4> corners; // clockwise
    size_t count = 0;

    // Takes the next triangle, or the two of a parallelogram, and answers how many indices it took. What
    // covers nothing has no corners.
    size_t take(const SDL_Vertex* v, const int* index, size_t left)
    {
        const std::array<const SDL_Vertex*, 4> found{v + index[0], v + index[1], v + index[2],
                                                     left >= 6 ? v + index[5] : nullptr};
        const bool two = left >= 6 && index[3] == index[0] && index[4] == index[2] && isParallelogram(found);
        count = two ? 4 : 3;
        for (size_t i = 0; i < count; i++) corners[i] = {placeOf(*found[i]), found[i]};
        const float area = areaOf(corners[0].at, corners[1].at, corners[2].at);
        if (area < 0) std::swap(corners[1], corners[count - 1]);
        if (area == 0 || !std::isfinite(area)) count = 0;
        return two ? 6 : 3;
    }
    const Corner& after(size_t corner) const { return corners[corner + 1 < count ? corner + 1 : 0]; }

private:
    static bool isParallelogram(const std::array<const SDL_Vertex*, 4>& v)
    {
        auto closes = [&](SDL_FPoint SDL_Vertex::*of, float nearly) {
            const SDL_FPoint &a = v[0]->*of, &b = v[1]->*of, &c = v[2]->*of, &d = v[3]->*of;
            return std::abs(a.x + c.x - b.x - d.x) < nearly && std::abs(a.y + c.y - b.y - d.y) < nearly;
        };
        return closes(&SDL_Vertex::position, 0.02f) && closes(&SDL_Vertex::tex_coord, 1e-6f) &&
               same(v[0]->color, v[1]->color) && same(v[0]->color, v[2]->color) &&
               same(v[0]->color, v[3]->color);
    }
};

// Makes the outline of all soft: the edges that no two of them share.
void soften(std::vector<Shape>& shapes)
{
    auto number = [](SDL_FPoint at) {
        uint64_t x = std::bit_cast<uint32_t>(at.x) | uint64_t{std::bit_cast<uint32_t>(at.y)} << 32;
        x = (x ^ x >> 31) * 0x9e3779b97f4a7c15;
        return (x ^ x >> 29) * 0xbf58476d1ce4e5b9;
    };
    auto edge = [&](const Shape& shape, size_t i) {
        return number(shape.corners[i].at) + number(shape.after(i).at);
    };
    static std::vector<uint64_t> edges;
    edges.clear();
    if (shapes.size() > 1)
        for (const auto& shape : shapes)
            for (size_t i = 0; i < shape.count; i++) edges.push_back(edge(shape, i));
    std::ranges::sort(edges);
    for (auto& shape : shapes)
        for (size_t i = 0; i < shape.count; i++)
            shape.corners[i].soft = std::ranges::equal_range(edges, edge(shape, i)).size() < 2;
}

// Where an edge cuts the rows.
struct Edge {
    SDL_FPoint top;
    float slope = 0;         // to the right with each row
    bool level, first, soft; // `first`: the shape lies to the right of it or below, else to the left or above

    Edge() = default;
    Edge(const Shape::Corner& from, const Shape::Corner& to)
        : top(from.at.y < to.at.y ? from.at : to.at), level(from.at.y == to.at.y),
          first(level ? from.at.x < to.at.x : from.at.y > to.at.y), soft(from.soft)
    {
        if (!level) slope = (to.at.x - from.at.x) / (to.at.y - from.at.y);
    }
    // Leaves of a row what lies on the shape's side.
    void cut(float row, float& from, float& to) const
    {
        if (level) {
            if (first == (row < top.y)) to = from;
            return;
        }
        float at = top.x + (row - top.y) * slope;
        if (!soft) at = std::ceil(at - 0.5f);
        if (first)
            from = std::max(from, at);
        else
            to = std::min(to, at);
    }
};

// A value that changes evenly over a shape.
struct Gradient {
    float start, stepX, stepY, low, high;

    template <class Value> Gradient(const Shape& shape, Value value)
    {
        const auto& [a, b, c, d] = shape.corners;
        const float atA = value(*a.vertex), b1 = value(*b.vertex) - atA, c1 = value(*c.vertex) - atA;
        const float area = areaOf(a.at, b.at, c.at);
        stepX = (b1 * (c.at.y - a.at.y) - c1 * (b.at.y - a.at.y)) / area;
        stepY = (c1 * (b.at.x - a.at.x) - b1 * (c.at.x - a.at.x)) / area;
        start = atA + (0.5f - a.at.x) * stepX + (0.5f - a.at.y) * stepY;
        const float atD = shape.count == 4 ? value(*d.vertex) : atA;
        low = std::min({atA, atA + b1, atA + c1, atD});
        high = std::max({atA, atA + b1, atA + c1, atD});
    }
    // In the middle of a pixel, which may lie outside if the pixel is only touched.
    float at(int x, int y) const
    {
        return std::clamp(start + static_cast<float>(x) * stepX + static_cast<float>(y) * stepY, low, high);
    }
};

// Multiplies pixels with colours that change evenly from the first to the last.
void shade(uint32_t* pixels, int count, SDL_Color first, SDL_Color last)
{
    auto step = [&](Uint8 SDL_Color::*of) { return (last.*of - first.*of) * 65536 / std::max(1, count - 1); };
    const int red = step(&SDL_Color::r), green = step(&SDL_Color::g), blue = step(&SDL_Color::b),
              alpha = step(&SDL_Color::a);
#ifdef __SSE2__
    const __m128i zero = _mm_setzero_si128(), steps = _mm_set_epi32(alpha, red, green, blue);
    __m128i color = _mm_add_epi32(_mm_slli_epi32(_mm_set_epi32(first.a, first.r, first.g, first.b), 16),
                                  _mm_set1_epi32(32768));
    for (int i = 0; i < count; i++, color = _mm_add_epi32(color, steps)) {
        __m128i by = _mm_packs_epi32(_mm_srai_epi32(color, 16), zero);
        const __m128i multiplier = _mm_insert_epi16(_mm_shufflelo_epi16(by, _MM_SHUFFLE(3, 3, 3, 3)), 255, 3);
        by = divided(_mm_mullo_epi16(by, multiplier));
        const __m128i pixel = _mm_unpacklo_epi8(_mm_cvtsi32_si128(static_cast<int>(pixels[i])), zero);
        const __m128i shaded = divided(_mm_mullo_epi16(pixel, by));
        pixels[i] = static_cast<uint32_t>(_mm_cvtsi128_si32(_mm_packus_epi16(shaded, zero)));
    }
#else
    auto at = [](Uint8 from, int step, int i) {
        return static_cast<Uint8>((from * 65536 + step * i + 32768) >> 16);
    };
    for (int i = 0; i < count; i++)
        pixels[i] = Tint({at(first.r, red, i), at(first.g, green, i), at(first.b, blue, i),
                          at(first.a, alpha, i)})(pixels[i]);
#endif
}

// The rows of pixels that a shape touches.
class Outline {
public:
    Box box;
    // In the row that was measured last: the pixels touched, and among them those covered wholly.
    int start = 0, startFull = 0, endFull = 0, end = 0;

    Outline(const Shape& shape, const Box& clip) : count(shape.count)
    {
        float left = 1e6f, top = 1e6f, right = -1e6f, bottom = -1e6f;
        for (size_t i = 0; i < count; i++) {
            const auto& corner = shape.corners[i];
            edges[i] = Edge(corner, shape.after(i));
            if (corner.soft) fineness = 4;
            left = std::min(left, corner.at.x);
            right = std::max(right, corner.at.x);
            top = std::min(top, corner.at.y);
            bottom = std::max(bottom, corner.at.y);
        }
        box = Box{below(left), below(top), above(right), above(bottom)}.intersection(clip);
    }

    // False if the row has none.
    bool measure(int y)
    {
        const auto edgeLeft = static_cast<float>(box.left), edgeRight = static_cast<float>(box.right);
        float first = edgeRight, last = edgeLeft, firstFull = edgeLeft, lastFull = edgeRight;
        for (size_t i = 0; i < fineness; i++) {
            from[i] = edgeLeft;
            to[i] = edgeRight;
            const float middle = static_cast<float>(y) + 0.5f,
                        place = static_cast<float>(y) +
                                (static_cast<float>(i) + 0.5f) / static_cast<float>(fineness);
            for (size_t k = 0; k < count; k++) edges[k].cut(edges[k].soft ? place : middle, from[i], to[i]);
            if (from[i] < to[i]) {
                first = std::min(first, from[i]);
                last = std::max(last, to[i]);
            }
            firstFull = std::max(firstFull, from[i]);
            lastFull = std::min(lastFull, to[i]);
        }
        if (first >= last) return false;
        start = below(first);
        end = above(last);
        startFull = above(std::min(firstFull, last));
        endFull = std::max(startFull, below(lastFull));
        return true;
    }

    // How much of a pixel is covered: 0 to 255.
    uint32_t part(int x) const
    {
        const auto pixel = static_cast<float>(x);
        float covered = 0;
        for (size_t i = 0; i < fineness; i++)
            covered += std::max(0.f, std::min(to[i], pixel + 1) - std::max(from[i], pixel));
        return static_cast<uint32_t>(covered * 255 / static_cast<float>(fineness) + 0.5f);
    }

private:
    std::array<Edge, 4> edges;
    size_t count, fineness = 1; // in so many places a row is measured
    std::array<float, 4> from, to;

    static int below(float x) { return static_cast<int>(std::floor(x)); }
    static int above(float x) { return static_cast<int>(std::ceil(x)); }
};

// What a shape shows: its piece of the sheet, in the colours of its corners.
class Filling {
public:
    Filling(const Shape& shape, const MemorySheet& sheet)
        : sheet(sheet),
          u(shape, [&](const SDL_Vertex& corner) { return corner.tex_coord.x * float(sheet.width) - 0.5f; }),
          v(shape, [&](const SDL_Vertex& corner) { return corner.tex_coord.y * float(sheet.height) - 0.5f; }),
          tint(shape.corners[0].vertex->color),
          even(same(tint, shape.corners[1].vertex->color) && same(tint, shape.corners[2].vertex->color)),
          colors{part(shape, &SDL_Color::r), part(shape, &SDL_Color::g), part(shape, &SDL_Color::b),
                 part(shape, &SDL_Color::a)}
    {}

    // On the sheet.
    uint32_t at(int x, int y) const { return sheet.at(fixed(u.at(x, y)), fixed(v.at(x, y))); }
    void copy(int x, int end, int y, uint32_t* out) const
    {
        if (x >= end) return;
        if (u.low == u.high && v.low == v.high) {
            std::fill_n(out, end - x, at(x, y));
            return;
        }
        const int atU = fixed(u.at(x, y)), atV = fixed(v.at(x, y)), steps = std::max(1, end - x - 1);
        sheet.copy(atU, atV, (fixed(u.at(end - 1, y)) - atU) / steps, (fixed(v.at(end - 1, y)) - atV) / steps,
                   end - x, out);
    }

    // Gives the pixels of a row their colours, but for the one that it answers, which all still need.
    Tint shadeRow(int x, int end, int y, uint32_t* pixels) const
    {
        if (even) return Tint(tint);
        const SDL_Color first = colorAt(x, y), last = colorAt(end - 1, y);
        if (same(first, last)) return Tint(first); // most gradients run from top to bottom
        shade(pixels, end - x, first, last);
        return Tint({255, 255, 255, 255});
    }

private:
    const MemorySheet& sheet;
    Gradient u, v;
    SDL_Color tint;
    bool even; // of one colour
    std::array<Gradient, 4> colors;

    static int fixed(float x) { return static_cast<int>(x * 65536); }
    static Gradient part(const Shape& shape, Uint8 SDL_Color::*of)
    {
        return {shape, [=](const SDL_Vertex& corner) { return static_cast<float>(corner.color.*of); }};
    }
    SDL_Color colorAt(int x, int y) const
    {
        auto byte = [&](size_t i) { return static_cast<Uint8>(colors[i].at(x, y) + 0.5f); };
        return {byte(0), byte(1), byte(2), byte(3)};
    }
};

void drawShape(MemorySheet& target, const Box& clip, const MemorySheet& sheet, const Shape& shape)
{
    Outline outline(shape, clip);
    if (outline.box.empty()) return;
    const Filling filling(shape, sheet);
    static std::vector<uint32_t> line;
    line.resize(std::max(line.size(), static_cast<size_t>(outline.box.right - outline.box.left)));
    for (int y = outline.box.top; y < outline.box.bottom; y++) {
        if (!outline.measure(y)) continue;
        const int start = outline.start, end = outline.end;
        auto touch = [&](int x, int until) {
            for (; x < until; x++)
                line[static_cast<size_t>(x - start)] = scaled(filling.at(x, y), outline.part(x));
        };
        touch(start, outline.startFull);
        filling.copy(outline.startFull, outline.endFull, y, line.data() + (outline.startFull - start));
        touch(outline.endFull, end);
        const Tint tint = filling.shadeRow(start, end, y, line.data());
        layOver(target.row(y) + start, line.data(), end - start, tint);
    }
}

void drawAll(MemorySheet& target, const Box& clip, const MemorySheet& sheet,
             const std::vector<SDL_Vertex>& vertices, const std::vector<int>& indices)
{
    const SDL_Vertex* v = vertices.data();
    Shape shape;
    for (size_t i = 0; i + 2 < indices.size();) {
        const int* index = indices.data() + i;
        const size_t left = indices.size() - i;
        Quad quad;
        if (left >= 6 && Quad::from(v, index, sheet, quad)) {
            drawQuad(target, clip, sheet, quad);
            i += 6;
        } else {
            i += shape.take(v, index, left);
            if (shape.count > 0) drawShape(target, clip, sheet, shape);
        }
    }
}

// ------------------------------------------------------------------------------------------------ renderer

class MemoryRenderer : public Renderer {
public:
    MemoryRenderer(int width, int height, SDL_Window* window)
        : window(window), frame(width, height), target(&frame)
    {
        setClip(nullptr);
    }

    void size(int& width, int& height) const override
    {
        if (window) {
            SDL_GetWindowSize(window, &width, &height);
            return;
        }
        width = frame.width;
        height = frame.height;
    }

    std::unique_ptr<TextureSheet> makeSheet(int width, int height, Use) override
    {
        return std::make_unique<MemorySheet>(width, height);
    }

    void update(TextureSheet& sheet, int x, int y, const Pixels& pixels) override
    {
        auto& to = static_cast<MemorySheet&>(sheet);
        for (int row = 0; row < pixels.height; row++)
            std::transform(&pixels.argb[static_cast<size_t>(row) * static_cast<size_t>(pixels.width)],
                           &pixels.argb[static_cast<size_t>(row) * static_cast<size_t>(pixels.width)] +
                               pixels.width,
                           to.row(y + row) + x, multiplied);
        to.noteColors({x, y, x + pixels.width, y + pixels.height});
    }

    void setTarget(TextureSheet* to) override
    {
        if (!to && window) follow();
        target = to ? static_cast<MemorySheet*>(to) : &frame;
        target->forgetColors();
        setClip(nullptr);
    }

    void clear(SDL_Color c) override
    {
        uint32_t color = multiplied(static_cast<uint32_t>(c.a) << 24 | static_cast<uint32_t>(c.r) << 16 |
                                    static_cast<uint32_t>(c.g) << 8 | c.b);
        std::fill_n(target->row(0), target->size(), color);
    }

    void setClip(const SDL_Rect* area) override
    {
        clip = {0, 0, target->width, target->height};
        if (area) clip = clip.intersection({area->x, area->y, area->x + area->w, area->y + area->h});
    }

    void draw(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
              const std::vector<int>& indices) override
    {
        drawAll(*target, clip, static_cast<const MemorySheet&>(sheet), vertices, indices);
    }

    bool smoothsEdges() const override { return true; }

    void drawSmooth(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
                    const std::vector<int>& indices) override
    {
        shapes.clear();
        for (size_t i = 0; i + 2 < indices.size();) {
            Shape& shape = shapes.emplace_back();
            i += shape.take(vertices.data(), indices.data() + i, indices.size() - i);
            if (shape.count == 0) shapes.pop_back();
        }
        soften(shapes);
        for (const Shape& shape : shapes)
            drawShape(*target, clip, static_cast<const MemorySheet&>(sheet), shape);
    }

    Pixels read() override
    {
        Pixels out(frame.width, frame.height);
        std::copy_n(frame.row(0), frame.size(), out.argb.begin());
        return out;
    }

    void present() override
    {
        auto* surface = window ? SDL_GetWindowSurface(window) : nullptr;
        if (!surface) return;
        SDL_ConvertPixels(std::min(surface->w, frame.width), std::min(surface->h, frame.height),
                          SDL_PIXELFORMAT_ARGB8888, frame.row(0), frame.width * 4, surface->format->format,
                          surface->pixels, surface->pitch);
        SDL_UpdateWindowSurface(window);
    }

private:
    SDL_Window* window;
    MemorySheet frame;
    MemorySheet* target;
    Box clip{};
    std::vector<Shape> shapes; // of what is drawn smoothly

    void follow() // the size of the window
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        if (width == frame.width && height == frame.height) return;
        frame = MemorySheet(width, height);
        setClip(nullptr);
    }
};

} // namespace

std::unique_ptr<Renderer> makeMemoryRenderer(int width, int height, SDL_Window* window)
{
    return std::make_unique<MemoryRenderer>(width, height, window);
}
