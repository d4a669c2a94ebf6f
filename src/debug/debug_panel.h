#pragma once

#include "core/mono_singleton.h"
#include "debug/message_display.h"
#include "engine/ui/input.h"

#include <string>
#include <vector>

// Chooses the page with which the panel opens.
struct DebugOptionsController {
    static void OpenGameSpecificOptionsController(); // the running edition's own, or the main page
};

// Puts the debug panel over the app, on developer devices only, and carries its small tools. The texts that
// the pages show in a window over the game are made anew at every call.
class DebugPanelInstantiator : public MonoSingleton<DebugPanelInstantiator> {
public:
    static inline bool hasInited = false; // a process decides once
    Key screenshot = Key::F12;
    std::vector<std::string> wastedMemory; // pixels, held for good

    static void SaveScreenshot(int superSize);
    static void SetDragThresholdByDPI();
    static std::string GetGitlog();
    void StartBloatTheMemory(); // a megabyte every half second, until the system has had enough
    void StartSendingAllNofis() { SendAllNotifsDelayed(); }
    void SendAllNotifsDelayed();
    void StartExitApp(int seconds);
    Routine ExitApp(int waitSeconds);

    // --- the player
    static std::string getPlayerAllInfoString(); // everything that is known
    static std::string getPlayerInfoString() { return ""; }
    static std::string getAddedCreditsTraceString() { return ""; }
    static std::string GetTrackingInfo();
    static std::string getDataInDBEvents(); // what the trackers sent last

    // --- the screen
    static std::string getQueuedWindowsString();
    static std::string getLastHitWindowString() { return "LastHit: None"; }
    static std::string GetLoadingTimes();

    // --- levels
    static std::string GetGameLevelInfo();
    static std::string GetGameLevelTrackingInfo();
    static std::string GetWordsInfo();
    static std::string GetInfinityModeInfo();
    static std::string GetDailyChallengeLevelInfo();

    // --- ads, offers, events and clubs
    static std::string GetAdsInfo();
    static std::string GetWaterfallSaleInfo();
    static std::string GetPuzzlePoolInfo();
    static std::string getLeaguesTraceString();
    static std::string GetKnobsInfo();

    void InitMonoSingleton() override { object().surviveLoads(); }
    void onFirstFrame() override;
    void onLateFrame() override;

    // Nothing in the game uses these.
    static std::string GetWindowNames() { return ""; }
    static std::string ScreenInfo();
    static std::string AdsVideos();
    static std::string VideoAdInfo() { return "<color=#44ffff>%%%%%%% VIDEOS INFO %%%%%%%</color> \n"; }
    static std::string AdInfo() { return "<color=#44ffff>####### ADS INFO #######</color> \n"; }
    static std::string getAdsInfoWindowString();

private:
    static void addInformation();
};
