#pragma once

#include "engine/draw/image.h"
#include "games/word_guess/board/letter_tile.h"

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

class CanvasGroup;
class GridLayout;
class InputWord;
class LagPosition;
class Text;
class VorrowickController;

enum class HighlightState { Default = 0, NotInWord = 1, GivenLetter = 2 };

// A key: a tap types its letter into the guess row.
class VRKLetterButton : public Component {
public:
    HighlightState currentHighlightState = HighlightState::Default;
    Ref<Button> button;
    Ref<Image> tileSpriteRenderer; // the face
    std::shared_ptr<const VRKLetterTileSettings> letterTileSettings;
    Ref<Image> letterSprite, letterShadowSprite;
    Ref<InputWord> inputWord;
    Ref<SceneObject> rectTransform; // what is punched
    float pressScaleSize = -0.2f, pressScaleDuration = 0.4f, pressScaleElasticity = 0.6f;

    virtual std::string letter() const { return _letter; }
    virtual void setLetter(const std::string& letter);
    void SetLetter(const std::string& letter);
    void SetHighlight(HighlightState state);
    void OnClick();

    void onCreate() override;
    void onFirstFrame() override { letterShadowSprite->setEnabled(false); }

private:
    std::string _letter;
};

// The keys below the guess row: the letters of the hidden word among others, in up to three rows. All
// eighteen are made once, and levels only relabel and move them. Letters that a guess has proved wrong turn
// dim, but can still be typed.
class InputLetterButtons : public Component {
public:
    static constexpr int MAX_NUMBER_OF_BUTTONS = 18, MAX_NUMBER_OF_ROWS = 3, MAX_PER_ROW = 6;

    std::function<VRKLetterButton&(SceneObject& holder)> letterButtonTemplate;
    Ref<GridLayout> gridLayoutGroup;
    Ref<CanvasGroup> buttonsCanvasGroup;
    std::array<Ref<VRKLetterButton>, MAX_NUMBER_OF_BUTTONS> letterButtons;
    std::map<VRKLetterButton*, Ref<LagPosition>> letterButtonLagPositions;
    std::vector<Ref<VRKLetterButton>> letterButtonSortOrder;
    std::array<Ref<GridLayout>, MAX_NUMBER_OF_ROWS> letterRows;
    int numberOfLetters = MAX_NUMBER_OF_BUTTONS;
    Vec2 IdealCellSize{175, 175};
    Ref<SceneObject> unusedLettersParent;
    bool highlightGivenLetters = false;
    Ref<Button> invalidWordButton;
    Ref<Text> invalidWordText;

    void Initialize(const std::string& letters, bool shuffle);
    void RefreshUI();
    void AddLetterNotInWord(char letter);
    void OnShuffleClicked();
    void ArrangeButtons(bool animated, bool shuffle, bool garaunteeUnique);
    void ShowInvalidWord(bool state);
    void ClickedInvalidWordButton();
    void FadeVisible(bool state);
    void SetVisible(bool state);
    void FixButtonHighlights();
    VRKLetterButton*
    GetButton(const std::string& letter) const; // none, with an error line, where no key has it
    int GetMaxPerRow() const;
    Vec2 DetermineCellSize() const;
    void OnLayoutResize();
    // An order in which nothing keeps its place.
    static std::vector<int> GetUniqueRandomOrder(int count);

    void onCreate() override;
    void onFrame() override;

private:
    Vec2 lastLayoutsize;
    SceneObject& holderOf(const VRKLetterButton& button) const { return *button.object().parent(); }
};

// Where a keyboard would come in. The game is played by its own keys alone.
class VRKKeyboardInput : public Component {
public:
    Ref<VorrowickController> wordController;
    void onFirstFrame() override;
};

VRKLetterButton& addLetterButton(SceneObject& holder,
                                 const std::shared_ptr<const VRKLetterTileSettings>& settings);
