/*
 * Stands in for an ad network: ShowVideo shows nothing and reports to the callback a little later,
 * with the outcome that the driver's video command last set.
 */
#include "social/video_ads.h"

#include "core/util/timers.h"
#include "engine/drive/driver.h"
#include "social/ads.h"

static std::function<void(bool)>& callback()
{
    static std::function<void(bool)> told;
    return told;
}

bool ApplovinMaxPlugin::IsVideoAvailable() { return AdsUIController::videoReady; }

void ApplovinMaxPlugin::SetIncentivizedVideoCallback(std::function<void(bool)> told) { callback() = std::move(told); }

bool ApplovinMaxPlugin::ShowVideo()
{
    if (!IsVideoAvailable()) return false;
    // The callback is looked up when the delayed job runs, so one set or replaced after ShowVideo
    // still hears of this video.
    AsyncExecution::Instance()->Async([] { if (callback()) callback()(AdsUIController::videoSucceeds); }, 1);
    return true;
}

static const DriveCommand video{"video", "ready|broken|none: how the next rewarded videos go",
                                [](const std::vector<std::string>& words, std::ostream&) -> std::string {
                                    if (words.empty()) return "video needs ready, broken or none";
                                    AdsUIController::videoReady = words[0] != "none";
                                    // After broken a video is ready but counts as not watched to
                                    // the end.
                                    AdsUIController::videoSucceeds = words[0] == "ready";
                                    return {};
                                }};
