#pragma once

#include "engine/draw/graphic.h"

#include <limits>

// The settings of a background blur: how strongly its BlurredImages blur what lies beneath them, and how
// often they are refreshed. It mostly sits beside the camera of the game, and switched off it leaves
// everything sharp.
class Blur : public Component {
public:
    static constexpr float unlimited = std::numeric_limits<float>::infinity();

    float strength() const { return amount; } // 0: sharp; 80: only large shapes are left
    void setStrength(float strength);
    // Redrawings a second at most. At 0 the picture is frozen: it stays, even if the cameras that drew it are
    // switched off. Its strength may still change.
    float rate() const { return most; }
    void setRate(float rate);

    void onEnable() override { changed(); }
    void onDisable() override { changed(); }

private:
    float amount = 40, most = unlimited;
    void changed();
};

// A pane of frosted glass: shows all that was drawn below it, blurred. It has to stand upright.
class BlurredImage : public Graphic {
public:
    Ref<Blur> source; // none: the first in the scene

    Blur* blur() const; // none while there is nothing to blur
    bool isGlass() const override { return true; }

protected:
    void build(Mesh& mesh) override;
};
