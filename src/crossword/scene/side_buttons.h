#pragma once

class SceneObject;

// Small buttons at the edges of a level, beside the wheel.

// The rules, for new players; later the goals take its place.
void addHowToPlayButton(SceneObject& canvas);
// Coins for a video, as soon as videos are allowed.
void addFreeCoinsButton(SceneObject& canvas);
