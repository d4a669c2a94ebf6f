#pragma once

#include "engine/base/vec.h"
#include "engine/draw/picture.h"
#include "engine/scene/component.h"

#include <array>
#include <vector>

struct Vertex {
    Vec2 position; // in the graphic's local units
    Vec2 uv;       // 0 to 1 over the texture, y down
    Color color;
};

// What a graphic looks like: triangles and the texture on them.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<int> triangles; // three indices each
    // Corners: top left, top right, bottom right, bottom left.
    void addQuad(const std::array<Vertex, 4>& corners);
    void addQuad(const Rect& place, const Rect& uv, Color color);
    void clear();
};

// Changes the triangles of the graphic beside it: gradients, outlines, shadows.
class MeshEffect : public Component {
public:
    virtual void change(Mesh& mesh) = 0;
    void onEnable() override;
    void onDisable() override;
    void refresh(); // the effect's settings have changed
};

class Texture; // pixels that the renderer holds

// Something to see on an object, drawn in the order of the hierarchy.
class Graphic : public Component {
public:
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

    void rebuild(); // its triangles are out of date
    const Mesh& mesh();
    virtual Texture* texture() { return nullptr; }
    void onEnable() override;
    void onDisable() override;

protected:
    virtual void build(Mesh& mesh) = 0;

private:
    Color tint, ownShade;
    bool stale = true;
    Vec2 builtFor;
    Mesh built;
};
