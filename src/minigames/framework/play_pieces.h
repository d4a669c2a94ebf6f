#pragma once

#include "presentation/kit/buttons.h"
#include "store/purchase_proxy.h"

// What the play areas of several minigames are made of.

// A picture of a minigame's own, such as "whack/hole"; in its own size if the place has none. It takes no
// input.
Image& addBundlePicture(SceneObject& parent, const std::string& picture, Place place = {});

// A letter to tap. Its button stays in place while the tile on it flies, shrinks or hides.
struct LetterKey {
    TileLook look;
    Ref<Button> button;
    SceneObject& tile() const { return look.face->object(); }
};
LetterKey addLetterKey(SceneObject& parent, const std::string& letter, Vec2 position, float size);

// Reveals something for the price of a hint, which stands on it.
KitButton& addHintButton(SceneObject& play);
// Takes the price and counts the hint. Without enough coins it opens the store and gives false.
bool payForHint(TrackerPurchasePoints outOfCoins);

// A green tick or a red cross over what was answered, hidden at first.
Image& addResultMark(SceneObject& parent, bool right, Vec2 position = {});

// The time of a level, behind a clock. Its filling takes any colour.
ProgressBar& addTimeBar(SceneObject& parent, Place place);
// A line at the foot of the play area that tells what to do; gives its plate.
SceneObject& addTask(SceneObject& play, const Words& words);

// A hand whose place is the tip of its finger; hidden at first.
Image& addHand(SceneObject& parent);
// One that taps on where it is, again and again.
Image& addTappingHand(SceneObject& parent);
// One that slides from side to side, to tell that something is dragged; it is shown.
Image& addSlidingHand(SceneObject& parent, float aboveBottom);

// Covers the screen, hidden at first. Both of its buttons are the game's to answer.
SceneObject& addPausePanel(SceneObject& canvas, Ref<Button>& resume, Ref<Button>& quit);
// Frosted glass for the pause panel that is added after it; hidden at first.
class BlurCanvas;
BlurCanvas& addPauseBlur(SceneObject& canvas);
