#pragma once

#include "engine/scene/scene_object.h"

#include <deque>

class SnakeBlockBlock;

// The snake: climbs by itself and is steered sideways. Its segments are its lives; what it runs into eats
// them one by one. Places are in cells of the track, which is as wide as the screen of a phone.
class SnakeBlockController : public Component {
public:
    static constexpr float worldWidth = 6.1875f, worldMin = -worldWidth / 2, worldMax = worldWidth / 2;

    using Make = SceneObject& (*)(SceneObject& parent);
    Make tailPrefab = nullptr, tailDeathParticles = nullptr;
    Ref<SceneObject> tailparent, snakeBlockCamera; // the latter is moved in place of a camera
    std::vector<Ref<SceneObject>> myTails;         // from the head on
    int startingLifes = 3;
    float snakeRadius = 0.3f;
    bool usePhysTails = true; // hang on each other; else they go exactly where the head went
    int ticksPerTail = 10;
    float speed = 0, cachedSpeed = 0; // seconds for each row; 0: held
    float _liveDeductionInterval = -1, removeTailProgress = 0;
    Ref<SnakeBlockBlock> currentForwardCollisionBlock;
    bool resetting = false;
    float xInputThisFrame = 0, startingXPos = 0, cameraYOffset = 2.3f;

    int livesRemaining() const { return int(myTails.size()); }
    int LivesUsed() const { return _livesUsed; }
    float liveDeductionInterval(); // seconds for each segment

    void Init(bool reset);
    void AddTail();
    Routine Continue();
    void HandleHorizInput(float screenDragAmount) { xInputThisFrame = screenDragAmount; }
    Vec2 DesiredXMovementVector(float xInput);
    Vec2 DesiredYMovementVector();
    bool ForwardCollision();
    void CalcuateTailStuff();
    void OnWordBlockCollision();

    void onCreate() override;
    void onPhysicsStep() override;
    void onFrame() override; // for developers: the key T adds a segment
    void onLateFrame() override;

private:
    int _livesUsed = 0;
    std::deque<Vec2> prevXPos;

    Vec2 place() const { return transform().localPosition().xy(); }
    void meetTriggers();
    void pullTails();
    void loseSegment(SnakeBlockBlock& block);
    static void hideRow(SnakeBlockBlock& block);
};
