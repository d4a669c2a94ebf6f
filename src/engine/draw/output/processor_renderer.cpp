/*
 * Carries out the renderer interface with SDL's render API, where each sheet wraps one SDL texture
 * and calls pass almost straight through. The factory at the end accepts a driver only if it is
 * accelerated, can draw to textures and isn't OpenGL emulated on the CPU; otherwise it returns
 * null, and the caller has to choose another backend.
 */
#include "engine/base/log.h"
#include "engine/draw/output/renderer.h"

#include <SDL.h>
#include <string_view>

namespace {

// Sheets must go before their renderer, because SDL_DestroyRenderer frees its textures as well.
struct ProcessorSheet : TextureSheet {
    SDL_Texture* texture = nullptr;
    ~ProcessorSheet() override { SDL_DestroyTexture(texture); }
};

SDL_Texture* textureOf(const TextureSheet& sheet)
{
    // The cast is unchecked, so only sheets made by this backend may be passed in.
    return static_cast<const ProcessorSheet&>(sheet).texture;
}

class ProcessorRenderer : public Renderer {
public:
    explicit ProcessorRenderer(SDL_Renderer* renderer) : renderer(renderer) {}
    ~ProcessorRenderer() override { SDL_DestroyRenderer(renderer); }

    void size(int& width, int& height) const override
    {
        SDL_GetRendererOutputSize(renderer, &width, &height);
    }

    std::unique_ptr<TextureSheet> makeSheet(int width, int height, Use use) override
    {
        auto made = std::make_unique<ProcessorSheet>();
        made->width = width;
        made->height = height;
        made->texture = SDL_CreateTexture(
            renderer, SDL_PIXELFORMAT_ARGB8888,
            use == Use::Target ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height);
        if (!made->texture) {
            logError(std::string("There is no room for more pixels: ") + SDL_GetError());
            return nullptr;
        }
        // This mode multiplies the colour by alpha while drawing, which fits pixels whose colours
        // aren't multiplied beforehand.
        SDL_SetTextureBlendMode(made->texture, SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(made->texture, SDL_ScaleModeLinear);
        return made;
    }

    void update(TextureSheet& sheet, int x, int y, const Pixels& pixels) override
    {
        SDL_Rect place{x, y, pixels.width, pixels.height};
        // The last argument is the length of a row in bytes: 4 for each pixel, so 40 for a width
        // of 10.
        SDL_UpdateTexture(textureOf(sheet), &place, pixels.argb.data(), pixels.width * 4);
    }

    void setTarget(TextureSheet* target) override
    {
        SDL_SetRenderTarget(renderer, target ? textureOf(*target) : nullptr);
    }

    void clear(SDL_Color c) override
    {
        SDL_SetRenderDrawColor(renderer, c.r, c.g, c.b, c.a);
        // SDL ignores the clip here, and the colour replaces what was there, alpha included,
        // instead of being blended.
        SDL_RenderClear(renderer);
    }

    void setClip(const SDL_Rect* area) override { SDL_RenderSetClipRect(renderer, area); }

    void draw(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
              const std::vector<int>& indices) override
    {
        SDL_RenderGeometry(renderer, textureOf(sheet), vertices.data(), static_cast<int>(vertices.size()),
                           indices.data(), static_cast<int>(indices.size()));
    }

    Pixels read() override
    {
        int width, height;
        size(width, height);
        Pixels frame(width, height);
        // SDL reads from the current target, and the frame's content is undefined once it has been
        // presented, so this has to come before present. After an error the bitmap is still
        // returned at full size.
        if (SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, frame.argb.data(), width * 4) !=
            0)
            logError(std::string("The frame can't be read: ") + SDL_GetError());
        return frame;
    }

    void present() override { SDL_RenderPresent(renderer); }

private:
    SDL_Renderer* renderer;
};

// Without a GPU, OpenGL is emulated on the CPU, at many times the cost of our own software renderer.
bool isEmulated(const SDL_RendererInfo& info)
{
    // Other drivers have no OpenGL context that could be asked. The function is looked up at run
    // time, and if it isn't found the driver counts as real.
    if (!std::string_view(info.name).starts_with("opengl")) return false;
    constexpr unsigned rendererName = 0x1F01; // GL_RENDERER
    const auto ask = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    const char* name = ask ? ask(rendererName) : nullptr;
    return name && (SDL_strstr(name, "llvmpipe") || SDL_strstr(name, "softpipe"));
}

} // namespace

std::unique_ptr<Renderer> makeProcessorRenderer(SDL_Window* window)
{
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    auto* made = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    SDL_RendererInfo info;
    // The order matters: the later checks read info, which is filled only if the first call
    // succeeds.
    if (made && (SDL_GetRendererInfo(made, &info) != 0 || info.flags & SDL_RENDERER_SOFTWARE ||
                 !(info.flags & SDL_RENDERER_TARGETTEXTURE) || isEmulated(info))) {
        // SDL allows one renderer for each window, so a rejected one has to be destroyed before
        // another can be made.
        SDL_DestroyRenderer(made);
        made = nullptr;
    }
    // Else the same driver would be asked to show the frames that were drawn in memory. On Wayland it has to.
    if (!made && std::string_view(SDL_GetCurrentVideoDriver()) != "wayland")
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    return made ? std::make_unique<ProcessorRenderer>(made) : nullptr;
}
