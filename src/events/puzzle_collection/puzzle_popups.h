#pragma once

#include "engine/draw/pictures/picture.h"
#include "engine/scene/component.h"

#include <string>

class Button;
class GridCoinCollectAnimationInstantiator;
class Image;
class Text;

// The puzzle's progress popup: the picture under its covers, of which the new ones fade away.
class LVPuzzleProgressPopup : public Component {
public:
    Ref<Text> puzzleTimeEnds, description, reward;
    Ref<Image> puzzleImage;
    Ref<SceneObject> puzzleBoard; // a cover for each square
    Ref<Button> earnPuzzlePiecesButton;
    float revealingPuzzlePieceSpeed = 0.5f; // opacity a second
    Ref<Picture> tempSprite;

    void UpdatePuzzleBoard();
    void UpdatePuzzleEndTime();
    void OnClick_EarnPuzzlePieces();
    void Close();
    void onCreate() override;
    void onEnable() override;
    void onFrame() override { UpdatePuzzleEndTime(); }
    void onDisable() override { tempSprite = nullptr; }

private:
    Routine FadeOutPuzzlePiece(Ref<Image> piece);
};

// The popup of a finished puzzle: the whole picture, and its coins.
class LVPuzzleCompletePopup : public Component {
public:
    static constexpr const char* FREE_COIN_SOURCE = "Puzzle Collect Reward";

    Ref<Image> puzzleImage;
    Ref<Text> reward;
    Ref<Button> collectButton;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    Ref<Picture> tempSprite;
    std::string puzzleWord;

    void OnClicked_Collect();
    void OnCoinsAnimFinished() { Close(); }
    void Close();
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
};
