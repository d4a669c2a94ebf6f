#pragma once

#include "engine/base/event.h"
#include "engine/draw/graphic.h"

#include <map>
#include <memory>
#include <string>

// A material, which says how a surface is coloured: named colours, of which all that are set are multiplied,
// and where its texture begins. One material can dress many objects.
class Material {
public:
    static constexpr const char* mainColor = "_Color";
    Material() = default;
    Material(const Material& o)
        : lit(o.lit), colors(o.colors), offset(o.offset), queue(o.queue) {} // nobody listens yet
    Material& operator=(const Material&) = delete;

    Color color(const std::string& property = mainColor) const; // white where it isn't set
    void setColor(const std::string& property, Color color);
    Vec2 textureOffset() const { return offset; }
    void setTextureOffset(Vec2 offset);
    int renderQueue() const { return queue; }
    void setRenderQueue(int queue); // lower ones are drawn first; 3000 is the usual one

    Color tint() const;
    bool lit = false; // shows in the scene's light instead of its full colours
    Event<> changed;

    // Nothing in the game uses this.
    void setColor(Color color) { setColor(mainColor, color); }

private:
    std::map<std::string, Color> colors;
    Vec2 offset;
    int queue = 3000;
};

// Dresses the graphic beside it in a material.
class MeshRenderer : public MeshEffect {
public:
    MeshRenderer();
    // What others use too: a change reaches them all.
    const std::shared_ptr<Material>& sharedMaterial() const { return dress; }
    void setSharedMaterial(std::shared_ptr<Material> material);
    // This object's own, a copy of the shared one from the first use on.
    Material& material();

    void change(Mesh& mesh) override;
    void onEnable() override;

private:
    std::shared_ptr<Material> dress;
    bool own = false;
    void apply();
};

// The light of the scene falls on lit materials: that from everywhere and that of its lamps.
class DirectionalLight : public Component {
public:
    Color color;
    static Color ambient() { return everywhere; }
    static void setAmbient(Color color);
    static Color total();
    void onEnable() override;
    void onDisable() override;

private:
    inline static Color everywhere;
};
