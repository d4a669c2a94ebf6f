#pragma once

#include "presentation/kit/buttons.h"

// The round buttons beside and below a board have one size, and those for hints a larger one. What they have
// to say stands on a plate under them.
inline constexpr float sideButtonSize = 108, hintButtonSize = 132;
inline constexpr Vec2 captionSize{150, 46};

// With a painted picture in place of a glyph.
Image& addFacePicture(KitButton& button, const std::string& picture);
// A button that was built with a label, such as one that asks for the network, becomes a round one.
void makeRound(KitButton& button);
// The plate is the text's parent.
Text& addCaption(SceneObject& button, const Words& words);
// A coin stands before this text on its plate, whenever it is a number.
void markAsPrice(Text& caption);
