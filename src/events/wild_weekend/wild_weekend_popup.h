/*
 * Declares the weekend's popup, which knows nothing of the handler: values and callbacks come in
 * through Setup, and the buttons and the coin animation lead back out through the callbacks and
 * CloseWindow.
 */
#pragma once

#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <functional>

class Button;
class ExtraProgress;
class GridCoinCollectAnimationInstantiator;
class Text;

// The wild weekend's popup: the goal of the weekend, how far the player is, and in the end its coins.
class WildWeekendPopup : public Component {
public:
    Ref<Text> description, description_collect_text, amount, progress;
    // May be missing; description then shows the text for the reached goal too.
    Ref<SceneObject> description_collect;
    Ref<ExtraProgress> progress_bar;
    Ref<Button> button_collect, button_continue, button_close;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    // Kept from Setup, as OnClick_Collect subtracts it from the balance to find where the count
    // begins.
    Decimal AwardAmount;
    std::function<void()> HandleCollectCallback, HandleFirstSeenCallback;

    void Setup(int levelsCompleted, int totalLevels, bool hasCollected, const Decimal& awardAmount,
               DateTime eventEndDate, std::function<void()> collectCallback,
               std::function<void()> firstSeenCallback);
    void OnClick_Collect();
    void OnClick_Continue();
    void OnClick_Close() { CloseWindow(); }
    void OnCoinsAnimFinished() { CloseWindow(); }
    void CloseWindow();

    void onCreate() override;
    void onEnable() override;
};
