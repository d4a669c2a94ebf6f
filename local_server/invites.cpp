// Who invited whom: "/api/ambassador_queues", "/api/recruits" and "/api/word/profiles". A player's code as an
// inviter is the player's id. This server sees no clicks on links, so nobody ever waits in its queue.
#include "game_server.h"

namespace game_server {

// A recruit is a "recruit" document under the invited player's id, naming the inviter. So a player
// can have one inviter, and finding an inviter's recruits means going through the whole
// collection.
void GameServer::addInviteRoutes()
{
    http.route("GET", "/api/ambassador_queues", [](const Request&) {
        return Reply::json({{"success", false}});
    });

    http.route("POST", "/api/recruits", [this](const Request& request) {
        const std::string id = request.body.at("id"), inviter = request.body.at("amb_code");
        // Both ids must belong to known users, and nobody can invite themselves.
        const bool known = id != inviter && documents.get("user", id) && documents.get("user", inviter);
        // The first inviter stays: a second call with another code changes nothing, yet still
        // reports success.
        if (known && !documents.get("recruit", id)) documents.put("recruit", id, {{"inviter", inviter}});
        return Reply::json({{"success", known}});
    });

    http.route("POST", "/api/word/resets/{id}/recruits", [this](const Request& request) {
        for (const std::string& recruit : documents.ids("recruit"))
            if (documents.get("recruit", recruit)->at("inviter") == request.parts[0])
                documents.remove("recruit", recruit);
        return Reply::json({{"success", true}});
    });

    http.route("POST", "/api/word/profiles", [this](const Request& request) {
        const std::string id = request.body.at("id");
        // Without this check an unknown id would get a profile with an empty list.
        if (!documents.get("user", id)) return Reply::json({{"success", false}});
        Json invites = Json::array();
        // A recruit whose record has no level yet counts as level 0. The ids go out as numbers,
        // though the store's keys are texts.
        for (const std::string& recruit : documents.ids("recruit"))
            if (documents.get("recruit", recruit)->at("inviter") == id)
                invites.push_back(
                    {{"m_id", std::stoi(recruit)},
                     {"level", documents.get("user", recruit)->at("record").value("level", Json(0))}});
        return Reply::json(
            {{"profile", {{"m_id", std::stoi(id)}, {"name", "Player"}}}, {"invites", invites}});
    });
}

}
