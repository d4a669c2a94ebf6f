#pragma once

#include "engine/draw/output/renderer.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <new>
#include <vector>
#ifdef __SSE2__
#include <emmintrin.h>
#endif

// What the software renderer draws with: colours, sheets in memory, and rows of pixels that are laid over
// others. Here colours are multiplied by their alpha, so that mixing neighbours gives right edges and laying
// one colour over another takes one multiplication.
namespace MemoryDrawing {

inline uint32_t scaled(uint32_t color, uint32_t by) // by: 0 to 255
{
    uint32_t rb = (color & 0xff00ff) * by + 0x800080, ag = (color >> 8 & 0xff00ff) * by + 0x800080;
    rb = (rb + (rb >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
    ag = (ag + (ag >> 8 & 0xff00ff)) & 0xff00ff00;
    return rb | ag;
}

inline uint32_t over(uint32_t top, uint32_t below) { return top + scaled(below, 255 - (top >> 24)); }

inline uint32_t multiplied(uint32_t argb)
{
    uint32_t alpha = argb >> 24;
    return alpha == 255 ? argb : (scaled(argb, alpha) & 0xffffff) | alpha << 24;
}

inline uint32_t mixed(uint32_t a, uint32_t b, uint32_t part) // part: 0 to 256
{
    uint32_t rb = (a & 0xff00ff) * (256 - part) + (b & 0xff00ff) * part;
    uint32_t ag = (a >> 8 & 0xff00ff) * (256 - part) + (b >> 8 & 0xff00ff) * part;
    return (rb >> 8 & 0xff00ff) | (ag & 0xff00ff00);
}

#ifdef __SSE2__
// Colours as 16 bits a part, two pixels at a time.
inline __m128i widened(const uint32_t* two)
{
    return _mm_unpacklo_epi8(_mm_loadl_epi64(reinterpret_cast<const __m128i*>(two)), _mm_setzero_si128());
}

inline __m128i mixed(__m128i a, __m128i b, __m128i part)
{
    const __m128i rest = _mm_sub_epi16(_mm_set1_epi16(256), part);
    return _mm_srli_epi16(_mm_add_epi16(_mm_mullo_epi16(a, rest), _mm_mullo_epi16(b, part)), 8);
}
#endif

inline bool same(SDL_Color p, SDL_Color q) { return p.r == q.r && p.g == q.g && p.b == q.b && p.a == q.a; }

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

#ifdef __SSE2__
// Four pixels at a time: nearly all time of a frame is spent here.
inline __m128i divided(__m128i x) // by 255, rounded
{
    x = _mm_add_epi16(x, _mm_set1_epi16(128));
    return _mm_srli_epi16(_mm_add_epi16(x, _mm_srli_epi16(x, 8)), 8);
}

inline int layOverByFour(uint32_t* to, const uint32_t* from, int count, const Tint& tint)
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
inline int layOverByFour(uint32_t*, const uint32_t*, int, const Tint&) { return 0; }
#endif

inline void layOver(uint32_t* to, const uint32_t* from, int count, const Tint& tint)
{
    for (int i = layOverByFour(to, from, count, tint); i < count; i++)
        to[i] = over(tint.none() ? from[i] : tint(from[i]), to[i]);
}

} // namespace MemoryDrawing
