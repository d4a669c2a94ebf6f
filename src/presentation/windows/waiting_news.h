#pragma once

#include <functional>

class Component;

// The server may answer before the lobby stands, and a window that waits in a queue goes down with its scene.
// So news waits for a scene with windows, and counts as told only once its window was shown.

// At once, or as soon as the app has left its first scene and has a window queue, and no letter is being
// picked for a hint: windows open beneath that.
void whenWindowsCanOpen(std::function<void()> open);
// At once, or when the queued window gets its turn; never, if it goes down before.
void whenShown(Component& window, std::function<void()> told);
