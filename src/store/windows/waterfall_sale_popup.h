#pragma once

#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"

class GridCoinCollectAnimationInstantiator;
class TimerText;

// The waterfall sale's window. It closes by itself after some minutes.
class LVWaterfallSalePopup : public Component {
public:
    Ref<Text> titleTxt, offerTxt, buyBtnTxt, valueTxt, valueTxt2, descriptionTxt;
    Ref<TimerText> timer;
    Ref<Button> CloseBtn;
    Ref<UGUINetworkedButton> BuyBtn;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;

    void AnimateCoins(const Decimal& coins); // the balance holds them already
    void OnBuyClick(bool connected);
    void onFirstFrame() override;

private:
    void close() { FBGWindow::CloseWindow(object()); }
};
