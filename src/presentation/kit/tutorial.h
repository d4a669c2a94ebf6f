#pragma once

#include "presentation/kit/buttons.h"

// What tutorials are made of, so that they look alike in all games.

// A note with an edge in the accent colour, which stands out on a light board as well as on a dimmed screen.
// Its paper is the text's parent, and takes no touches.
Text& addInstruction(SceneObject& parent, const Words& words, Place place);
// The way out, in the middle of the parent's lower edge.
KitButton& addSkipButton(SceneObject& parent, const Words& words = {"skip_upper", "SKIP"});
// Put it on the middle of a tile of this size: its fingertip then touches the tile's lower right corner, and
// the letter stays in sight.
Image& addPointingHand(SceneObject& parent, float tileSize);

// Shows a drag once: the hand appears at one point of the world, glides to another and fades away. `then`
// usually shows it again. Stop it with `stopTweens(hand)`.
void showDrag(Image& hand, Vec3 from, Vec3 to, std::function<void()> then);
