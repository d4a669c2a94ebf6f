#pragma once

#include "levels/tutorial/ftux_demo_window.h"

#include <string>
#include <vector>

class Canvas;
class Cell;
class Image;
class Text;

// The tutorial of the letter wheel. It leads a new player through the first two words of a level: it lights
// up the answer to fill and the letters to join, while a hand swipes over them again and again.
class WheelDemoWindow : public FTUXDemoWindow {
public:
    Ref<Image> handCursor;
    Ref<Image> Background;       // darkens the game
    Ref<Image> MaskOne, MaskTwo; // the lights of the first and the second word
    Ref<SceneObject> SkipTutorialBtn;
    Ref<Text> instruction; // names the word, in the place of the preview until that shows one
    Ref<SceneObject> bottom_left, top, bottom_right; // places of the hand
    std::vector<Ref<SceneObject>> allowedPoints;     // its way, from `initial`
    Ref<SceneObject> initial;
    int state = 0; // the word that is shown, from 1

    void Progress(); // to the next word, or to the end
    void OnWordFound();
    void AnimateCursor();
    void OnCompleteCycle();
    void CloseWindow();
    void OnSkipTutorialClick();

    void onEnable() override;
    void onFrame() override;
    void onDisable() override { lower(); }

protected:
    virtual float darkness() const = 0; // of the background
    virtual void lightFirstWord() = 0;
    virtual void lightSecondWord() = 0;

private:
    std::vector<Ref<Canvas>> lifted; // of what stays bright

    void showFirst();
    void showSecond();
    void lift(SceneObject& object);
    void liftWord(size_t line);
    void lower();
    void dimLights();
    void finish();
    void restHand();
    Routine fadeHand();
    Routine goOn();
};

// The wheel's tutorial for the board with a list of answers.
class MarrowlightFTUXDemoWindow : public WheelDemoWindow {
public:
    std::string currentLanguage = "en"; // in another one the demo begins again

    void onEnable() override;
    void onLateFrame() override;

protected:
    float darkness() const override { return 0.45f; }
    void lightFirstWord() override;
    void lightSecondWord() override;

private:
    void layFirstLights();
    void laySecondLights();
    void lightLine(Image& mask, size_t line);
    void lightLetters(Image& mask, size_t light, size_t first, size_t second);
};

// The wheel's tutorial for the crossword grid.
class QuendleFTUXDemoWindow : public WheelDemoWindow {
public:
    Ref<Image> crossWordMask; // around the answer on the grid

    void PlaceMask(const std::vector<Ref<Cell>>& cells, Image& mask);

protected:
    float darkness() const override { return 0.7f; }
    void lightFirstWord() override;
    void lightSecondWord() override;

private:
    void lightAnswer(size_t line);
};
