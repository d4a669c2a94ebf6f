#pragma once

class SceneObject;

// The upper edge of a level: the way to the menu, the level's name and the player's coins. The controller of
// the level stands on it.
void addLevelBar(SceneObject& canvas);

// How much longer counters and the jar stay after the last word: rewards still fly between them.
constexpr float afterRewards = 1.2f;
