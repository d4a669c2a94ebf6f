#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "presentation/kit/palette.h"

#include <string>

class Button;

// The pieces of which every screen is put together. Each function adds an object to a parent, dressed by the
// running edition and theme, and gives back what the caller may want to change:
//
//     Card card = addCard(window, "LEVEL CLEAR");
//     addWords(card, "Chapter 2", 52);
//     addProgressBar(card).setValue(0.35f);
//     addButton(card, "Continue").clicked.add(window, [&window] { FBGWindow::CloseWindow(window); });

// Where a piece lies in its parent. Without one it lies in the middle, or where the parent's layout puts it.
struct Place {
    Vec2 anchor{0.5f, 0.5f}; // the point of the parent to which the same point of the piece holds on
    Vec2 position;
    Vec2 size; // zero: the piece's own
};

// The caption of a piece: a text as it is, or the localised one of a key with the text that stands for a
// missing one. The latter changes with the language.
struct Words {
    Words(const char* text) : text(text) {}
    Words(std::string text) : text(std::move(text)) {}
    Words(std::string key, std::string otherwise) : key(std::move(key)), text(std::move(otherwise)) {}
    void putOn(Text& label) const;

    std::string key, text;
};

inline constexpr Vec2 middle{0.5f, 0.5f}, top{0.5f, 1}, bottom{0.5f, 0}, leftEdge{0, 0.5f},
    rightEdge{1, 0.5f}, topLeft{0, 1}, topRight{1, 1}, bottomLeft{0, 0}, bottomRight{1, 0};

// An empty rectangle.
SceneObject& addArea(SceneObject& parent, const std::string& name, Place place = {});
// One that fills its parent.
SceneObject& addFilling(SceneObject& parent, const std::string& name);
// A picture by its name in the theme, in its own size if the place has none.
Image& addPicture(SceneObject& parent, const std::string& picture, Place place = {});
// A white glyph of ui/icon in a colour.
Image& addIcon(SceneObject& parent, const std::string& icon, float size, Color color, Vec2 position = {});

// Words in the title face. They shrink rather than leave their place, which is as wide as the parent by
// default.
Text& addWords(SceneObject& parent, const Words& words, float height, Color color, Place place = {});
inline Text& addWords(SceneObject& parent, const Words& words, float height, Place place = {})
{
    return addWords(parent, words, height, palette().ink, place);
}
// Words on a dark plate, for the open scene: the level, a message, a price.
Text& addPlate(SceneObject& parent, const Words& words, float height, Place place);

// A speech bubble whose tip points down at the place where it stands.
Text& addBubble(SceneObject& parent, const Words& words, Place place);

// A round red mark with a number on the upper right corner of its parent; hidden while the number is 0.
class Badge : public Component {
public:
    Ref<Text> number;
    void setNumber(int count);
};
Badge& addBadge(SceneObject& parent, int count = 0);

// A progress bar, filled to a share that is set at once or slides there. It starts empty; `addProgressBar`
// makes one.
class ProgressBar : public Component {
public:
    Ref<Image> fill;
    float value() const { return shown; }
    void setValue(float share); // 0 to 1
    void slideTo(float share, float seconds = 0.6f);
    void onRectChanged() override;

private:
    float shown = 0;
};
ProgressBar& addProgressBar(SceneObject& parent, Place place = {});

// The player's coins: a coin on a dark plate beside the amount. Coins that fly here aim at its
// "coinFlyToPoint".
Text& addCoinLabel(SceneObject& parent, const std::string& amount, Place place = {topRight, {-48, -60}});

// One square tile with a letter, `look` being a picture of ui/THEME/tile: letter, selected, found, wrong,
// empty.
struct TileLook {
    Ref<Image> face;
    Ref<Text> letter;
    void wear(const std::string& look);
};
TileLook addLetterTile(SceneObject& parent, const std::string& letter, float size, Vec2 position = {},
                       const std::string& look = "letter");

// Arrives with a small overshoot.
void popIn(SceneObject& object, float delay = 0);
