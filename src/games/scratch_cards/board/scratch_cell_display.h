#pragma once

#include "engine/draw/text/text.h"
#include "engine/ui/pointer.h"

class Button;
class Image;
class Picture;

namespace ScratcherGame {

struct CellContent;

// One cell of a card: a cover over an amount, a number and pictures. A touch opens it, and so does a pressed
// finger that slides onto it.
class ScratchCellDisplay : public Component, public PressHandler, public ReleaseHandler, public EnterHandler {
public:
    bool collected = false;
    Ref<Image> coverImage, secondCoverImage;
    Ref<Text> coverText, prizeText, secondaryText;
    Ref<Image> ground, centerImage, topImage;
    Ref<SceneObject> scratchParticles;
    float fadeTime = 0.175f;

    // In dollars, or in cents; a number below 0 stands for none.
    void Init(double myValue, int secondaryValue, bool displaySprite, bool highlightText = false);
    void Init(int intValue, int secondaryValue, bool displaySprite, bool highlightText = false)
    {
        Init(intValue * 0.01, secondaryValue, displaySprite, highlightText);
    }
    void Init(const CellContent& content);
    void OnCollect();
    void turnGold(); // it has won
    Image* getCoverImage() const { return coverImage.get(); }

    void onPress(PointerEvent&) override { OnCollect(); }
    void onRelease(PointerEvent&) override {}
    void onEnter(PointerEvent& event) override;

    // Nothing in the game uses this.
    void SetupDisplay(int, bool, bool) {} // `Init` does all of it

private:
    bool emphasizeCell = false;
};

} // namespace ScratcherGame
