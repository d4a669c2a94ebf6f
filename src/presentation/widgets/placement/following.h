#pragma once

#include <functional>

class SceneObject;

// Boards move whenever the window changes its size or the banner comes. These keep what is laid over them,
// such as masks, lights, hands and the tiles of a picker, with what it stands for. They work while their
// first object is active.

// The overlay's pivot stays on the target's, from now on. Asked again, it takes the new target.
void keepOver(SceneObject& overlay, SceneObject& target);
// Calls `place` late in every frame. Asked again, it takes the new one.
void keepPlaced(SceneObject& overlay, std::function<void()> place);
// For what is too costly to place in every frame, or starts anew when it is placed: calls `place` while the
// window changes its size, and until the layout has settled.
void afterResize(SceneObject& owner, std::function<void()> place);
// A child of `parent` that keeps the place and size of `original`. What is lifted from there into it, above a
// shade for example, moves as if it had stayed.
SceneObject& addStandIn(SceneObject& parent, SceneObject& original);
