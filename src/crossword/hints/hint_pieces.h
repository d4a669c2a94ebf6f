#pragma once

#include "presentation/kit/buttons.h"

// The hint buttons beside the wheel, with what they open: the speech bubble of the plain hint
// and the screen on which a letter is picked.
struct HintSlots {
    SceneObject &plain, &picker, &mega;
};
void addHints(SceneObject& canvas, const HintSlots& slots);

// The parts of a hint button: a round button that stands on the plate with its price.
struct HintCorner {
    SceneObject& group;
    KitButton& button;
    Text& price;
};
HintCorner addHintCorner(SceneObject& parent, const std::string& name, const std::string& icon, Place place,
                         bool accent = true);
inline constexpr float hintButtonRise = 35; // of the button's middle above that of its corner
