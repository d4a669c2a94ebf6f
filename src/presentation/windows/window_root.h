#pragma once

#include "presentation/windows/window_manager.h"

// Gives the canvas of a scene its windows: a queue, a place where they are made from their
// templates, and the layer that darkens the scene behind them. They lie over all else on the canvas.
//
//     addWindowRoot(addStage());
//
// M is the kind of queue that the scene has.
void fillWindowRoot(SceneObject& root, WindowQueue& queue);
template <class M = LVWindowManager> M& addWindowRoot(SceneObject& canvas)
{
    SceneObject& root = canvas.add("Windows");
    M& queue = root.add<M>();
    fillWindowRoot(root, queue);
    return queue;
}
