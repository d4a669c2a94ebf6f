#pragma once

#include "engine/scene/component.h"

#include <string>

class Animator;
class CanvasGroup;
class Text;

// One letter of an answer: hidden at first, then flown in, hinted, or shown at once.
class Cell : public Component {
public:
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
    virtual void RecolorCell() {}
    virtual void SetPickerHintSpriteSwap(bool state);
    void TryDisplayWord();
    SceneObject* getLetter() const { return letterGroup.get(); }

    void onCreate() override;
    void onEnable() override;
};
