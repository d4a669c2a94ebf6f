#pragma once

#include "engine/draw/graphic.h"

// An outline made of eight shifted copies, drawn under the graphic itself.
class Outline8 : public MeshEffect {
public:
    Color effectColor{0, 0, 0, 0.5f};
    Vec2 effectDistance{1, -1};
    bool useGraphicAlpha = true; // as see-through as the graphic
    void change(Mesh& mesh) override;
};
