// This computer as a host among others.
#pragma once

#include <atomic>
#include <string>

bool isLoopback(const std::string& host); // "localhost", "127.0.0.1", "[::1]"

// Nothing leaves this computer: only its own servers are reached.
extern std::atomic<bool> loopbackOnly;
// As far as this switch and `networkCut` go.
bool mayReach(const std::string& host);
