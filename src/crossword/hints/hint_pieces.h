#pragma once

class SceneObject;

// The hint buttons in the corners beside the wheel, with what they open: the speech bubble of the plain hint and the
// screen on which a letter is picked.
void addHints(SceneObject& canvas);
