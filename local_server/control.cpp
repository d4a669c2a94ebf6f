// "/control": what a tester tells the server while it runs.
//   curl -d '{"delay_ms": 2000, "fail": 0.5}' localhost:8080/control/faults
//   curl -d '{"awards": [{"kind": "credits", "amount": 50}]}' localhost:8080/control/users/1001
//   curl -d '{"hours": 24}' localhost:8080/control/clock   it is tomorrow; {"time": SECONDS} sets it
//   curl localhost:8080/control/requests
//   curl -X POST localhost:8080/control/season             ends the season of the clubs
#include "game_server.h"

namespace game_server {

void GameServer::addControlRoutes()
{
    http.route("POST", "/control/faults", [this](const Request& request) {
        const Json& wanted = request.body;
        Faults faults;
        faults.fail = wanted.value("fail", 0.0);
        faults.drop = wanted.value("drop", 0.0);
        faults.cut = wanted.value("cut", 0.0);
        faults.garble = wanted.value("garble", 0.0);
        faults.delayMs = wanted.value("delay_ms", 0);
        faults.randomDelayMs = wanted.value("random_delay_ms", 0);
        http.setFaults(faults);
        return Reply::json({{"success", true}});
    });

    http.route("POST", "/control/clock", [](const Request& request) {
        moveClock(request.body.value("time", now()) - now() + request.body.value("hours", 0LL) * 3600);
        return Reply::json({{"time", now()}});
    });

    http.route("GET", "/control/requests", [this](const Request&) {
        Json all = Json::array();
        for (const LoggedRequest& request : http.requests())
            all.push_back({{"method", request.method}, {"target", request.target}, {"body", request.text}});
        return Reply{200, all.dump(2, ' ', false, Json::error_handler_t::replace) + "\n", "application/json"};
    });

    http.route("GET", "/control/users", [this](const Request&) {
        Json all = Json::object();
        for (const std::string& id : documents.ids("user")) all[id] = *documents.get("user", id);
        return Reply{200, all.dump(2) + "\n", "application/json"};
    });

    http.route("POST", "/control/users/{id}", [this](const Request& request) {
        if (!documents.get("user", request.parts[0])) return Reply::notFound();
        sendToUser(request.parts[0], request.body);
        return Reply::json({{"success", true}});
    });
}

}
