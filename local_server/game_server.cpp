/*
 * Puts the server together and keeps its clock. The constructor opens the database, wraps handlers
 * in transactions and then adds the routes. The clock's offset belongs to the whole process, so
 * making a server resets it for others too.
 */
#include "game_server.h"

#include <atomic>
#include <chrono>
#include <fstream>

namespace game_server {

namespace fs = std::filesystem;

static std::atomic<long long> secondsAhead = 0;

static std::string databaseIn(const fs::path& folder)
{
    if (folder.empty()) return ":memory:";
    fs::create_directories(folder);
    return (folder / "server.sqlite").string();
}

GameServer::GameServer(const fs::path& folder, Role role)
    : role(role), documents(databaseIn(folder)), folder(folder)
{
    secondsAhead = 0;
    // A handler that throws has its changes rolled back, and the exception goes on to the HTTP
    // server. An error that is merely returned as a reply keeps them.
    http.run = [this](const Handler& handler, const Request& request) {
        Reply reply;
        documents.transaction([&] { reply = handler(request); });
        return reply;
    };
    addUserRoutes();
    addWordRoutes();
    addSubscriptionRoutes();
    addContentRoutes();
    addPromotionRoutes();
    addInviteRoutes();
    addDailyRoutes();
    addSweepstakesRoutes();
    addEventRoutes();
    addLeagueRoutes();
    addControlRoutes();
    // After the routes are added, since it removes only those that exist by now.
    if (role == Role::Companion) http.removeRoutesBelow("control");
}

Json GameServer::configuration(const std::string& file, const Json& otherwise) const
{
    std::ifstream stream(folder / file);
    // Without exceptions: a file that is not valid JSON, perhaps half saved, counts as missing.
    Json value = folder.empty() || !stream ? otherwise : Json::parse(stream, nullptr, false);
    return value.is_discarded() ? otherwise : value;
}

long long now()
{
    return std::chrono::duration_cast<std::chrono::seconds>(
               std::chrono::system_clock::now().time_since_epoch())
               .count() +
           secondsAhead;
}

void forgetFuture(Json& record, const std::vector<std::string>& times)
{
    for (const std::string& time : times)
        if (record.value(time, 0LL) > now()) record[time] = 0;
}

void moveClock(long long seconds) { secondsAhead += seconds; }

}
