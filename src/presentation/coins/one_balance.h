#pragma once

class SceneObject;

// The player's coins stand at one place of the screen, and only once. Each counter of them tells whose it is:
// that of a window lies where the screen below shows its own, and while it is seen, that one isn't.
enum class BalanceOf { Screen, Window };
void showBalanceOnce(SceneObject& counter, BalanceOf whose);
