/*
 * Decides whether a host may be reached, under two switches.
 */
#include "engine/net/loopback.h"

#include "engine/net/http.h"

#include <arpa/inet.h>
#include <strings.h>

std::atomic<bool> loopbackOnly{false};

bool isLoopback(const std::string& host)
{
    in_addr number{};
    // After ntohl the first octet is on top, so whatever begins with 127 counts.
    if (inet_pton(AF_INET, host.c_str(), &number) == 1) return ntohl(number.s_addr) >> 24 == IN_LOOPBACKNET;
    return strcasecmp(host.c_str(), "localhost") == 0 || host == "[::1]";
}

bool mayReach(const std::string& host) { return !networkCut && (!loopbackOnly || isLoopback(host)); }
