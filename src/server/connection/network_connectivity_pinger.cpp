/*
 * Fetches a known page at intervals and keeps the outcome in LastPingSuccess. The frame count, the
 * return from a pause and outside callers all go through PingGoogle(), which lets one look run at
 * a time. DoPingGoogle() stores the outcome before it tells anybody.
 */
#include "server/connection/network_connectivity_pinger.h"

#include "core/notification_center.h"
#include "engine/net/http.h"
#include "engine/scene/time.h"
#include "server/api/network_addresses.h"

bool NetworkConnectivityPinger::LastPingSuccess = false;

void NetworkConnectivityPinger::onFrame()
{
    time_accum += Time::delta();
    if (time_accum >= time_between_pings) PingGoogle();
}

void NetworkConnectivityPinger::PingGoogle()
{
    time_accum = 0;
    if (alreadyPinging) return;
    alreadyPinging = true;
    stopRoutine(routine);
    routine = startRoutine(DoPingGoogle());
}

Routine NetworkConnectivityPinger::DoPingGoogle()
{
    Transfer page = startTransfer({.url = networkAddresses().knownPage, .seconds = time_out});
    float elapsed = 0;
    do { // never within the call, however quick the answer is
        co_await endOfFrame();
        elapsed += Time::delta();
    } while (!page.done() && elapsed < time_out);
    // The time limit wins over a late answer: with 10 seconds, a page seen as done at 10.02 still
    // counts as a failure.
    const bool timedOut = elapsed >= time_out;
    const bool success = page.done() && !timedOut && page.reply().ok();
    page.cancel();
    LastPingSuccess = success;
    alreadyPinging = false;
    NotificationCenter::DefaultCenter().PostNotification(this, NOTIF_NETWORK_CONNECT_RESPONSE);
    // A copy is called, because OnPingDone may be cleared while it runs.
    if (const auto told = OnPingDone) told(success);
}

void NetworkConnectivityPinger::onPause(bool paused)
{
    if (paused) {
        stopRoutine(routine);
        // The stopped routine can't reset this itself, and PingGoogle() would refuse every later
        // look.
        alreadyPinging = false;
    } else {
        PingGoogle();
    }
}
