#include "engine/net/host_lookup.h"

#include "engine/net/http.h"
#include "engine/net/loopback.h"

#include <netdb.h>

#include <thread>

void HostLookup::setHost(std::string name)
{
    if (name == host) return;
    host = std::move(name);
    state = std::make_shared<State>();
}

void HostLookup::refresh()
{
    if (state->running.exchange(true)) return;
    networkJobs++;
    // Nothing can end a look-up early, so the thread is left to itself, also when the program ends.
    std::thread([state = state, host = host] {
        addrinfo* found = nullptr;
        bool resolves = !host.empty() && mayReach(host) &&
                        (isLoopback(host) || getaddrinfo(host.c_str(), nullptr, nullptr, &found) == 0);
        if (found) freeaddrinfo(found);
        const std::lock_guard guard(networkAnswers);
        state->resolves = resolves;
        state->answered = true;
        state->running = false;
        networkJobs--;
    }).detach();
}
