/*
 * Builds a counter and a pile of coins once, then plays them for a change of the balance. A play
 * reaches every instance on the shared list: active ones count along, inactive ones jump to the
 * final value, and only the caller lets coins fly. The first coin that arrives starts the
 * counting, and a delayed call concludes it. Where no coins fly, the counting starts at once.
 */
#include "presentation/coins/coin_collect_instantiator.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/ui/selectable.h"
#include "player/currency_controller.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/coins/game_specific_ui.h"

#include <algorithm>

// Looks at the direct children before it goes deeper, and returns null if the name is nowhere
// below.
static SceneObject* below(const SceneObject& object, const std::string& name)
{
    if (auto* found = object.child(name)) return found;
    for (auto* child : object.children())
        if (auto* found = below(*child, name)) return found;
    return nullptr;
}

// Called on creation, on enabling and by Set, whichever comes first. The flag goes up before the
// work, so nothing is built or listed twice.
void GridCoinCollectAnimationInstantiator::Create()
{
    if (hasCreated) return;
    hasCreated = true;
    statViewObject = StatViewObjectOverride ? StatViewObjectOverride.get()
                                            : copyTemplate(GetStatViewTemplate(),
                                                           statViewParentXfm ? *statViewParentXfm : object());
    if (statViewObject) {
        // From now on only this component sets the counter.
        for (auto* label : statViewObject->allBelow<CurrencyBalance>(true)) label->destroy();
        textTween = statViewObject->getBelow<TweenCoinsText>(true);
        if (textTween) textTween->Set(shownBalance());
        statViewObject->setActive(statViewEnabledByDefault);
        if (auto* button = statViewObject->getBelow<Button>(true)) {
            if (storeButtonStartBehavior == StoreButtonBehavior::Hide)
                button->object().setActive(false);
            else if (storeButtonStartBehavior == StoreButtonBehavior::Uninteractable)
                button->setInteractable(false);
        }
        // A target set beforehand wins. If the counter has no such point either, the coins fly to
        // this component's own object.
        if (!collectTarget) collectTarget = below(*statViewObject, "coinFlyToPoint");
    }

    anim = AnimObjectOverride;
    if (!anim) {
        // Only a pile copied here is kept in animObject, so SetCoinStartPosition doesn't move one
        // given as an override.
        animObject =
            copyTemplate(GetGridCoinCollectAnimationTemplate(), animParentXfm ? *animParentXfm : object());
        anim = animObject ? animObject->get<GridCoinCollectAnimation>() : nullptr;
    }
    if (anim) {
        anim->SetMaxCoins(maxCoins);
        anim->OnCoinDepositSpecialAction.add(*this, [this] { OnCoinReachedBank(); });
        anim->collectTarget = collectTarget ? collectTarget.get() : &object();
        anim->playerCoinAddedBalance = playerCoinAddedBalance;
        anim->whenToCount = whenToCount;
    }
    AddToNotificationList(*this);
}

std::string GridCoinCollectAnimationInstantiator::GetStatViewTemplate()
{
    return GameSpecificUI::StatViewTemplate();
}

std::string GridCoinCollectAnimationInstantiator::GetGridCoinCollectAnimationTemplate()
{
    return GameSpecificUI::GridCoinCollectAnimationTemplate();
}

void GridCoinCollectAnimationInstantiator::AddToNotificationList(
    GridCoinCollectAnimationInstantiator& instance)
{
    gridCoinCollectAnimInstances.push_back(&instance);
}

void GridCoinCollectAnimationInstantiator::RemoveFromNotificationList(
    GridCoinCollectAnimationInstantiator& instance)
{
    std::erase_if(gridCoinCollectAnimInstances, [&](const auto& one) { return one.get() == &instance; });
}

void GridCoinCollectAnimationInstantiator::onEnable()
{
    Create();
    if (statViewObject) statViewObject->setActive(statViewEnabledByDefault);
}

void GridCoinCollectAnimationInstantiator::onDisable()
{
    if (anim) anim->Reset();
    reward.reset();
}

void GridCoinCollectAnimationInstantiator::Set(const Decimal& instantValue)
{
    Create();
    if (textTween) textTween->Set(shownBalance(instantValue));
}

void GridCoinCollectAnimationInstantiator::SetCoinStartPosition(Vec3 pos)
{
    if (animObject) animObject->transform().setPosition(pos);
}

void GridCoinCollectAnimationInstantiator::startAt(const SceneObject& picture)
{
    const Transform& place = picture.transform();
    // Takes the middle of the rectangle, not the object's position, which can lie elsewhere
    // depending on the pivot.
    SetCoinStartPosition(place.toWorld(place.rect().center()));
}

void GridCoinCollectAnimationInstantiator::Play(const Decimal& fromValue, const Decimal& toValue,
                                                float textTickTime, float delayBeforeComplete)
{
    reward.reset();
    std::erase_if(gridCoinCollectAnimInstances,
                  [](const auto& one) { return !one || one->object().destroyed(); });
    // A copy keeps the loop valid if a play adds or removes an instance. One that is gone by its
    // turn is skipped.
    const auto all = gridCoinCollectAnimInstances;
    for (auto one = all.rbegin(); one != all.rend(); ++one) {
        if (!*one) continue;
        if ((*one)->object().activeInScene())
            (*one)->PlayCoinCollectAnimation(fromValue, toValue, textTickTime, delayBeforeComplete,
                                             *one != this);
        else
            (*one)->Set(toValue);
    }
}

// With the default times and 10 coins at most, going from 500 to 520 sends 10 coins, not 20. When
// the first arrives the text counts to 520 over 2 seconds, and the conclusion follows 0.25 seconds
// later.
void GridCoinCollectAnimationInstantiator::PlayCoinCollectAnimation(const Decimal& fromValue,
                                                                    const Decimal& toValue,
                                                                    float textTickTime,
                                                                    float delayBeforeComplete,
                                                                    bool doCoinTextTickerOnly)
{
    if (textTickTime != -1) textTweenTime = textTickTime;
    if (delayBeforeComplete != -1) delayBeforeAnimationConclusion = delayBeforeComplete;
    // What has been seen already, as after a restart, isn't taken away again.
    const bool seen = textTween && textTween->currentTextValue() == shownBalance(toValue);
    // With equal start and end the text stands still, but the coins still fly, as their number
    // comes from fromValue.
    startValue = seen ? toValue : fromValue;
    finalValue = toValue;
    Set(startValue);
    const int count = (toValue - fromValue).toInt();
    firstCoinReached = false;
    // A conclusion left over from an earlier play would otherwise come in the middle of this one.
    cancelCalls("ConcludeAnimation");
    if (anim && count != 0 && !doCoinTextTickerOnly) anim->Play(std::min(maxCoins, count));
    if (doCoinTextTickerOnly || count == 0 || !anim || !anim->isAnimating())
        OnCoinReachedBank(); // no coin will ever arrive
    // Brings back a counter that an earlier conclusion hid or that starts out hidden.
    if (statViewObject) statViewObject->setActive(true);
}

// Runs for each coin that arrives, but only the first one of a play gets past the flag. Later
// coins would start the count anew.
void GridCoinCollectAnimationInstantiator::OnCoinReachedBank()
{
    if (firstCoinReached) return;
    firstCoinReached = true;
    if (textTween) textTween->Tween(shownBalance(startValue), shownBalance(finalValue), textTweenTime);
    callLater(
        textTweenTime + delayBeforeAnimationConclusion, [this] { ConcludeAnimation(); }, "ConcludeAnimation");
}

void GridCoinCollectAnimationInstantiator::ConcludeAnimation()
{
    // Calls a copy, so that the callback may replace or clear OnCompleteCallback while it runs.
    if (auto callback = OnCompleteCallback) callback();
    if (disableWhenComplete && statViewObject) statViewObject->setActive(false);
    CurrencyController::HandleBalanceChanged();
}
