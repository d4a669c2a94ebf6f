#include "social/ads.h"

#include "presentation/windows/window_manager.h"

AdsUIController* AdsUIController::Instance()
{
    static AdsUIController controller;
    return &controller;
}

void openAdsControl(HeyZapAdTag from, std::function<void()> onClose)
{
    if (Component* window = showWindow("LVAdsControlPopup")) {
        window->call("InitEntryTag", from);
        closeAction(*window) = std::move(onClose);
    } else if (onClose) {
        onClose();
    }
}
