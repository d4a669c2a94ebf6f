#pragma once

class SceneObject;

// Small buttons at the edges of a level, beside the wheel.

// The rules, for new players; later the goals take its place.
void addHowToPlayButton(SceneObject& canvas);
// Coins for a video, as soon as videos are allowed.
void addFreeCoinsButton(SceneObject& canvas);
// Below the wheel: a picture of the level for friends, and the way to be rid of ads while there are any.
void addShareButton(SceneObject& canvas);
void addRemoveAdsButton(SceneObject& canvas);
