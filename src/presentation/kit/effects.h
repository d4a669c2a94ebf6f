#pragma once

class Particles;
class SceneObject;

// Paper that rains down once, in all colours.
Particles& addConfetti(SceneObject& parent);
// Stars over the upper part of a scene that come and go one by one, more of them the higher one looks.
void addStars(SceneObject& scene);
