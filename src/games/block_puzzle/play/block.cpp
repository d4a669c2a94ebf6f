/*
 * Shows one cell of a shared Board and turns each change of it into pictures and tweens. The
 * changing methods alter the rules first and animate afterwards, so the rules are already final
 * while the old look is still leaving; RefreshVisualState then draws the cell anew from the rules.
 * Initialize has to come first, as the cell's state is read through the board it stores. blockSeq
 * and highlightSeq hold the running animations, and a new one stops the old so that two don't pull
 * at the same picture.
 */
#include "games/block_puzzle/play/block.h"

#include "engine/motion/fades.h"
#include "games/block_puzzle/play/block_colors.h"
#include "games/block_puzzle/play/board_generator.h"
#include "presentation/kit/pieces.h"

namespace Duskembly {

void Block::Initialize(std::shared_ptr<Board> rules, int cellId, Color bgColor)
{
    board = std::move(rules);
    id = cellId;
    backgroundImage->setColor(bgColor);
    RefreshVisualState();
}

// --------------------------------------------------------------------------------------------------- looks

void Block::showFill()
{
    blockImage->object().setActive(isFilled());
    // Stone goes before rainbow when the picture is picked. It cracks once the breaks left fall
    // below the limit, and it is drawn in white so that no fill colour tints it.
    const bool cracked = breaksRequired() < Board::STONE_BLOCK_BREAK_LIMIT;
    const bool rainbow = fillColorType() == BlockColorType::ColorRainbow;
    blockImage->setPicture(skin(hasStone() ? (cracked ? "block/stone_cracked" : "block/stone")
                                : rainbow  ? "block/rainbow"
                                           : "block/normal"));
    blockImage->setColor(hasStone() ? Color::white() : colorOf(fillColorType()).colorValue);
}

void Block::RefreshVisualState()
{
    object().setActive(isOn());
    if (!isOn()) return;
    // The clearing animations leave pictures at opacity and scale 0. Without this reset a cell
    // that is filled again would stay invisible.
    backgroundImage->setOpacity(1);
    for (const Ref<Image>& image : {blockImage, overlayImage}) {
        image->setOpacity(1);
        image->transform().setScale(1);
    }
    showFill();
    overlayImage->object().setActive(hasJelly());
    if (hasJelly()) {
        // Over an empty cell or a stone the jelly picture spans the whole cell. Over a plain fill
        // it is drawn in by 5% on each side, so its anchors run from 0.05 to 0.95.
        const bool covers = !isFilled() || hasStone();
        overlayImage->setPicture(skin(!isFilled()  ? "block/dot_empty"
                                      : hasStone() ? "block/dot_stone"
                                                   : "block/dot"));
        const float inset = covers ? 0 : 0.05f;
        overlayImage->transform().setAnchors({inset, inset}, {1 - inset, 1 - inset});
        overlayImage->transform().setOffsets({}, {});
    }
    // A count of 0 or below, such as -1, hides the counter.
    SetCounterText(breaksRequired() > 0, toText(breaksRequired()));
    StopHighlighting();
}

void Block::SetCounterText(bool isVisible, const std::string& text)
{
    // The label is built when a count is first shown, so hiding one that was never needed does
    // nothing.
    if (!counterLabelObject) {
        if (!isVisible) return;
        breaksRemainingText = addWords(object(), "", 40, Color::white());
        breaksRemainingText->setFont("letter");
        counterLabelObject = breaksRemainingText->object();
        counterLabelObject->transform().setAnchors({0, 0.5f}, {0.5f, 1});
        counterLabelObject->transform().setOffsets({6, -4}, {-2, -8});
    }
    counterLabelObject->setActive(isVisible);
    breaksRemainingText->setText(text);
}

void Block::SetHighlight(const BlockColor& color)
{
    // A fade still running would pull the new highlight back to transparent.
    highlightSeq.stop();
    highlightImage->setColor(color.colorValue.withAlpha(0.6f));
}

void Block::StopHighlighting()
{
    highlightSeq.stop();
    // Each redraw comes through here, so a cell that isn't lit returns before a needless tween is
    // started.
    if (highlightImage->color().a == 0) return;
    highlightSeq = fadeTo(*highlightImage, 0, 0.2f).ease(Ease::Linear);
}

// ------------------------------------------------------------------------------------------------- changes

void Block::AddFill(const BlockColor& color)
{
    blockSeq.stop(); // what was cleared here may still be on its way out
    board->fill(id, color.blockColor);
    RefreshVisualState();
    // This has to follow the redraw, which sets the scale back to 1; the fill then settles from
    // 1.12.
    blockImage->transform().setScale(1.12f);
    blockSeq = scaleTo(blockImage->object(), 1, 0.2f);
}

void Block::AddJelly()
{
    board->addJelly(id);
    RefreshVisualState();
}

void Block::AddStone()
{
    blockSeq.complete();
    highlightSeq.complete();
    board->addStone(id);
    RefreshVisualState();
}

void Block::ClearBlock(float animationDelay)
{
    blockSeq.stop();
    // The board decides: true means that the contents are gone and shrink away, false that
    // something stays, which shakes and is then redrawn with its new picture and count.
    if (board->clear(id)) {
        shrinkAway(animationDelay);
        return;
    }
    // A shake that was stopped halfway may have left the picture off its place.
    blockImage->transform().setAnchoredPosition({});
    Sequence shaking(*this);
    shaking.wait(animationDelay)
        .append(shakeMove(blockImage->object(), 0.3f, {5, 5, 0}, 30, 90, true))
        .then([this] { RefreshVisualState(); });
    blockSeq = shaking;
}

// What lay here stays in sight until its turn comes.
void Block::shrinkAway(float delay)
{
    Sequence leaving(*this);
    // After the delay the background and counter vanish at once and the block swells for 0.3 s.
    // Then it fades and shrinks while the background returns, so the redraw comes about 0.65 s
    // after the delay.
    leaving.wait(delay).then([this] {
        backgroundImage->setOpacity(0);
        SetCounterText(false, "");
    });
    leaving.append(scaleTo(blockImage->object(), 1.1f, 0.3f));
    // The rules are already changed here, but the picture still shows the old contents, so both
    // the test and the colour are taken from it now. A cell that showed no fill throws no sparks.
    if (blockImage->object().active())
        leaving.then(
            [this, color = blockImage->color()] { GameBoardGenerator::Instance()->sparkle(*this, color); });
    leaving.append(opacityTo(*blockImage, 0, 0.3f)).join(opacityTo(*overlayImage, 0, 0.3f));
    leaving.join(scaleTo(blockImage->object(), 0, 0.35f)).join(scaleTo(overlayImage->object(), 0, 0.35f));
    leaving.join(opacityTo(*backgroundImage, 1, 0.35f));
    leaving.then([this] { RefreshVisualState(); });
    blockSeq = leaving;
}

void Block::PlayInitialAnimation(float animationDelay)
{
    const auto to = [this](float alpha) {
        return colorTo(*highlightImage, Color::white().withAlpha(alpha), 0.15f);
    };
    // The flash lights the highlight picture but is kept in blockSeq, so a fill or a clear stops
    // it; the redraw that goes with either fades what glow is left.
    blockSeq.stop();
    Sequence flash(*this);
    flash.wait(animationDelay).append(to(0.65f)).append(to(0)).then([this] { RefreshVisualState(); });
    blockSeq = flash;
}

void Block::PlayLevelClearAnimation(float animationDelay)
{
    if (!isOn()) return;
    blockSeq.stop();
    // The rules are emptied at once, before the delay. Unlike ClearBlock, this asks for no result,
    // so a usable cell fades out whatever it held.
    board->empty(id);
    Sequence leaving(*this);
    leaving.wait(animationDelay).then([this] { SetCounterText(false, ""); });
    leaving.append(opacityTo(*backgroundImage, 0, 0.3f))
        .join(opacityTo(*blockImage, 0, 0.3f))
        .join(opacityTo(*overlayImage, 0, 0.3f));
    leaving.join(scaleTo(blockImage->object(), 0, 0.35f)).join(scaleTo(overlayImage->object(), 0, 0.35f));
    leaving.wait(0.3f).append(opacityTo(*backgroundImage, 1, 0.3f)).then([this] { RefreshVisualState(); });
    blockSeq = leaving;
}

// ------------------------------------------------------------------------------------------------ template

Block& Block::addTo(SceneObject& parent)
{
    SceneObject& root = parent.add("Block");
    auto& block = root.add<Block>();
    const auto add = [&](const char* picture) {
        Image& image = addPicture(root, picture);
        image.transform().fillParent();
        image.takesInput = false;
        return &image;
    };
    block.backgroundImage = add("block/cell");
    block.blockImage = add("block/normal");
    block.overlayImage = add("block/dot");
    block.highlightImage = add("block/highlight");
    // Alpha 0 is what StopHighlighting takes as not lit.
    block.highlightImage->setColor(Color::clear());
    return block;
}

} // namespace Duskembly
