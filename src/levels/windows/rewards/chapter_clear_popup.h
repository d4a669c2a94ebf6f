#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class Particles;
class Text;

// Comes after the last level of a chapter and shows its reward, which the level controller has credited
// already. It queues the popup and calls `InitWithEffects`; collecting hands control back to it.
class LVChapterClearPopup : public Component {
public:
    static inline bool shown = false; // until the coins have arrived

    Ref<SceneObject> CoinRewardGroup, HintDiscountRewardGroup;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    std::vector<Ref<Button>> collectButtons;
    Ref<Text> coinRewardAmount, HintDiscountMinutesText;
    Ref<Particles> chapClearSystem;

    void InitWithEffects();
    void OnCollectClicked();
    void OnCoinsAnimFinished();

    void onEnable() override;

private:
    Decimal curr_reward;
};
