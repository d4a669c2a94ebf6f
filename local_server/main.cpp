/*
 * Turns the command line into a running local game server and keeps it up until it is told to end.
 * Options are gathered first and an unknown one ends the program before anything starts; then
 * clock, secret, seed, faults and logging are set, and only after that is the port opened. The
 * main thread then just waits: for the end of standard input as a companion, otherwise for SIGINT
 * or SIGTERM. The exit status is 0 after a normal end, 1 for a failed start and 2 for wrong usage.
 */
#include "game_server.h"

#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>

using namespace game_server;

static const char* HELP = R"(The local game server.
  game_server [--port 8080] [--data DIR] [--delay MS] [--random-delay MS]
              [--fail SHARE] [--drop SHARE] [--cut SHARE] [--garble SHARE] [--seed N]
              [--time SECONDS] [--companion] [--edition NAME]
A SHARE of the requests, from 0 to 1, gets that fault. Port 0 takes a free one. --time sets its clock, in
seconds since 1970. --companion is how ./play starts it: silent, without /control, with live events by the
calendar, and only until its standard input ends. --edition names the game that it serves.
Files in DIR are read at each request: knobs.json (sections of the remote configuration), reply.json
(members added to every users reply), events.json, worlds.json, definitions.json, minigames.json, promotions.json, bundles/,
pictures/.
While it runs: /control/clock, /control/events, /control/events/end, /control/season, /control/faults,
/control/requests, /control/users, /control/users/ID.

A hint for 60 coins, and a target of extra words that grows by 2, in knobs.json (one value alone is ignored):
  {"word_gameplay": {"hint_cost": 60, "extra_words_increment": 2}}
50 coins for a player, whose ID /control/users tells:
  curl -d '{"awards": [{"kind": "credits", "amount": 50}]}' localhost:8080/control/users/ID
)";

// The game holds the other end, which closes however the game ends.
static void awaitEndOfInput()
{
    char ignored = 0;
    // The bytes themselves don't matter. A closed pipe gives 0 and an error gives -1, and both end
    // the loop.
    while (read(STDIN_FILENO, &ignored, 1) > 0) {}
}

static void awaitSignal(const sigset_t& signals)
{
    int signal;
    // Takes the signal as a value without running a handler, so main returns in the ordinary way
    // and the server is destroyed.
    sigwait(&signals, &signal);
}

int main(int count, char** arguments)
try {
    bool companion = false;
    std::optional<long long> time;
    int port = 8080;
    unsigned seed = 1;
    std::string folder, edition;
    Faults faults;
    for (int i = 1; i < count; i++) {
        std::string name = arguments[i];
        if (name == "--companion") {
            companion = true;
            continue;
        }
        // All options but --companion take a value. With "--port" as the last word there is none,
        // so the help is shown and the status is 2; "--help" needs no value and gives 0.
        const char* value = i + 1 < count ? arguments[i + 1] : nullptr;
        if (name == "--help" || !value) {
            std::fputs(HELP, stdout);
            return name == "--help" ? 0 : 2;
        }
        // Steps over the value, so that the loop goes on with the next option's name.
        i++;
        if (name == "--port")
            port = std::atoi(value);
        else if (name == "--data")
            folder = value;
        else if (name == "--edition")
            edition = value;
        else if (name == "--delay")
            faults.delayMs = std::atoi(value);
        else if (name == "--random-delay")
            faults.randomDelayMs = std::atoi(value);
        else if (name == "--fail")
            faults.fail = std::atof(value);
        else if (name == "--drop")
            faults.drop = std::atof(value);
        else if (name == "--cut")
            faults.cut = std::atof(value);
        else if (name == "--garble")
            faults.garble = std::atof(value);
        else if (name == "--time")
            time = std::atoll(value);
        else if (name == "--seed")
            seed = unsigned(std::atoi(value));
        else {
            std::fputs(HELP, stderr);
            return 2;
        }
    }

    // Blocked before any thread starts, so that the wait below is the only one to see them.
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGINT);
    sigaddset(&signals, SIGTERM);
    // A companion leaves both signals at their default action, as nothing would wait for them
    // there.
    if (!companion) pthread_sigmask(SIG_BLOCK, &signals, nullptr);

    GameServer server{folder, companion ? GameServer::Role::Companion : GameServer::Role::StandIn};
    server.edition = edition;
    // The clock is given a shift, not a time: with now() at 5000, --time 8600 moves it by 3600.
    if (time) moveClock(*time - now());
    if (const char* secret = std::getenv("LORVANE_SECRET"); companion && secret) server.http.secret = secret;
    server.http.seed(seed);
    server.http.setFaults(faults);
    if (!companion)
        server.http.onLine = [](const std::string& line) {
            std::printf("%s\n", line.c_str());
            std::fflush(stdout);
        };
    // The port may differ from the one asked for, since 0 takes a free one, so the line below
    // prints what came back. A result of 0 means failure.
    int taken = server.http.start(port);
    if (!taken) {
        std::fprintf(stderr, "port %d can't be had\n", port);
        return 1;
    }
    std::printf("listening on http://localhost:%d\n", taken);
    std::fflush(stdout);
    companion ? awaitEndOfInput() : awaitSignal(signals);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
