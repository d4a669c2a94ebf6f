#pragma once

#include "engine/physics/bodies.h"
#include "engine/scene/component.h"

// Small components that destroy objects: their own, its children, or what touches it.

// Also lets go of pictures and sounds that nobody uses any more.
class DestroyOnDisable : public Component {
public:
    void onDisable() override;
};

class DestroyOnLevelWasLoaded : public Component {
public:
    void onCreate() override;
};

class DestroyChildrenOnLevelWasLoaded : public Component {
public:
    void onCreate() override;
};

class DestroySelfWhenTold2 : public Component {
public:
    float delay = 0;
    void DestroySelf();
    void DestroySelfNoDelay() { object().destroy(); }
    void receivers(Receivers& on) override;
};

// What touches it is gone.
class DestroyByBoundary : public Component, public ContactHandler {
public:
    void onContact(Shape& own, Shape& other) override;
};
