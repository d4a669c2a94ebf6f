#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"

// Retention analytics: on which days players come back after the installation, whether on every one of them,
// and how soon players buy. Each answer is told once in the life of an installation.
class LVSerialTracker : public MonoSingleton<LVSerialTracker> {
public:
    void PlayerReturned(); // once for each start of the app
    static void PurchaseAndRetention();
    static void PurchaseTrackHour();

    void storeData();

    void InitMonoSingleton() override;
    void onPause(bool paused) override;
    void receivers(Receivers& on) override { on("OnDeferredReady", &LVSerialTracker::PlayerReturned); }

    // Nothing in the game uses these.
    bool Initialized() const { return initialized; }
    void resetData();
    void debugLoginDayAdvance();

private:
    bool initialized = false;
    Decimal recordCreditBalance;
    DateTime loginStreakFirst;
    DateTime loginStreakStart; // of the present row of daily visits
    DateTime loginStreakNext;  // from then on the next day of it counts

    void init();
};
