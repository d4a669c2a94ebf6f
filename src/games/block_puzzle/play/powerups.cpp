/*
 * Carries out the Break, Fill and Shuffle power-ups. For the first two, a click opens a mode and
 * puts a piece on the board, which GamePlay's hand drags and drops like a shape; its ResolveAction
 * changes the cells and calls UsePowerup, and OnShapePlaced then closes the mode. Shuffle has no
 * mode and swaps the offered shapes at once. The buttons keep in step through OnPowerupMode: it
 * locks the others while a piece is out, then frees them and renews their prices.
 */
#include "games/block_puzzle/play/powerups.h"

#include "engine/motion/fades.h"
#include "games/block_puzzle/play/board_generator.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/screens/gameplay_ui_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"

namespace Duskembly {

// -------------------------------------------------------------------------------------------------- pieces

void PowerupBreakShapeInfo::ResolveAction(const std::vector<Block*>& cells)
{
    const auto game = GamePlay::Instance();
    std::vector<int> covered;
    for (Block* block : cells) covered.push_back(block->cellID());
    // The goals have to be counted before ClearBlock changes what the cells hold.
    game->UpdateGoalProgress(covered);
    for (Block* block : cells) block->ClearBlock(0);
    // Payment is taken here, at the drop, so a piece that is put away unused costs nothing.
    game->UsePowerup(PowerUpType::Break);
    playSound("ShapePlaced");
}

void PowerupFillShapeInfo::Init(const BlockColor&, SceneObject& parent, Vec3 neutralWorldPos, float scale)
{
    // The colour handed in is ignored: this piece is rainbow whatever the caller asks for.
    ShapeInfo::Init(BlockShapeSpawner::GetBlockColor(BlockColorType::ColorRainbow), parent, neutralWorldPos,
                    scale);
}

std::vector<Block*> PowerupFillShapeInfo::CanBePlaced()
{
    // This piece needn't fit as a whole. If its 9 blocks lie over 5 free cells and 4 taken ones,
    // the 5 are returned and filled on release. An empty result, with no free cell below, sends it
    // back.
    std::vector<Block*> taken;
    for (size_t i = 0; i < ShapeBlocks.size(); i++) {
        Block* cell =
            GameBoardGenerator::Instance()->blockAt(ShapeBlocks[i].block->transform().position().xy());
        // A block over a taken cell fades to show that it will do nothing; one beside the board
        // stays fully visible.
        FadeShapeBlock(i, !cell || cell->CanBeFilled());
        if (cell && cell->CanBeFilled()) taken.push_back(cell);
    }
    return taken;
}

void PowerupFillShapeInfo::FadeShapeBlock(size_t index, bool visible)
{
    Image& image = *ShapeBlocks[index].image;
    // This runs again at each drag, so the earlier fade is stopped lest two pull the opacity
    // opposite ways.
    stopTweens(image);
    fadeTo(image, visible ? 1 : 0.15f, 0.65f);
}

void PowerupFillShapeInfo::ResolveAction(const std::vector<Block*>& cells)
{
    for (Block* block : cells) block->AddFill(colorData);
    GamePlay::Instance()->UsePowerup(PowerUpType::Fill);
    playSound("ShapePlaced");
}

// ------------------------------------------------------------------------------------------------- buttons

static constexpr float restScale = 1.25f; // of a piece that waits to be dragged

void showPowerupPrice(Text& label, PowerUpType type)
{
    const bool free = WRFFtuxData::IsFreePowerupAvailable(type);
    label.setText(free ? Localization::Localize("free_upper", "FREE")
                       : toText(WrenfallowGameEcon::Instance()->GetPowerupCost(type)));
    // The wide margin of 56 leaves room for the coin. A free power-up hides the coin and makes do
    // with 12.
    label.transform().fillParent(free ? 12 : 56, 2, 12, 2);
    // The label needs a sibling named "coin".
    label.object().parent()->child("coin")->setActive(!free);
}

void WRFPowerupShapeButton::onCreate()
{
    // These two last as long as the button, so it follows the mode even while disabled. The click
    // is bound in onEnable and removed in onDisable, so enabling it again doesn't bind it twice.
    const auto game = GamePlay::Instance();
    game->OnShapePlaced.add(*this, &WRFPowerupShapeButton::OnShapePlaced);
    game->OnPowerupMode.add(*this, &WRFPowerupShapeButton::OnPowerupMode);
}

void WRFPowerupShapeButton::onEnable()
{
    myButton->clicked.add(*this, &WRFPowerupShapeButton::OnButtonClicked);
    RefreshPriceLabel();
}

void WRFPowerupShapeButton::onDisable() { myButton->clicked.remove(*this); }

void WRFPowerupShapeButton::RefreshPriceLabel() { showPowerupPrice(*priceLabel, powerupType); }

void WRFPowerupShapeButton::OnButtonClicked()
{
    // The free one of the tutorial has to be used.
    if (!isModeOn || !WRFFtuxData::IsFreePowerupAvailable(powerupType)) ToggleMode();
}

ShapeInfo& WRFPowerupShapeButton::makePiece()
{
    // Break covers the 5 cells of a plus, Fill the 9 of a square.
    static const ShapeForm plus{{".X.", "XXX", ".X."}}, square{{"XXX", "XXX", "XXX"}};
    const bool breaks = powerupType == PowerUpType::Break;
    SceneObject& board = *GameBoardGenerator::Instance()->BoardContent;
    SceneObject& root = board.add(breaks ? "Break Piece" : "Fill Piece");
    ShapeInfo::build(root, breaks ? plus : square);
    // The blocks get the power-up's picture; an image on the root itself is left as it is.
    for (Image* image : root.allBelow<Image>())
        if (&image->object() != &root) image->setPicture(skin(breaks ? "block/break" : "block/rainbow"));
    ShapeInfo& piece = breaks ? static_cast<ShapeInfo&>(root.add<PowerupBreakShapeInfo>())
                              : root.add<PowerupFillShapeInfo>();
    // The piece waits at the second of the shape containers.
    const Vec3 rest = BlockShapeSpawner::Instance()->getShapeContainers()[1]->transform().position();
    piece.Init(BlockShapeSpawner::GetBlockColor(BlockColorType::None), board, rest, restScale);
    return piece;
}

void WRFPowerupShapeButton::ToggleMode()
{
    const auto screen = WRFGameplayUIController::Instance();
    const auto game = GamePlay::Instance();
    if (!isModeOn) {
        if (!screen->CanDoPowerUp(powerupType)) return;
        // Set before the event, because this button hears it too: OnPowerupMode then leaves it
        // clickable, so that a second click can cancel.
        isModeOn = true;
        game->OnPowerupMode(true);
        shapePiece = makePiece();
        screen->ShowGameplayOverlay({GameBoardGenerator::Instance()->BoardContent, object()});
        return;
    }
    isModeOn = false;
    // When the mode is cancelled, the piece still lies on the board and has to be taken away here.
    if (shapePiece) shapePiece->Consume();
    shapePiece = nullptr;
    screen->CloseGameplayOverlay();
    game->OnPowerupMode(false);
}

void WRFPowerupShapeButton::OnPowerupMode(bool isEntered)
{
    if (isEntered && isModeOn) return;
    myButton->setInteractable(!isEntered);
    // The use that just ended may have spent the free one, so the label may have to change to a
    // price.
    if (!isEntered) RefreshPriceLabel();
}

void WRFPowerupShapeButton::OnShapePlaced()
{
    // Any placed shape raises this event; a button whose mode is closed has nothing to end.
    if (isModeOn) ToggleMode();
}

void WRFShuffleButton::onCreate()
{
    GamePlay::Instance()->OnPowerupMode.add(*this, &WRFShuffleButton::OnPowerupMode);
}

void WRFShuffleButton::onEnable()
{
    myButton->clicked.add(*this, &WRFShuffleButton::Shuffle);
    RefreshPriceLabel();
}

void WRFShuffleButton::onDisable() { myButton->clicked.remove(*this); }

void WRFShuffleButton::RefreshPriceLabel() { showPowerupPrice(*priceLabel, PowerUpType::Shuffle); }

void WRFShuffleButton::Shuffle()
{
    if (BlockShapeSpawner::Instance()->isEmpty()) return; // the last one hasn't come yet
    if (!WRFGameplayUIController::Instance()->CanDoPowerUp(PowerUpType::Shuffle)) return;
    // The new shapes come before UsePowerup, which stores the level, so that they are kept along
    // with the payment.
    BlockShapeSpawner::Instance()->RegenerateNewShapes();
    GamePlay::Instance()->UsePowerup(PowerUpType::Shuffle);
    // Shuffling raises no OnPowerupMode, so the button has to renew its own label after a free
    // use.
    RefreshPriceLabel();
}

void WRFShuffleButton::OnPowerupMode(bool isEntered)
{
    // The hand can't be shuffled while a piece is out.
    myButton->setInteractable(!isEntered);
    if (!isEntered) RefreshPriceLabel();
}

} // namespace Duskembly
