#pragma once

#include "engine/base/values/decimal.h"
#include "presentation/coins/grid_coin_collect_animation.h"
#include "presentation/coins/held_coins.h"

#include <functional>

class TweenCoinsText;

// Sits on a popup that gives coins: it makes the counter and the pile of coins and plays them. Credit the
// coins first, then show how they arrive:
//
//     coins->Play(balance - reward, balance);
//
// The counters of all other popups count along.
class GridCoinCollectAnimationInstantiator : public Component {
public:
    enum class StoreButtonBehavior { None, Hide, Uninteractable };
    using BalanceCountOptions = GridCoinCollectAnimation::BalanceCountOptions;

    Ref<SceneObject> statViewParentXfm, animParentXfm; // its own object where none is set
    bool statViewEnabledByDefault = true;
    bool disableWhenComplete = false;
    StoreButtonBehavior storeButtonStartBehavior = StoreButtonBehavior::None; // of the counter's button
    int maxCoins = 10;
    float textTweenTime = 2;
    Ref<SceneObject> collectTarget; // the counter's "coinFlyToPoint" where none is set
    float delayBeforeAnimationConclusion = 0.25f;
    BalanceCountOptions whenToCount = BalanceCountOptions::OnDeposit;
    Ref<PlayerCoinAddedBalance> playerCoinAddedBalance;
    Ref<SceneObject> StatViewObjectOverride;
    Ref<GridCoinCollectAnimation> AnimObjectOverride;
    std::function<void()> OnCompleteCallback;
    HeldCoins reward; // what the popup brings, if it was given earlier: held back until it plays, or goes

    // −1 keeps the present time; another one stays for later plays.
    void Play(const Decimal& fromValue, const Decimal& toValue, float textTickTime = -1,
              float delayBeforeComplete = -1);
    void Set(const Decimal& instantValue);
    void SetCoinStartPosition(Vec3 pos);      // in the world
    void startAt(const SceneObject& picture); // from its middle
    SceneObject* StatViewObject() const { return statViewObject.get(); }

    // Their paths: the theme's, or else the edition's.
    static std::string GetStatViewTemplate();
    static std::string GetGridCoinCollectAnimationTemplate();
    // Those on the list count along with every play.
    static void AddToNotificationList(GridCoinCollectAnimationInstantiator& instance);
    static void RemoveFromNotificationList(GridCoinCollectAnimationInstantiator& instance);

    void onCreate() override { Create(); }
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override { RemoveFromNotificationList(*this); }

private:
    inline static std::vector<Ref<GridCoinCollectAnimationInstantiator>> gridCoinCollectAnimInstances;
    Ref<SceneObject> statViewObject, animObject;
    Ref<GridCoinCollectAnimation> anim;
    Ref<TweenCoinsText> textTween;
    Decimal startValue = -999, finalValue = 999;
    bool firstCoinReached = false, hasCreated = false;

    void Create();
    void PlayCoinCollectAnimation(const Decimal& fromValue, const Decimal& toValue, float textTickTime,
                                  float delayBeforeComplete, bool doCoinTextTickerOnly);
    void OnCoinReachedBank();
    void ConcludeAnimation();
};
