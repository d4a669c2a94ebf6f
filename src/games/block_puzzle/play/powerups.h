#pragma once

#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"
#include "games/block_puzzle/play/shape_info.h"
#include "games/block_puzzle/rules/game_econ.h"

namespace Duskembly {

// The power-up that breaks the blocks under it.
class PowerupBreakShapeInfo : public ShapeInfo {
public:
    PowerupBreakShapeInfo() { allowPartialFit = ignoreFilled = true; }
    void ResolveAction(const std::vector<Block*>& cells) override;
};

// The power-up that fills the free cells under it with rainbow blocks. Its own blocks fade where nothing can
// be filled.
class PowerupFillShapeInfo : public ShapeInfo {
public:
    PowerupFillShapeInfo() { allowPartialFit = ignoreFilled = true; }
    void Init(const BlockColor& color, SceneObject& parent, Vec3 neutralWorldPos, float scale) override;
    std::vector<Block*> CanBePlaced() override;
    void ResolveAction(const std::vector<Block*>& cells) override;

private:
    void FadeShapeBlock(size_t index, bool visible);
};

// Writes the price on a power-up's button, behind a coin, or that it is free.
void showPowerupPrice(Text& label, PowerUpType type);

// A power-up's button: it takes a piece out, which is then dragged onto the board, and puts it away again.
class WRFPowerupShapeButton : public Component {
public:
    PowerUpType powerupType = PowerUpType::Break;
    Ref<Button> myButton;
    Ref<Text> priceLabel;
    bool isModeOn = false;
    Ref<ShapeInfo> shapePiece;

    void OnButtonClicked();
    void ToggleMode();
    void OnPowerupMode(bool isEntered);
    void OnShapePlaced();
    void RefreshPriceLabel();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    ShapeInfo& makePiece();
};

// The shuffle button: it replaces the three shapes at once.
class WRFShuffleButton : public Component {
public:
    Ref<Button> myButton;
    Ref<Text> priceLabel;

    void Shuffle();
    void OnPowerupMode(bool isEntered);
    void RefreshPriceLabel();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
};

} // namespace Duskembly
