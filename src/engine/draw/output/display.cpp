#include "engine/draw/output/display.h"

#include "engine/base/log.h"
#include "engine/draw/output/painter.h"
#include "engine/scene/search.h"
#include "engine/scene/world.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fstream>

namespace {

Display* only = nullptr;

// Cameras and canvases are changed by setting their fields, which tells nobody: this number is another one
// then.
size_t arrangement()
{
    size_t all = 0;
    auto add = [&all](auto... values) {
        ((all = all * 1000003 ^ std::hash<decltype(values)>()(values)), ...);
    };
    for (auto* c : findObjects<Camera>()) {
        add(c->halfHeight, c->depth, c->clears, c->background.r, c->background.g, c->background.b,
            c->background.a);
        for (const auto& layer : c->layers) add(layer);
    }
    for (auto* c : findObjects<Canvas>()) add(c->camera.get(), c->ownSorting, c->order, c->sortingLayer);
    for (auto* c : findObjects<ClipRect>())
        add(c->margins.left, c->margins.top, c->margins.right, c->margins.bottom);
    return all;
}

} // namespace

Display* Display::current() { return only; }

Display::Display(const Options& options)
{
    only = this;
    waits = lazy = options.hidden;
    if (!options.hidden) {
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0)
            window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                      options.width, options.height,
                                      SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (!window) {
            logError(std::string("No window can be opened: ") + SDL_GetError());
            return;
        }
        SDL_SetWindowMinimumSize(window, 270, 480);
        SDL_AddEventWatch(&Display::watch, this);
    }
    use(makeRenderer(options.width, options.height));
}

Display::Display(std::unique_ptr<Renderer> renderer) : waits(true)
{
    only = this;
    use(std::move(renderer));
}

Display::~Display()
{
    painter.reset();
    textures.reset();
    renderer.reset();
    if (window) {
        SDL_DelEventWatch(&Display::watch, this);
        SDL_DestroyWindow(window);
    }
    if (only == this) only = nullptr;
}

std::unique_ptr<Renderer> Display::makeRenderer(int width, int height) const
{
    auto made = window ? makeProcessorRenderer(window) : nullptr;
    return made ? std::move(made) : makeMemoryRenderer(width, height, window);
}

void Display::use(std::unique_ptr<Renderer> fresh)
{
    painter.reset();
    textures.reset();
    renderer = std::move(fresh);
    textures = std::make_unique<TextureStore>(*renderer);
    painter = std::make_unique<Painter>(*renderer, *textures);
    noticeSize();
}

void Display::setSize(int width, int height)
{
    if (window)
        SDL_SetWindowSize(window, width, height);
    else
        use(makeRenderer(width, height));
    noticeSize();
}

void Display::noticeSize()
{
    int width = 0, height = 0;
    if (renderer) renderer->size(width, height);
    if (width < 1 || height < 1) return;
    Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    if (size == Screen::size()) return;
    Screen::setSize(size);
    resized(size);
}

int Display::watch(void* self, SDL_Event* event)
{
    auto& display = *static_cast<Display*>(self);
    auto* world = World::exists();
    if (event->type == SDL_WINDOWEVENT && event->window.windowID == SDL_GetWindowID(display.window)) {
        if (event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED) display.noticeSize();
        if (world) world->needsDrawing = true; // it may have been covered
    }
    if (event->type == SDL_RENDER_DEVICE_RESET || event->type == SDL_RENDER_TARGETS_RESET) {
        display.textures->forget();
        if (world) world->needsDrawing = true;
    }
    return 0;
}

bool Display::draw()
{
    auto& world = World::current();
    size_t now = arrangement();
    if (!renderer || (!world.needsDrawing && !unsettled && now == lastArrangement)) return false;
    world.needsDrawing = false;
    lastArrangement = now;
    if (++drawn % 60 == 0) Picture::releaseUnused();
    // Nobody sees a hidden frame until its pixels are asked for; only frosted glass must have looked in time.
    if (lazy && !painter->glassWantsFrame()) return true;
    paint();
    renderer->present();
    return true;
}

void Display::paint()
{
    // A player rather sees a picture a moment late than a frame that hangs.
    unsettled = !painter->paint(waits ? 60 : 0.02);
}

// ----------------------------------------------------------------------------------------- finished frames

Pixels Display::pixels()
{
    if (!renderer) return {};
    for (int tries = 0; tries < 3; tries++) {
        paint();
        if (!unsettled) break;
    }
    Pixels frame = renderer->read();
    for (auto& pixel : frame.argb) pixel |= 0xff000000;
    return frame;
}

std::string encodePng(const Pixels& pixels)
{
    auto* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.argb.data()), pixels.width,
                                           pixels.height, 32, pixels.width * 4, SDL_PIXELFORMAT_ARGB8888);
    std::string bytes(pixels.argb.size() * 4 + pixels.argb.size() / 100 + 4096, '\0');
    auto* out = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    bool written = surface && out && IMG_SavePNG_RW(surface, out, 0) == 0;
    bytes.resize(written ? static_cast<size_t>(SDL_RWtell(out)) : 0);
    if (!written) logError(std::string("The frame can't be written as PNG: ") + SDL_GetError());
    if (out) SDL_RWclose(out);
    SDL_FreeSurface(surface);
    return bytes;
}

std::string Display::png() { return encodePng(pixels()); }

bool Display::savePng(const std::string& path)
{
    std::string bytes = png();
    std::ofstream file(path, std::ios::binary);
    file << bytes;
    file.close();
    if (bytes.empty() || !file) {
        logError("The picture " + path + " can't be written");
        return false;
    }
    return true;
}
