#pragma once

#include "engine/base/values/date_time.h"

#include <atomic>
#include <filesystem>
#include <optional>
#include <string>
#include <thread>

// The local game server that runs beside the game, as a process of its own: game_server --companion. It reads
// from a pipe that only the game holds, and so ends with it, also after a kill. If it can't start or dies,
// the player is told in one line and the game goes on offline. Other accounts of the computer can reach its
// port too, so it only answers requests with a secret that the two of them share.
class Companion {
public:
    // Doesn't wait for it. `now` is for a game whose clock was set.
    Companion(const std::filesystem::path& program, const std::filesystem::path& store,
              const std::string& edition, std::optional<DateTime> now = {});
    ~Companion();
    Companion(const Companion&) = delete;

    // Waits until it listens, and answers where; empty if it never will. Asked once.
    std::string awaitAddress();

private:
    int process = -1, lifeline = -1, output = -1;
    const std::string secret;
    std::string failure;
    std::atomic<bool> dismissed{false};
    std::thread watcher;

    std::optional<std::string> nextLine(int milliseconds) const;
    void watch();
};
