#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"
#include "games/block_puzzle/rules/board.h"

namespace Duskembly {

// A cell of the board as it is seen. What it holds is in the board's rules; each change there is shown by one
// of these functions, most of them with an animation.
class Block : public Component {
public:
    Ref<Image> backgroundImage, blockImage, overlayImage, highlightImage;

    void Initialize(std::shared_ptr<Board> board, int cellId, Color bgColor);

    int cellID() const { return id; }
    const Cell& cell() const { return board->cells[static_cast<size_t>(id)]; }
    bool isOn() const { return cell().isOn; }
    bool isFilled() const { return cell().isFilled; }
    bool hasJelly() const { return cell().hasJelly; }
    bool hasStone() const { return cell().hasStone; }
    BlockColorType fillColorType() const { return board->data(id).fillColorType; }
    int breaksRequired() const { return board->data(id).breaksRequired; }
    bool CanBeFilled() const { return cell().CanBeFilled(); }
    void setInteractable(bool interactable)
    {
        board->cells[static_cast<size_t>(id)].isInteractable = interactable;
    }

    void AddFill(const BlockColor& color);
    void ClearBlock(float animationDelay);
    void RefreshVisualState();
    void SetHighlight(const BlockColor& color);
    void StopHighlighting();
    void SetCounterText(bool isVisible, const std::string& text);
    void PlayInitialAnimation(float animationDelay);
    void PlayLevelClearAnimation(float animationDelay);

    static Block& addTo(SceneObject& parent);

    // Nothing in the game uses these.
    void AddJelly();
    void AddStone();

private:
    std::shared_ptr<Board> board;
    int id = 0;
    Ref<SceneObject> counterLabelObject;
    Ref<Text> breaksRemainingText;
    Tween blockSeq, highlightSeq;

    void shrinkAway(float delay);
    void showFill();
};

} // namespace Duskembly
