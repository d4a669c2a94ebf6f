#pragma once

#include <atomic>
#include <memory>
#include <string>

// A DNS look-up that tells whether a name resolves: the cheapest sign of being online. A look-up can take
// many seconds without a network, so it runs in the background and the last answer stands meanwhile.
class HostLookup {
public:
    explicit HostLookup(std::string host = "") : host(std::move(host)) {}

    void setHost(std::string name);

    // Starts a look-up unless one is running.
    void refresh();
    // False until the first look-up has ended.
    bool answered() const { return state->answered; }
    bool resolves() const { return state->resolves; }

private:
    struct State {
        std::atomic<bool> running{false}, answered{false}, resolves{false};
    };
    std::string host;
    std::shared_ptr<State> state = std::make_shared<State>();
};
