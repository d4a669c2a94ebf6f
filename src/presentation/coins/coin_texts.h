#pragma once

#include "engine/base/values/decimal.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <vector>

class CanvasGroup;
class Text;

// The amount on every coin counter. It counts up to a new one instead of jumping.
class TweenCoinsText : public Component {
public:
    Ref<Text> coinText;
    bool disableAfterTween = true; // hides its object 0.5 s after a count

    void Set(const Decimal& value);
    void Tween(const Decimal& start, const Decimal& end, float seconds);
    void CountUp(const Decimal& end, float seconds); // a lower amount is shown at once
    void HaltImmediate();
    const Decimal& currentTextValue() const { return shown; }

private:
    Decimal shown, target;
    bool usingDecimal = false;
    ::Tween tween;
    void show(const Decimal& value);
};

// A label that follows the player's coins.
class CurrencyBalance : public Component {
public:
    Ref<TweenCoinsText> text; // none: the text of its own object is written
    float countUpTime = 0.5f;
    void onFirstFrame() override;
    void onEnable() override { UpdateBalance(); }
    void onLateFrame() override;
    void receivers(Receivers& on) override;

private:
    Decimal heldBack; // when it last looked
    void UpdateBalance();
    void countUp();
};

// A badge that slides out and counts the coins that arrive: "+7".
class PlayerCoinAddedBalance : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    float showDuration = 3;
    Ref<SceneObject> slideOut;
    Ref<Text> text;
    std::vector<Ref<SceneObject>> opposingPartners; // make room for it

    void Add(int count);
    void Add(int count, float delay);
    void onFirstFrame() override;
    void onEnable() override { showingValue = 0; }
    void onFrame() override;

    // Nothing in the game uses this.
    bool IsShowing() const { return isShowing; }

private:
    bool isShowing = false, punchedAgain = false;
    int showingValue = 0;
    float remainingTime = 0;
    Vec2 slideOutPosition{-330, 0}, slideInPosition;
    ::Tween punch, slide, fade;

    void Show();
    void Hide();
    void punchLabel(float amount, float seconds);
    void slideTo(Vec2 position, float alpha);
};
