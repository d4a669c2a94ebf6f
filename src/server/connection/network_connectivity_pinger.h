#pragma once

#include "core/mono_singleton.h"

#include <functional>

// Knows whether the app is online: it fetches a public page now and then, when the app comes back to the
// front, and when somebody asks.
class NetworkConnectivityPinger : public MonoSingleton<NetworkConnectivityPinger> {
public:
    static constexpr const char* NOTIF_NETWORK_CONNECT_RESPONSE = "OnNetworkConnectivityResponse";

    // How the last look ended; false before the first one has.
    static bool Connected() { return LastPingSuccess; }

    // Looks now; a look that is under way goes on. `OnPingDone` is told how it ended, and clears itself.
    void PingGoogle();
    std::function<void(bool)> OnPingDone;

    float time_between_pings = 60; // seconds
    float time_out = 10;

    void onFrame() override;
    void onPause(bool paused) override;

private:
    friend class ConnectivityTest;
    static bool LastPingSuccess;
    float time_accum = 60; // so that the first frame looks at once
    bool alreadyPinging = false;
    RoutineHandle routine;

    Routine DoPingGoogle();
};
