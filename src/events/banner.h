#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

// A note that comes over the game, which goes on beneath it. It stands at the upper edge of the screen, in a
// window that darkens nothing:
//
//     SceneObject& paper = addBanner(window, 190);
//     slideIn(paper, 0.125f);
SceneObject& addBanner(SceneObject& window, float height, float width = 980);
// For one that comes over another window: coins may be on their way to the balance.
void leaveBalanceFree(SceneObject& banner);
void letGameGoOn(SceneObject& window); // no darkness, no fading; the banner moves by itself

Tween slideIn(SceneObject& banner, float seconds);  // from above the screen to its place
Tween slideOut(SceneObject& banner, float seconds); // and back

bool anyTouch(); // a finger is on the screen, or the mouse button went down
