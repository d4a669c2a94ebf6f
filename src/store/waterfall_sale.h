#pragma once

// A sale whose price falls step by step for players who have not bought for a while.
class LVWaterfallSaleManager {
public:
    static bool CanDisplayWaterfallSale() { return false; }
    static void ShowPopup() {}
};
