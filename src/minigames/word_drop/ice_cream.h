#pragma once

#include "engine/physics/bodies.h"
#include "engine/scene/scene_object.h"

class Picture;
class InputEventsHandler;

// What the player drags: it catches the words that fall onto it. Under it hang the caught scoops, the latest
// on top, and under them the cone.
class IceCreamController : public Component, public ContactHandler {
public:
    struct Scoop {
        Ref<SceneObject> object;
        Ref<Body> body;
        Ref<HingeJoint> hinge; // to what is above it
    };
    std::vector<Scoop> myTails; // the latest first
    std::function<SceneObject&(SceneObject& parent, const std::string& word, Picture* sprite)> tailPrefab;
    Ref<SceneObject> tailparent, coneObject;
    Ref<InputEventsHandler> dragInput;
    bool usePhysTails = true;
    float worldMin = 0, worldMax = 0, worldWidth = 0; // of the screen
    Ref<SceneObject> curCollidingWith;                // the word that was caught last

    void InitCone();
    void Init(bool reset);
    void HandleHorizInput(float screenDragAmount);
    void AddTail(const std::string& word, Picture* sprite);
    void DeleteWordScoops();

    void onCreate() override { InitCone(); }
    void onFirstFrame() override;
    void onFrame() override;
    void onContact(Shape& own, Shape& other) override;

private:
    Scoop cone;
    RoutineHandle breaking;
    float x = 0; // where it is after the next step

    void measureScreen();
    void moveTo(float wanted); // as far as the screen goes
    Scoop swinging(SceneObject& object) const;
    void hang(const Scoop& what, const Ref<Body>& under, float below);
    void hangAll();
    Routine BreakJoints();
};
