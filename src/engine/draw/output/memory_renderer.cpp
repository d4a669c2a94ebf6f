#include "engine/base/log.h"
#include "engine/draw/output/renderer.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>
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

struct MemorySheet : TextureSheet {
    std::vector<uint32_t> pixels;

    MemorySheet(int w, int h) : pixels(static_cast<size_t>(w) * static_cast<size_t>(h))
    {
        width = w;
        height = h;
    }
    uint32_t* row(int y) { return pixels.data() + static_cast<ptrdiff_t>(y) * width; }
    const uint32_t* row(int y) const { return pixels.data() + static_cast<ptrdiff_t>(y) * width; }

    // Between the four pixels around a place, which is given in 65536ths of a pixel from the first one's
    // middle.
    uint32_t at(int64_t x, int64_t y) const
    {
        const auto fx = static_cast<int>(std::clamp<int64_t>((x + 128) >> 8, 0, (width - 1) << 8));
        const auto fy = static_cast<int>(std::clamp<int64_t>((y + 128) >> 8, 0, (height - 1) << 8));
        const int left = fx >> 8, top = fy >> 8, right = std::min(left + 1, width - 1);
        const uint32_t *a = row(top), *b = row(std::min(top + 1, height - 1));
        if (a[left] == a[right] && a[left] == b[left] && a[left] == b[right])
            return a[left]; // as in most of a drawing
        const auto partX = static_cast<uint32_t>(fx & 255), partY = static_cast<uint32_t>(fy & 255);
        return mixed(mixed(a[left], a[right], partX), mixed(b[left], b[right], partX), partY);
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

// An upright quad of one colour: nearly all there is to draw.
struct Quad {
    float left, top, right, bottom; // on the target
    float u0, v0, u1, v1;           // on the sheet, in pixels
    SDL_Color color;

    static bool from(const SDL_Vertex* v, const int* index, const TextureSheet& sheet, Quad& quad)
    {
        if (index[3] != index[0] || index[4] != index[2]) return false;
        const auto &a = v[index[0]], &b = v[index[1]], &c = v[index[2]], &d = v[index[5]];
        auto same = [](SDL_Color x, SDL_Color y) {
            return x.r == y.r && x.g == y.g && x.b == y.b && x.a == y.a;
        };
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
    static std::vector<int> places;
    across.resize(static_cast<size_t>(lastU - firstU + 2));
    line.resize(static_cast<size_t>(count));
    places.resize(static_cast<size_t>(count));
    for (int x = 0; x < count; x++) {
        float u = quad.u0 + (static_cast<float>(x + seen.left - place.left) + 0.5f) * stepX - 0.5f;
        u = std::clamp(u - static_cast<float>(firstU), 0.f, static_cast<float>(lastU - firstU));
        places[static_cast<size_t>(x)] = static_cast<int>(u * 256);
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
            for (int x = 0; x < wide; x++) across[static_cast<size_t>(x)] = mixed(a[x], b[x], part);
            across[static_cast<size_t>(wide)] = across[static_cast<size_t>(wide) - 1];
            for (int x = 0; x < count; x++) {
                int at = places[static_cast<size_t>(x)];
                const uint32_t* from = across.data() + (at >> 8);
                line[static_cast<size_t>(x)] = mixed(from[0], from[1], static_cast<uint32_t>(at & 255));
            }
        }
        layOver(target.row(y) + seen.left, line.data(), count, tint);
    }
}

// ----------------------------------------------------------------------------------------------- triangles

void drawTriangle(MemorySheet& target, const Box& clip, const MemorySheet& sheet, const SDL_Vertex& a,
                  const SDL_Vertex& b, const SDL_Vertex& c)
{
    float area = (b.position.x - a.position.x) * (c.position.y - a.position.y) -
                 (c.position.x - a.position.x) * (b.position.y - a.position.y);
    if (area == 0 || !std::isfinite(area)) return;
    if (area < 0) return drawTriangle(target, clip, sheet, a, c, b);
    auto [left, right] = std::minmax({a.position.x, b.position.x, c.position.x});
    auto [top, bottom] = std::minmax({a.position.y, b.position.y, c.position.y});
    auto bounded = [](float x) { return static_cast<int>(std::clamp(x, -1e6f, 1e6f)); };
    Box box = Box{bounded(std::floor(left)), bounded(std::floor(top)), bounded(std::ceil(right)),
                  bounded(std::ceil(bottom))}
                  .intersection(clip);
    if (box.empty()) return;

    // On which side of an edge a pixel lies is counted in whole numbers: a pixel on the edge between two
    // triangles belongs to exactly one of them, and no gap opens.
    struct Edge {
        int64_t stepX, stepY, start;
        float share; // makes the distance from the edge the share of the corner opposite
        Edge(const SDL_FPoint& p, const SDL_FPoint& q, float area)
        {
            auto fixed = [](float x) {
                return static_cast<int64_t>(std::lround(std::clamp(x, -1e5f, 1e5f) * 256));
            };
            int64_t px = fixed(p.x), py = fixed(p.y), x = -(fixed(q.y) - py), y = fixed(q.x) - px;
            stepX = x * 256;
            stepY = y * 256;
            start = x * (128 - px) + y * (128 - py) - (x > 0 || (x == 0 && y > 0) ? 0 : 1);
            share = 1 / (area * 65536);
        }
        int64_t at(int px, int py) const { return start + stepX * px + stepY * py; }
        float shareAt(int px, int py) const { return static_cast<float>(at(px, py)) * share; }
        // Narrows a row's pixels down to those on the inner side.
        void cut(int y, int& from, int& to) const
        {
            const int64_t first = at(from, y), count = to - from;
            if (first < 0)
                from += static_cast<int>(stepX > 0 ? std::min(count, (stepX - 1 - first) / stepX) : count);
            else if (stepX < 0)
                to = from + static_cast<int>(std::min(count, first / -stepX + 1));
        }
    };
    Edge ea(b.position, c.position, area), eb(c.position, a.position, area), ec(a.position, b.position, area);
    auto same = [](SDL_Color p, SDL_Color q) { return p.r == q.r && p.g == q.g && p.b == q.b && p.a == q.a; };
    bool even = same(a.color, b.color) && same(a.color, c.color);
    // What the corners have, at a pixel between them.
    auto between = [&](int x, int y, float atA, float atB, float atC) {
        return atA + eb.shareAt(x, y) * (atB - atA) + ec.shareAt(x, y) * (atC - atA);
    };
    auto onSheet = [&](int x, int y) {
        auto fixed = [](float part, int size) {
            return static_cast<int64_t>((double{part} * size - 0.5) * 65536);
        };
        return std::pair{fixed(between(x, y, a.tex_coord.x, b.tex_coord.x, c.tex_coord.x), sheet.width),
                         fixed(between(x, y, a.tex_coord.y, b.tex_coord.y, c.tex_coord.y), sheet.height)};
    };
    auto colorAt = [&](int x, int y) {
        auto part = [&](Uint8 SDL_Color::*of) {
            return static_cast<Uint8>(
                std::clamp(between(x, y, a.color.*of, b.color.*of, c.color.*of) + 0.5f, 0.f, 255.f));
        };
        return SDL_Color{part(&SDL_Color::r), part(&SDL_Color::g), part(&SDL_Color::b), part(&SDL_Color::a)};
    };

    static std::vector<uint32_t> line;
    line.resize(std::max(line.size(), static_cast<size_t>(box.right - box.left)));
    for (int y = box.top; y < box.bottom; y++) {
        int from = box.left, to = box.right;
        for (const Edge* edge : {&ea, &eb, &ec}) edge->cut(y, from, to);
        if (from >= to) continue;
        auto [u, v] = onSheet(from, y);
        const auto [lastU, lastV] = onSheet(to - 1, y);
        const int steps = std::max(1, to - from - 1);
        const int64_t stepU = (lastU - u) / steps, stepV = (lastV - v) / steps;
        // Most gradients run from top to bottom, so that a row has one colour.
        const SDL_Color first = even ? a.color : colorAt(from, y);
        const bool evenRow = even || same(first, colorAt(to - 1, y));
        uint32_t* out = line.data();
        for (int x = from; x < to; x++, u += stepU, v += stepV)
            *out++ = evenRow ? sheet.at(u, v) : Tint(colorAt(x, y))(sheet.at(u, v));
        layOver(target.row(y) + from, line.data(), to - from,
                Tint(evenRow ? first : SDL_Color{255, 255, 255, 255}));
    }
}

void drawAll(MemorySheet& target, const Box& clip, const MemorySheet& sheet,
             const std::vector<SDL_Vertex>& vertices, const std::vector<int>& indices)
{
    const SDL_Vertex* v = vertices.data();
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        const int* index = indices.data() + i;
        Quad quad;
        if (i + 5 < indices.size() && Quad::from(v, index, sheet, quad)) {
            drawQuad(target, clip, sheet, quad);
            i += 3;
        } else {
            drawTriangle(target, clip, sheet, v[index[0]], v[index[1]], v[index[2]]);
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
    }

    void setTarget(TextureSheet* to) override
    {
        if (!to && window) follow();
        target = to ? static_cast<MemorySheet*>(to) : &frame;
        setClip(nullptr);
    }

    void clear(SDL_Color c) override
    {
        uint32_t color = multiplied(static_cast<uint32_t>(c.a) << 24 | static_cast<uint32_t>(c.r) << 16 |
                                    static_cast<uint32_t>(c.g) << 8 | c.b);
        std::fill(target->pixels.begin(), target->pixels.end(), color);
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

    // Drawn twice as large beside the frame, then shrunk onto it.
    void drawSmooth(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
                    const std::vector<int>& indices) override
    {
        float left = 1e6f, top = 1e6f, right = -1e6f, bottom = -1e6f;
        for (int index : indices) {
            const auto& at = vertices[static_cast<size_t>(index)].position;
            left = std::min(left, at.x);
            right = std::max(right, at.x);
            top = std::min(top, at.y);
            bottom = std::max(bottom, at.y);
        }
        Box box = Box{static_cast<int>(std::floor(left)), static_cast<int>(std::floor(top)),
                      static_cast<int>(std::ceil(right)), static_cast<int>(std::ceil(bottom))}
                      .intersection(clip);
        if (box.empty()) return;
        int width = box.right - box.left, height = box.bottom - box.top;
        if (width * height > 1 << 20) return draw(sheet, vertices, indices);
        MemorySheet large(width * 2, height * 2);
        auto moved = vertices;
        for (auto& vertex : moved) {
            vertex.position.x = (vertex.position.x - static_cast<float>(box.left)) * 2;
            vertex.position.y = (vertex.position.y - static_cast<float>(box.top)) * 2;
        }
        drawAll(large, {0, 0, large.width, large.height}, static_cast<const MemorySheet&>(sheet), moved,
                indices);
        for (int y = 0; y < height; y++) {
            uint32_t* row = target->row(box.top + y) + box.left;
            const uint32_t *a = large.row(2 * y), *b = large.row(2 * y + 1);
            for (int x = 0; x < width; x++, a += 2, b += 2)
                row[x] = over(mixed(mixed(a[0], a[1], 128), mixed(b[0], b[1], 128), 128), row[x]);
        }
    }

    Pixels read() override
    {
        Pixels out(frame.width, frame.height);
        out.argb = frame.pixels;
        return out;
    }

    void present() override
    {
        auto* surface = window ? SDL_GetWindowSurface(window) : nullptr;
        if (!surface) return;
        SDL_ConvertPixels(std::min(surface->w, frame.width), std::min(surface->h, frame.height),
                          SDL_PIXELFORMAT_ARGB8888, frame.pixels.data(), frame.width * 4,
                          surface->format->format, surface->pixels, surface->pitch);
        SDL_UpdateWindowSurface(window);
    }

private:
    SDL_Window* window;
    MemorySheet frame;
    MemorySheet* target;
    Box clip{};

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
