#pragma once

#include "engine/scene/component.h"
#include "minigames/whack/levels.h"

#include <optional>

class Button;
class Image;
class Text;

enum class MelonState {
    absent,
    waiting,
    hit,
    hitVictory,
    hitVIctorySelected,
    hitLoss,
    hitLossCorrect,
    hitLossOther
};

// One hole, with a melon and its word or without.
class WhackItem : public Component {
public:
    Ref<Text> word; // its parent is the bubble
    Ref<Image> checkMark, xMark, melonSlot, winningSprite, losingSprite, hitSprite, victoryArmGroup;
    Ref<Button> button;
    std::optional<WhackWord> wordDefinition;

    void Setup(const std::optional<WhackWord>& newWord);
    void SetDisplayState(MelonState state);
    void SetInteractable(bool state);

    // Nothing in the game uses this.
    void UpdateOnLevelComplete(bool correct); // a happy or a sad melon takes the waiting one's place
};
WhackItem& addWhackItem(SceneObject& hole);
