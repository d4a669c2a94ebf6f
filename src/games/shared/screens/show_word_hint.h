#pragma once

#include "engine/base/values/decimal.h"
#include "engine/draw/text/text.h"
#include "engine/ui/input.h"
#include "engine/ui/selectable.h"

#include <functional>

namespace WordSearch {

// A button that sells a hint. It shows the price, takes the coins and leads to the store when they are short;
// what a hint is belongs to the game that derives from it:
//
//     void OnHintClick() override
//     {
//         if (CanPurchase())
//             sell([&] { return board.revealLetter(); });
//         else
//             OpenStore();
//     }
class ShowWordHint : public Component {
public:
    Ref<Button> hintButton;  // none: the one beside it
    Ref<Button> storeButton; // while it can't be pressed, the store stays closed here too
    Ref<Text> hintPriceText, crossedOutText;
    Ref<SceneObject> crossedOutCost;
    bool hintDiscountDisplayOnly = false; // shows the lower price, and sells nothing

    virtual Decimal cost() const;
    void onFirstFrame() override { UpdateDisplay(); }
    virtual void OnHintClick() {}

    void UpdateDisplay();
    bool CanPurchase() const;
    bool DeductCoins();
    void OpenStore();

    void onCreate() override;
    void receivers(Receivers& on) override { on("OnServerSync", &ShowWordHint::UpdateDisplay); }

    // Nothing in the game uses these.
    void OnHintDiscountAvailable() { UpdateDisplay(); }
    void OnHintDiscountExpire() { UpdateDisplay(); }

protected:
    // Takes the price if `give` says that it gave a hint, and tells whether it did. Both reach the disk
    // together.
    bool sell(const std::function<bool()>& give);
    // Whether the key went down in this frame while a finger could have pressed the button.
    bool pressedBy(Key key) const;
};

} // namespace WordSearch
