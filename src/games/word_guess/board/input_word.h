#pragma once

#include "engine/base/event.h"
#include "games/word_guess/board/letter_tile.h"
#include "games/word_guess/board/tile_effects.h"

#include <string>
#include <vector>

class GridLayout;
class LayoutEntry;
class UIScreenGame_Vorrowick;

// The row in which a guess is typed, one tile for each letter of the hidden word. Letters fill it from the
// left; a tap on one takes it back with all that follow. A full row submits itself. Letters that a hint has
// given show through where nothing is typed, but have to be typed like the others.
class InputWord : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    LetterTileTemplate letterTileTemplate;
    Ref<GridLayout> gridLayoutGroup;
    Ref<Button> submitButton;
    TileEffectsTemplate tileEffectsTemplate;
    Ref<CanvasGroup> frame;
    Ref<Image> dropShadow;
    Ref<SceneObject> currentInputIndicator; // on the tile that is filled next
    Ref<UIScreenGame_Vorrowick> gameUIScreen;
    Ref<LayoutEntry> parentLayoutElement;

    bool autoSubmit = true;
    float dropShadowAlpha = 0.5f, defaultLetterSpacingX = 20;
    static constexpr float BACK_TRACK_DELAY = 0.033f;

    bool allowInput = true; // nothing is typed, erased or revealed while it is off
    std::string onlyAllowedLetter;
    Ref<SceneObject> originalParent; // the end of a level borrows the row
    Event<> onInputChanged;

    void Initialize(int numberOfLetters, const std::string& givenLetters);
    void abandon(); // what the row still waits for comes to nothing, a guess on its way too
    void AddInput(const std::string& letter);
    void EraseLetter(int position);
    void ClearInput(bool success);
    void RefreshUI();
    void SubmitCurrentWord();
    void OnSubmitClicked() { SubmitCurrentWord(); }
    void GiveLetterHint(int position);
    bool IsLetterGiven(int position) const { return !givenLetters.at(size_t(position)).empty(); }
    bool IsInputOnGivenLetter(const std::string& letter) const;
    std::string GetCurrentInput() const;
    int filledLettersCount() const;
    bool IsTilesAnimating() const;
    static std::string GetRequiredLetter(int position);
    void MoveIndicator(int position);
    void SetOnlyAllowedLetter(const std::string& letter) { onlyAllowedLetter = letter; }
    void SolveCurrentWord();

    void Shake();
    void CancelShake();
    void EnlargeUI(bool state);
    void FadeVisible(bool state);
    void SetVisible(bool state);
    void SetAllLettersAsCorrect();
    void PlayBackgroundGlow();
    float GetRectWidth() const { return transform().size().x; }
    Vec3 GetLetterWorldPosition(int position) const;
    void SetLetterTileSize(float size);
    void SetLetterSpacing(int spacing);
    float letterSpacingX() const;
    void setLetterSpacingX(float spacing);

    int numberOfLetters() const { return int(letterTiles.size()); }
    int nextInputPos() const { return nextPosition; }
    const std::vector<Ref<VRKLetterTile>>& tiles() const { return letterTiles; }

    void onCreate() override;

    // Nothing in the game uses this.
    void DebugCurrentInput() const;

private:
    std::vector<Ref<VRKLetterTile>> letterTiles;
    std::vector<Ref<TileEffects>> letterTileEffects;
    std::vector<Ref<LayoutEntry>> letterTileLayoutElements;
    std::vector<std::string> currentInput, givenLetters; // empty where there is none
    int nextPosition = 0;                                // -1: the row is full
    bool isShaking = false;
    Ref<LayoutEntry> layoutElement;
    Tween enlargeUISequence, shakeSequence;

    void fitRow();
    void showFrame(bool visible);
    void showTiles();
    void ShakeComplete();
    Routine startOnNextFrame();
    Routine refreshAfterAnimation();
    Routine submit();
    Routine rejectInvalidWord();
};

// Lets a tap on a tile of the row take its letter back.
class ErasableLetter : public Component {
public:
    Ref<InputWord> inputWord;
    Ref<Button> button;
    int buttonIndex = 0;

    void Setup(int index) { buttonIndex = index; }
    void onCreate() override;
    void onFirstFrame() override;
};
