#pragma once

#include "engine/scene/component.h"

#include <vector>

// The painted scene behind a screen: sky, light and hills of the running edition, before which its lanterns,
// clouds or bubbles drift. It fills its parent, however wide or tall that is.
class Scenery : public Component {
public:
    void onCreate() override;
    void onRectChanged() override;

private:
    std::vector<Ref<SceneObject>> layers; // each holds as many copies of its hills as the width needs
    void paint();
};
Scenery& addScenery(SceneObject& parent);

// Hovers around its place, or climbs and comes back from below.
class Drift : public Component {
public:
    Vec2 sway{14, 22}; // how far it hovers
    float pace = 1;
    Vec2 travel; // units a second; what leaves the parent on one side comes in on the other
    void onFirstFrame() override;
    void onFrame() override;

private:
    Vec2 home;
    float phase = 0, time = 0;
};
