#pragma once

#include "presentation/kit/buttons.h"
#include "store/purchase_proxy.h"

// What the play areas of several minigames are made of.

// A picture of a minigame's own, such as "whack/hole"; in its own size if the place has none. It takes no
// input.
Image& addBundlePicture(SceneObject& parent, const std::string& picture, Place place = {});

// A dark ground that holds pieces together.
Image& addTray(SceneObject& parent, Place place);

// A board that is laid out in a size of its own and shown as large as its room allows, in whatever shape the
// window has or gets. The component sits on the room.
class FittedBoard : public Component {
public:
    Ref<SceneObject> board;
    float largest = 1; // the scale beyond which it doesn't grow

    void setBoardSize(Vec2 size);
    void onRectChanged() override;
};
// The room is the parent without the margins.
FittedBoard& addFittedBoard(SceneObject& parent, const std::string& name, Margins margins, Vec2 size,
                            float largest = 1);

// A letter to tap. Its button stays in place while the tile on it flies, shrinks or hides.
struct LetterKey {
    TileLook look;
    Ref<Button> button;
    SceneObject& tile() const { return look.face->object(); }
};
LetterKey addLetterKey(SceneObject& parent, const std::string& letter, Vec2 position, float size);

// The hollow in a tray that shows when its key has left.
void addKeySocket(SceneObject& parent, Vec2 position, float size);
// An empty place for a letter, which takes no input.
Image& addLetterWell(SceneObject& parent, Vec2 position, float size);

// Reveals something for the price of a hint, which stands on it.
KitButton& addHintButton(SceneObject& play);
// Takes the price and counts the hint. Without enough coins it opens the store and gives false.
bool payForHint(TrackerPurchasePoints outOfCoins);

// A green tick or a red cross over what was answered, hidden at first.
Image& addResultMark(SceneObject& parent, bool right, Vec2 position = {});

// The foot of the play area is kept for the hint button, or for a line that tells what to do.
inline constexpr float aboveFoot = 210;
SceneObject& addTask(SceneObject& play, const Words& words); // gives its paper
Text& addChangingTask(SceneObject& play);                    // hidden until something is said on it
void say(Text& task, const std::string& message);            // an empty one hides it

// A hand that touches the lower right corner of a tile of this size when it is put on its middle; hidden at
// first.
Image& addHand(SceneObject& parent, float tileSize = 0);
// One that taps on where it is, again and again.
Image& addTappingHand(SceneObject& parent);
// Keeps a hand on its target, wherever that moves. The offset counts in sizes of the target.
inline constexpr Vec2 besideLetter{0.32f, -0.32f};
void pointAt(SceneObject& hand, SceneObject& target, Vec2 offset = besideLetter);
// One that slides from side to side, to tell that something is dragged; it is shown.
Image& addSlidingHand(SceneObject& parent);

// Covers the screen, hidden at first. Both of its buttons are the game's to answer.
SceneObject& addPausePanel(SceneObject& canvas, Ref<Button>& resume, Ref<Button>& quit);
class BlurCanvas;
// Frosted glass for the pause panel that is added after it; hidden at first.
BlurCanvas& addPauseBlur(SceneObject& canvas);
