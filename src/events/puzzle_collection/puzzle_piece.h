#pragma once

#include "core/mono_singleton.h"
#include "events/saved.h"
#include "presentation/coins/held_coins.h"

#include <string>

class Cell;
class LineWord;
class LVEventButton;
class Template;

// Hides this level's puzzle piece on a letter of the board. Every other word that is found moves it on along
// its word, as does a hint on its letter; once its own word is found, it flies to the event button.
class PuzzleCollectionUIController : public MonoSingleton<PuzzleCollectionUIController> {
public:
    Ref<SceneObject> wordRegion; // the tooltip lies over it
    Ref<LVEventButton> eventButton;
    const Template* puzzlePiecePrefab = nullptr;
    float puzzlePieceMoveDuration = 1, glowDuration = 0.5f;

    // --- the piece of the level, kept over restarts
    static inline Saved<int> lastLevel{"puzzle_last_level_inxex", -1}; // for which it was placed
    static inline Saved<int> wordIndex{"puzzle_word_index", -1}, letterIndex{"puzzle_letter_index"};
    static inline Saved<bool> obtained{"puzzle_piece_obtained"}, available{"puzzle_piece_lost", true};
    int GetPuzzleWordIndex() const { return wordIndex; }

    void InitializePuzzlePiece();
    void UpdatePuzzlePiece(bool hackPuzzleSolution);
    void ResetUIProgress();
    void ShowPuzzleProgressPopup();
    void ShowPuzzleCompletePopup();

    void InitMonoSingleton() override;

private:
    Ref<SceneObject> puzzlePiece, toolTipBase;
    Ref<LineWord> word;
    Ref<Cell> letter, lastLetter; // lastLetter: whose star it hides
    bool wordRegionLoaded = false;
    HeldCoins reward; // of the puzzle that the piece has solved, until its window shows

    void placeNewPiece();
    void ResetPuzzleLevelUI();
    void ShowPuzzlePiece();
    void AdjustPuzzlePieceUI();
    void FixStarredCoinUI();
    bool IsFTUX() const; // it is to be explained where it lies now
    void moveOn();
    void lose();
    void collect();
    void ShowToolTip();
    Routine ShowTooltip();
    Routine DestroyTooltipUponClick();
    void DestroyTooltip();
    void DestroyPuzzlePiece();
    void OnPuzzlePieceMoveComplete();
    void OnCollectedPuzzlePiece();
    void onWordRegionLoaded();
    void onWordRegionWordFound();
    void onWordRegionHintUsed(Vec3 position);
};
void addPuzzlePieces(SceneObject& canvas, LVEventButton& button);
