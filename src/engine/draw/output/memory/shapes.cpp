#include "engine/draw/output/memory/shapes.h"

#include <bit>

namespace MemoryDrawing {

namespace {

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

bool isParallelogram(const std::array<const SDL_Vertex*, 4>& v)
{
    auto closes = [&](SDL_FPoint SDL_Vertex::*of, float nearly) {
        const SDL_FPoint &a = v[0]->*of, &b = v[1]->*of, &c = v[2]->*of, &d = v[3]->*of;
        return std::abs(a.x + c.x - b.x - d.x) < nearly && std::abs(a.y + c.y - b.y - d.y) < nearly;
    };
    return closes(&SDL_Vertex::position, 0.02f) && closes(&SDL_Vertex::tex_coord, 1e-6f) &&
           same(v[0]->color, v[1]->color) && same(v[0]->color, v[2]->color) && same(v[0]->color, v[3]->color);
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

} // namespace

size_t Shape::take(const SDL_Vertex* v, const int* index, size_t left)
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

} // namespace MemoryDrawing
