#pragma once

#include "engine/draw/graphic.h"

// A burst of sun rays around a soft glow.
class UIRadialRays : public Graphic {
public:
    // After a change: rebuild().
    Color innerColor, outerColor;
    Color innerGlowColor{1, 1, 1, 0.75f};
    int rayCount = 16;
    float rotation = 0;            // degrees
    float innerGlowRadius = 0.75f; // as a part of the rays' length

    float size() const; // across the burst

    // Nothing in the game uses these.
    Picture* texture() const { return m_Texture.get(); }
    void setTexture(Picture* texture);

protected:
    void build(Mesh& mesh) override;

private:
    Ref<Picture> m_Texture;
    void SetVBO(Mesh& mesh, const std::array<Vec2, 4>& corners, Color inner, Color outer,
                const Texture* texture);
};
