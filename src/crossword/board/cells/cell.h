#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <string>

class Animator;
class CanvasGroup;
class Text;

// One letter of an answer: hidden at first, then flown in, hinted, or shown at once. Where answers cross, two
// lines share one cell.
class Cell : public Component {
public:
    static constexpr float designSize = 80; // of the templates, in canvas units

    Ref<Text> letterText;
    Ref<SceneObject> letterGroup;      // the letter's looks; active only while it is displayed
    Ref<SceneObject> starredCoinGroup; // the coin of a starred word; may be missing
    std::string letter;
    bool isShown = false; // revealed, though its letter may still be on its way
    bool isStarred = false;
    Vec3 originLetterScale{1, 1, 1}; // returned to after a flight or pulse
    Vec3 finalLetterScale{1, 1, 1};  // at rest
    Ref<Animator> animator;          // "Highlight", "AlreadyFound"
    Ref<CanvasGroup> cellCanvasGroup;

    void SetText();
    void SetAndShowText(); // at once
    void SetScale(Vec3 scale);
    void Animate(SceneObject& from, SceneObject& fromParent); // the letter flies from there into the cell
    void ShowHint();
    void ShowExists();
    void ShowStarred();
    void HideStarred();
    void DisableStarSprite();
    virtual void RecolorCell() {}                     // for large grids
    virtual void SetPickerHintSpriteSwap(bool state); // false: it is the picked one
    void TryDisplayWord();
    SceneObject* getLetter() const { return letterGroup.get(); }

    void onCreate() override;
    void onEnable() override;

private:
    Tween flight, arrival; // of the letter, one after the other

    void land();
    void pulse();
    void loseCoin();
};
