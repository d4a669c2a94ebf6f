#pragma once

#include <string>

class Particles;
class SceneObject;
class WordRegion;

// The answer board on the screen of a level, between the line above and the word preview below.
WordRegion& addBoard(SceneObject& canvas);
// What flies to and from the board, above all that was added before; with it the templates of the boards.
void addFlyLayer(SceneObject& canvas);
// Sparks that fly apart once each time they are played, where a letter or a word arrives.
Particles& addSparkBurst(SceneObject& parent, const std::string& name);
