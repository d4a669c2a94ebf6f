#pragma once

#include "engine/draw/output/texture.h"

#include <SDL_render.h>
#include <memory>

// A texture as the renderer holds it: pixels to draw from, or a render target to draw on.
struct TextureSheet {
    int width = 0, height = 0;
    virtual ~TextureSheet() = default;
};

// The interface of the rendering backends: it holds sheets of pixels and draws textured triangles. One draws
// with the GPU. The other is a software renderer on the CPU; it is for tests, for off-screen screenshots, and
// for computers without a GPU.
class Renderer {
public:
    enum class Use { Source, Target };

    virtual ~Renderer() = default;
    virtual void size(int& width, int& height) const = 0; // of the frame
    // None, with an error line, when there is no room for it.
    virtual std::unique_ptr<TextureSheet> makeSheet(int width, int height, Use use = Use::Source) = 0;
    virtual void update(TextureSheet& sheet, int x, int y, const Pixels& pixels) = 0;

    // Where the following is drawn; none: the frame.
    virtual void setTarget(TextureSheet* target) = 0;
    virtual void clear(SDL_Color color) = 0;
    virtual void setClip(const SDL_Rect* area) = 0; // none: everywhere
    // Positions in pixels from the top left, texture coordinates from 0 to 1.
    virtual void draw(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
                      const std::vector<int>& indices) = 0;
    // The same for what stands aslant, one graphic at a time, with smooth edges. Where the processor sees to
    // that, or nothing does, it may be drawn together with all else.
    virtual bool smoothsEdges() const { return false; }
    virtual void drawSmooth(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
                            const std::vector<int>& indices)
    {
        draw(sheet, vertices, indices);
    }

    virtual Pixels read() = 0; // the frame
    virtual void present() = 0;
};

// With the graphics processor; none if there is no usable one.
std::unique_ptr<Renderer> makeProcessorRenderer(SDL_Window* window);
// In memory; shown in the window, if there is one.
std::unique_ptr<Renderer> makeMemoryRenderer(int width, int height, SDL_Window* window = nullptr);
