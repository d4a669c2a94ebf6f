/*
 * Animates a pile of coins in three stages, each started by the end of the one before: fade in and
 * spread, hop one by one, fly to the target. Rows and coins are built once and reused, and Play
 * resets them before it starts. Grid layouts place the coins during the spread and are switched
 * off afterwards, when tweens move the coins themselves. The coins report back through
 * OnCoinDeposited and OnSparkle, which drive sounds, the badge and the balance.
 */
#include "presentation/coins/grid_coin_collect_animation.h"

#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_audio.h"
#include "player/currency_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/animated_coin.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/coins/game_specific_ui.h"

#include <algorithm>

// The limit decides how many rows and coins Initialize builds, and it builds only once, so a later
// change is refused with a warning.
void GridCoinCollectAnimation::SetMaxCoins(int coins)
{
    if (initialized)
        logWarning("Cannot modify number of max coins after initalization...yet", &object());
    else
        maxCoins = std::max(coins, 1);
}

void GridCoinCollectAnimation::Initialize()
{
    // Both Play and the first frame come here, and with `playOnEnable` Play may be the earlier.
    if (initialized) return;
    initialized = true;
    // The row calculations divide by this.
    coinsPerRow = std::max(coinsPerRow, 1);
    if (!canvasGroup) canvasGroup = &object().getOrAdd<CanvasGroup>();
    const std::string usual = GameSpecificUI::AnimatedCoin();
    const auto* coin =
        Template::find(AnimatedCoinTemplateOverride.empty() ? usual : AnimatedCoinTemplateOverride);
    // Without a coin the list stays empty and the grids unset. Reset and StartFirstSequence check
    // for the empty list before they touch the grids. There is no second try, since `initialized`
    // is already true.
    if (!coin) {
        logError("There is no coin to animate: " + usual, &object());
        return;
    }

    _rowsGrid = &object().getOrAdd<GridLayout>();
    // Rounded up: 25 coins at 10 a row need (25 + 9) / 10 = 3 rows, and coin 14 goes into row 1.
    for (int row = 0; row < GetNumberOfRowsForCoinCount(maxCoins); row++) {
        auto& grid = object().add("Coin Row " + std::to_string(row)).add<GridLayout>();
        grid.fixedColumns = coinsPerRow;
        grid.align = {0.5f, 0.5f};
        childGrids.push_back(&grid);
    }
    for (int i = 0; i < maxCoins; i++)
        allCoins.push_back(coin->copy(&childGrids[size_t(GetRowForCoin(i))]->object()).get<AnimatedCoin>());
    // A template without an AnimatedCoin yields null entries; the later loops use the coins
    // unchecked.
    std::erase(allCoins, nullptr);

    // The size is that of the edition's coin, also for others.
    if (AnimatedCoinTemplateOverride.empty() && !allCoins.empty()) {
        coinSize = allCoins[0]->transform().size();
    } else if (const auto* measure = Template::find(usual)) {
        // This copy serves only to be measured and must be gone at once, or it would stay among
        // the rows.
        auto& copy = measure->copy(&object());
        coinSize = copy.transform().size();
        copy.destroyNow();
    }
    _rowsGrid->spacing = {};
    _rowsGrid->cell = coinSize;
    _rowsGrid->fixedColumns = 1;
    _rowsGrid->align = verticalAlignment;
    for (const auto& grid : childGrids) {
        grid->spacing = {coinSize.x, 0};
        grid->cell = coinSize;
    }
}

// ------------------------------------------------------------------------------------------------ spacings

float GridCoinCollectAnimation::coinsVerticalSpacing() const { return _rowsGrid->spacing.y; }

void GridCoinCollectAnimation::setCoinsVerticalSpacing(float spacing)
{
    _rowsGrid->spacing.y = spacing;
    _rowsGrid->changed();
}

// The setter gives all rows the same spacing, so the first speaks for them all. It exists once a
// coin template was found, as `maxCoins` is at least 1.
float GridCoinCollectAnimation::coinsHorizontalSpacing() const { return childGrids[0]->spacing.x; }

void GridCoinCollectAnimation::setCoinsHorizontalSpacing(float spacing)
{
    for (const auto& grid : childGrids) {
        grid->spacing.x = spacing;
        grid->changed();
    }
}

void GridCoinCollectAnimation::SetGridsEnabled(bool enabled)
{
    _rowsGrid->setEnabled(enabled);
    for (const auto& grid : childGrids) grid->setEnabled(enabled);
}

// ------------------------------------------------------------------------------------------------- playing

void GridCoinCollectAnimation::onEnable()
{
    if (playOnEnable) Play(-1);
}

void GridCoinCollectAnimation::onDisable()
{
    killSequences();
    // A sequence stopped here does not reach FinishedAnimation, which would otherwise clear this.
    animating = false;
}

void GridCoinCollectAnimation::killSequences()
{
    for (Tween* sequence : {&showSequence, &middleSequence, &finalSequence}) sequence->stop();
}

void GridCoinCollectAnimation::Reset()
{
    stopAllRoutines();
    killSequences(); // what is left of an earlier play would pull at the coins
    animating = false;
    if (allCoins.empty()) return;
    canvasGroup->setAlpha(0);
    // A spacing of minus the coin's size makes the step from cell to cell 130 - 130 = 0 for a coin
    // 130 wide, so the coins start stacked on one spot.
    setCoinsHorizontalSpacing(-coinSize.x);
    setCoinsVerticalSpacing(-coinSize.y);
    for (size_t i = 0; i < allCoins.size(); i++) {
        allCoins[i]->Reset(*this);
        allCoins[i]->object().setActive(int(i) < numberOfCoinsToShow);
    }
    // With 12 coins at 10 a row the first two rows stay on and the rest are switched off.
    for (size_t row = 0; row < childGrids.size(); row++)
        childGrids[row]->object().setActive(int(row) < GetNumberOfRowsForCoinCount(numberOfCoinsToShow));
    // The middle stage of an earlier play switched the grids off.
    SetGridsEnabled(true);
}

void GridCoinCollectAnimation::Play(int coinsCount)
{
    Initialize();
    // Needs the coins to exist already, and Reset needs the result, so the order of these calls
    // matters. With 10 coins built, 25 shows 10, and so does -1.
    numberOfCoinsToShow = coinsCount < 0 ? int(allCoins.size()) : std::min(coinsCount, int(allCoins.size()));
    Reset();
    StartFirstSequence();
}

void GridCoinCollectAnimation::StartFirstSequence()
{
    if (allCoins.empty()) return;
    animating = true;
    auto spread = [this](float to, float seconds, float (GridCoinCollectAnimation::*get)() const,
                         void (GridCoinCollectAnimation::*set)(float)) {
        return tweenFloat(
            *this, [this, get] { return (this->*get)(); }, [this, set](float now) { (this->*set)(now); }, to,
            seconds);
    };
    // The fade takes 0.2 s, then both spreads start together. The horizontal one ends at -52,
    // which puts coins 130 wide 78 apart. Its end starts the hops, 0.48 s in.
    showSequence =
        Sequence(*this)
            .append(fadeTo(*canvasGroup, 1, 0.2f))
            .append(spread(-verticalSpacing, 0.33f, &GridCoinCollectAnimation::coinsVerticalSpacing,
                           &GridCoinCollectAnimation::setCoinsVerticalSpacing))
            .join(spread(-horizontalSpacing, 0.28f, &GridCoinCollectAnimation::coinsHorizontalSpacing,
                         &GridCoinCollectAnimation::setCoinsHorizontalSpacing)
                      .onComplete([this] { StartMiddleSequence(); }));
}

void GridCoinCollectAnimation::StartMiddleSequence()
{
    // The grids would pull the coins back into their cells while the hops and flights move them.
    SetGridsEnabled(false);
    Sequence hops(*this);
    const bool hop = jumpDuration > 0 && jumpInterval > 0;
    for (int i = 0; i < numberOfCoinsToShow && hop; i++) {
        AnimatedCoin& coin = *allCoins[size_t(i)];
        // The jump is in the row's local units, so a height of 0.2 in the world is divided by the
        // row's scale: at 0.01 it becomes 20. A scale of zero gives a flat hop instead of a
        // division by zero.
        const float unit = coin.object().parent()->transform().worldScale().y;
        const float start = float(i) * jumpInterval;
        hops.insert(start, jumpTo(coin.object(), coin.transform().localPosition(), unit > 0 ? 0.2f / unit : 0,
                                  1, jumpDuration)
                               .ease(Ease::InQuad));
        // About 0.12 s into a hop of 0.33 s. Coin 3 hops at 0.3 s and sparkles at about 0.42 s.
        coin.PlaySparkle(0.36f * jumpDuration + start);
        // OnCoinDeposited counts under the other option, so a coin is not counted at both moments.
        if (whenToCount == BalanceCountOptions::OnJump && playerCoinAddedBalance)
            playerCoinAddedBalance->Add(1, 0.36f * jumpDuration + start);
    }
    hops.onComplete([this] { StartFinalSequence(); });
    middleSequence = hops;
}

void GridCoinCollectAnimation::StartFinalSequence()
{
    // Read once as the flights begin; a target that moves later is not followed.
    const Vec3 target = (collectTarget ? *collectTarget : object()).transform().position();
    Sequence flights(*this);
    for (int i = 0; i < numberOfCoinsToShow; i++) {
        AnimatedCoin& coin = *allCoins[size_t(i)];
        // The delay goes by column, so the rows fly side by side: at 10 a row, coins 3 and 13 both
        // leave after 0.18 s.
        flights.insert(
            0.06f * float(i % coinsPerRow),
            moveWorldTo(coin.object(), target, flyToBalanceDuration).ease(Ease::InQuad).onComplete([&coin] {
                coin.HideCoin();
            }));
    }
    flights.onComplete([this] { FinishedAnimation(); });
    finalSequence = flights;
}

// ------------------------------------------------------------------------------------------- told by coins

bool GridCoinCollectAnimation::AllowSound()
{
    // Deposits and sparkles share this limit of one sound in 0.05 s, so coins landing together
    // from several rows make one sound. A call that returns true uses up the turn, so ask only
    // when about to play.
    if (Time::real() <= soundTimer) return false;
    soundTimer = Time::real() + soundIntervalLimit;
    return true;
}

void GridCoinCollectAnimation::OnCoinDeposited()
{
    if (playerCoinAddedBalance && whenToCount == BalanceCountOptions::OnDeposit)
        playerCoinAddedBalance->Add(1);
    OnCoinDepositSpecialAction();
    if (AllowSound()) {
        if (LVAudioController::Instance())
            playSound(LVAudioDefinition::GeneralClip::CoinDeposit);
        else if (const auto minigame = MinigameAudioController::Instance())
            minigame->PlayCoinCollect();
    }
    // Outside the sound check, so it also runs for coins whose sound was held off.
    CurrencyController::HandleBalanceChanged();
}

void GridCoinCollectAnimation::OnSparkle()
{
    if (AllowSound()) playSound(LVAudioDefinition::GeneralClip::CoinCollect);
}
