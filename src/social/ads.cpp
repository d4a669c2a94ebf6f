/*
 * Simulates a rewarded video with a timer and a notification, and opens the ads control window
 * with an action for its closing.
 */
#include "social/ads.h"

#include "core/notification_center.h"
#include "core/util/timers.h"
#include "engine/base/text.h"
#include "presentation/windows/window_manager.h"

AdsUIController* AdsUIController::Instance()
{
    static AdsUIController controller;
    return &controller;
}

bool AdsUIController::ShowIncentivizedVideo(HeyZapAdTag)
{
    if (!videoReady) return false;
    AsyncExecution::Instance()->Async(
        [] {
            // The outcome is read when the timer fires, so videoSucceeds can still be changed
            // after the video was started.
            NotificationCenter::DefaultCenter().PostNotification(
                nullptr, "OnVideoResponse", {{"success", std::string(videoSucceeds ? "True" : "False")}});
        },
        1);
    return true;
}

bool videoWatched(const Notification& response)
{
    const auto* success = response.get<std::string>("success");
    return success && equalIgnoringCase(*success, "true");
}

void openAdsControl(HeyZapAdTag from, std::function<void()> onClose)
{
    if (Component* window = showWindow("LVAdsControlPopup")) {
        window->call("InitEntryTag", from);
        closeAction(*window) = std::move(onClose);
    } else if (onClose) {
        // Without a window nothing would ever close, so the caller's continuation runs at once.
        onClose();
    }
}
