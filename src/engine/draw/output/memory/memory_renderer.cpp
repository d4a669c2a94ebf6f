/*
 * Draws with the main processor into pixels in memory, for pictures without a window or for a
 * window shown through SDL's surface. draw() sends its triangles through drawAll(), which takes
 * two at once where they form an upright quad and leaves the others to drawShape(). drawQuad()
 * lays rows over directly where sheet and target match pixel for pixel; otherwise it mixes two
 * rows of the sheet and stretches the result. drawSmooth() gathers its shapes, has them softened
 * and then draws them. Drawing goes to the current target within the clip, which setTarget() sets
 * back, and present() copies the frame to the window.
 */
#include "engine/draw/output/memory/memory_sheet.h"
#include "engine/draw/output/memory/shapes.h"

#include <SDL.h>

using namespace MemoryDrawing;

namespace {

// Each pixel of a row mixed with that of another.
void mixRows(const uint32_t* a, const uint32_t* b, int count, uint32_t part, uint32_t* out)
{
    // With SSE2 four pixels are done at a time; the plain loop does the rest, or all of them
    // elsewhere.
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
        // A place of 2.75 becomes 704: first is 2 and the part 192, which the multiplication
        // repeats in four fields of 16 bits. The place mustn't be negative.
        const int fixed = static_cast<int>(place * 256);
        first.push_back(fixed >> 8);
        parts.push_back(static_cast<uint64_t>(fixed & 255) * 0x0001000100010001);
    }
};

// Reads the pixel behind each place as well, even where its part is 0, so the row needs one pixel
// more than the last place.
void stretchRow(const uint32_t* from, const Places& places, uint32_t* out)
{
    size_t i = 0;
#ifdef __SSE2__
    const __m128i zero = _mm_setzero_si128();
    auto neighbours = [&](size_t pixel) {
        return _mm_loadl_epi64(reinterpret_cast<const __m128i*>(from + places.first[pixel]));
    };
    auto two = [&](size_t pixel) {
        // Interleaving puts the first neighbours of both pixels into the lower half and the second
        // ones into the upper half, ready to be mixed with each other. The load below takes two
        // entries of parts at once.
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
        // Expects two triangles that share the diagonal from a to c, with indices such as 0 1 2 0
        // 2 3. Quads in another order are still drawn, but as shapes.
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
        // Position and picture are swapped together, so a mirrored quad stays mirrored: left is
        // then at most right, while u0 may be greater than u1.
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
    // Edges are rounded to whole pixels, so quads that share an edge meet without gap or overlap.
    // One from 10.4 to 20.6 fills the pixels 10 to 20.
    auto whole = [](float x) { return static_cast<int>(std::floor(x + 0.5f)); };
    Box place{whole(quad.left), whole(quad.top), whole(quad.right), whole(quad.bottom)};
    Box seen = place.intersection(clip);
    // A quad that rounds to no width or height ends here, before the steps are divided by it.
    if (seen.empty() || quad.color.a == 0) return;
    Tint tint(quad.color);
    int count = seen.right - seen.left;
    float stepX = (quad.u1 - quad.u0) / static_cast<float>(place.right - place.left);
    float stepY = (quad.v1 - quad.v0) / static_cast<float>(place.bottom - place.top);

    // One pixel of the sheet for each of the target, starting on a whole one. A mirrored quad has
    // a step of -1 and goes the longer way.
    auto oneToOne = [](float step, float start) {
        return std::abs(step - 1) < 1e-4f && std::abs(start - std::round(start)) < 0.01f;
    };
    if (oneToOne(stepX, quad.u0) && oneToOne(stepY, quad.v0)) {
        // What the clip cuts off at the left and top is skipped on the sheet too: a quad at 10
        // that is seen from 15 on, with u0 at 32, starts at 37.
        int u = whole(quad.u0) + seen.left - place.left, v = whole(quad.v0) + seen.top - place.top;
        for (int y = seen.top; y < seen.bottom; y++)
            layOver(target.row(y) + seen.left, sheet.row(v + y - seen.top) + u, count, tint);
        return;
    }
    // Stretched: each row is mixed from two rows of the sheet, then spread along x.
    float lowU = std::min(quad.u0, quad.u1), highU = std::max(quad.u0, quad.u1);
    float lowV = std::min(quad.v0, quad.v1), highV = std::max(quad.v0, quad.v1);
    // The pixels of the sheet that belong to the quad; mixing stays within them, so that
    // neighbours on the sheet don't show at its edges. From 32 to 64 these are 32 to 63.
    int firstU = std::clamp(static_cast<int>(lowU), 0, sheet.width - 1);
    int lastU = std::clamp(static_cast<int>(std::ceil(highU)) - 1, firstU, sheet.width - 1);
    int firstV = std::clamp(static_cast<int>(lowV), 0, sheet.height - 1);
    int lastV = std::clamp(static_cast<int>(std::ceil(highV)) - 1, firstV, sheet.height - 1);
    // Kept between the calls to save allocations, which means that only one thread may draw at a
    // time.
    static std::vector<uint32_t> across, line;
    static Places places;
    // One more than the pixels used, for the copy of the last one below.
    across.resize(static_cast<size_t>(lastU - firstU + 2));
    line.resize(static_cast<size_t>(count));
    if (firstU == lastU && firstV == lastV) { // a plain colour
        // The colour is tinted here once, so the rows are laid over with plain white.
        std::ranges::fill(line, tint(sheet.row(firstV)[firstU]));
        for (int y = seen.top; y < seen.bottom; y++)
            layOver(target.row(y) + seen.left, line.data(), count, Tint({255, 255, 255, 255}));
        return;
    }
    places.first.clear();
    places.parts.clear();
    for (int x = seen.left; x < seen.right; x++) {
        // Measured from the middle of one pixel to the middle of another. When 4 pixels are
        // stretched to 8, the step is 0.5 and the first places are -0.25, 0.25 and 0.75; the
        // negative one is clamped to 0.
        float u = quad.u0 + (static_cast<float>(x - place.left) + 0.5f) * stepX - 0.5f;
        places.add(std::clamp(u - static_cast<float>(firstU), 0.f, static_cast<float>(lastU - firstU)));
    }
    int before = -1;
    for (int y = seen.top; y < seen.bottom; y++) {
        float v = quad.v0 + (static_cast<float>(y - place.top) + 0.5f) * stepY - 0.5f;
        int fixed =
            static_cast<int>(std::clamp(v, static_cast<float>(firstV), static_cast<float>(lastV)) * 256);
        // Rows that fall on the same 256th of the sheet look the same, so the line is used again.
        // The -1 makes the first row differ.
        if (fixed != before) {
            before = fixed;
            const uint32_t* a = sheet.row(fixed >> 8) + firstU;
            // At the lower edge the last row is mixed with itself instead of the one below the
            // quad's picture.
            const uint32_t* b = sheet.row(std::min((fixed >> 8) + 1, lastV)) + firstU;
            auto part = static_cast<uint32_t>(fixed & 255);
            int wide = lastU - firstU + 1;
            mixRows(a, b, wide, part, across.data());
            // Gives stretchRow() a second neighbour for the last pixel.
            across[static_cast<size_t>(wide)] = across[static_cast<size_t>(wide) - 1];
            stretchRow(across.data(), places, line.data());
        }
        layOver(target.row(y) + seen.left, line.data(), count, tint);
    }
}

void drawAll(MemorySheet& target, const Box& clip, const MemorySheet& sheet,
             const std::vector<SDL_Vertex>& vertices, const std::vector<int>& indices)
{
    const SDL_Vertex* v = vertices.data();
    Shape shape;
    // Goes strictly in the order of the indices, as later triangles cover earlier ones. take()
    // answers how many indices it used up, and a shape without corners is skipped.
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
        // Opens the clip to the whole target, which therefore has to be set before.
        setClip(nullptr);
    }

    void size(int& width, int& height) const override
    {
        // This can be ahead of the frame, which takes the window's new size only when it becomes
        // the target again.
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
        // Pixels pass through the same conversion as the colour in clear(), so both lie on the
        // sheet in one form.
        for (int row = 0; row < pixels.height; row++)
            std::transform(&pixels.argb[static_cast<size_t>(row) * static_cast<size_t>(pixels.width)],
                           &pixels.argb[static_cast<size_t>(row) * static_cast<size_t>(pixels.width)] +
                               pixels.width,
                           to.row(y + row) + x, multiplied);
        to.noteColors({x, y, x + pixels.width, y + pixels.height});
    }

    void setTarget(TextureSheet* to) override
    {
        // Only here does the frame follow the window, before anything is drawn on it, so its size
        // can't change in the middle of a picture.
        if (!to && window) follow();
        target = to ? static_cast<MemorySheet*>(to) : &frame;
        target->forgetColors();
        // A clip left from a larger target would reach beyond this one.
        setClip(nullptr);
    }

    void clear(SDL_Color c) override
    {
        uint32_t color = multiplied(static_cast<uint32_t>(c.a) << 24 | static_cast<uint32_t>(c.r) << 16 |
                                    static_cast<uint32_t>(c.g) << 8 | c.b);
        // Fills the whole target, whatever the clip is.
        std::fill_n(target->row(0), target->size(), color);
    }

    void setClip(const SDL_Rect* area) override
    {
        clip = {0, 0, target->width, target->height};
        // The cut with the target keeps drawing inside its memory: an area at x = -5 with a width
        // of 20 leaves 0 to 15.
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
        // Gets the shapes of the whole call together, which is why none is drawn before all are
        // gathered.
        soften(shapes);
        for (const Shape& shape : shapes)
            drawShape(*target, clip, static_cast<const MemorySheet&>(sheet), shape);
    }

    Pixels read() override
    {
        // Reads the frame, even while another sheet is the target.
        Pixels out(frame.width, frame.height);
        std::copy_n(frame.row(0), frame.size(), out.argb.begin());
        return out;
    }

    void present() override
    {
        // Asked for each time, because a surface is no longer valid once its window has changed
        // size. Until the frame has followed, only the part that both have in common is copied.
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
        // Assigned in place, so pointers to the frame stay good, but its old pixels are gone.
        frame = MemorySheet(width, height);
        setClip(nullptr);
    }
};

} // namespace

std::unique_ptr<Renderer> makeMemoryRenderer(int width, int height, SDL_Window* window)
{
    return std::make_unique<MemoryRenderer>(width, height, window);
}
