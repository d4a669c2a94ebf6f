#pragma once

#include "engine/draw/image.h"

#include <functional>

class Particles;

// What happens behind a tile of the guess row: the burst of a revealed letter, and a glow.
class TileEffects : public Component {
public:
    Ref<SceneObject> rectTransform; // as large as the tile
    Ref<Particles> hintEffect, hintEffectTile;
    Ref<Image> backgroundGlow;
    Color originalBGGlowColor = Color::white();
    float bgGlowInDuration = 0.2f, bgGlowHoldDuration = 0.4f, bgGlowOutDuration = 1;

    void PlayBackgroundGlow(float delay);
    void PlayHintEffect();
    static Color SetColorAlpha(Color color, float alpha) { return color.withAlpha(alpha); }

    void onCreate() override;

private:
    RoutineHandle backgroundGlowAnimation;
    Routine glow(float delay, float in, float hold, float out);
};

using TileEffectsTemplate = std::function<TileEffects&(SceneObject& tile)>;
TileEffects& addTileEffects(SceneObject& tile);
