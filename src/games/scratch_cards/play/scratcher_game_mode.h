#pragma once

#include "games/scratch_cards/board/scratch_cell_display.h"
#include "games/scratch_cards/play/layouts.h"

#include <vector>

namespace ScratcherGame {

// A card of one kind, on the root of its template. Each game is played on a new one.
class ScratcherGameMode : public Component {
public:
    Ref<SceneObject> cellParent;
    Ref<ScratchCellDisplay> BonusPrizeCell; // outside `myCells`; not on every card

    virtual void Init(int result); // the prize in cents
    virtual void TileScratched();  // the card is done when the last one is open
    virtual void ScratchAll();     // one after the other, in random order

    // Nothing in the game uses this.
    void FinishScratching() {} // the controller does

protected:
    std::vector<Ref<ScratchCellDisplay>> myCells;
    bool scratchingAll = false;
    std::vector<Ref<Text>> rewardCells;

    virtual CardLayout layOut(int prize, int cells) = 0;
    void collectCells();

private:
    void InitButtons(int result);
    Routine scratchAll();
    void put(ScratchCellDisplay& cell, const CellContent& content);
};

// The scratch card "Path to Riches": three equal amounts win.
class ScratcherModePathToRiches : public ScratcherGameMode {
protected:
    CardLayout layOut(int prize, int cells) override
    {
        return layOutPathToRiches(prize, cells, sharedRandom());
    }
};

// The scratch card "Big Money": three equal shares win, doubled by each multiplier.
class ScratcherModeBigMoney : public ScratcherGameMode {
protected:
    CardLayout layOut(int prize, int cells) override { return layOutBigMoney(prize, cells, sharedRandom()); }
};

// The scratch card "Hot Cash": all money counts, and what burns counts twice.
class ScratcherModeHotCash : public ScratcherGameMode {
protected:
    CardLayout layOut(int prize, int cells) override { return layOutHotCash(prize, cells, sharedRandom()); }
};

// The scratch card "Devil Dollars": cells with a 6 win.
class ScratcherModeDevilDollars : public ScratcherGameMode {
public:
    int maxSixes = 4;

protected:
    CardLayout layOut(int prize, int cells) override
    {
        return layOutDevilDollars(prize, cells, maxSixes, sharedRandom());
    }
};

// The pixels of one block of a picture, row by row from the bottom.
struct ImageData {
    std::vector<uint8_t> myColors; // four bytes each
    int myWidth = 0;
};
ImageData blockOf(const Picture& picture, int column, int row, int width, int height);

// The scratch card "Gold Mine": cells with a winning number win. Its covers are one picture, cut into a piece
// for each cell.
class ScratcherModeGoldMine : public ScratcherGameMode {
public:
    std::vector<Ref<Text>> CoinSecondaryValueDisplay; // the winning numbers
    Ref<Picture> mySprite;
    int columns = 5;

    void Init(int result) override;

protected:
    CardLayout layOut(int prize, int cells) override;

private:
    bool hasSliced = false;
    void SliceSprite();
    static void DisplayImage(ScratchCellDisplay& cell, const ImageData& data);
};

} // namespace ScratcherGame
