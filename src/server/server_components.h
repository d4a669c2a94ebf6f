#pragma once

class SceneObject;

// The parts of the server client that are there from the start and in every scene: the look for the network,
// the loaders and the word API. They go onto the app object.
void addServerComponents(SceneObject& app);
