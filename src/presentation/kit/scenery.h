#pragma once

#include "engine/scene/component.h"

#include <vector>

class CanvasGroup;
class Image;

// The painted background of a screen: sky, light and hills of the running edition, before which its lanterns,
// clouds or bubbles drift. It fills its parent, however wide or tall that is.
//
// Behind a game or a list it is quiet, so that nothing is taken for a playing piece: the props leave the
// column, the sun sinks behind the hills, stars and glowing lines fade.
class Scenery : public Component {
public:
    void setQuiet(bool quiet); // over half a second, once it has been seen

    void onCreate() override;
    void onFrame() override;
    void onRectChanged() override;

private:
    std::vector<Ref<SceneObject>> layers; // each holds as many copies of its hills as the width needs
    std::vector<Ref<Image>> props;
    Ref<Image> sun, veil;
    Ref<CanvasGroup> stars;
    bool quiet = false, seen = false;
    float calm = 0; // how far it has become quiet, 0 to 1
    void paint();
    void addProps(int behind);
    void showCalm();
    void clearColumn();
};
Scenery& addScenery(SceneObject& parent);
Scenery& addQuietScenery(SceneObject& parent);

// Moves a prop of the scenery: it hovers around its place, or climbs and comes back from below.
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
