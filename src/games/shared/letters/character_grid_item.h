#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"

namespace WordSearch {

// A board of letters, as far as a single cell needs to know it.
class LetterBoard : public Component {
public:
    Color letterColor = Color::black();
    virtual float GetCurrentScale() const = 0;
    virtual int cellCount() const = 0;

    // Where an edition has one, all its cells take their colour and scale from it, those of titles too.
    static inline Ref<LetterBoard> ofEdition;
};

// One letter over a square. The cells of a board come and go in a wave: each begins a little later than its
// neighbour, by its place among all.
class CharacterGridItem : public Component {
public:
    Ref<Text> characterText;
    Ref<Image> squareBackground, squareUnderlay;
    Color originalCharacterColor = Color::black();
    Color finalColor{0, 0, 0, 0}; // of the square once the level is over
    bool lockTextScale = false;   // the letter keeps its own scale, whatever the board's is
    float delayMultiplier = 0.8f, squareFadeTime = 0.4f;
    Ease ease = Ease::OutQuad;
    int Row = 0, Col = 0;

    void Initialize(int index, int customItemCount = -1); // -1: as many as the board has
    void ShowAnimation();
    void HideAnimation(float extraDelay, bool fadeText);
    void LevelCompleteAnimation(); // of letters that belong to no word
    void ResetAnimation();
    void Hide();
    float GetGridItemDelay();
    float delay = 0;

    // Nothing in the game uses these.
    void FadeToNearFinalColor();          // the square, and on to its final colour
    void FadeBackgroundSquareToClear() {} // the square stays
    void FadeOutSquareBackground();

private:
    int index = 0, itemCount = 1;
    Color startColor = Color::black(), secondaryColor{1, 0.922f, 0.016f, 1};
    Vec2 ownCharacterScale{1, 1};

    Vec2 originalCharacterScale() const;
    void takeThemeColors();
    void ShowUnderlay();
    void HideUnderlay();
    void DisableUnderlay() { squareUnderlay->object().setActive(false); }
    void DisableSquareBackground() { squareBackground->object().setActive(false); }
    void FadeToFinalColor();
    void HideCharacterText();
};

// A cell in the look of all boards.
CharacterGridItem& addCharacterGridItem(SceneObject& parent, float size, float letterHeight);

// A word spelled in such cells, which come in over a plate and may go by themselves.
class GridItemAnimation : public Component {
public:
    std::vector<Ref<CharacterGridItem>> gridItems;
    Ref<Image> backPlate;
    bool playOnEnable = false;
    float autoHideDuration = 4, delay = 0; // before it shows
    std::function<CharacterGridItem&(SceneObject& title)> itemTemplate;
    int numberToInstantiate = 0;

    void Play(float autoHideDuration = -1); // -1: it stays
    void Hide();
    bool isShowing() const { return showing; } // until it has gone entirely

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    bool showing = false;
    Color backPlateOriginalColor;
    RoutineHandle waiting;

    Routine playAfter(float seconds);
    void playNow();
    void enter();
    void leave();
};

// The letters side by side, in the middle of their place.
GridItemAnimation& addLetterTitle(SceneObject& parent, const std::string& word, float cell, Vec2 position);

} // namespace WordSearch
