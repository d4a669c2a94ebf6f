#pragma once

#include "engine/physics/bodies.h"
#include "engine/scene/component.h"

// Small components that destroy objects: their own, its children, or what touches it.

// Destroys its object when it is disabled, and has the ResourceCleaner release unused pictures and sounds.
class DestroyOnDisable : public Component {
public:
    void onDisable() override;
};

// Destroys its object at the next scene load.
class DestroyOnLevelWasLoaded : public Component {
public:
    void onCreate() override;
};

// At each scene load, destroys those of its children that have a DestroyOnLevelWasLoaded, inactive ones too.
// Nothing in the game uses it.
class DestroyChildrenOnLevelWasLoaded : public Component {
public:
    void onCreate() override;
};

// Destroys its object on the message "DestroySelf", after `delay` seconds; on "DestroySelfNoDelay" at once.
// Nothing in the game uses it.
class DestroySelfWhenTold2 : public Component {
public:
    float delay = 0;
    void DestroySelf();
    void DestroySelfNoDelay() { object().destroy(); }
    void receivers(Receivers& on) override;
};

// Destroys any object that touches its trigger shape. Nothing in the game uses it.
class DestroyByBoundary : public Component, public ContactHandler {
public:
    void onContact(Shape& own, Shape& other) override;
};
