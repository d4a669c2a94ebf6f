/*
 * Wears away a private copy of a picture by lowering the alpha of its pixels. The copy is made at
 * the first drawing or erasing and lives until another picture is set. Strokes change the copy,
 * mark its texture as outdated and ask for a rebuild; the texture then fetches the pixels through
 * a function that points into the copy. Running sums of alpha tell the erased share without
 * looking at the pixels again.
 */
#include "engine/draw/scratch_surface.h"

#include "engine/draw/output/texture.h"

// The pixels that are left of the picture.
struct ScratchSurface::Cover {
    Pixels pixels;
    std::vector<uint8_t> original; // its alpha
    Texture* texture = nullptr;
    uint64_t before = 0, left = 0; // all alpha there was and is
};

ScratchSurface::ScratchSurface() = default;

ScratchSurface::~ScratchSurface()
{
    // The texture's function holds a bare pointer to the cover, so it has to go before the cover
    // does.
    if (cover) cover->texture->paint = {};
}

void ScratchSurface::setPicture(Picture* picture)
{
    shown = picture;
    if (cover) cover->texture->paint = {};
    cover.reset();
    rebuild();
}

void ScratchSurface::prepare()
{
    // An existing cover is left alone, or each rebuild would undo the erasing.
    if (cover || !shown) return;
    int width = static_cast<int>(shown->size().x), height = static_cast<int>(shown->size().y);
    if (width < 1 || height < 1) return;
    cover = std::make_unique<Cover>();
    cover->pixels = Pixels(width, height);
    auto bytes = shown->pixels(0, 0, width, height);
    const uint8_t* from = bytes.data();
    // The picture's rows come from the bottom up and the cover's run from the top down, so the
    // first row read goes to the last one here, turned from RGBA bytes into ARGB words.
    for (int y = height - 1; y >= 0; y--)
        for (int x = 0; x < width; x++, from += 4)
            cover->pixels.at(x, y) = static_cast<uint32_t>(from[3]) << 24 |
                                     static_cast<uint32_t>(from[0]) << 16 |
                                     static_cast<uint32_t>(from[1]) << 8 | from[2];
    for (uint32_t pixel : cover->pixels.argb) {
        cover->original.push_back(static_cast<uint8_t>(pixel >> 24));
        cover->before += pixel >> 24;
    }
    cover->left = cover->before;
    cover->texture = newTexture(
        width, height, [own = cover.get()] { return own->pixels; }, false);
}

// Needs a cover; the callers have made sure of one.
void ScratchSurface::changed()
{
    cover->texture->outdated = true;
    rebuild();
}

void ScratchSurface::erase(Vec2 local, float size) { eraseAlong(local, local, size); }

void ScratchSurface::eraseAlong(Vec2 from, Vec2 to, float size)
{
    prepare();
    Rect area = transform().rect();
    if (!cover || area.width <= 0 || area.height <= 0 || size <= 0) return;
    auto& pixels = cover->pixels;
    Vec2 scale{static_cast<float>(pixels.width) / area.width,
               static_cast<float>(pixels.height) / area.height};
    // From local units with y up to pixels with y down, counted from the top left corner of the
    // rectangle.
    auto place = [&](Vec2 at) { return Vec2{(at.x - area.x) * scale.x, (area.top() - at.y) * scale.y}; };
    Vec2 a = place(from), b = place(to), way = b - a;
    // Sizes follow the horizontal scale: 200 pixels shown 100 units wide make a size of 10 a
    // radius of 10 pixels.
    float radius = std::max(1.f, size * scale.x / 2), length = way.x * way.x + way.y * way.y;
    auto inside = [](float x, int end) { return std::clamp(static_cast<int>(std::floor(x)), 0, end); };
    int left = inside(std::min(a.x, b.x) - radius - 1, pixels.width);
    int right = inside(std::max(a.x, b.x) + radius + 2, pixels.width);
    int top = inside(std::min(a.y, b.y) - radius - 1, pixels.height);
    int bottom = inside(std::max(a.y, b.y) + radius + 2, pixels.height);
    for (int y = top; y < bottom; y++)
        for (int x = left; x < right; x++) {
            Vec2 at{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
            // Finds the nearest point of the stroke as a share of its way. A single spot has
            // length 0 and must not be divided by.
            float along = length > 0 ? ((at.x - a.x) * way.x + (at.y - a.y) * way.y) / length : 0;
            float distance = (at - (a + way * std::clamp(along, 0.f, 1.f))).length();
            // The rim is one pixel wide: nothing stays up to half a pixel inside the radius, all
            // stays from half a pixel outside, and an alpha of 200 right on it becomes 100. The
            // factor works on what is left, so repeated strokes wear the rim down further.
            float stays = std::clamp(distance - radius + 0.5f, 0.f, 1.f);
            uint32_t& pixel = pixels.at(x, y);
            uint32_t before = pixel >> 24, after = static_cast<uint32_t>(static_cast<float>(before) * stays);
            cover->left -= before - after;
            pixel = (pixel & 0xffffff) | after << 24;
        }
    changed();
}

void ScratchSurface::eraseAll()
{
    prepare();
    if (!cover) return;
    for (auto& pixel : cover->pixels.argb) pixel &= 0xffffff;
    cover->left = 0;
    changed();
}

void ScratchSurface::restore()
{
    if (!cover) return;
    // Erasing leaves the colours in place, so putting back the alpha is enough.
    for (size_t i = 0; i < cover->original.size(); i++)
        cover->pixels.argb[i] = (cover->pixels.argb[i] & 0xffffff) | static_cast<uint32_t>(cover->original[i])
                                                                         << 24;
    cover->left = cover->before;
    changed();
}

float ScratchSurface::erasedShare() const
{
    // Nothing counts as erased without a cover or for a wholly transparent picture, which also
    // avoids dividing by zero.
    return cover && cover->before > 0
               ? 1 - static_cast<float>(static_cast<double>(cover->left) / static_cast<double>(cover->before))
               : 0;
}

bool ScratchSurface::erasedAt(Vec2 local) const
{
    Rect area = transform().rect();
    if (!cover || !area.contains(local)) return false;
    int x = static_cast<int>((local.x - area.x) / area.width * static_cast<float>(cover->pixels.width));
    int y = static_cast<int>((area.top() - local.y) / area.height * static_cast<float>(cover->pixels.height));
    // Points on the right or lower edge would land one pixel outside without the limit. Places
    // where the picture itself is mostly transparent count as erased too.
    return cover->pixels.at(std::min(x, cover->pixels.width - 1), std::min(y, cover->pixels.height - 1)) >>
           24 < 128;
}

void ScratchSurface::build(Mesh& mesh)
{
    prepare();
    if (cover) mesh.addQuad(transform().rect(), {0, 0, 1, 1}, color(), cover->texture);
}
