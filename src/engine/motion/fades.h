#pragma once

#include "engine/motion/tween.h"

#include <string>

class CanvasGroup;
class Graphic;
class GridLayout;
class Image;
class Slider;
class Text;

// Tweens of what can be seen. Each belongs to the component that it changes.
Tween fadeTo(Graphic& graphic, float alpha, float seconds); // the alpha of its colour
Tween fadeTo(CanvasGroup& group, float alpha, float seconds);
Tween opacityTo(Graphic& graphic, float opacity, float seconds); // the one apart from its colour
Tween colorTo(Graphic& graphic, Color color, float seconds);
Tween fillTo(Image& image, float amount, float seconds);
Tween slideTo(Slider& slider, float value, float seconds);
Tween spacingTo(GridLayout& grid, Vec2 spacing, float seconds);
// Writes the text letter by letter, evenly. Tags appear whole.
Tween typeText(Text& label, const std::string& text, float seconds);
