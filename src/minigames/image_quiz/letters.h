#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "presentation/kit/pieces.h"

class ImageQuizDisplayWord;
class ImageQuizLetterButtonGrid;

// A letter to choose from.
class ImageQuizLetterButton : public Component {
public:
    enum class HighlightState { None, GivenLetter };
    TileLook look;
    Ref<Button> button;
    Ref<ImageQuizLetterButtonGrid> grid;
    std::string Letter;
    bool IsUsed = false;

    void SetLetter(const std::string& letter);
    void SetHighlight(HighlightState state) { look.wear(state == HighlightState::None ? "letter" : "found"); }
    void ToggleButtonVisibility(bool isVisible);
    void click();

private:
    Tween scaling;
};

// The image quiz's keyboard: a grid of letter buttons, whose columns and rows follow from their number.
class ImageQuizLetterButtonGrid : public Component {
public:
    static constexpr float IdealCellSize = 175;
    Ref<ImageQuizDisplayWord> word;
    std::vector<Ref<ImageQuizLetterButton>> LetterButtons;

    void Initialize(const std::string& letters);
    ImageQuizLetterButton* GetButton(const std::string& letter, bool getOnlyUnusedButtons) const;
    static std::pair<int, int> GetInputGridSize(int letters); // columns and rows

    // Nothing in the game uses this.
    void SetVisible(bool state, bool isAnimated);

private:
    void InitializeObjects(int count); // buttons without letters
};

enum class TileStatus { Empty, Unconfirmed, Confirmed };
enum class TileAnimation { AddTileToWordUnconfirmed, AddTileToWordConfirmed, WithdrawTileFromWord, TileBump };

// A place for a letter of the word.
class ImageQuizDisplayLetter : public Component {
public:
    Ref<Image> background;
    Ref<SceneObject> tileContainer; // the part that moves
    TileLook look;
    Ref<Button> button;
    TileStatus CurrentTileStatus = TileStatus::Empty;
    bool IsAnimating = false;

    void SetLetter(const std::string& letter) { look.letter->setText(letter); }
    void PlayAnimation(TileAnimation anim, float animationDelay = 0);
    void SetTileVisible(bool visible); // in the look of its status
    void SetTileStatus(TileStatus status, bool keepLook = false);

private:
    Tween running;
    void OnAnimationComplete();
};

// The word as far as it is spelled, and the place where the next letter goes.
class ImageQuizDisplayWord : public Component {
public:
    static constexpr float BACK_TRACK_DELAY = 0.033f, preferredCellSize = 160;
    Ref<SceneObject> caretIndicator;
    Ref<ImageQuizLetterButtonGrid> grid;
    Event<> OnInputProcessed;
    bool AllowInput = false, AllowErase = false;
    int CaretPosition = 0;

    void Initialize(int numberOfLetters);
    bool AddInput(const std::string& letter,
                  ImageQuizLetterButton* originatingButton); // false: it takes none now
    void EraseLetter(int letterIndex);                       // and all typed ones behind it
    void GiveLetterHint();
    void GiveLetterHint(int letterIndex);
    void ShowAnswer();
    std::string GetCurrentInput() const;
    int FilledLettersCount() const;
    bool IsLetterOccupied(int index) const { return !cells[size_t(index)].letter.empty(); }
    bool IsLetterGiven(int index) const { return cells[size_t(index)].given; }
    bool IsTilesAnimating() const;
    ImageQuizDisplayLetter& tile(int index) const { return *cells[size_t(index)].tile; }

    // Nothing in the game uses these.
    bool IsInputOnGivenLetter(const std::string& letter) const; // a hint has put it where the caret is
    void FadeVisible(bool state);
    void SetVisible(bool state);

private:
    struct Cell {
        Ref<ImageQuizDisplayLetter> tile;
        Ref<ImageQuizLetterButton> source;
        std::string letter;
        bool given = false;
    };
    std::vector<Cell> cells;

    void IncrementInputCursor();
    void MoveIndicator();
    void RefreshUI();
    Routine submit();
    Routine settle();
};

// The tutorial's hand, which nudges towards something.
class ImageQuizFTUXPointer : public Component {
public:
    Ref<Image> pointer;
    Vec2 moveBy{16, -24};
    float moveDuration = 0.45f;
    Repeat moveLoopType = Repeat::ToAndFro;
    Ease moveEaseType = Ease::InOutQuad;

    void PointAt(SceneObject& targetObj, bool flipPointerX = false, bool flipPointerY = false);
    void Stop() { moving.stop(); }

private:
    Tween moving;
};
