/*
 * Opens a window or a picture in memory, keeps a renderer, a texture store and a painter for it,
 * and paints a frame when one is due. use() replaces the three together: at the start, for a new
 * size without a window, and on the move into a window. draw() decides whether anything has
 * changed, paint() runs the painter and notes whether it finished, and the renderer's present()
 * brings the frame out. Sizes arrive through watch(), setSize() and use() and end in noticeSize(),
 * which tells Screen before the listeners. The functions at the end hand out finished frames.
 */
#include "engine/draw/output/display.h"

#include "engine/base/log.h"
#include "engine/draw/output/painter.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/search.h"
#include "engine/scene/world.h"

#include <SDL.h>
#include <SDL_image.h>
#include <cmath>
#include <fstream>

namespace {

Display* only = nullptr;

// Cameras and canvases are changed by setting their fields, which tells nobody: this number is another one
// then.
size_t arrangement()
{
    size_t all = 0;
    // Multiplying before each xor makes the order count, so two canvases that swap their values
    // generally give another number too.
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

// On X11 a window is measured in pixels, and only this setting tells how large the player wants to see
// things.
double desktopScale()
{
    // The video subsystem has to run by now, or there is no driver name to compare.
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return 1;
    void* const library = SDL_LoadObject("libX11.so.6"); // as SDL does, which doesn't link it either
    const auto open = reinterpret_cast<void* (*)(const char*)>(SDL_LoadFunction(library, "XOpenDisplay"));
    const auto close = reinterpret_cast<int (*)(void*)>(SDL_LoadFunction(library, "XCloseDisplay"));
    const auto setting = reinterpret_cast<char* (*)(void*, const char*, const char*)>(
        SDL_LoadFunction(library, "XGetDefault"));
    void* const screen = open && close && setting ? open(nullptr) : nullptr;
    const char* const dotsPerInch = screen ? setting(screen, "Xft", "dpi") : nullptr;
    // 144 dots per inch give 1.5. Without the setting it stays 1, and odd values end between 1 and
    // 4.
    const double scale = dotsPerInch ? SDL_atof(dotsPerInch) / 96 : 1;
    if (screen) close(screen);
    SDL_UnloadObject(library);
    return std::clamp(scale, 1., 4.);
}

// The middle of what the desktop's bars leave free, in the wanted shape and at most the wanted size. The
// desktop puts the title bar at that place and the picture below it.
SDL_Rect placeOnScreen(int width, int height, double zoom)
{
    // Their true sizes aren't known before the window stands.
    const int titleBar = int(std::lround(40 * zoom)), frame = int(std::lround(8 * zoom));
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height};
    // With 1366 x 768 free at zoom 1, the room is 1350 x 720. A wanted 540 x 960 is then scaled by
    // 0.75 to 405 x 720 and stands at x = 8 + (1350 - 405) / 2 = 480. The 1.0 in the list keeps a
    // window from growing on a large screen.
    room = {room.x + frame, room.y, room.w - 2 * frame, room.h - titleBar - frame};
    const double scale = std::min({1.0, double(room.w) / width, double(room.h) / height});
    width = int(std::lround(width * scale));
    height = int(std::lround(height * scale));
    return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}

SDL_Window* openWindow(const Display::Options& options)
{
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // this is one window among others
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");           // coming back with a click is a click too
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
    // Where it finds no screen, SDL falls back on one that nobody sees. That is only right when asked for.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    const char* const asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    // An empty hint counts as not asked.
    if ((driver == "offscreen" || driver == "dummy" || driver == "evdev") && !(asked && *asked)) {
        SDL_SetError("there is no screen");
        return nullptr;
    }
    const double scale = desktopScale();
    const SDL_Rect place = placeOnScreen(int(std::lround(options.width * scale)),
                                         int(std::lround(options.height * scale)), scale);
    SDL_Window* window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h,
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    // A window that had to shrink below 270 x 480 takes its own size as the minimum, or it would
    // be forced to grow again.
    if (window) SDL_SetWindowMinimumSize(window, std::min(270, place.w), std::min(480, place.h));
    return window;
}

} // namespace

Display* Display::current() { return only; }

Display::Display(const Options& options)
{
    only = this;
    waits = lazy = options.hidden;
    if (!options.hidden) {
        window = openWindow(options);
        if (!window) {
            logError(std::string("No window can be opened: ") + SDL_GetError());
            return;
        }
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
    // The painter was made from the textures and the renderer, and the textures from the renderer,
    // so they go in the reverse order. The window goes last, because the renderer draws into it.
    painter.reset();
    textures.reset();
    renderer.reset();
    if (window) {
        SDL_DelEventWatch(&Display::watch, this);
        SDL_DestroyWindow(window);
    }
    // A display made later has taken the place over and keeps it.
    if (only == this) only = nullptr;
}

std::unique_ptr<Renderer> Display::makeRenderer(int width, int height) const
{
    auto made = window ? makeProcessorRenderer(window) : nullptr;
    // The surface is asked for only after the graphics processor was refused, as SDL doesn't let a
    // window have both. The memory renderer then copies its frames onto that surface.
    if (!made && window && !SDL_GetWindowSurface(window)) {
        logError(std::string("Nothing can be drawn in the window: ") + SDL_GetError());
        return nullptr;
    }
    return made ? std::move(made) : makeMemoryRenderer(width, height, window);
}

void Display::use(std::unique_ptr<Renderer> fresh)
{
    // What holds on to the old renderer has to go before it is replaced. Given none, the display
    // stays without painter and textures, and open() answers false.
    painter.reset();
    textures.reset();
    renderer = std::move(fresh);
    if (!renderer) return;
    textures = std::make_unique<TextureStore>(*renderer);
    painter = std::make_unique<Painter>(*renderer, *textures);
    noticeSize();
}

bool Display::moveToProcessor()
{
    if (window || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const Vec2 size = Screen::size();
    SDL_Window* opened = SDL_CreateWindow("", 0, 0, int(size.x), int(size.y), SDL_WINDOW_RESIZABLE);
    auto made = opened ? makeProcessorRenderer(opened) : nullptr;
    // Up to here nothing of the display has changed, so after a failure it goes on with its old
    // renderer.
    if (!made) {
        if (opened) SDL_DestroyWindow(opened);
        return false;
    }
    window = opened;
    SDL_AddEventWatch(&Display::watch, this);
    // Textures and painter are made anew with it. waits and lazy stay as they were, so frames are
    // still painted on demand.
    use(std::move(made));
    return true;
}

void Display::setSize(int width, int height)
{
    if (window)
        SDL_SetWindowSize(window, width, height);
    else
        use(makeRenderer(width, height));
    if (window && lazy) renderer->present(); // only then does the processor's picture take the new size
    noticeSize();
}

void Display::setIcon(const Picture& picture)
{
    if (!window) return;
    const int width = int(picture.size().x), height = int(picture.size().y);
    const std::vector<uint8_t> upwards = picture.pixels(0, 0, width, height);
    std::vector<uint8_t> rgba;
    // The picture's rows come from the bottom up and SDL wants them from the top down, so they are
    // copied from the last to the first.
    for (auto row = upwards.end(); row != upwards.begin(); row -= width * 4)
        rgba.insert(rgba.end(), row - width * 4, row);
    // The surface only borrows these bytes, so rgba has to outlive it.
    auto* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

void Display::noticeSize()
{
    int width = 0, height = 0;
    if (renderer) renderer->size(width, height);
    // Without a real size, Screen keeps the last one.
    if (width < 1 || height < 1) return;
    Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    if (size == Screen::size()) return;
    // Set before the event is sent, so that listeners who ask Screen find the new size.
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
    // After these events the contents of textures can be lost, so the store is told and the next
    // draw() paints again.
    if (event->type == SDL_RENDER_DEVICE_RESET || event->type == SDL_RENDER_TARGETS_RESET) {
        display.textures->forget();
        if (world) world->needsDrawing = true;
    }
    // SDL ignores what a watch returns.
    return 0;
}

bool Display::draw()
{
    auto& world = World::current();
    size_t now = arrangement();
    if (!renderer || (!world.needsDrawing && !unsettled && now == lastArrangement)) return false;
    // Cleared before painting, so that a change made meanwhile asks for the next frame.
    world.needsDrawing = false;
    lastArrangement = now;
    // Only frames that were due are counted, so a still scene releases nothing.
    if (++drawn % 60 == 0) Picture::releaseUnused();
    // Nobody sees a hidden frame until its pixels are asked for; only frosted glass must have looked in time.
    if (lazy && !painter->glassWantsFrame()) return true;
    paint();
    renderer->present();
    return true;
}

// When the painter answers false, unsettled makes draw() paint again on its next call, even if
// nothing has changed since.
void Display::paint()
{
    // A player rather sees a picture a moment late than a frame that hangs.
    unsettled = !painter->paint(waits ? 60 : 0.02);
}

// ----------------------------------------------------------------------------------------- finished frames

Pixels Display::pixels()
{
    if (!renderer) return {};
    // After three tries the frame is taken as it is, finished or not.
    for (int tries = 0; tries < 3; tries++) {
        paint();
        if (!unsettled) break;
    }
    Pixels frame = renderer->read();
    // The alpha that blending left in the frame would show up as holes in a saved picture.
    for (auto& pixel : frame.argb) pixel |= 0xff000000;
    return frame;
}

Pixels Display::enlarged(int factor)
{
    if (factor <= 1) return pixels();
    const Vec2 usual = Screen::size(), large = usual * static_cast<float>(factor);
    // A renderer of its own needs textures and a painter of its own, and those of the display stay
    // untouched. With factor 2, a screen of 540 x 960 is painted on 1080 x 1920.
    const auto sheet = makeMemoryRenderer(static_cast<int>(large.x), static_cast<int>(large.y), nullptr);
    TextureStore ownTextures(*sheet);
    Painter ownPainter(*sheet, ownTextures);
    Screen::setSize(large); // the shape is the same, so nothing has to be laid out again
    for (int tries = 0; tries < 3 && !ownPainter.paint(60); tries++) {}
    // Has to follow the painting at once: the rest of the program lays out by this size, and
    // resized wasn't sent for the large one.
    Screen::setSize(usual);
    Pixels frame = sheet->read();
    for (auto& pixel : frame.argb) pixel |= 0xff000000;
    return frame;
}

std::string encodePng(const Pixels& pixels)
{
    auto* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.argb.data()), pixels.width,
                                           pixels.height, 32, pixels.width * 4, SDL_PIXELFORMAT_ARGB8888);
    // The memory can't grow while SDL writes, so it gets the raw size and some more, as pixels
    // that don't compress make a PNG slightly larger than they are. 540 x 960 pixels get 2073600 +
    // 5184 + 4096 bytes.
    std::string bytes(pixels.argb.size() * 4 + pixels.argb.size() / 100 + 4096, '\0');
    auto* out = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    bool written = surface && out && IMG_SavePNG_RW(surface, out, 0) == 0;
    // The position tells how much was written and has to be read before the stream is closed. A
    // failure leaves the string empty, which savePng() relies on.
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
    // Closing writes out what is still buffered, so a full disk shows in the state of the stream
    // only after it.
    file.close();
    if (bytes.empty() || !file) {
        logError("The picture " + path + " can't be written");
        return false;
    }
    return true;
}
