/*
 * Converts between world units, canvas units and screen pixels. A camera's matrix takes the world
 * to pixels, and its inverse leads back; both depend on the one screen size kept here.
 * `Canvas::fit` scales a root canvas to fill the view of the camera that shows it, and a default
 * view height serves where there is no camera. A new screen size only asks for drawing, so
 * canvases keep their old fit until `fit` or `fitAll` runs.
 */
#include "engine/draw/canvas.h"

#include "engine/draw/output/visible_graphics.h"
#include "engine/scene/search.h"
#include "engine/scene/world.h"

#include <numbers>

namespace {

Vec2 screenSize{1080, 1920};
float screenDpi = 160;

Affine viewToScreen(float halfHeight)
{
    // Height alone sets the scale, and width follows from the window. With a half height of 9.6 on
    // 1080 by 1920 pixels, a unit is 1920 / 19.2 = 100 pixels and the origin lands on (540, 960).
    float scale = screenSize.y / (2 * halfHeight);
    return {scale, 0, 0, scale, screenSize.x / 2, screenSize.y / 2};
}

} // namespace

// -------------------------------------------------------------------------------------------------- camera

float Camera::aspect() const { return screenSize.x / screenSize.y; }

bool Camera::sees(const SceneObject& object) const
{
    // A camera without a list of layers sees every object.
    return layers.empty() || std::find(layers.begin(), layers.end(), object.layer()) != layers.end();
}

Affine Camera::toScreen() const
{
    const auto& own = transform();
    Vec2 at = own.position().xy();
    // The lower limit keeps a half height of zero from dividing by zero.
    Affine view = viewToScreen(std::max(halfHeight, 0.001f));
    float turn = own.worldAngle() * std::numbers::pi_v<float> / 180;
    if (turn == 0) return view * Affine{1, 0, 0, 1, -at.x, -at.y};
    float sin = std::sin(-turn), cos = std::cos(-turn);
    // Read from right to left: the camera's place moves to the origin, the world turns against the
    // camera, then units become pixels. For a camera turned by 90 degrees, the world's (0, 1)
    // becomes (1, 0), to the right.
    return view * Affine{cos, sin, -sin, cos, 0, 0} * Affine{1, 0, 0, 1, -at.x, -at.y};
}

Vec2 Camera::worldToScreen(Vec2 world) const { return toScreen().apply(world); }

Vec2 Camera::screenToWorld(Vec2 screen) const { return toScreen().inverse().apply(screen); }

Vec2 Camera::worldToView(Vec2 world) const
{
    Vec2 screen = worldToScreen(world);
    return {screen.x / screenSize.x, screen.y / screenSize.y};
}

Vec2 Camera::viewToWorld(Vec2 view) const { return screenToWorld(view * screenSize); }

Camera* Camera::main()
{
    for (auto* camera : findObjects<Camera>())
        if (camera->enabled() && camera->object().tag() == "MainCamera") return camera;
    return nullptr;
}

std::vector<Camera*> Camera::all()
{
    auto found = findObjects<Camera>();
    std::erase_if(found, [](Camera* c) { return !c->enabled(); });
    // Cameras of equal depth keep the order in which they were found.
    std::stable_sort(found.begin(), found.end(), [](auto* a, auto* b) { return a->depth < b->depth; });
    return found;
}

// -------------------------------------------------------------------------------------------------- canvas

Canvas::Canvas()
{
    ownRole = Role::Canvas;
    fit(); // so that what is built on it knows its size at once
}

Canvas* Canvas::of(const SceneObject& object) { return object.getAbove<Canvas>(); }

bool Canvas::isRoot() const
{
    auto* parent = object().parent();
    return !parent || !of(*parent);
}

Camera* Canvas::shownBy() const
{
    // A camera set on the canvas is taken even when it is disabled; the two fallbacks consider
    // enabled ones only, first the main camera, then the one with the lowest depth.
    if (camera) return camera.get();
    if (auto* main = Camera::main()) return main;
    auto all = Camera::all();
    return all.empty() ? nullptr : all.front();
}

void Canvas::fit()
{
    if (!isRoot()) return;
    auto* by = shownBy();
    // With a half height of 9.6, a screen of 1080 by 2400 shows 8.64 by 19.2 units. A reference of
    // 1080 by 1920 gives the smaller of 0.008 and 0.01, so the canvas measures 1080 by 2400: the
    // reference width fits and the height has room to spare.
    float height = 2 * (by ? by->halfHeight : defaultHalfHeight),
          width = height * screenSize.x / screenSize.y;
    // The reference fits by width in a narrow window, by height in a wide one.
    float unit = std::min(width / reference.x, height / reference.y);
    auto& own = transform();
    own.setAnchors({0.5f, 0.5f});
    own.setPivot({0.5f, 0.5f});
    auto* parent = object().parent();
    Vec2 outer = parent ? parent->transform().worldScale() : Vec2{1, 1};
    // Dividing by the parent's scale makes the canvas's scale in the world come out as `unit`.
    // Under a parent with a zero or negative scale the old one stays.
    if (outer.x > 0 && outer.y > 0) own.setScale({unit / outer.x, unit / outer.y, 1});
    own.setSizeDelta({width / unit, height / unit});
    own.setPosition({by ? by->transform().position().xy() : Vec2(), own.depth()});
}

void Canvas::fitAll()
{
    for (auto* canvas : findObjects<Canvas>()) canvas->fit();
}

Vec2 Canvas::size() const { return transform().size(); }

Vec2 Canvas::pixelSize() const { return size() * (1 / unitsPerPixel()); }

float Canvas::unitsPerPixel() const
{
    auto* by = shownBy();
    Affine view = by ? by->toScreen() : viewToScreen(defaultHalfHeight);
    // The length of the matrix's first column is the pixels per unit at any turn of the camera;
    // `view.a` alone would shrink with the cosine.
    float pixels = transform().worldScale().y * Vec2{view.a, view.b}.length();
    return pixels > 0 ? 1 / pixels : 1;
}

Vec2 Canvas::fromScreen(Vec2 screen) const { return transform().toLocal(screenToWorld(shownBy(), screen)); }

Vec2 Canvas::toScreen(Vec2 canvas) const { return Screen::toScreen(object(), canvas); }

void CanvasGroup::setAlpha(float alpha)
{
    // Setting the same value again costs no new drawing.
    if (alpha == ownAlpha) return;
    ownAlpha = alpha;
    World::current().needsDrawing = true;
}

Rect ClipRect::area() const
{
    Rect all = transform().rect();
    // Margins wider than the rectangle give an empty area, not a negative one: a width of 100 with
    // 60 on both sides gives 0.
    return {all.x + margins.left, all.y + margins.bottom,
            std::max(0.f, all.width - margins.left - margins.right),
            std::max(0.f, all.height - margins.top - margins.bottom)};
}

// -------------------------------------------------------------------------------------------------- screen

Affine screenMatrix(const Camera* camera)
{
    return camera ? camera->toScreen() : viewToScreen(defaultHalfHeight);
}

Vec2 screenToWorld(const Camera* camera, Vec2 screen) { return screenMatrix(camera).inverse().apply(screen); }

Vec2 Screen::size() { return screenSize; }

void Screen::setSize(Vec2 pixels)
{
    // Sizes below one pixel are ignored, so the divisions by the screen size stay valid.
    if (pixels.x < 1 || pixels.y < 1 || pixels == screenSize) return;
    screenSize = pixels;
    if (auto* world = World::exists()) world->needsDrawing = true;
}

float Screen::dpi() { return screenDpi; }

void Screen::setDpi(float dpi) { screenDpi = dpi; }

Vec2 Screen::toScreen(const SceneObject& object, Vec2 local)
{
    // Climbs to the outermost canvas, since its camera decides where nested ones appear. An object
    // outside any canvas goes by the main camera, or by the default view if there is none.
    auto* canvas = Canvas::of(object);
    while (canvas && !canvas->isRoot()) canvas = Canvas::of(*canvas->object().parent());
    return screenMatrix(canvas ? canvas->shownBy() : Camera::main()).apply(object.transform().toWorld(local));
}
