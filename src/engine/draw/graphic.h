#pragma once

#include "engine/base/values/vec.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/component.h"

#include <array>
#include <vector>

// One corner of a triangle of a mesh.
struct Vertex {
    Vec2 position; // in the graphic's local units
    Vec2 uv;       // 0 to 1 over the texture, y down
    Color color;
    const Texture* texture = nullptr; // of its triangle; none: plain colour
};

// What a graphic looks like: triangles, with a texture on each.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<int> triangles; // three indices each
    // Corners: top left, top right, bottom right, bottom left.
    void addQuad(const std::array<Vertex, 4>& corners);
    void addQuad(const Rect& place, const Rect& uv, Color color, const Texture* texture = nullptr);
    void clear();
};

class Graphic;

// Base of the effects that change the mesh of the graphic beside them, such as gradients, outlines and
// shadows. They run in the order of the object's components, and find quads as `addQuad` makes them, one for
// each letter of a text. Switching one on or off has the mesh built anew.
class MeshEffect : public Component {
public:
    virtual void change(Mesh& mesh) = 0;
    void onEnable() override { refresh(); }
    void onDisable() override { refresh(); }
    void refresh(); // the effect's settings have changed
    Graphic* graphic() const;
};

// Base of all drawable components, such as images, texts and lines. They are drawn in the order of the
// hierarchy.
class Graphic : public Component {
public:
    Graphic() { ownRole = Role::Graphic; }
    const Color& color() const { return tint; }
    virtual void setColor(Color color);
    void setAlpha(float alpha) { setColor(tint.withAlpha(alpha)); }
    // A second colour that is multiplied with the first, for states and cross-fades of things whose colour
    // somebody else owns. The opacity is its alpha.
    const Color& shade() const { return ownShade; }
    void setShade(Color shade);
    float opacity() const { return ownShade.a; }
    void setOpacity(float opacity) { setShade(ownShade.withAlpha(opacity)); }
    // Whether it takes touches. Its alpha never matters for that.
    bool takesInput = true;
    // Touches within these margins around the rectangle count too.
    Margins inputMargins;

    // The room it would like to have; -1: it has no wish.
    virtual float preferredWidth() const { return -1; }
    virtual float preferredHeight() const { return -1; } // at the present width

    void rebuild(); // its triangles are out of date
    const Mesh& mesh();

    // --- for drawing
    // Tells its triangles from all others that there ever were; 0 while they have to be made anew.
    uint64_t meshNumber() const { return stale ? 0 : builtAs; }
    // How many pixels a local unit covers at present. Answers whether the triangles were made for another
    // size and wait for this one to settle: what grows or shrinks isn't painted anew in each frame.
    bool seenAt(Vec2 pixelsPerUnit, float usual);
    // Its rectangle is moved onto whole pixels, so that letters and edges stay crisp.
    virtual bool standsOnPixels() const { return true; }
    virtual bool isGlass() const { return false; } // a BlurredImage

protected:
    // Makes the triangles, in the graphic's colour.
    virtual void build(Mesh& mesh) = 0;
    Vec2 pixelsPerUnit() const { return scale; }

private:
    Color tint, ownShade;
    bool stale = true;
    Vec2 builtFor, scale{1, 1}, lastScale;
    bool everSeen = false;
    Mesh built;
    uint64_t builtAs = 0;
};
