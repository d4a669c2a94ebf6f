#pragma once

class SceneObject;
class WordRegion;

// The answer board on the screen of a level, between the line above and the word preview below.
WordRegion& addBoard(SceneObject& canvas);
// What flies to and from the board, above all that was added before; with it the templates of the boards.
void addFlyLayer(SceneObject& canvas);
