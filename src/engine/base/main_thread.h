#pragma once

#include <functional>

// How other threads hand work to the main thread. Everything that touches the game runs there; a network or
// loading thread only fills its result in and passes on what is to happen with it.
void onMainThread(std::function<void()> work);

// The frame calls this once. What is handed over meanwhile waits for the next one.
void runMainThreadWork();
