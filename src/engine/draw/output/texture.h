#pragma once

#include "engine/base/values/vec.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

class Renderer;
struct TextureSheet; // of a renderer

// A bitmap in rows from the top: 0xAARRGGBB, colours not multiplied by alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> argb;

    Pixels() = default;
    Pixels(int width, int height)
        : width(width), height(height), argb(static_cast<size_t>(width) * static_cast<size_t>(height))
    {}
    uint32_t& at(int x, int y)
    {
        return argb[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
    }
    uint32_t at(int x, int y) const { return const_cast<Pixels*>(this)->at(x, y); }
    // Gives invisible pixels the colour of their neighbours, so that no edge turns dark when it is stretched.
    void spreadColors();
};

// A texture for triangles: a picture rasterised at one size, or a glyph. It knows how to paint itself and
// lives as long as the program; its pixels come when it is first drawn and may be let go again.
struct Texture {
    int width = 0, height = 0;
    std::function<Pixels()> paint; // may run on another thread if it is slow
    bool slow = false;
    const Texture* standIn = nullptr; // the same thing at another size, shown until the pixels are there

    // --- of the texture store
    TextureSheet* sheet = nullptr;
    float left = 0, top = 0, right = 0, bottom = 0; // place on the sheet, 0 to 1
    int64_t lastUse = 0;
    bool painting = false, outdated = false, ownSheet = false;
};

// Makes one that stays.
Texture* newTexture(int width, int height, std::function<Pixels()> paint, bool slow);

// The texture cache of the renderer. Small textures share sheets (atlases), so that drawing rarely changes
// from one to another; large ones are painted on threads of their own, and those not seen for longest go when
// it gets full.
class TextureStore {
public:
    explicit TextureStore(Renderer& renderer);
    ~TextureStore();

    void beginFrame() { frame++; }
    // Sees to it that the pixels are there or on their way.
    const Texture* use(const Texture& texture);
    // What to draw now, with its pixels on a sheet; none if nothing is there yet.
    const Texture* shown(const Texture& texture) const;
    // Counts how often all sheets were given up, as happens when they are full.
    int timesForgotten() const { return losses; }
    // Another number whenever pixels have come onto a sheet or left one.
    int revision() const { return changes; }
    // Waits for what is being painted, and takes it over. Answers whether all is there.
    bool finish(double seconds);
    // Everything has to come anew: the renderer lost it.
    void forget();
    TextureSheet* white() const { return whitePixel.get(); }

private:
    struct Shared;
    struct Painters;
    Renderer& renderer;
    std::unique_ptr<TextureSheet> whitePixel;
    std::vector<std::unique_ptr<Shared>> sheets;
    std::vector<Texture*> large;
    std::unique_ptr<Painters> painters;
    int64_t frame = 0;
    int losses = 0, changes = 0;
    size_t largeBytes = 0;

    void take(Texture& texture, Pixels pixels);
    bool placeOnSheet(Texture& texture);
    void makeRoom();
    void drop(Texture& texture);
};
