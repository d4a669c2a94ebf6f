// "/api/gotd": the maker's other games, of which one a day is recommended, and "/network_games", their
// icons.
#include "drawings.h"
#include "game_server.h"

namespace game_server {

void GameServer::addPromotionRoutes()
{
    http.route("POST", "/api/gotd", [this](const Request&) {
        const Json games = Json::array(
            {{{"package_name", "example.lorvane.tindlebrook"},
              {"name", "Tindlebrook"},
              {"asset", "tindlebrook.png"}},
             {{"package_name", "example.lorvane.quendle"}, {"name", "Quendle"}, {"asset", "quendle.png"}}});
        // The list above is only the default handed over with the name of the file that may
        // replace it.
        return Reply::json(
            configuration("promotions.json", {{"success", true}, {"status", "active"}, {"promos", games}}));
    });

    http.route("GET", "/network_games/{name}", [this](const Request& request) {
        // A picture of one's own comes first. For any other result an icon is drawn from the name,
        // so a game without a picture still gets a PNG with status 200.
        const Reply own = picture(request.parts[0]);
        return own.status == 200 ? own : Reply{200, gameIconPng(request.parts[0]), "image/png"};
    });
}

}
