#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class AudioClip;
class AudioSource;
class Image;
class Picture;
class Text;

// Turns its object evenly.
class Spin : public Component {
public:
    Vec3 rotationsPerSecond;
    void onFrame() override;
};

// The wheel that carries the words.
class TwistyWheel : public Component {
public:
    static constexpr float speedMultiplierIncre = 0.25f;

    std::vector<Ref<Text>> WordTexts;
    Ref<Spin> WheelSpin;
    float baseRotationSpeed = 0; // turns a second
    float speedMultiplier = 1;

    void Setup(const std::vector<std::string>& words, float secondsPerRotation);
    void IncreSpeed();
    void StopSpinning();
    void OnPlayingStateChanged(bool playing);
    void PlaySound();

    void onCreate() override;

private:
    Ref<AudioSource> source;
    Ref<AudioClip> clip;
};

// The bow. It only looks as if it shot the arrows.
class WordBow : public Component {
public:
    Ref<Picture> drawnSprite, releasedSprite;
    Ref<SceneObject> staticArrow;
    float releaseTime = 0.01f, redrawTime = 0.35f;

    void OnFire();
    void PlaySound();

    void onCreate() override;

private:
    Ref<Image> bowImage;
    Ref<AudioSource> source;
    Ref<AudioClip> clip;

    void look(const Ref<Picture>& picture, bool arrow);
};
