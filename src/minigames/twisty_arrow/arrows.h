#pragma once

#include "core/mono_singleton.h"
#include "engine/physics/bodies.h"

#include <functional>

class Image;
class Picture;
class TwistyWheel;
class WordBow;

// An arrow on its way, or in the wheel. Its place is its tip.
class FlyingArrow : public Component, public ContactHandler {
public:
    Ref<Picture> normalSprite, brokenSprite;
    Ref<Shape> normalColl, brokenColl;
    bool hit = false; // it broke on another one

    void SetSpeed(float speed);
    void ClearRigidBody();
    void SetNormalColliderActive(bool state);

    void onCreate() override;
    void onContact(Shape& own, Shape& other) override;

private:
    Ref<Image> arrowimage;
    Ref<Body> body;
};

// The arrows, and what they strike.
class TwistyArrowLogic : public MonoSingleton<TwistyArrowLogic> {
public:
    Ref<TwistyWheel> Wheel;
    Ref<WordBow> bow;
    std::function<FlyingArrow&(SceneObject& parent)> arrowTemplate;
    Ref<SceneObject> FlyingArrowsContainer, StuckArrowsContainer; // the second one turns with the wheel
    float WheelRadius = 0;
    float ArrowHeadLength = 15;
    float FlyingArrowSpeed = 15; // units of the world a second
    const std::vector<float> WordRegionRanges{0, -72, -144, 144,
                                              72}; // where each word is, from the lowest point
    std::vector<int> RegionsHit;
    int badRegionIndex = 0;

    void Setup(const std::vector<std::string>& words, float secondsPerRotation);
    void FireArrow();
    void CheckCollision(FlyingArrow& arrow);
    int regionAt(float wheelAngle) const; // which word an arrow strikes
    void HandleHitRegion(int region);
    void HandleHitArrow();
    void HandleFailure(bool hitBadRegion);
    void HandleLevelComplete();
    void ClearStuckArrows();
    void ClearFlyingArrows();
    float SpeedMultiplier() const;

    void onCreate() override;
    void onFrame() override;

private:
    float distanceHit = 0;
    Routine DelayActiveCollider(Ref<FlyingArrow> arrow);
};
