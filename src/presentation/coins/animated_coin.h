#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <vector>

class GridCoinCollectAnimation;
class Image;
class Particles;

// One coin of the pile that flies to the counter. It sparkles on its way and bursts when it arrives.
class AnimatedCoin : public Component {
public:
    Ref<Particles> particleSystem;

    void Reset(GridCoinCollectAnimation& grid);
    void PlaySparkle(float delay);
    void HideCoin();
    void onCreate() override;
    void onDisable() override { stopAllRoutines(); }

private:
    Ref<GridCoinCollectAnimation> grid;
    Ref<Image> picture;
    float restingLife = 1;
    std::vector<Color> restingColors, hidingColors;
    Routine sparkle(float delay);
};

// Throws 32 coins into the air. Nothing in the game uses it.
class ParticleCoins3D : public Component {
public:
    bool playNow = false;
    void PlayNow();
    void Clear();
    void onFirstFrame() override;
    void onFrame() override;

private:
    Ref<Particles> coins;
};

// Lets the coin counter shine, wherever in the scene it is. Nothing in the game uses it.
class PlayCoinHighlight : public Component {
public:
    void Play();
    void onCreate() override;

private:
    Ref<Particles> highlight;
};

// Activates an object when the player's coins start to count up ("OnPlayerCreditsCountingUp"). Nothing in the
// game uses it.
class ActivateOnCreditsCountingUp : public Component {
public:
    Ref<SceneObject> sceneObjectToActivate;
    void onCreate() override;
    void receivers(Receivers& on) override;

private:
    void OnPlayerCreditsCountingUp();
};
