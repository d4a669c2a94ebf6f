#pragma once

#include "presentation/kit/pieces.h"

// Golden rays that turn slowly and fade towards their ends, for the ground of something that was won.
Image& addRays(SceneObject& parent, float size, Vec2 position = {});
// What a window celebrates with: a picture, such as a star or a heap of coins, before such rays.
// It is as high as `size`, rays included, and arrives with a small overshoot.
SceneObject& addEmblem(SceneObject& parent, const std::string& picture, float size = 360, Place place = {});
// A large star between two smaller ones: the emblem of a level that is won.
SceneObject& addLevelEmblem(SceneObject& parent, float size = 360, Place place = {});
