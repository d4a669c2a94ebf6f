#pragma once

class SceneObject;

// Makes the plate of a star count the button that opens the window about stars.
void explainStarsByClick(SceneObject& plate);
