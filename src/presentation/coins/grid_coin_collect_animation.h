#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class AnimatedCoin;
class CanvasGroup;
class GridLayout;
class PlayerCoinAddedBalance;

// A pile of coins that fades in, spreads into rows, hops coin by coin and flies into a counter.
// GridCoinCollectAnimationInstantiator makes one for a popup.
class GridCoinCollectAnimation : public Component {
public:
    enum class BalanceCountOptions { OnDeposit, OnJump };

    Ref<CanvasGroup> canvasGroup;
    bool playOnEnable = true;
    Vec2 verticalAlignment{0.5f, 0.5f}; // of the rows
    Event<> OnCoinDepositSpecialAction; // at each arrival
    Ref<SceneObject> collectTarget;
    Ref<PlayerCoinAddedBalance> playerCoinAddedBalance; // counts along
    BalanceCountOptions whenToCount = BalanceCountOptions::OnDeposit;
    int coinsPerRow = 10;
    float horizontalSpacing = 52, verticalSpacing = 52; // how far neighbours overlap once spread
    float jumpInterval = 0.1f, jumpDuration = 0.33f, flyToBalanceDuration = 0.25f;
    std::string AnimatedCoinTemplateOverride;

    void Play(int coinsCount); // a negative count: as many as there are
    void Reset();
    void SetMaxCoins(int coins); // before the first play
    bool isAnimating() const { return animating; }

    // --- told by the coins
    void OnCoinDeposited();
    void OnSparkle();

    void onFirstFrame() override { Initialize(); }
    void onEnable() override;
    void onDisable() override;

    // Nothing in the game uses this.
    const std::vector<Ref<AnimatedCoin>>& coins() const { return allCoins; }

private:
    Ref<GridLayout> _rowsGrid;
    std::vector<Ref<GridLayout>> childGrids; // one for each row
    std::vector<Ref<AnimatedCoin>> allCoins;
    int maxCoins = 10, numberOfCoinsToShow = 10;
    Vec2 coinSize{130, 127};
    double soundTimer = 0;
    float soundIntervalLimit = 0.05f;
    bool animating = false, initialized = false;
    Tween showSequence, middleSequence, finalSequence;

    void Initialize();
    void StartFirstSequence();
    void StartMiddleSequence();
    void StartFinalSequence();
    void FinishedAnimation() { animating = false; }
    void killSequences();
    int GetRowForCoin(int coin) const { return coin / coinsPerRow; }
    int GetNumberOfRowsForCoinCount(int count) const { return (count + coinsPerRow - 1) / coinsPerRow; }
    void SetGridsEnabled(bool enabled);
    bool AllowSound();
    float coinsVerticalSpacing() const;
    void setCoinsVerticalSpacing(float spacing);
    float coinsHorizontalSpacing() const;
    void setCoinsHorizontalSpacing(float spacing);
};
