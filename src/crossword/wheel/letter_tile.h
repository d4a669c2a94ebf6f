#pragma once

#include "engine/scene/component.h"

#include <string>

class Graphic;
class Text;

// A letter on the wheel.
class LetterTile : public Component {
public:
    Ref<Text> letterText;
    Ref<Graphic> highlight;  // behind the letter, faded in while it is selected
    Ref<SceneObject> bgRect; // what counts as a hit
    bool isHiglighted = false;

    virtual std::string letter() const;
    virtual void setLetter(const std::string& letter);
    virtual void SetLetter(const std::string& letter) { setLetter(letter); }
    void SetHighlight(bool on);
    SceneObject* CollisionRect() const { return bgRect.get(); }
    void onFirstFrame() override;
};
