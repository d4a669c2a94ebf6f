#pragma once

#include "games/row_builder/board/letter_tile.h"

#include <functional>
#include <string>
#include <vector>

namespace Cobblerush {

class WordRow;

// The place of one letter.
class TileSlot : public Component {
public:
    static constexpr float SPEED = 6; // by which the part of the way grows that a tile flies, each second
    using OnArrived = std::function<void(WordRow&, TileSlot&)>;

    int uid = 0; // its place in the row
    Ref<LetterTile> letterTile;
    Ref<WordRow> ParentRow;

    void Init(int index, WordRow& row);
    void SetGivenTile(bool given); // the model hears of it too
    void ReceiveLetterTile(LetterTile& tile, bool skipAnimation, OnArrived onArrived = {});
    void OnMoveTileComplete();

private:
    OnArrived moveCompleted;
    bool moving = false;
    RoutineHandle move;
    Routine fly();
    void arrive();
};

// One row of the board, and how it shows that it spells a word.
class WordRow : public Component {
public:
    std::vector<Ref<TileSlot>> TileSlots;
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> frame, auxiliaryFrame; // the second one makes the glow
    std::string desiredWord;
    int uid = 0;
    Color defaultColor, wordIdentifiedColor, extraWordIdentifiedColor; // of the letters

    void Init(int index, const std::string& target, std::vector<Ref<TileSlot>> slots);
    void setDesiredWord(const std::string& target);
    void AddLetterToPosition(LetterTile& tile, int slot, bool given);
    void RepositionTiles(bool force, std::function<void()> onDone = {});
    void RefreshTilesPosition();
    void OnContentGroupResized();
    void LockRow(bool isExtraWord, bool isRepeatedExtraWord, std::function<void()> onDone = {});
    void UnlockRow(bool resetGivenMarks);
    void ShowRowSpriteEffect(const char* sprite, bool immediate, bool withGlow);
    void HideRowSpriteEffect(bool immediate);
    void ShowWordIdentifiedAnimation(Color color, std::optional<Color> secondColor = {});
    Tween DoAppearanceAnimation(float delay);
    Tween DoExitAnimation(float delay);
    bool IsSolved() const;
    std::string ComposedWord() const;

private:
    Tween rowEffect, frameEffect, textEffect;
    bool unlocksAfterEffect = false;
    Routine RepositionTileForceRebuild(std::function<void()> onDone);
};

} // namespace Cobblerush
