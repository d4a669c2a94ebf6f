/*
 * Paints a frame in two passes over the same views. The first pairs sights with cached strokes by
 * position, renews stale triangles, asks for textures and picks a target if glass needs to see the
 * frame. The second draws in order, and leaves a stroke's vertices in the batches where they lay
 * last frame as long as place, shade and sheet still match. Batches gather triangles, while
 * clipping, glass and full-screen covers act on the renderer at once, so the batches are flushed
 * before each of these.
 */
#include "engine/draw/output/painter.h"

#include "engine/scene/search.h"
#include "engine/scene/time.h"

#include <algorithm>

namespace {

SDL_Color bytesOf(Color color)
{
    // Clamping comes first because converting a float outside the range of a byte is undefined.
    // The added half rounds to nearest: 0.5 gives 127.5, then 128.
    auto byte = [](float part) { return static_cast<Uint8>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

bool same(const Affine& x, const Affine& y)
{
    return x.a == y.a && x.b == y.b && x.c == y.c && x.d == y.d && x.tx == y.tx && x.ty == y.ty;
}

const Rect* clipOf(const View& view, int clip)
{
    return clip < 0 ? nullptr : &view.clips[static_cast<size_t>(clip)];
}

const Texture* textureAt(const Mesh& mesh, size_t corner)
{
    return mesh.vertices[static_cast<size_t>(mesh.triangles[corner])].texture;
}

void listTextures(const Mesh& mesh, std::vector<const Texture*>& list)
{
    list.clear();
    // Only repeats in a row are left out: A A B A gives A B A. Asking for a texture twice in a
    // frame does no harm.
    for (const auto& vertex : mesh.vertices)
        if (vertex.texture && (list.empty() || list.back() != vertex.texture)) list.push_back(vertex.texture);
}

} // namespace

Painter::Painter(Renderer& renderer, TextureStore& textures)
    : renderer(renderer), textures(textures), glass(renderer), batches(renderer)
{}

bool Painter::glassWantsFrame()
{
    return std::ranges::any_of(findObjects<BlurredImage>(), [this](const BlurredImage* pane) {
        return pane->blur() && glass.wantsFrame(*pane->blur(), Time::real());
    });
}

bool Painter::paint(double seconds)
{
    // The frame number has to rise before any texture is used, as it is what marks them as in
    // sight.
    textures.beginFrame();
    collectViews(views);
    matchLayers();

    // When the sheets were full and given up, those that had been looked after before have to come again.
    bool complete;
    // A later round finds most strokes ready, so that it does little more than use their textures
    // again. The target and the answer start afresh in each round.
    int losses;
    do {
        losses = textures.timesForgotten();
        complete = true;
        target = nullptr;
        for (size_t i = 0; i < views.size(); i++) complete &= prepare(views[i], layers[i]);
        complete &= textures.finish(seconds);
    } while (losses != textures.timesForgotten());

    // Recorded vertices hold coordinates on a sheet. Once pixels have come or gone these may be
    // stale, so each stroke is written to the batches anew, but its triangles are kept.
    if (std::exchange(texturesRevision, textures.revision()) != textures.revision())
        for (auto& layer : layers)
            for (auto& stroke : layer.strokes) stroke.sheet = nullptr;

    // Glass can't read from the frame itself, so with a target all is drawn on that sheet, and
    // laid over the real frame at the end. White leaves its colours as they are.
    renderer.setTarget(target);
    batches.beginFrame();
    for (size_t i = 0; i < views.size(); i++) {
        const Camera* camera = views[i].camera;
        if (i == 0 || (camera && camera->clears)) clear(camera ? camera->background : Color::black(), i == 0);
        draw(views[i], layers[i]);
    }
    glass.forgetDead();
    if (target) {
        renderer.setTarget(nullptr);
        cover(*target, {255, 255, 255, 255});
    }
    return complete;
}

// ----------------------------------------------------------------------------------------------- preparing

// Gives each sight a stroke, and forgets those that were made for another view.
void Painter::matchLayers()
{
    // The height of the screen is worked into the recorded positions, so a new size makes them all
    // useless.
    if (std::exchange(size, Screen::size()) != Screen::size()) layers.clear();
    layers.resize(views.size());
    for (size_t i = 0; i < views.size(); i++) {
        // Strokes belong to a place in the order, not to a graphic. When a sight is inserted,
        // those behind it meet another's stroke, and prepare has to notice by the mesh number or
        // the transform's revision.
        if (!same(std::exchange(layers[i].toScreen, views[i].toScreen), views[i].toScreen))
            layers[i].strokes.clear();
        layers[i].strokes.resize(views[i].sights.size());
    }
}

// Makes all triangles and sees to their textures. Answers whether all have settled at their size.
bool Painter::prepare(const View& view, Layer& layer)
{
    bool settled = true;
    // The length of this pair gives the scale even if the view is turned: 1.2 and 1.6 make 2.
    const float viewScale = Vec2{view.toScreen.a, view.toScreen.b}.length();
    const Canvas* canvas = nullptr;
    float usual = viewScale;
    Stroke* stroke = layer.strokes.data();
    for (const auto& sight : view.sights) {
        if (sight.canvas != canvas) {
            canvas = sight.canvas;
            usual = canvas ? 1 / canvas->unitsPerPixel() : viewScale;
        }
        Graphic& graphic = *sight.graphic;
        if (!stroke->ready || stroke->mesh != graphic.meshNumber() ||
            stroke->transform != graphic.transform().revision()) {
            // This goes before the mesh, its number and its textures are read, so that they
            // include what it changes. An answer of true leaves the stroke unready, and the next
            // frame asks again.
            stroke->ready = !graphic.seenAt(graphic.transform().worldScale() * viewScale, usual);
            listTextures(graphic.mesh(), stroke->textures);
            stroke->mesh = graphic.meshNumber();
            stroke->transform = graphic.transform().revision();
            stroke->glass = graphic.isGlass();
            stroke->sheet = nullptr;
            settled &= stroke->ready;
            // As settled was worked out before, a mesh number of 0 brings the graphic back here
            // next time without making this frame count as incomplete.
            stroke->ready &= stroke->mesh != 0; // an effect may ask for new triangles while it changes them
        }
        // Unchanged strokes need this too: it keeps their textures from being dropped as unused,
        // and asks again for pixels that are gone.
        for (const Texture* texture : stroke->textures) textures.use(*texture);
        if (stroke->glass && !target) keepFrameFor(graphic);
        stroke++;
    }
    return settled;
}

void Painter::keepFrameFor(Graphic& pane)
{
    const Blur* blur = static_cast<BlurredImage&>(pane).blur();
    if (!blur || !glass.wantsFrame(*blur, Time::real())) return;
    int width, height;
    renderer.size(width, height);
    // The sheet is used again until the frame changes size. If none can be made, target stays null
    // and the frame is painted directly, without a new look for the glass.
    if (!kept || kept->width != width || kept->height != height)
        kept = renderer.makeSheet(width, height, Renderer::Use::Target);
    target = kept.get();
}

// ------------------------------------------------------------------------------------------------- drawing

// A background that lets something through is laid over what lower cameras have drawn.
void Painter::clear(const Color& color, bool first)
{
    const SDL_Color bytes = bytesOf(color);
    // The rounded byte decides, so an alpha of 0.999 counts as opaque. The first view always
    // clears, since nothing worth keeping lies beneath it.
    if (first || bytes.a == 255)
        renderer.clear(bytes);
    else
        cover(*textures.white(), bytes);
}

void Painter::draw(const View& view, Layer& layer)
{
    int clip = -1;
    Stroke* next = layer.strokes.data();
    for (const auto& sight : view.sights) {
        Stroke& stroke = *next++;
        // Its triangles won't be in this frame's batches, so the record must go, or a later frame
        // would skip over vertices that aren't its own.
        if (sight.alpha <= 0) {
            stroke.sheet = nullptr;
            continue;
        }
        // What has been gathered so far belongs to the old clip, and must reach the renderer
        // before that changes.
        if (sight.clip != clip) {
            batches.flush();
            clip = sight.clip;
            clipTo(clipOf(view, clip));
        }
        if (stroke.glass) {
            addGlass(view, sight);
            continue;
        }
        const Color shade = sight.graphic->shade().withAlpha(sight.alpha);
        // A graphic that only changes its shade writes as many vertices as before, so those behind
        // it still match. One that gains a vertex moves all that follow in the batch, and they are
        // added again, because their indices count from the old place.
        if (stroke.sheet && stroke.shade == shade) {
            batches.use(*stroke.sheet, stroke.aslant);
            if (batches.place() == stroke.from) {
                batches.skipTo(stroke.to);
                continue;
            }
        }
        add(view, *sight.graphic, shade, stroke);
    }
    batches.flush();
    clipTo(nullptr);
}

void Painter::add(const View& view, Graphic& graphic, Color shade, Stroke& stroke)
{
    Affine place = view.toScreen * graphic.transform().matrix();
    const bool upright = place.b == 0 && place.c == 0;
    if (upright && graphic.standsOnPixels()) {
        Rect own = graphic.transform().rect();
        // This is the corner with the smallest coordinates on screen, which for a mirrored graphic
        // is the opposite one of its own rectangle. If it falls on 10.3 and 20.6, the graphic
        // moves by -0.3 and 0.4, to 10 and 21; its size stays.
        Vec2 corner = place.apply({place.a < 0 ? own.right() : own.x, place.d < 0 ? own.top() : own.y});
        place.tx += std::floor(corner.x + 0.5f) - corner.x;
        place.ty += std::floor(corner.y + 0.5f) - corner.y;
    }
    place.ty -= size.y; // the renderer counts from the top
    stroke.aslant = !upright && renderer.smoothsEdges();
    stroke.shade = shade;

    // Runs of triangles on one texture. The vertices go along once for each sheet that the mesh needs.
    const Mesh& mesh = graphic.mesh();
    int sheets = 0;
    for (size_t first = 0, end, count = mesh.triangles.size(); first < count; first = end) {
        const Texture* texture = textureAt(mesh, first);
        // Only the first corner of each triangle is looked at, so all three must share a texture.
        for (end = first + 3; end < count && textureAt(mesh, end) == texture;) end += 3;
        const Texture* shown = texture ? textures.shown(*texture) : nullptr;
        const TextureSheet* sheet = shown ? shown->sheet : texture ? nullptr : textures.white();
        if (!sheet) continue;
        // Textures on one sheet share one copy of the vertices. If the runs go from sheet A to B
        // and back to A, the whole mesh is written three times.
        if (sheets == 0 || sheet != batches.sheet()) {
            sheets++;
            batches.use(*sheet, stroke.aslant);
            stroke.from = batches.place();
            addVertices(mesh, place, shade);
        }
        // The mesh counts its vertices from 0, the batch from its own start: with a base of 100,
        // index 2 becomes 102.
        std::ranges::transform(
            std::span(mesh.triangles).subspan(first, end - first), batches.addIndices(end - first).begin(),
            [base = static_cast<int>(stroke.from.vertex)](int index) { return base + index; });
    }
    stroke.to = batches.place();
    // From and to can describe only a single copy, so a mesh on several sheets is added anew each
    // frame. A run skipped for want of pixels isn't forgotten: their arrival changes the revision,
    // which clears this record.
    stroke.sheet = sheets == 1 ? batches.sheet() : nullptr;
}

// Neighbours mostly share their colour and texture, so that these are worked out once.
void Painter::addVertices(const Mesh& mesh, const Affine& place, const Color& shade)
{
    SDL_Vertex* out = batches.addVertices(mesh.vertices.size()).data();
    Color color;
    // Vertices that start with the default colour take the shade as it is, so this relies on that
    // colour leaving a shade unchanged when multiplied.
    SDL_Color bytes = bytesOf(shade);
    const Texture* texture = nullptr;
    // Without a texture every coordinate falls on the middle of the white pixel.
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
            extent =
                shown ? SDL_FPoint{shown->right - shown->left, shown->bottom - shown->top} : SDL_FPoint{0, 0};
        }
        // Y is negated below. With the height taken off in add, a point 100 up on a screen of 600
        // becomes -500, then 500 from the top.
        Vec2 at = place.apply(vertex.position);
        *out++ = {
            {at.x, -at.y}, bytes, {corner.x + extent.x * vertex.uv.x, corner.y + extent.y * vertex.uv.y}};
    }
}

// The whole blurred frame, of which only its rectangle is let through.
void Painter::addGlass(const View& view, const Sight& sight)
{
    auto* blur = static_cast<BlurredImage*>(sight.graphic)->blur();
    if (!blur) return;
    // What lies beneath the pane must be on the target before the glass looks at it.
    batches.flush();
    if (target && glass.wantsFrame(*blur, Time::real())) glass.look(*blur, *target, Time::real());
    auto seen = glass.view(*blur, target);
    if (!seen.picture) return;
    Affine place = view.toScreen * sight.graphic->transform().matrix();
    Rect own = sight.graphic->transform().rect();
    Vec2 a = place.apply(own.min()), b = place.apply(own.max());
    // A mirrored pane swaps its corners: 300 and 100 still give a left edge of 100 and a width of
    // 200.
    Rect area{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
    const Rect* clip = clipOf(view, sight.clip);
    if (clip) area = area.intersection(*clip);
    Color tint = sight.graphic->color() * sight.graphic->shade().withAlpha(sight.alpha * seen.alpha);
    clipTo(&area);
    cover(*seen.picture, bytesOf(tint));
    // The loop in draw believes that the sight's clip is still set, so it has to be put back.
    clipTo(clip);
}

void Painter::cover(const TextureSheet& with, SDL_Color color)
{
    renderer.draw(with,
                  {{{0, 0}, color, {0, 0}},
                   {{size.x, 0}, color, {1, 0}},
                   {{size.x, size.y}, color, {1, 1}},
                   {{0, size.y}, color, {0, 1}}},
                  {0, 1, 2, 0, 2, 3});
}

void Painter::clipTo(const Rect* area)
{
    if (!area) return renderer.setClip(nullptr);
    // Edges are rounded, not the width, so that neighbours meet without a gap: 10.4 to 20.6
    // becomes 10 to 21, and an area that starts at 20.6 starts at 21.
    auto whole = [](float x) { return static_cast<int>(std::floor(x + 0.5f)); };
    int left = whole(area->x), top = whole(size.y - area->top());
    SDL_Rect pixels{left, top, whole(area->right()) - left, whole(size.y - area->y) - top};
    renderer.setClip(&pixels);
}
