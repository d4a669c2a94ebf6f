#pragma once

#include "engine/base/event.h"

#include <functional>
#include <string>

// The SDK of the ad network, as the app needs it. Every answer comes on a later frame.
//
// Nobody sells ads on a computer, so a stand-in takes its place. For players it has rewarded videos and
// nothing else, and shows a short clip of its own for one; the test driver decides about all kinds and about
// how they end.
class AdNetwork {
public:
    enum class Kind { Banner, Interstitial, Video };
    static AdNetwork& instance();

    Event<> initialized;
    Event<Kind> loaded, loadFailed, clicked;
    Event<Kind, bool> hidden; // a full-screen ad has ended; whether the player earned its reward

    void start(const std::string& sdkKey);
    void load(Kind kind);
    bool isReady(Kind kind) const;
    void show(Kind kind);
    void hideBanner() { bannerShows = false; }

    // --- the stand-in
    bool banners = false, interstitials = false;
    static inline bool videos = false, videosSucceed = true;
    float clipSeconds = 1;
    bool clipsAreSeen = false;
    void click(Kind kind) { clicked(kind); }

private:
    bool bannerShows = false;

    void playClip(Kind kind);
};
