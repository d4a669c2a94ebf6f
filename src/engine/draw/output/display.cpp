#include "engine/draw/output/display.h"

#include "engine/base/log.h"
#include "engine/draw/output/glass.h"
#include "engine/draw/output/renderer.h"
#include "engine/draw/output/sight.h"
#include "engine/scene/search.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fstream>

namespace {

Display* only = nullptr;

SDL_Color bytesOf(Color color)
{
    auto byte = [](float part) { return static_cast<Uint8>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

// Cameras and canvases are changed by setting their fields, which tells nobody: this number is another one then.
size_t arrangement()
{
    size_t all = 0;
    auto add = [&all](auto... values) { ((all = all * 1000003 ^ std::hash<decltype(values)>()(values)), ...); };
    for (auto* c : findObjects<Camera>()) {
        add(c->halfHeight, c->depth, c->clears, c->background.r, c->background.g, c->background.b, c->background.a);
        for (const auto& layer : c->layers)
            add(layer);
    }
    for (auto* c : findObjects<Canvas>())
        add(c->camera.get(), c->ownSorting, c->order, c->sortingLayer);
    for (auto* c : findObjects<ClipRect>())
        add(c->margins.left, c->margins.top, c->margins.right, c->margins.bottom);
    return all;
}

} // namespace

// Turns what the cameras see into as few calls to the renderer as its order allows.
struct Display::Painter {
    Renderer& renderer;
    TextureStore& textures;
    GlassWorks glass;
    std::unique_ptr<TextureSheet> kept; // the frame, while a pane of frosted glass has to see it
    TextureSheet* target = nullptr;
    std::vector<View> views;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    bool turned = false; // what is collected stands aslant
    TextureSheet* sheet = nullptr;

    Painter(Renderer& renderer, TextureStore& textures) : renderer(renderer), textures(textures), glass(renderer) {}

    void flush()
    {
        if (!indices.empty())
            turned ? renderer.drawSmooth(*sheet, vertices, indices) : renderer.draw(*sheet, vertices, indices);
        vertices.clear();
        indices.clear();
    }

    // Makes all triangles and sees to their textures. Answers whether something waits to settle at its size.
    bool prepare()
    {
        bool waiting = false;
        target = nullptr;
        for (auto& view : views) {
            float viewScale = Vec2{view.toScreen.a, view.toScreen.b}.length();
            Canvas* canvas = nullptr;
            float usual = viewScale;
            for (auto& sight : view.sights) {
                if (sight.canvas != canvas) {
                    canvas = sight.canvas;
                    usual = canvas ? 1 / canvas->unitsPerPixel() : viewScale;
                }
                Vec2 scale = sight.graphic->transform().worldScale() * viewScale;
                waiting |= sight.graphic->seenAt(scale, usual);
                if (sight.graphic->isGlass() && !target)
                    if (auto* blur = static_cast<BlurredImage*>(sight.graphic)->blur())
                        if (glass.wantsFrame(*blur, Time::real()))
                            target = keepFrame();
                const Texture* last = nullptr;
                for (const auto& vertex : sight.graphic->mesh().vertices)
                    if (vertex.texture != last) {
                        last = vertex.texture;
                        if (last)
                            textures.use(*last);
                    }
            }
        }
        return waiting;
    }

    TextureSheet* keepFrame()
    {
        int width, height;
        renderer.size(width, height);
        if (!kept || kept->width != width || kept->height != height)
            kept = renderer.makeSheet(width, height, Renderer::Use::Target);
        return kept.get();
    }

    void begin() { renderer.setTarget(target); }

    void end(Vec2 size)
    {
        glass.forgetDead();
        if (!target)
            return;
        renderer.setTarget(nullptr);
        cover(*target, size, {255, 255, 255, 255});
    }

    void cover(const TextureSheet& with, Vec2 size, SDL_Color color)
    {
        renderer.draw(with,
                      {{{0, 0}, color, {0, 0}},
                       {{size.x, 0}, color, {1, 0}},
                       {{size.x, size.y}, color, {1, 1}},
                       {{0, size.y}, color, {0, 1}}},
                      {0, 1, 2, 0, 2, 3});
    }

    // The whole blurred frame, of which only its rectangle is let through.
    void addGlass(const View& view, const Sight& sight, Vec2 size)
    {
        auto* blur = static_cast<BlurredImage*>(sight.graphic)->blur();
        if (!blur)
            return;
        flush();
        if (target && glass.wantsFrame(*blur, Time::real()))
            glass.look(*blur, *target, Time::real());
        auto seen = glass.view(*blur, target);
        if (!seen.picture)
            return;
        Affine place = view.toScreen * sight.graphic->transform().matrix();
        Rect own = sight.graphic->transform().rect();
        Vec2 a = place.apply(own.min()), b = place.apply(own.max());
        Rect area{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
        if (sight.clip >= 0)
            area = area.intersection(view.clips[static_cast<size_t>(sight.clip)]);
        Color tint = sight.graphic->color() * sight.graphic->shade();
        tint.a *= sight.alpha * seen.alpha;
        clipTo(&area, size);
        cover(*seen.picture, size, bytesOf(tint));
        clipTo(sight.clip < 0 ? nullptr : &view.clips[static_cast<size_t>(sight.clip)], size);
    }

    void clipTo(const Rect* area, Vec2 size)
    {
        if (!area)
            return renderer.setClip(nullptr);
        auto whole = [](float x) { return static_cast<int>(std::floor(x + 0.5f)); };
        int left = whole(area->x), top = whole(size.y - area->top());
        SDL_Rect pixels{left, top, whole(area->right()) - left, whole(size.y - area->y) - top};
        renderer.setClip(&pixels);
    }

    // A background that lets something through is laid over what lower cameras have drawn.
    void clear(const Color& color, bool first, Vec2 size)
    {
        auto c = bytesOf(color);
        if (first || c.a == 255) {
            renderer.clear(c);
            return;
        }
        cover(*textures.white(), size, c);
    }

    void draw(const View& view, Vec2 size)
    {
        int clip = -1;
        for (const auto& sight : view.sights) {
            if (sight.alpha <= 0 || sight.graphic->opacity() <= 0)
                continue;
            if (sight.clip != clip) {
                flush();
                clip = sight.clip;
                clipTo(clip < 0 ? nullptr : &view.clips[static_cast<size_t>(clip)], size);
            }
            sight.graphic->isGlass() ? addGlass(view, sight, size) : add(view, sight, size);
        }
        flush();
        clipTo(nullptr, size);
    }

    void add(const View& view, const Sight& sight, Vec2 size)
    {
        auto& graphic = *sight.graphic;
        const Mesh& mesh = graphic.mesh();
        if (mesh.triangles.empty())
            return;
        Affine place = view.toScreen * graphic.transform().matrix();
        bool upright = place.b == 0 && place.c == 0;
        if (upright && graphic.standsOnPixels()) {
            Rect own = graphic.transform().rect();
            Vec2 corner = place.apply({place.a < 0 ? own.right() : own.x, place.d < 0 ? own.top() : own.y});
            place.tx += std::floor(corner.x + 0.5f) - corner.x;
            place.ty += std::floor(corner.y + 0.5f) - corner.y;
        }
        bool aslant = !upright && renderer.smoothsEdges();
        if (aslant || turned) {
            flush();
            turned = aslant;
        }
        Color shade = graphic.shade();
        shade.a = std::clamp(shade.a, 0.f, 1.f) * sight.alpha;

        // Runs of triangles on one sheet. The vertices go along once for each sheet that the mesh needs.
        int base = -1;
        for (size_t i = 0, count = mesh.triangles.size(); i < count;) {
            const Texture* texture = textureAt(mesh, i);
            size_t end = i + 3;
            while (end < count && textureAt(mesh, end) == texture)
                end += 3;
            const Texture* shown = texture ? textures.shown(*texture) : nullptr;
            TextureSheet* on = texture ? shown ? shown->sheet : nullptr : textures.white();
            if (on) {
                if (on != sheet) {
                    flush();
                    sheet = on;
                    base = -1;
                }
                if (base < 0) {
                    base = static_cast<int>(vertices.size());
                    place.ty -= size.y; // and now from the top
                    append(mesh, place, shade);
                    place.ty += size.y;
                }
                size_t first = indices.size();
                indices.resize(first + end - i);
                std::transform(&mesh.triangles[i], &mesh.triangles[i] + (end - i), &indices[first],
                               [base](int index) { return base + index; });
            }
            i = end;
        }
    }

    static const Texture* textureAt(const Mesh& mesh, size_t corner)
    {
        return mesh.vertices[static_cast<size_t>(mesh.triangles[corner])].texture;
    }

    // Neighbours mostly share their colour and texture, so that these are worked out once.
    void append(const Mesh& mesh, const Affine& place, const Color& shade)
    {
        size_t first = vertices.size();
        vertices.resize(first + mesh.vertices.size());
        SDL_Vertex* out = vertices.data() + first;
        Color color;
        SDL_Color bytes = bytesOf(shade);
        const Texture* texture = nullptr;
        SDL_FPoint corner{0.5f, 0.5f}, extent{0, 0};
        for (const auto& vertex : mesh.vertices) {
            if (vertex.color != color) {
                color = vertex.color;
                bytes = bytesOf(color * shade);
            }
            if (vertex.texture != texture) {
                texture = vertex.texture;
                const Texture* shown = texture ? textures.shown(*texture) : nullptr;
                corner = shown ? SDL_FPoint{shown->left, shown->top} : SDL_FPoint{0.5f, 0.5f};
                extent = shown ? SDL_FPoint{shown->right - shown->left, shown->bottom - shown->top} : SDL_FPoint{0, 0};
            }
            Vec2 at = place.apply(vertex.position);
            *out++ = {{at.x, -at.y}, bytes, {corner.x + extent.x * vertex.uv.x, corner.y + extent.y * vertex.uv.y}};
        }
    }
};

// ---------------------------------------------------------------------------------------------------- display

Display* Display::current()
{
    return only;
}

Display::Display(const Options& options)
{
    only = this;
    waits = lazy = options.hidden;
    if (!options.hidden) {
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0)
            window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                      options.width, options.height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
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
    if (only == this)
        only = nullptr;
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
    if (renderer)
        renderer->size(width, height);
    if (width < 1 || height < 1)
        return;
    Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    if (size == Screen::size())
        return;
    Screen::setSize(size);
    resized(size);
}

int Display::watch(void* self, SDL_Event* event)
{
    auto& display = *static_cast<Display*>(self);
    auto* world = World::exists();
    if (event->type == SDL_WINDOWEVENT && event->window.windowID == SDL_GetWindowID(display.window)) {
        if (event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            display.noticeSize();
        if (world)
            world->needsDrawing = true; // it may have been covered
    }
    if (event->type == SDL_RENDER_DEVICE_RESET || event->type == SDL_RENDER_TARGETS_RESET) {
        display.textures->forget();
        if (world)
            world->needsDrawing = true;
    }
    return 0;
}

bool Display::draw()
{
    auto& world = World::current();
    size_t now = arrangement();
    if (!renderer || (!world.needsDrawing && !unsettled && now == lastArrangement))
        return false;
    world.needsDrawing = false;
    lastArrangement = now;
    if (++drawn % 60 == 0)
        Picture::releaseUnused();
    // Nobody sees a hidden frame until its pixels are asked for; only frosted glass must have looked in time.
    const auto panes = findObjects<BlurredImage>();
    if (lazy && std::none_of(panes.begin(), panes.end(), [&](const BlurredImage* pane) {
            const Blur* blur = pane->blur();
            return blur && painter->glass.wantsFrame(*blur, Time::real());
        }))
        return true;
    paint();
    renderer->present();
    return true;
}

void Display::paint()
{
    textures->beginFrame();
    collectViews(painter->views);
    // When the sheets were full and given up, those that had been looked after before have to come again.
    int losses;
    do {
        losses = textures->timesForgotten();
        unsettled = painter->prepare();
        // A player rather sees a picture a moment late than a frame that hangs.
        unsettled |= !textures->finish(waits ? 60 : 0.02);
    } while (losses != textures->timesForgotten());

    Vec2 size = Screen::size();
    painter->begin();
    bool first = true;
    for (const auto& view : painter->views) {
        if (first || (view.camera && view.camera->clears))
            painter->clear(view.camera ? view.camera->background : Color::black(), first, size);
        first = false;
        painter->draw(view, size);
    }
    painter->end(size);
}

// --------------------------------------------------------------------------------------------- finished frames

Pixels Display::pixels()
{
    if (!renderer)
        return {};
    for (int tries = 0; tries < 3; tries++) {
        paint();
        if (!unsettled)
            break;
    }
    Pixels frame = renderer->read();
    for (auto& pixel : frame.argb)
        pixel |= 0xff000000;
    return frame;
}

std::string encodePng(const Pixels& pixels)
{
    auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.argb.data()), pixels.width,
                                                       pixels.height, 32, pixels.width * 4, SDL_PIXELFORMAT_ARGB8888);
    std::string bytes(pixels.argb.size() * 4 + pixels.argb.size() / 100 + 4096, '\0');
    auto* out = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    bool written = surface && out && IMG_SavePNG_RW(surface, out, 0) == 0;
    bytes.resize(written ? static_cast<size_t>(SDL_RWtell(out)) : 0);
    if (!written)
        logError(std::string("The frame can't be written as PNG: ") + SDL_GetError());
    if (out)
        SDL_RWclose(out);
    SDL_FreeSurface(surface);
    return bytes;
}

std::string Display::png()
{
    return encodePng(pixels());
}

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
