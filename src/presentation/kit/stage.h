#pragma once

#include <string>

class SceneObject;

// What each scene with something to see begins with: its main camera, and the canvas on which its screen is
// laid out.
SceneObject& addStage(const std::string& name = "Canvas");
// A canvas that lies over all others, whatever scene they are in.
SceneObject& addTopCanvas(const std::string& name);

// However wide the window is, all that is read and touched stays in a column in its middle; only scenery and
// dimming fill the rest. The column is as high as its parent, and as wide up to `columnMost` units.
inline constexpr float columnMost = 1200;
SceneObject& addColumn(SceneObject& parent);
// For a single piece that hangs on the edge of a parent as wide as the window: it hangs on the column's
// instead.
void keepToColumn(SceneObject& piece);
// For a ground or a dimming within the column: it reaches out to the window's sides.
void spanWindow(SceneObject& ground);
// For a piece that hangs on the middle: in a window taller than the reference it keeps its distance from the
// lower edge, where the fingers are, or goes down by a share of that way.
void keepLow(SceneObject& piece, float share = 1);
