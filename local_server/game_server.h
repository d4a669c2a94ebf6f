// The local game server: the companion that ./play starts beside the game, and a stand-in for tests and
// trials. Each group of endpoints has a file of its own that adds its routes; a new one is declared below and
// called in the constructor. Each request is one transaction on the documents.
#pragma once

#include "documents.h"
#include "http_server.h"

#include <filesystem>

namespace game_server {

// The game server: an HTTP server with all routes, and the documents that they work on. By default it is a
// stand-in that keeps everything in memory.
class GameServer {
public:
    enum class Role {
        StandIn,  // does what it is told, by files and below "/control"
        Companion // of one person's game: it has no "/control", and runs live events by itself
    };

    // An empty folder keeps the users in memory only.
    explicit GameServer(const std::filesystem::path& folder = {}, Role role = Role::StandIn);

    const Role role;
    std::string edition; // of the game that a companion belongs to; empty for a stand-in
    Documents documents;
    std::filesystem::path folder;
    HttpServer http; // last, so that it has answered everybody before the documents go

    // What a file of the data folder holds now, so that it can be edited while the server runs.
    Json configuration(const std::string& file, const Json& otherwise) const;

    // A file of the folder "pictures".
    Reply picture(const std::string& name) const;

    // Seconds since 1970 on the clock of this player's device.
    long long localTime(const std::string& user) const;
    int level(const std::string& user) const; // when the app last told

    bool hasGoldenTicket(const std::string& user) const;

    // Members for the "user" object of this player's next users reply, such as "awards"; sent once.
    void sendToUser(const std::string& id, const Json& members);

    // A live event of a type to try, such as "LevelChallenge", from the server at this address.
    static Json liveEvent(const std::string& type, const std::string& address = {});
    void endEvents(); // those that run are over from now on

private:
    Json runningEvents(const std::string& user = {});

    void addUserRoutes(); // users, blobs, imports
    void addWordRoutes(); // worlds, definitions, progress
    void addSubscriptionRoutes();
    void addContentRoutes(); // the connectivity page, bundles, pictures
    void addPromotionRoutes();
    void addInviteRoutes();      // friends who came
    void addDailyRoutes();       // challenges, bonuses, the faces of friends
    void addSweepstakesRoutes(); // signed requests of the scratch cards
    void addEventRoutes();       // live events, puzzle pictures
    void addLeagueRoutes();      // clubs, their seasons and chat
    void addControlRoutes();     // faults, the request log, messages to players
};

// The app never says that it has got a reward, and an answer can be lost: so rewards are told for this long.
constexpr long long rewardsRepeatFor = 600; // seconds

long long now();                   // seconds since 1970
// Of times that were kept while this computer's clock was ahead: the player would wait until they come.
void forgetFuture(Json& record, const std::vector<std::string>& times);
void moveClock(long long seconds); // until another server is made

}
