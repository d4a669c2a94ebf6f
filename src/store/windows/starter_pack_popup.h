#pragma once

#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/starter_pack.h"

class GridCoinCollectAnimationInstantiator;

// Opens the starter pack during a level and counts down its time. It takes the place of another button while
// the offer lasts.
class LVStarterPackButton : public Component {
public:
    Ref<Text> timeRemainingText;
    Ref<SceneObject> opposingButton;
    bool wasActive = false; // the other one
    bool thisWasActive = false;

    void UpdateTimerText();
    void OnClick();
    void onEnable() override;
    void onDisable() override;
    void onPause(bool paused) override;
    void receivers(Receivers& on) override { on("OnPurchaseCompleted", &LVStarterPackButton::hide); }

private:
    void hide() { object().setActive(false); }
};
LVStarterPackButton& addStarterPackButton(SceneObject& parent, Place place);

// The starter pack's window: it describes the offer, counts down its time and starts the purchase.
class LVStarterPackPopup : public Component {
public:
    bool madePurchase = false;
    Ref<UGUINetworkedButton> button;
    Ref<Text> timeRemaining, desc;
    Ref<GridCoinCollectAnimationInstantiator> coinAnimator;

    void UpdateTimeRemaining();
    void OnPurchaseClicked(bool connected);
    void OnPurchaseResponse(bool success, const Decimal& coins);
    static bool OnFailure();
    void Close();
    void onFirstFrame() override;
    void onDestroy() override;
};
