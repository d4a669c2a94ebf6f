#pragma once

#include "core/mono_singleton.h"
#include "core/notification_center.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"

#include <optional>

class LVDailyBonusPopup;

enum class DailyBonusUIState {
    DEFAULT,      // a reward is to be chosen
    PICK_ANOTHER, // one was; a video gives another choice
    EXTRA_REWARD, // the video was watched
};

// What was found under the chosen card.
struct DailyBonusRevealedRewardInfo {
    int revealedReward = -1; // which card
    int revealedRewardAmount = 0;
};

// The daily bonus, a reward for coming back each day. The server alone says when there is one: the manager
// asks whenever a scene has loaded or the app has come back, and tells when it was collected. The popup shows
// what is kept here.
class LVDailyBonusManager : public MonoSingleton<LVDailyBonusManager> {
public:
    static bool CheckAvailable();              // whether it can be collected now
    static void HandleDailyBonusDayRollover(); // shows it
    static bool playingVideo() { return videoRuns; }

    bool isReadyToCollect = false;
    bool isWithdrawn = false;              // it was on offer, but the server has taken that back
    bool isDefaultRewardCollected = false; // what is picked next was earned by a video
    std::optional<DailyBonusRevealedRewardInfo> revealedRewardInfo;
    DailyBonusUIState bonusUIstate = DailyBonusUIState::DEFAULT;
    Ref<SceneObject> bonusPopup; // while it is open

    DateTime LastCollectTime(); // on a new device the time of its first start
    void setLastCollectTime(DateTime time);
    DateTime GetLastCollectTime() { return LastCollectTime(); }
    void ForceUpdateLastCollectTime(DateTime time); // for testers

    static void ShowDailyBonusPopup(bool showNext);
    void CloseBonusPopup();
    void ResetDailyBonus();
    int GetReward() const; // drawn: coins that suit the player's balance
    int videoGift = 0;     // what the last video brought; whichever gift is picked next shows it
    void HandleCollected();
    void HandleCollectingWithNoInternet();
    void ShowVideo(bool connected);
    void AddVideoObserver();
    void RemoveVideoObserver();
    void ShowPostPopups();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override;
    void onPause(bool paused) override;
    void onFocus(bool focused) override;

    // Nothing in the game uses these. What a day pays is in `GameEcon::dailyBonusTiers`.
    static bool IsAvailable() { return true; }
    int CurrentDay();
    void setCurrentDay(int day);
    static Decimal RewardForDay(int day);

private:
    static inline bool videoRuns = false;
    int current_day = -1;
    DateTime collected; // the minimum: not read yet
    bool hackUpdate = false, isReporting = false;
    int collections = 0; // since the manager was made

    void SyncReadyToCollectStatus();
    void OnTrustingServerData();
    void requestStatus();
    void takeStatus(bool available);
    void reportCollection();
    void OnVideoResponse(const Notification& notification);
    Routine notifyOnceReady();
    Routine offerInLobby();
};
