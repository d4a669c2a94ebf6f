#pragma once

#include "engine/draw/graphic.h"

#include <vector>

// Base of shadows and outlines: shifted copies in one colour, drawn under the graphic itself.
class CopiesBelow : public MeshEffect {
public:
    Color effectColor{0, 0, 0, 0.5f};
    Vec2 effectDistance{1, -1};
    bool useGraphicAlpha = true; // as see-through as the graphic
    void change(Mesh& mesh) override;

protected:
    virtual std::vector<Vec2> shifts() const = 0;
};

// An outline made of eight copies.
class Outline8 : public CopiesBelow {
    std::vector<Vec2> shifts() const override;
};

// A drop shadow: one copy of the graphic, shifted by `effectDistance`.
class Shadow : public CopiesBelow {
    std::vector<Vec2> shifts() const override { return {effectDistance}; }
};
