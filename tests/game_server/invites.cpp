// Who invited whom: "/api/ambassador_queues", "/api/recruits" and "/api/word/profiles". The file "invites.json" names the
// friends who came.
#include "game_server.h"

namespace game_server {

void GameServer::addInviteRoutes()
{
    http.route("GET", "/api/ambassador_queues", [](const Request&) { return Reply::json({{"success", false}}); });
    http.route("POST", "/api/recruits", [](const Request&) { return Reply::json({{"success", true}}); });
    http.route("POST", "/api/word/profiles", [this](const Request&) {
        return Reply::json(configuration("invites.json", {{"profile", {{"m_id", 77}, {"name", "Ann"}}}, {"invites", Json::array()}}));
    });
}

}
